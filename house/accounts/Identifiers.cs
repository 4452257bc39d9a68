using System.Security.Cryptography;

namespace house.accounts;

/// <summary>Ids and secrets of every kind. They never come from a seed.</summary>
public static class Identifiers
{
    private const string Capitals = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    private const string Letters = Capitals + "abcdefghijklmnopqrstuvwxyz";

    public static string Player() => RandomNumberGenerator.GetString(Letters, 32);

    /// <summary>A bot has the same id in every run, so that its friends find it again.</summary>
    public static string Bot(string name) =>
        Convert.ToHexStringLower(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(name)))[..32];

    /// <summary>What the web service gives out for one login at the game server.</summary>
    public static string Token() => RandomNumberGenerator.GetString(Capitals, 30);

    /// <summary>For a piece of news. No client guesses it, or comes to it by counting.</summary>
    public static int News() => RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);

    /// <summary>Four groups of eight.</summary>
    public static string Session() =>
        string.Join('-', Enumerable.Range(0, 4).Select(_ => RandomNumberGenerator.GetString(Letters, 8)));
}
