using client.shell.utils;
using core.state;

namespace client.ui.account;

/// <summary>The player's own ways: language, sound, and how the tables behave. Every change counts at once.</summary>
public sealed partial class SettingsWindow : Window
{
    private static readonly (string Code, string Name)[] langs = [("hu_HU", "Magyar"), ("en_US", "English")];

    /// <summary>Lets a tester file a bug.</summary>
    public static Action ReportBug { get; set; } = () => { };

    public override void OnActivated()
    {
        base.OnActivated();
        LanguageDropdown.Options = [.. langs.Select(language => new Option(language.Name))];
        var chosen = Settings.GetString(Settings.Keys.Language, Settings.Categories.User);
        if (chosen == "") chosen = Localization.current_lang;
        LanguageDropdown.SetSilently(Array.FindIndex(langs, language => language.Code == chosen));
        Volume.SetSilently(Settings.GetFloat(Settings.Keys.Volume));
        foreach (var (option, toggle) in Switches) toggle.SetSilently(option.IsOn);
        SupportButton.Show(ClientConfig.Current.SupportEmail != "");
    }

    public void SetLanguage(int idx)
    {
        if (idx < 0) return;
        SettingsApplier.Instance.SetLanguage(langs[idx].Code);
        Settings.SetGlobal(Settings.Keys.Language, langs[idx].Code);
    }

    public void SetVolume(float value)
    {
        Settings.SetLocal(Settings.Keys.Volume, value);
        SettingsApplier.Instance.SetVolume(value);
    }

    [Given] public void TogglePrivateChat(bool value) => Switch.PrivateChat.Turn(value);

    [Given] public void ToggleRestrictChat(bool value) => Switch.RestrictChat.Turn(value);

    [Given] public void Toggle4Color(bool value) => Switch.ColorCards.Turn(value);

    [Given] public void ToggleAutoPostBlind(bool value) => Switch.AutoPostBlind.Turn(value);

    [Given] public void ToggleAutoMuck(bool value) => Switch.AutoMuck.Turn(value);

    [Given] public void ToggleAutoShowGifts(bool value) => Switch.AutoShowGifts.Turn(value);

    public void CustomerSupport() => OpenAddress.Open($"mailto:{ClientConfig.Current.SupportEmail}?subject={StringUtils.EscapeURL("Support")}&body=");

    public void Legal() => Browser.Show(ClientConfig.Current.TermsAddress);

    public void BugReport() => ReportBug();

    [Given] public void TextureUtilsTest() { }
}
