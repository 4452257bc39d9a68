namespace client.lobby.rewards;

/// <summary>
/// Tells of a bonus on the next purchase of chips, and offers the way to the shop.
/// It stays until it is answered.
/// </summary>
public sealed class BonusPopup : Singleton<BonusPopup>
{
    /// <summary>None until it is first shown.</summary>
    public Node? Panel;

    public Label Text = null!;

    public void Show()
    {
        if (Panel == null) BuildPanel();
        Text.Text = Localized.Get("buychips", "BONUS_TOKEN_POPUP_TEXT");
        Panel!.Show();
    }

    public void Hide() => Panel?.Show(false);

    public void BuyChips()
    {
        WindowManager.Instance.ShowWindow(WindowID.BuyChips);
        Hide();
    }

    protected override void Build() => Node.Add(new Canvas { Order = CanvasOrder.Rewards });

    private void BuildPanel()
    {
        var plate = Kit.Plate(
            Picture("icons/chips").In(Look.Brass).Size(56, 56),
            Text = Kit.Line("", 18).Wrap(460).Align(Edge.Centre).Airy(),
            Row(14,
                Button("…", Hide).Key("generic", "CLOSE").Size(176, 56),
                Kit.MainButton("…", BuyChips).Key("gamechooser", "BTN_CHIP_SHOP").Size(176, 56)).Loose());
        plate.Node.Add(new RowColumn { Vertical = true, Gap = 24, Padding = new Padding(40, 34, 40, 32) });
        Compose(Panel = Box(Picture("").In(Look.Dimmer).Stretch(), plate.Size(540, 0).At(Edge.Centre)).Named("Panel"));
    }
}
