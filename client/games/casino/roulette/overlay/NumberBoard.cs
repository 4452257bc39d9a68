using core.models.casino;

namespace client.games.casino.roulette.overlay;

/// <summary>
/// The number that won last on a ground of its colour, and below it those before, the newest first.
/// </summary>
public sealed class NumberBoard : Component
{
    // Red, black and green.
    private static readonly Color[] winningNumberBgs = [Color.Hex("#B02A39"), Color.Hex("#27353E"), Color.Hex("#1A7A4B")];

    public Image Bg = null!;
    public Label currentWinningNumber = null!, lastWinningNumbers = null!;

    /// <param name="history">The oldest first, up to the number itself.</param>
    /// <param name="most">How many earlier numbers are listed.</param>
    public void Put(int number, IEnumerable<int> history, int most = int.MaxValue)
    {
        currentWinningNumber.Text = RouletteNumbers.Text(number);
        Bg.Color = Colours(number).Ground;
        var lines = history.Reverse().Skip(1).Take(most)
            .Select(earlier => $"<color={Colours(earlier).Ink}>{RouletteNumbers.Text(earlier)}</color>");
        lastWinningNumbers.Text = string.Join('\n', lines);
        lastWinningNumbers.Show(lastWinningNumbers.Text != "");
    }

    protected override void Build()
    {
        Node.Add(new Image { Color = Look.Well, Corners = 10, TakesClicks = false });
        Node.Add(new RowColumn { Vertical = true, Gap = 5, Padding = new Padding(5, 5, 5, 5), Align = Edge.Top });
        currentWinningNumber = Text("", 38).Font(FontName.Amount, bold: true).Lowered();
        lastWinningNumbers = Text("", 24).Font(FontName.Amount).Align(Edge.Top);
        lastWinningNumbers.Markup = true;
        lastWinningNumbers.LineSpacing = 29 / lastWinningNumbers.LineHeight;
        Bg = new Image { Corners = 7, TakesClicks = false }.Named("Bg").Size(54, 54).Holding(currentWinningNumber);
        Compose(Bg, lastWinningNumbers);
    }

    // The inks are light enough to be read on the night.
    private static (Color Ground, string Ink) Colours(int number) => CameraController.GetNumberColor(number) switch
    {
        "green" => (winningNumberBgs[2], "#55e755"),
        "black" => (winningNumberBgs[1], "white"),
        _ => (winningNumberBgs[0], "#ec7878"),
    };
}
