namespace client.games.casino.videopoker;

/// <summary>
/// One of the five places: the room for a card, and its hold button. A click on either holds the card.
/// </summary>
public sealed class VideoPokerCard : Component
{
    private const string HoldButtonOn = "brass", HoldButtonOff = "slate";
    private const float ButtonGap = 40, GlowWidth = 5;

    /// <summary>Unseen; the card stands before it.</summary>
    public Image Place = null!;

    public Image Glow = null!;
    public Button HoldButton = null!;

    /// <param name="held">The player keeps the card.</param>
    /// <param name="choosing">That can be changed now.</param>
    public void ShowState(bool held, bool choosing)
    {
        Glow.Show(held);
        HoldButton.Look(held ? HoldButtonOn : HoldButtonOff).Key("videopoker", held ? "HELD" : "HOLD").Interactable = choosing;
    }

    public void SetWidth(float width)
    {
        var height = width * 1.4f;
        this.Size(width, height + ButtonGap + CasinoKit.Side);
        Place.Size(width, height).At(Edge.Top);
        Glow.Size(width + 2 * GlowWidth, height + 2 * GlowWidth).At(Edge.Top, 0, -GlowWidth).Corners = width * Kit.CardCorner + GlowWidth;
        HoldButton.Size(width, CasinoKit.Side).At(Edge.Bottom);
        HoldButton.Text!.Size = Math.Clamp(width / 6.4f, 14, 20);
    }

    protected override void Build()
    {
        Compose(
            Glow = new Image { Color = Look.Brass, TakesClicks = false }.Show(false),
            Place = new Image { Color = Color.Clear }.Named("Image"),
            HoldButton = Button("…").Pad(0).Named("Button"));
        Place.Node.Add(new PointerTriggers()).Add(PointerKind.Click, HoldButton.OnPointerClick);
    }
}
