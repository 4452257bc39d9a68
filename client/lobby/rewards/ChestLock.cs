namespace client.lobby.rewards;

/// <summary>
/// One numbered deposit box: open and lit from inside, or closed and filling with
/// brass. A press tells what it holds.
/// </summary>
public sealed class ChestLock : Component
{
    public const float Width = 104, Height = 136;

    private readonly PointerTriggers presses = new();

    public Label Number = null!;
    public Node Locked = null!, Unlocked = null!;

    /// <summary>The brass that rises in a closed door.</summary>
    public Image Bar = null!;

    /// <summary>Points from the box to its hint.</summary>
    public Node Mark = null!;

    public void SetText(string text) => Number.Text = text;

    public void SetupOpen(int level, BonusTable bonus, Action<string, int> onHintOn)
    {
        Locked.Show(false);
        Unlocked.Show();
        SetupButton(level, bonus, onHintOn);
    }

    /// <param name="progress">In percent.</param>
    public void SetupClosed(float progress, int level, BonusTable bonus, Action<string, int> onHintOn)
    {
        Locked.Show();
        Unlocked.Show(false);
        Bar.Fill = progress / 100;
        SetupButton(level, bonus, onHintOn);
    }

    protected override void Build()
    {
        this.Size(Width, Height);
        Node.Add(presses);
        Compose(
            Mark = new Image { Color = Look.BrassLight, Corners = 13 }.Stretch(-3, -3, -3, -3).Named("Mark").Show(false),
            Locked = Picture("rewards/box-closed", Bar = new Image("rewards/box-brass") { FillFrom = FillFrom.Bottom }.Stretch()).Stretch(),
            Unlocked = Picture("rewards/box-open").Stretch(),
            Number = Kit.Amount("", 26).Size(52, 30).Align(Edge.Centre).At(Edge.Top, 0, 15));
    }

    private void SetupButton(int level, BonusTable bonus, Action<string, int> onHintOn)
    {
        var text = bonus.BonusString();
        presses.Entries.Clear();
        presses.Add(PointerKind.Press, _ => onHintOn(text, level));
    }
}
