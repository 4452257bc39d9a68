namespace client.ui.account;

// How the settings look: language and sound at the left, switches at the right.
public sealed partial class SettingsWindow
{
    private const float Left = 316, Right = 372;

    public Dropdown LanguageDropdown = null!;
    public Slider Volume = null!;
    public Toggle PrivateChat = null!, RestrictChat = null!, ColorCards = null!, AutoPostBlind = null!, AutoShowGifts = null!, AutoMuck = null!;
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
            BugReportButton = Button("…", BugReport).Key("settings", "BTN_BUG_REPORT").Show(ClientConfig.Current.Tracker.TesterURL != "")).Align(Edge.Top).Fill();
        LanguageDropdown.Changed.Bind(SetLanguage);
        var right = Column(0,
            Switch("PRIVATE_CHAT", TogglePrivateChat, out PrivateChat), Kit.Rule(),
            Switch("RESTRICT_CHAT", ToggleRestrictChat, out RestrictChat), Kit.Rule(),
            Switch("COLOR_CARDS", Toggle4Color, out ColorCards), Kit.Rule(),
            Switch("AUTO_POST_BLIND", ToggleAutoPostBlind, out AutoPostBlind), Kit.Rule(),
            Switch("AUTO_MUCK", ToggleAutoMuck, out AutoMuck), Kit.Rule(),
            Switch("AUTO_SHOW_GIFTS", ToggleAutoShowGifts, out AutoShowGifts)).Align(Edge.Top).Fill();
        var version = Kit.Note().In(Look.Haze);
        version.Node.Add(new VersionLabel());
        Compose(Kit.Sheet(Kit.Title("", 46).Key("settings", "TITLE"),
            Box(version.At(Edge.BottomLeft), left.Size(Left, 452).At(Edge.TopLeft), right.Size(Right, 452).At(Edge.TopRight))));
    }

    private static Node Switch(string key, Action<bool> changed, out Toggle toggle) =>
        Kit.SwitchLine(Kit.Line("", 17).Key("settings", key), toggle = Toggle(false, changed), Right);
}
