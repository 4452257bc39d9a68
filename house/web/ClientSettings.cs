/*
 * Answers a client's request for settings, either with a failure code or with the full set. An
 * operator can arm a refusal or rename the text archive through two commands, and the next answer
 * picks up the change from the two properties. The larger part of the settings, the configuration,
 * is turned into JSON and packed into one string, while the rest travels as plain fields beside
 * it.
 */
using System.IO.Compression;
using System.Text;
using house.@operator;
using house.people;
using house.shop;

namespace house.web;

/// <summary>
/// What a client is told before it logs in: the games, the game server, the languages, the texts to use.
/// </summary>
public sealed class ClientSettings(Casino casino, string handshakeModulus)
{
    /// <summary>The name of the archive of texts. A new name makes clients fetch it again.</summary>
    public string Archive { get; set; } = "house-1.zip";

    /// <summary>The next client is refused with this code.</summary>
    public int? Refusal { get; set; }

    public void AddCommands(Operator commands)
    {
        // The assignment happens inside the reply text. If the code is no number, parsing throws
        // first and the earlier refusal stays as it was.
        commands.Add("update", "CODE", words => $"The next client is refused with {Refusal = int.Parse(words[0])}");
        // The name comes from the casino's clock in whole seconds, so two calls within one second
        // give the same name and clients see no change.
        commands.Add("archive", "", _ => $"The texts are now in {Archive = $"house-{casino.Now.ToUnixTimeSeconds()}.zip"}");
    }

    public Record Answer()
    {
        if (Refusal is not { } code) return new Record { ["success"] = true, ["result"] = Settings() };
        // Cleared before the failure is returned, so one command refuses one client and the
        // following request gets settings again.
        Refusal = null;
        return Logins.Failure(code);
    }

    /// <summary>
    /// The first-account flag turns "false" once the house has a player, matching the login, which
    /// from then on rejects unknown names.
    /// </summary>
    private Record Settings() => new()
    {
        ["config"] = Pack(Configuration().ToJson()),
        ["zip"] = Archive,
        ["providers"] = new Record { ["korro_loginname"] = new Record() },
        ["login_screen"] = new Record { ["show_native_login"] = true, ["show_google_login"] = false, ["show_facebook_login"] = false },
        ["sends_email"] = "false",
        ["ships_prizes"] = "false",
        ["opens_first_account"] = casino.Accounts.HasPlayers ? "false" : "true",
        ["google_consumable"] = Package.Names(chips: true),
        ["google_subscription"] = Package.Names(chips: false),
        ["screenshotURL"] = casino.WebAddress + "shot/",
    };

    /// <summary>
    /// The server's key is the modulus handed to the constructor; it has to belong to the key pair
    /// the game server uses, or the handshake fails.
    /// </summary>
    private Record Configuration() => new()
    {
        ["game_categories"] = GameCatalogue.Categories,
        ["game_managers"] = GameCatalogue.Entries,
        ["achievements"] = AchievementCatalogue.Entries,
        ["gifts"] = Gift.All.Select(gift => new Record { ["name"] = gift.Name, ["url"] = casino.Shop.Picture(gift.Drawing) }),
        ["payment_providers"] = new[] { "inapp_google" },
        ["languages"] = new Record
        {
            ["en_US"] = new Record { ["icon"] = "en", ["locale_name"] = "English" },
            ["hu_HU"] = new Record { ["icon"] = "hu", ["locale_name"] = "Magyar" },
        },
        ["gameserver"] = new Record { ["host"] = "127.0.0.1", ["ports"] = string.Join(',', casino.GamePorts), ["key"] = handshakeModulus },
        ["bonus_shop_enabled"] = "1",
        ["shipping_prizes_enabled"] = "1",
        ["share_shot_enabled"] = "1",
        ["email_invite_enabled"] = "1",
        ["hide_empty"] = "0",
        ["hide_full"] = "0",
    };

    /// <summary>A text as settings travel: compressed, in Base64.</summary>
    public static string Pack(string text)
    {
        var packed = new MemoryStream();
        // The compressor must be closed before the bytes are taken, because closing writes the
        // last block and the checksum. It closes the memory stream too, but ToArray still works on
        // a closed one.
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal)) zlib.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }
}
