using core.models;

namespace client.games.multitable;

/// <summary>
/// What the registry knows of one kind of game. The window of that kind fills it in when it is created.
/// </summary>
/// <param name="window">Shows one game of this kind at a time.</param>
/// <param name="managers">How the names of its managers begin.</param>
public sealed class GameKind(WindowID window, params string[] managers)
{
    public WindowID Window => window;

    /// <summary>
    /// Makes each game's tile. Its root is a picture and a button, and something below
    /// it is called "CloseButton".
    /// </summary>
    public Func<Node>? Tile { get; set; }

    /// <summary>The part of the screen that is the tile's picture; without it, that is the whole screen at half its size.</summary>
    public Func<(int X, int Y, int Width, int Height)>? Pictured { get; set; }

    /// <summary>The game that the window shows, or will show when it is opened.</summary>
    public Func<GameCore?> Shown { get; set; } = () => null;

    /// <summary>Makes that another game.</summary>
    public Action<GameCore> Bind { get; set; } = _ => { };

    /// <summary>Makes the entry for a tile.</summary>
    public Func<GameCore, Node, MultiTableEntry> NewEntry { get; set; } = (game, tile) => new MultiTableEntry(game, tile);

    /// <summary>How chips come to it.</summary>
    public IChipTerms Chips { get; set; } = null!;

    /// <summary>Whether the game in front goes on by itself, or lets the player do something.</summary>
    public Func<bool> IsAlive { get; set; } = () => true;

    /// <summary>The overview of all games goes when one is opened from it, so that the way back passes it by.</summary>
    public bool LeavesOverview { get; init; } = true;

    public bool Covers(string manager) =>
        managers.Any(start => manager.StartsWith(start, StringComparison.Ordinal));

    /// <summary>Lets the window of this kind show the game, whatever it shows now.</summary>
    public void Open(GameCore game)
    {
        var windows = WindowManager.Instance;
        if (windows.CurrentWindow is { } current && current.ID == window) current.OnDeactivated();
        Bind(game);
        windows.ShowWindow(window);
        if (LeavesOverview) windows.CloseWindow(WindowID.MultiTable);
    }

    public bool IsShown(GameCore game) => Shown()?.iname == game.iname;

    /// <summary>The player looks at this very game.</summary>
    public bool IsInFront(GameCore game) => WindowManager.instance?.CurrentWindow?.ID == window && IsShown(game);
}
