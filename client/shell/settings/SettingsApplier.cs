using System.Globalization;
using core.models.players;
using core.state;

namespace client.shell.settings;

/// <summary>
/// Puts the player's options into effect: the volume, the language, and what the tables do by themselves.
/// </summary>
public sealed class SettingsApplier : Singleton<SettingsApplier>
{
    private const string SoundVolume = "SoundVolume";

    private readonly Subscriptions subscriptions = new();

    /// <summary>From 0 to 1.</summary>
    public void SetVolume(float value) => Mixer.Main[SoundVolume] = value > 0 ? 20 * MathF.Log10(value) : -80;

    /// <summary>
    /// "en_US" or "hu_HU"; without one the desktop decides. All texts on the screen
    /// follow over the next frames.
    /// </summary>
    public void SetLanguage(string? lang)
    {
        if (string.IsNullOrEmpty(lang)) lang = IsHungarian ? "hu_HU" : "en_US";
        Log.Plain("Setting language to " + lang);
        Localization.changeLanguage(lang);
        Settings.SetLocal(Settings.Keys.Language, lang);
        Run(Screens.LocalizeSlow());
    }

    /// <summary>The desktop speaks Hungarian.</summary>
    public static bool IsHungarian => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "hu";

    /// <summary>The account's settings have come.</summary>
    public void OnConfigLoaded(Message msg)
    {
        Settings.AccountSettingsCame();
        Settings.SetLocalDefault(Settings.Keys.Volume, "", 1f);
        SetVolume(Settings.GetFloat(Settings.Keys.Volume));
        foreach (var option in Switch.All) option.Load();
    }

    public void OnReconnect(Message msg) => Settings.TellAgain();

    protected override void OnSingle()
    {
        Settings.Begin();
        subscriptions.Add(GlobalCallbacks.CONFIG_LOADED, OnConfigLoaded);
        subscriptions.Add(GlobalCallbacks.RECONNECT, OnReconnect);
        subscriptions.Add(PlayerCallbacks.SELF_GIFT_AUTO_SHOW, _ => Switch.AutoShowGifts.Put(Player.self.gift_auto_show));
        // Silent until the player's choice is known.
        SetVolume(0);
    }

    protected override void OnDestroyed()
    {
        subscriptions.Clear();
        base.OnDestroyed();
    }
}
