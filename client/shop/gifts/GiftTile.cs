namespace client.shop.gifts;

/// <summary>A gift to pick, with a line below it.</summary>
public sealed class GiftTile : ListRow
{
    public const float Width = 152, Height = 152;

    public Image Image = null!;
    public Label Text = null!;

    /// <summary>In the corner: the key of a gift for VIPs, or the tick of the one that stands at the seat.</summary>
    public Image Mark = null!;

    /// <summary>Gifts without a picture of their own come wrapped.</summary>
    public static string PictureOf(string? gift) =>
        Assets.Picture("gifts/" + gift) != null ? "gifts/" + gift : "icons/gift";

    public static GiftTile Add(Node list, string gift, string text, Action click)
    {
        var tile = new GiftTile().Built().Named("Gift-" + gift).OnClick(click);
        tile.Image.SpriteName = PictureOf(gift);
        tile.Text.Text = text;
        list.Holding(tile);
        return tile;
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            Celebration.Glow().Size(136, 124).At(Edge.Top, 0, 2),
            Image = new Image { KeepShape = true, TakesClicks = false }.Size(100, 100).At(Edge.Top, 0, 12),
            Text = Kit.Amount("", 21).At(Edge.Bottom, 0, 8),
            Mark = new Image { TakesClicks = false }.Size(26, 26).At(Edge.TopRight, 8, 8).Show(false));
    }
}
