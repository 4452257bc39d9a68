using client.shell.utils;
using core.api;
using core.models.players;
using core.state;

namespace client.ui.account;

/// <summary>The player's own ways: language, sound, and how the tables behave. Every change counts at once.</summary>
public sealed partial class SettingsWindow : Window
{
    private static readonly (string Code, string Name)[] langs = [("hu_HU", "Magyar"), ("en_US", "English")];

    /// <summary>Lets a tester file a bug.</summary>
    public static Action ReportBug { get; set; } = () => { };

    // While the window fills its controls, they report changes that nobody made.
    private bool setup;

    public override void OnActivated()
    {
        base.OnActivated();
        setup = true;
        LanguageDropdown.Options = [.. langs.Select(language => new Option(language.Name))];
        var chosen = Settings.GetString("language", "user");
        if (chosen == "") chosen = Localization.current_lang;
        LanguageDropdown.Value = Array.FindIndex(langs, language => language.Code == chosen);
        Volume.Value = Settings.GetFloat("volume", "");
        PrivateChat.IsOn = Settings.GetBool("privateChat", "", false);
        RestrictChat.IsOn = Settings.GetBool("restrictChat", "", false);
        ColorCards.IsOn = Settings.GetBool("colorCards", "", false);
        if (Player.self is { } player)
            (AutoPostBlind.IsOn, AutoShowGifts.IsOn, AutoMuck.IsOn) = (player.auto_post_blind, player.gift_auto_show, player.auto_muck);
        SupportButton.Show(ClientConfig.Current.SupportEmail != "");
        LegalButton.Show(ClientConfig.Current.SupportURL != "");
        setup = false;
    }

    public void SetLanguage(int idx)
    {
        if (!setup && idx >= 0) SettingsApplier.Instance.SetLanguage(langs[idx].Code);
    }

    public void SetVolume(float value)
    {
        if (setup) return;
        Settings.SetLocal("volume", value, "");
        SettingsApplier.Instance.SetVolume(value);
    }

    public void TogglePrivateChat(bool value)
    {
        if (setup) return;
        Settings.SetGlobal("privateChat", value, "");
        ConnectionManager.Instance.Protocol.api.callMethod(MethodName.PrivateChatEnable, [value]);
    }

    public void ToggleRestrictChat(bool value)
    {
        if (!setup) Settings.SetGlobal("restrictChat", value, "");
    }

    public void Toggle4Color(bool value)
    {
        if (setup) return;
        Settings.SetLocal("colorCards", value, "");
        PlayingCard.FourColours = value;
    }

    public void ToggleAutoPostBlind(bool value)
    {
        if (setup) return;
        Settings.SetGlobal("autoPostBlind", value, "");
        if (Player.self is { } player) player.auto_post_blind = value;
    }

    public void ToggleAutoMuck(bool value)
    {
        if (setup) return;
        Settings.SetGlobal("autoMuck", value, "");
        if (Player.self is { } player) player.auto_muck = value;
    }

    public void ToggleAutoShowGifts(bool value)
    {
        if (setup) return;
        Settings.SetLocal("autoShowGifts", value, "");
        if (Player.self is { } player) player.gift_auto_show = value;
        ConnectionManager.Instance.Protocol.api.callMethod(MethodName.GiftAutoShowEnable, [value], "gifts");
    }

    public void CustomerSupport() => OpenAddress.Open($"mailto:{ClientConfig.Current.SupportEmail}?subject={StringUtils.EscapeURL("Support")}&body=");

    public void Legal() => OpenAddress.Open(ClientConfig.Current.SupportURL);

    public void BugReport() => ReportBug();
}
