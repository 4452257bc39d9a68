using client.ui.account;
using core.state;
using core.state.shop;

namespace client.shop.prizes;

/// <summary>The prize that is to be sent, above a paper label on which the address appears while it is typed.</summary>
public sealed class Parcel : Component
{
    private const float Inner = Tray.Width - 40, Writing = Inner - 40, LineStep = 34;

    public WebPicture Prize = new();
    public Label Title = null!;

    /// <summary>The name first.</summary>
    public Label[] Lines = [];

    /// <summary>It says that nothing is really sent.</summary>
    public static Label SmallPrint(float size = 14) => Kit.Note("", size).Key("shipping", "SMALL_PRINT").Show(!WebAnswer.ShipsPrizes);

    /// <summary>Shows one prize, which may stand for all of them.</summary>
    public void Put(DeliveryItem? prize, bool isForAll)
    {
        Prize.Load(prize == null ? null : DeliveryItemsWindow.PictureOf(prize));
        Title.Text = isForAll
            ? Localized.Get("shipping", "BTN_FILL_IN_ALL")
            : Localization.getLocaleObjectValue(prize?.description);
        Title.FitInto(Inner, 27);
    }

    /// <summary>Writes the label. A line that is still empty shows faintly what belongs there.</summary>
    public void Address(params (string Text, string Hint)[] lines)
    {
        for (var i = 0; i < Lines.Length; i++)
        {
            var (text, hint) = i < lines.Length ? lines[i] : ("", "");
            Lines[i].Text = text == "" ? hint : text;
            Lines[i].Color = Look.OnPaper.WithAlpha(text == "" ? 0.45f : 1);
            Lines[i].FitInto(Writing, i == 0 ? 27 : 22);
        }
    }

    protected override void Build()
    {
        var label = Picture("parcel-label").Size(Inner, 140).At(Edge.Top, 0, 228);
        Lines = [.. Enumerable.Range(0, 3).Select(i => Kit.Title().In(Look.OnPaper).At(Edge.BottomLeft, 20, 22 + (2 - i) * LineStep))];
        label.Compose([.. Lines.Select(line => line.Node)]);
        Compose(Kit.Well(
            Tray.Light(200).At(Edge.Top),
            Prize.Size(160, 160).At(Edge.Top, 0, 16),
            Title = Kit.Title("", 27).At(Edge.Top, 0, 182),
            label,
            SmallPrint().Wrap(Inner).Align(Edge.Centre).At(Edge.Bottom, 0, 16)).Stretch());
    }
}
