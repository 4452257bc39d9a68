namespace client.ui.account;

// How the settings look: language and sound at the left, switches at the right.
public sealed partial class SettingsWindow
{
    private const float Left = 316, Right = 372, Thumb = 14;

    public Dropdown LanguageDropdown = null!;
    public Slider Volume = null!;
    public Dictionary<Switch, Toggle> Switches = [];
    public Button SupportButton = null!, LegalButton = null!, BugReportButton = null!;

    protected override void Build()
    {
        ID = WindowID.Settings;
        HeaderSettings.Icon = "icons/gear";
        var left = Column(22,
            Kit.Captioned(Kit.Note("", 15).Key("settings", "LANGUAGE"), LanguageDropdown = Dropdown()),
            Kit.Captioned(Kit.Note("", 15).Key("settings", "VOLUME"), Volume = Slider(0, 1, SetVolume)),
            Space(8),
            SupportButton = Button("…", CustomerSupport).Key("settings", "BTN_SUPPORT"),
            LegalButton = Button("…", Legal).Key("settings", "BTN_LEGAL"),
            BugReportButton = Button("…", BugReport).Key("settings", "BTN_BUG_REPORT").Show(ClientConfig.Current.Tracker.TesterURL != ""))
            .Align(Edge.Top).Fill();
        LanguageDropdown.Changed.Add(SetLanguage);
        var right = Column(0).Fill().Align(Edge.Top).Pad(0, 0, Thumb, 0);
        foreach (var option in Switch.All)
        {
            if (Switches.Count > 0) right.Holding(Kit.Rule());
            var text = Kit.Line("", 17).Key("settings", option.TextKey);
            right.Holding(Kit.SwitchLine(text, Switches[option] = Toggle(false, option.Turn), Right));
        }
        var version = Kit.Note().In(Look.Haze);
        version.Node.Add(new VersionLabel());
        Compose(Kit.Sheet(Kit.Title("", 46).Key("settings", "TITLE"), Box(
            version.At(Edge.BottomLeft),
            left.Size(Left, 452).At(Edge.TopLeft),
            Scroll(right).Size(Right + Thumb, 452).At(Edge.TopRight, -Thumb))));
    }
}
