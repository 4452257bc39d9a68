namespace client.games.casino.slots;

/// <summary>The buttons and numbers below the reels. They are the same on every skin; the window binds them.</summary>
public sealed class SlotGameControls : Component
{
    private const float FigureHeight = 40, NarrowStrip = 1024;

    public Button AddChipsButton = null!, BetMinusButton = null!, BetPlusButton = null!, LinesMinusButton = null!, LinesPlusButton = null!;
    public Button BetMaxButton = null!, SpinButton = null!, PayTableButton = null!;
    public TileGlow SpinGlow = null!;
    public Label BalanceText = null!, LinesText = null!, BetText = null!, TotalBetText = null!, WinCaption = null!, WinText = null!;

    public Label AddChipsText => AddChipsButton.Text!;

    /// <summary>Shows what one line has won or, without one, the whole spin. Empty takes the caption away, too.</summary>
    public void ShowWin(string amount, Color colour, uint? line = null)
    {
        WinCaption.Text = line is { } number
            ? Localized.Get("slot", "WIN_LINE", new LParams { ["line"] = number + 1 })
            : Localized.Get("slot", "WIN");
        WinText.In(colour).Text = amount;
        WinText.Node.Parent!.Active = amount != "";
    }

    protected override void Build() => Compose(
        Row(16, WinCaption = Kit.Line("", 18).In(Look.Mist), WinText = Kit.Amount("", 64).Lowered()).Size(0, 76).At(Edge.Centre, 0, -216),
        MachineKit.Strip(
            Row(10,
                PayTableButton = CasinoKit.BigIcon("icons/info").Named("PayTable"),
                AddChipsButton = CasinoKit.CaptionedIcon("icons/chips")).Loose(),
            Place("BALANCE", BalanceText = CasinoKit.Figure().In(Look.Brass)),
            Place("LINES", CasinoKit.Stepper(
                LinesMinusButton = IconButton("icons/minus"), LinesText = CasinoKit.Figure(), LinesPlusButton = IconButton("icons/plus"), 40)),
            Place("BET_PER_LINE", CasinoKit.Stepper(
                BetMinusButton = IconButton("icons/minus"), BetText = CasinoKit.Figure(), BetPlusButton = IconButton("icons/plus"))),
            Place("TOTAL_BET", TotalBetText = CasinoKit.Figure()),
            Row(10,
                BetMaxButton = CasinoKit.BigButton(100).Key("slot", "BTN_MAX_BET"),
                Box(SpinGlow = new TileGlow(), SpinButton = CasinoKit.PlayButton(0).Key("slot", "BTN_SPIN").At(Edge.Centre))).Loose()));

    // The spin button gives way first on a narrow screen, then the amounts.
    protected override void OnResized()
    {
        var more = Math.Clamp((Rect.Width - NarrowStrip) / 8, 0, 40);
        BalanceText.Size(104 + more, FigureHeight);
        LayoutElement.Of(BetText).Width = 58 + more;
        TotalBetText.Size(72 + more, FigureHeight);
        var width = Math.Clamp(Rect.Width / 8, 128, 180);
        SpinButton.Node.Parent!.Size(width, CasinoKit.Side);
        SpinButton.Size(width, CasinoKit.Side).Text!.Size = MathF.Min(38, width / 4);
    }

    private static Node Place(string caption, Node content) =>
        CasinoKit.Captioned(Kit.Note().Key("slot", caption), content);
}
