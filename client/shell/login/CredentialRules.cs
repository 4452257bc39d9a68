using System.Text.RegularExpressions;

namespace client.shell.login;

/// <summary>What names, passwords and e-mail addresses must look like before anything is sent.</summary>
public static partial class CredentialRules
{
    public const int MinimumUsernameLength = 3;

    /// <summary>None: how long a name may be is for the casino to say.</summary>
    public const int MaximumUsernameLength = -1;
    public const int MinimumPasswordLength = 3;
    public const int MaximumPasswordLength = 16;
    public const CredentialConstraint UsernameConstraints = CredentialConstraint.ForbidSpecial;
    public const CredentialConstraint PasswordConstraints = CredentialConstraint.RequireUppercase | CredentialConstraint.RequireNumber;

    [Flags]
    public enum CredentialConstraint
    {
        None = 0,
        ForbidUppercase = 1,
        ForbidNumber = 2,
        ForbidSpecial = 4,
        RequireUppercase = 16,
        RequireNumber = 32,
        RequireSpecial = 64,
    }

    public enum CredentialError { Valid, TooShort, TooLong, InvalidCharacters, TooWeak, DoesntMatch }

    /// <summary>The first rule that a text breaks. Only the letters and digits of English count as such.</summary>
    public static CredentialError CheckCredentialRules(string credential, CredentialConstraint constraints,
        int min, int max)
    {
        if (min > 0 && credential.Length < min) return CredentialError.TooShort;
        if (max > 0 && credential.Length > max) return CredentialError.TooLong;
        var capitals = credential.Count(char.IsAsciiLetterUpper);
        var digits = credential.Count(char.IsAsciiDigit);
        var others = credential.Length - capitals - digits - credential.Count(char.IsAsciiLetterLower);
        return Check(capitals, CredentialConstraint.ForbidUppercase, CredentialConstraint.RequireUppercase)
            ?? Check(digits, CredentialConstraint.ForbidNumber, CredentialConstraint.RequireNumber)
            ?? Check(others, CredentialConstraint.ForbidSpecial, CredentialConstraint.RequireSpecial)
            ?? CredentialError.Valid;

        CredentialError? Check(int count, CredentialConstraint forbid, CredentialConstraint require) =>
            constraints.HasFlag(forbid) && count > 0 ? CredentialError.InvalidCharacters
            : constraints.HasFlag(require) && count == 0 ? CredentialError.TooWeak
            : null;
    }

    public static CredentialError CheckUsername(string name) =>
        CheckCredentialRules(name, UsernameConstraints, MinimumUsernameLength, MaximumUsernameLength);

    public static bool IsUsernameValid(string name) => CheckUsername(name) == CredentialError.Valid;

    public static CredentialError CheckPassword(string pwd) =>
        CheckCredentialRules(pwd, PasswordConstraints, MinimumPasswordLength, MaximumPasswordLength);

    public static bool IsPasswordValid(string pwd) => CheckPassword(pwd) == CredentialError.Valid;

    /// <summary>Checks a new password and its repetition.</summary>
    [Given]
    public static CredentialError CheckPasswords(string pwd1, string pwd2) =>
        CheckPassword(pwd1) is not CredentialError.Valid and var error ? error
        : pwd1 == pwd2 ? CredentialError.Valid
        : CredentialError.DoesntMatch;

    /// <summary>Whether the text begins with an e-mail address.</summary>
    public static bool IsEmailValid(string email) => Email().IsMatch(email);

    /// <summary>For a developer: the rules, and what they make of a few names and passwords.</summary>
    [Given]
    public static string Test()
    {
        string[] names = ["al", "Alice7", "alice smith"];
        string[] passwords = ["A1", "secret", "Secret1", "MuchTooLongASecret1"];
        return string.Join('\n',
        [
            $"User names: {UsernameConstraints}",
            $"Passwords: {PasswordConstraints}",
            .. names.Select(name => $"User name \"{name}\": {CheckUsername(name)}"),
            .. passwords.Select(password => $"Password \"{password}\": {CheckPassword(password)}"),
        ]);
    }

    [GeneratedRegex(@"^[-!#$%&'*+/=?^_`{}|~0-9A-Z]+(\.[-!#$%&'*+/=?^_`{}|~0-9A-Z]+)*@(?:[A-Z0-9](?:[A-Z0-9-]{0,61}[A-Z0-9])?\.)+[A-Z]{2,6}\.?",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Email();
}
