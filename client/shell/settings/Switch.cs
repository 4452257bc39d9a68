using core.api;
using core.models.players;
using Keys = client.shell.settings.Settings.Keys;

namespace client.shell.settings;

/// <summary>
/// An option that is on or off. Its row here tells its key, what holds until the player chooses, where the
/// choice is kept and what it does. The settings window has a line for each, in this order.
/// </summary>
/// <example><code>if (Switch.ColorCards.IsOn) …</code></example>
public sealed class Switch
{
    private static readonly List<Switch> all = [];

    public static readonly Switch
        PrivateChat = new(Keys.PrivateChat, false, Kept.WithAccount) { Told = MethodName.PrivateChatEnable },
        RestrictChat = new(Keys.RestrictChat, false, Kept.WithAccount),
        ColorCards = new(Keys.ColorCards, false, Kept.Here),
        AutoPostBlind = new(Keys.AutoPostBlind, true, Kept.WithAccount, on => Player.self.auto_post_blind = on),
        AutoMuck = new(Keys.AutoMuck, false, Kept.WithAccount, on => Player.self.auto_muck = on),
        AutoShowGifts = new(Keys.AutoShowGifts, true, Kept.WithAccount, on => Player.self.gift_auto_show = on)
        {
            Told = MethodName.GiftAutoShowEnable,
            Manager = "gifts",
        };

    private readonly bool byDefault;
    private readonly Kept kept;

    private Switch(string key, bool byDefault, Kept kept, Action<bool>? effect = null)
    {
        (Key, this.byDefault, this.kept, IsOn) = (key, byDefault, kept, byDefault);
        if (effect != null) Changed.Add(effect);
        all.Add(this);
    }

    /// <summary>On this machine, for whoever plays here, or with the account.</summary>
    private enum Kept { Here, WithAccount }

    public static IReadOnlyList<Switch> All => all;

    public string Key { get; }

    /// <summary>Its words in the settings window.</summary>
    public string TextKey =>
        string.Concat(Key.Select(letter => char.IsUpper(letter) ? "_" + letter : char.ToUpperInvariant(letter).ToString()));

    public bool IsOn { get; private set; }

    /// <summary>Also raised at each login, when the player's choice is known.</summary>
    public Signal<bool> Changed { get; } = new();

    /// <summary>The request by which the game server learns of a change, and who takes it there.</summary>
    private MethodName? Told { get; init; }
    private string? Manager { get; init; }

    /// <summary>The player has chosen.</summary>
    public void Turn(bool on)
    {
        if (kept == Kept.Here) Settings.SetLocal(Key, on);
        else Settings.SetGlobal(Key, on);
        Put(on);
        if (Told is { } request) Settings.Tell(request, () => IsOn, Manager);
    }

    /// <summary>Whether only the account's own value counts, whatever lies on this machine.</summary>
    internal static bool IsOfAccount(string key) =>
        all.Exists(one => one.Key == key && one.kept == Kept.WithAccount);

    /// <summary>Nobody has chosen anything yet.</summary>
    internal static void Forget()
    {
        foreach (var one in all) one.IsOn = one.byDefault;
    }

    /// <summary>Takes over what the player once chose.</summary>
    internal void Load()
    {
        if (kept == Kept.Here) Settings.SetLocalDefault(Key, "", byDefault);
        Put(Settings.GetBool(Key, "", byDefault));
    }

    /// <summary>So it is now, whoever has chosen it.</summary>
    internal void Put(bool on)
    {
        IsOn = on;
        Changed.Invoke(on);
    }
}
