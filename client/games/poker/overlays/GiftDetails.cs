using client.shop.gifts;
using core.models.players;

namespace client.games.poker.overlays;

/// <summary>Who gave a gift that lies at a seat, when, and how long it stays. A click anywhere closes it.</summary>
public sealed class GiftDetails : Component
{
    private Label from = null!, date = null!, roundsLeft = null!, roundsTotal = null!;
    private Image picture = null!;

    public Button CloseButton = null!;

    public void Open(Gift gift)
    {
        Node.Active = true;
        picture.SpriteName = GiftTile.PictureOf(gift.name);
        from.Text = Localized.Get("gifts", "FROM", new LParams { ["name"] = gift.from });
        date.Text = Localized.Get("gifts", "DATE", new LParams { ["date"] = Localized.DateAndTime(gift.when) });
        roundsLeft.Text = Localized.Get("gifts", "ROUNDS_LEFT", new LParams { ["count"] = gift.lifetime_left });
        roundsTotal.Text = Localized.Get("gifts", "ROUNDS_TOTAL", new LParams { ["count"] = gift.lifetime_total });
    }

    protected override void Build()
    {
        var details = Column(8, from = Kit.Strong("", 20), date = Kit.Note("", 16), roundsLeft = Kit.Line(), roundsTotal = Kit.Line());
        this.Stretch().Show(false);
        Node.Add(new Image("").In(Look.Dimmer));
        Compose(Kit.Plate(
            picture = new Image { TakesClicks = false, KeepShape = true }.Size(96, 108).At(Edge.Left, 44),
            details.Align(Edge.Left).Stretch(170, 30, 60, 30),
            CloseButton = Kit.FlatIcon("icons/close", Close).At(Edge.TopRight, 14, 14)).Size(520, 220));
        CloseButton.Node.Add(new GameCancelButton());
        this.OnClick(Close);
    }

    private void Close() => Node.Active = false;
}
