using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.state;

namespace client.games.multitable;

/// <summary>One open game as a tile: a picture of it that opens its window, and a button that leaves it.</summary>
public class MultiTableEntry(GameCore game, Node display)
{
    private bool isScreenshot;

    /// <summary>The tile.</summary>
    public Node Display => display;

    public GameCore Game => game;

    /// <summary>Smaller ones come first in the overview.</summary>
    public float Priority { get; set; }

    /// <summary>Takes the picture of the game's window.</summary>
    protected virtual Image? Background => Display.Get<Image>();

    /// <summary>The overview of all games is shown.</summary>
    public virtual void OnActivated() { }

    /// <summary>The overview is left.</summary>
    public virtual void OnDeactivated() { }

    /// <summary>The game has another name: a tournament has moved the player.</summary>
    public virtual void SetTitle(string title) { }

    /// <summary>Called once a frame while the overview is shown.</summary>
    public virtual void Update() { }

    /// <summary>The game waits for the player.</summary>
    public virtual bool IsActionRequired() => false;

    /// <summary>It waits only for seconds, and then decides without the player: nothing may lie over its tile.</summary>
    public virtual bool IsUrgent => false;

    /// <summary>The key of the question before the game is left, when leaving it now costs something.</summary>
    public virtual string? Warning =>
        Game is VideoPoker { state: VideoPokerServerState.STATE_DEAL_ANIM or VideoPokerServerState.STATE_HOLD } ? "LEAVE_DRAW" : null;

    /// <summary>The key of what becomes of the game at a log-out, when its chips don't simply go back. It also tells what costs nothing.</summary>
    public virtual string? AtLogout => Warning;

    /// <summary>The player looks at this very game.</summary>
    public virtual bool IsCurrentWindow() => MultiTable.Instance.IsInFront(Game);

    /// <summary>Asks the server to let the player go. The tile stays until the core lets go of the game.</summary>
    public virtual void CloseGame()
    {
        if (Game.quit_requested) return;
        FinishState();
        GameManager.leaveGame(Requests.Api, Game);
    }

    /// <summary>Sends what the view still owes the server before the game is left.</summary>
    public virtual void FinishState() { }

    /// <summary>Makes what is on the screen the picture of the tile.</summary>
    public void CaptureScreenAsBackground()
    {
        if (Background is not { } picture) return;
        ReleaseScreenshot();
        picture.Color = Color.White;
        var part = MultiTable.Instance.KindOf(Game)?.Pictured;
        picture.Sprite = (part == null ? Screen.Capture(halved: true) : Screen.Capture().Part(part())).ToSprite();
        isScreenshot = true;
    }

    public void ReleaseScreenshot()
    {
        if (!isScreenshot || Background is not { Sprite: { } taken } picture) return;
        picture.Sprite = null;
        taken.Texture?.Free();
        isScreenshot = false;
    }
}
