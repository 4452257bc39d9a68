using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace house.web;

/// <summary>Checks who wants to come in, opens accounts, and gives out the tokens for the game server.</summary>
public sealed partial class Logins(HouseThread thread, Casino casino, AuthDesk auth, RSA passwords)
{
    private const int StartingChips = 20_000;
    private const int WrongLogin = 1000, Banned = 1002, NameTaken = 2002, BadEmail = 2004, EmailKnown = 2005, BadCoupon = 2006,
        WeakPassword = 2007, BadName = 2009;
    private const int NameMissing = 3001, SocialNameTaken = 3002, SocialRefused = 3009, NoSuchEmail = 3010, NoSuchName = 3011, NoMail = 3012,
        TooManyTries = 3013, OtherCertificate = 3014;

    /// <summary>The sign of a social login that the house itself gave out, for trying it without a provider.</summary>
    private const string SocialToken = "house-";

    public static Record Failure(int code) => new() { ["success"] = false, ["code"] = code };

    /// <summary>
    /// Whoever comes first opens an account on the spot, and plays at once. From then on an unknown name is a mistyped one.
    /// </summary>
    public Record LogIn(Func<string, string> form)
    {
        var name = form("username").Trim();
        var sent = form("password");
        var password = sent == "" ? "" : Decrypt(sent);
        if (password is null or "") return Failure(password == null ? OtherCertificate : WrongLogin);
        var known = thread.Ask(() => casino.Accounts.Find(name) ?? ByEmail(name));
        if (known == null)
        {
            if (!OwnName().IsMatch(name)) return Failure(WrongLogin);
            // Hashing takes a while on purpose, so the thread does not wait for it.
            var hash = Passwords.Hash(password);
            return thread.Ask(() => casino.Accounts.HasPlayers ? Failure(NoSuchName) : Welcome(Open(name, hash), first: true));
        }
        var account = known.Name;
        if (!thread.Ask(() => auth.Tries.Begin(account))) return Failure(TooManyTries);
        var right = !known.IsBot && Passwords.Match(password, known.PasswordHash);
        return thread.Ask(() =>
        {
            if (!right) return Failure(WrongLogin);
            auth.Tries.Forgive(account);
            return Welcome(known, first: false);
        });
    }

    public Record Register(Func<string, string> form)
    {
        var (name, password, email) = (form("username"), form("password"), form("email"));
        if (!GoodName().IsMatch(name)) return Failure(BadName);
        if (password.Length is < 3 or > 16 || !password.Any(char.IsAsciiLetterUpper)
            || !password.Any(char.IsAsciiDigit))
            return Failure(WeakPassword);
        if (email != "" && !Email().IsMatch(email)) return Failure(BadEmail);
        if (form("coupon") != "") return Failure(BadCoupon);
        var hash = Passwords.Hash(password);
        return thread.Ask(() =>
        {
            if (casino.Accounts.Find(name) != null) return Failure(NameTaken);
            if (ByEmail(email) != null) return Failure(EmailKnown);
            Open(name, hash).Email = email;
            return new Record { ["success"] = true, ["status"] = 0 };
        });
    }

    /// <summary>The house has no post office: whoever it knows hears that no e-mail can be sent.</summary>
    public Record ForgotPassword(Func<string, string> form) => thread.Ask(() => Failure(
        form("email") is { Length: > 0 } email ? ByEmail(email) == null ? NoSuchEmail : NoMail
        : casino.Accounts.Find(form("name")) is null or { IsBot: true } ? NoSuchName : NoMail));

    public Record SocialLogIn(Func<string, string> form)
    {
        var token = form("accessToken") + form("authCode");
        if (!token.StartsWith(SocialToken, StringComparison.Ordinal)) return Failure(SocialRefused);
        return thread.Ask(() =>
        {
            var key = Passwords.Fingerprint($"{form("provider")}:{token}");
            if (casino.Accounts.All.FirstOrDefault(account => account.SocialKey == key) is { } known)
                return Welcome(known, first: false);
            var name = form("username");
            if (!GoodName().IsMatch(name)) return Failure(NameMissing);
            if (casino.Accounts.Find(name) != null) return Failure(SocialNameTaken);
            var player = Open(name, "");
            player.SocialKey = key;
            return Welcome(player, first: true);
        });
    }

    private Record Welcome(Account player, bool first) => player.Banned
        ? Failure(Banned)
        : new Record { ["success"] = true, ["result"] = new Record { ["token"] = auth.IssueToken(player, first) } };

    private Account Open(string name, string hash) => casino.OpenAccount(name, hash, StartingChips);

    internal static bool IsEmail(string text) => Email().IsMatch(text);

    private Account? ByEmail(string email) =>
        email == "" ? null : casino.Accounts.All.FirstOrDefault(account => account.Email.Equals(email, StringComparison.OrdinalIgnoreCase));

    // Null for what was encrypted under another certificate than this house's.
    private string? Decrypt(string password)
    {
        try
        {
            return Encoding.UTF8.GetString(passwords.Decrypt(Convert.FromBase64String(password), RSAEncryptionPadding.Pkcs1));
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return null;
        }
    }

    [GeneratedRegex(@"^[A-Za-z0-9]{3,30}\z")]
    private static partial Regex GoodName();

    // At the login window nobody explains which names a form would take, so people
    // may come under the one they have.
    [GeneratedRegex(@"^(?=.{2,30}\z)[\p{L}\p{Nd}]+([ '-][\p{L}\p{Nd}]+)*\z")]
    private static partial Regex OwnName();

    [GeneratedRegex(@"^[^@\s]{1,64}@([A-Za-z0-9-]{1,63}\.)+[A-Za-z]{2,63}\z")]
    private static partial Regex Email();
}
