using core.models.casino;

namespace client.games.casino.roulette.overlay;

/// <summary>The number that won last on a ground of its colour, and below it those before, the newest first.</summary>
public sealed class NumberBoard : Component
{
    public Image Bg = null!;
    public Label Current = null!, Earlier = null!;

    /// <param name="history">The oldest first, up to the number itself.</param>
    /// <param name="most">How many earlier numbers are listed.</param>
    public void Put(int number, IEnumerable<int> history, int most = int.MaxValue)
    {
        Current.Text = RouletteNumbers.Text(number);
        Bg.Color = Color.Hex(Colours(number).Ground);
        var lines = history.Reverse().Skip(1).Take(most).Select(earlier => $"<color={Colours(earlier).Ink}>{RouletteNumbers.Text(earlier)}</color>");
        Earlier.Text = string.Join('\n', lines);
        Earlier.Show(Earlier.Text != "");
    }

    protected override void Build()
    {
        Node.Add(new Image { Color = Look.Well, Corners = 10, TakesClicks = false });
        Node.Add(new RowColumn { Vertical = true, Gap = 5, Padding = new Padding(5, 5, 5, 5), Align = Edge.Top });
        Current = Text("", 38).Font(FontName.Amount, bold: true).Lowered();
        Earlier = Text("", 24).Font(FontName.Amount).Align(Edge.Top);
        Earlier.Markup = true;
        Earlier.LineSpacing = 29 / Earlier.LineHeight;
        Compose(Bg = new Image { Corners = 7, TakesClicks = false }.Named("Bg").Size(54, 54).Holding(Current), Earlier);
    }

    // The inks are light enough to be read on the night.
    private static (string Ground, string Ink) Colours(int number) => CameraController.GetNumberColor(number) switch
    {
        "green" => ("#1A7A4B", "#55e755"),
        "black" => ("#27353E", "white"),
        _ => ("#B02A39", "#ec7878"),
    };
}
