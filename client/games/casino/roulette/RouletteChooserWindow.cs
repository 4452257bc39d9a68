/*
 * Builds one sheet of twelve stakes for each wheel and shows the one that the static _state names.
 * The choice is made before the window is activated, through Offer or _state; OnActivated then
 * passes it through the state property, which switches the sheets. A tap on a stake ends in
 * ChooseMinBet, which hands the kind of game and the amount to CameraController.StartGame.
 */
using client.games.casino.roulette.board;
using client.games.casino.roulette.overlay;
using client.games.casino.roulette.wheel;
using core.models.casino;
using core.state;

namespace client.games.casino.roulette;

/// <summary>Asks for the smallest bet of the table that the player wants to sit at.</summary>
public sealed class RouletteChooserWindow : Window
{
    /// <summary>
    /// Stake picks a chip face by index / 3, so the four faces allow twelve amounts at most; a
    /// thirteenth would index past the end of ChipSet.Faces.
    /// </summary>
    private static readonly int[] stakes = [10, 20, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000, 50000];

    public Node EUChooser = null!, USChooser = null!;

    public enum ChooserState { EU, US }

    /// <summary>The wheel to offer; set before the window is shown.</summary>
    public static ChooserState _state { get; set; }

    /// <summary>
    /// Its setter touches both sheets and so needs Build to have run. Offer writes _state instead,
    /// which works without a window.
    /// </summary>
    public ChooserState state
    {
        get => _state;
        set
        {
            _state = value;
            EUChooser.Active = value == ChooserState.EU;
            USChooser.Active = value == ChooserState.US;
        }
    }

    /// <summary>The way back from a table leads to the stakes of the same wheel.</summary>
    public static void Offer(RouletteVariant variant) =>
        _state = variant == RouletteVariant.US ? ChooserState.US : ChooserState.EU;

    public override void OnActivated()
    {
        base.OnActivated();
        // Not idle: Offer changes only the static value, and this assignment makes the sheets
        // follow it.
        state = _state;
    }

    public void ChooseMinBet(int minbet)
    {
        Log.Plain("min bet chosen:" + minbet);
        if (_state != ChooserState.EU) _state = ChooserState.US;
        CameraController.StartGame(_state == ChooserState.US ? GameManager.ROULETTE_US : GameManager.ROULETTE, minbet);
    }

    protected override void Build()
    {
        ID = WindowID.RouletteChooser;
        HeaderSettings.IsMenuButtonVisible = true;
        Compose(EUChooser = Panel("ROULETTE", WheelKind.European), USChooser = Panel("ROULETTE00", WheelKind.American));
    }

    private Node Panel(string name, WheelKind wheel)
    {
        var choice = Column(14,
            Kit.Note("", 17).Key("roulette", "CHOOSER_TITLE"),
            Grid(3, 142, 88, 12, [.. stakes.Select(Stake)]).Loose()).Align(Edge.TopLeft).Loose();
        var picture = new Image(FlatPictures.Wheel(wheel)) { TakesClicks = false }.Size(440, 440).At(Edge.Left, -30);
        var title = Kit.Title("", 46).Key("gamemanagers", name);
        return Kit.Sheet(title, Box(picture, choice.At(Edge.Right)), 960).Show(false);
    }

    // A row of stakes shares the colour of a chip.
    private Node Stake(int amount, int index)
    {
        var button = Button(((double)amount).MoneyFormat(reduce: false), () => ChooseMinBet(amount)).Pad(0);
        // Indices 0 to 2 give face 0, and 9 to 11 give face 3.
        var chip = new Image(ChipSet.Faces[index / 3]) { TakesClicks = false }.Size(34, 34);
        button.Compose(chip);
        // Composed after the button's own content, the chip has to be moved to the front of the
        // row.
        chip.Node.Index = 0;
        var caption = button.Text!.Font(FontName.Amount);
        caption.Size = 34;
        caption.Lowered();
        return button.Named($"Stake{amount}");
    }
}
