using core.state;

namespace client.lobby.rewards;

/// <summary>
/// The deposit boxes of one game, one for each level. It comes by itself when a level is reached; a game holds it back while
/// the round that earned it is still being shown.
/// </summary>
public sealed class ChestPanel : RewardPanel<ChestPanel>
{
    private const string WinSound = "sounds/win2", OpenSound = "sounds/open";
    private const int FewestLocks = 5;
    private const float RowWidth = Width - 64, Gap = 12, Margin = 6;

    private ScrollView row = null!;
    private Node advice = null!;

    /// <summary>The box at index k belongs to level k + 1.</summary>
    public List<ChestLock> Locks { get; } = [];

    /// <summary>The titles of the two views: a level was just reached, or the player only looks.</summary>
    public Label WinImage = null!, NormalImage = null!;

    public Label HintText = null!, HintLevel = null!;
    public Node Hint = null!;

    /// <summary>A level that was reached waits to be shown.</summary>
    [Given] public bool IsLevelUp => Held != null;

    public void Show(string manager, bool levelUp)
    {
        Open();
        Held = null;
        WinImage.Show(levelUp);
        NormalImage.Show(!levelUp);
        Audio.PlayOnce(levelUp ? WinSound : OpenSound);
        var known = GameManager.getGameLevel(manager) >= 0;
        var level = known ? GameManager.getGameLevel(manager) : 0;
        var progress = known ? (float)GameManager.getGameProgress(manager) : 0;
        AddLocks();
        for (var k = 0; k < Locks.Count; k++)
        {
            if (k < level) Locks[k].SetupOpen(k, BonusTable.Of(k + 1), HintOn);
            else Locks[k].SetupClosed(k == level ? progress : 0, k, BonusTable.Of(k + 1), HintOn);
        }
        MarkHint(null);
        var won = levelUp && level > 0;
        if (won) HintOn(BonusTable.Of(level).BonusString(), level - 1);
        CentreOn(won ? level - 1 : level);
    }

    public override void Hide()
    {
        Held = null;
        base.Hide();
    }

    /// <summary>Tells what the box at this index holds; the same words a second time close the hint.</summary>
    public void HintOn(string text, int level)
    {
        if (Hint.Active && HintText.Text == text)
        {
            MarkHint(null);
            return;
        }
        MarkHint(level);
        HintText.Text = text;
        HintText.FitInto(RowWidth - 32, 34);
        HintLevel.Text = Localized.Get("game", "CHEST_LEVEL", new LParams { ["level"] = level + 1 });
    }

    /// <summary>There is nothing to do: a hint stays until the next one.</summary>
    [Given] public void HintOff() { }

    public void OnLevelUp(Message message)
    {
        var manager = ((Record)message.data!).Text("manager", "");
        Log.Plain("LEVEL UP! " + manager);
        // Poker goes on while the player is elsewhere, and doesn't interrupt there.
        if (!Holds && manager.StartsWith("tpoker", StringComparison.Ordinal) && WindowManager.Instance.CurrentWindow?.ID != WindowID.PokerGame) return;
        ShowOrHold(() => Show(manager, true));
    }

    protected override void OnSingle() => Heard.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_UP, OnLevelUp);

    protected override Node[] BuildParts() =>
    [
        WinImage = Kit.Title("", 46).Key("game", "CHEST_WON_TITLE"),
        NormalImage = Kit.Title("", 46).Key("game", "CHEST_TITLE"),
        row = Scroll(Row(Gap).Pad(Margin, Margin, Margin, 22), horizontal: true).Size(RowWidth, ChestLock.Height + Margin + 22),
        Kit.Well(
            Hint = Column(2, HintLevel = Kit.Note("", 16), HintText = Kit.Amount("", 34)).Loose(),
            advice = Kit.Note("", 16).Wrap(RowWidth - 96).Align(Edge.Centre).Key("game", "CHEST_ADVICE")).Size(RowWidth, 92),
        ClosingButton("CONTINUE"),
    ];

    // As many as the server has rewards for.
    private void AddLocks()
    {
        var wanted = GameManager.getBonusLevels().Append(FewestLocks).Max();
        while (Locks.Count < wanted)
        {
            var box = new ChestLock().Built();
            Locks.Add(box);
            box.SetText(Values.Text(Locks.Count)!);
            row.Content!.Holding(box);
        }
    }

    private void MarkHint(int? index)
    {
        Hint.Show(index != null);
        advice.Show(index == null);
        for (var k = 0; k < Locks.Count; k++) Locks[k].Mark.Show(k == index);
    }

    private void CentreOn(int index)
    {
        Layout.Now();
        var middle = Margin + index * (ChestLock.Width + Gap) + ChestLock.Width / 2;
        row.Offset = new Vector2(middle - RowWidth / 2, 0);
    }
}
