using System.Security.Cryptography;
using System.Text;

namespace house.accounts;

/// <summary>Keeps passwords as salted hashes.</summary>
public static class Passwords
{
    private const int Rounds = 100_000, Salt = 16, Size = 32;

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(Salt);
        return Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    public static bool Match(string password, string hash)
    {
        // An account without a password has an empty hash, which nothing matches.
        var kept = Convert.FromBase64String(hash);
        return kept.Length == Salt + Size
            && CryptographicOperations.FixedTimeEquals(Derive(password, kept[..Salt]), kept.AsSpan(Salt));
    }

    /// <summary>What is kept of a provider's token. It has no salt, because the account is looked up by it.</summary>
    public static string Fingerprint(string token) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    private static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA256, Size);
}
