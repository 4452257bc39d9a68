namespace client.ui.kit;

/// <summary>The left third of a wide sheet: it shows what the sheet is about, beside what there is to do.</summary>
public static class Tray
{
    public const float Width = 300, RoomBeside = 524, SheetWidth = 960;

    private const float Height = 452;

    /// <summary>A picture in a pool of light, and a few words below it.</summary>
    public static Image Of(Node picture, Label words) => Kit.Well(
        Light().At(Edge.Top, 0, 40),
        Box(picture).Size(Width, 280).At(Edge.Top, 0, 16),
        Kit.Flourish(Width - 48).At(Edge.Top, 0, 296),
        words.Wrap(Width - 32).In(Look.Mist).Align(Edge.Centre).At(Edge.Top, 0, 334));

    public static Image Light(float height = 280) =>
        new Image("shop/glow") { TakesClicks = false }.Size(Width, height);

    public static Node Beside(Node tray, Node content) =>
        Box(tray.Size(Width, Height).At(Edge.TopLeft), content.Size(RoomBeside, Height).At(Edge.TopRight));

    public static Image Sheet(Label title, Node tray, Node content) =>
        Kit.Sheet(title, Beside(tray, content), SheetWidth);
}
