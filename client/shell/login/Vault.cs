using System.Security.Cryptography;
using System.Text;

namespace client.shell.login;

/// <summary>
/// Locks up small secrets before they go into the preferences. The key is random, lies in a file of its own
/// beside them, and only the player's account on this machine can read it.
/// </summary>
public static class Vault
{
    private const string KeyFile = "login.key";
    private const int KeySize = 32, NonceSize = 12, TagSize = 16;

    public static string Lock(string secret)
    {
        var text = Encoding.UTF8.GetBytes(secret);
        var locked = new byte[NonceSize + TagSize + text.Length];
        var (nonce, tag, cipher) = Parts(locked);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(Key(), TagSize);
        aes.Encrypt(nonce, text, cipher, tag);
        return Convert.ToBase64String(locked);
    }

    /// <summary>Null when it was locked under another key, or is damaged.</summary>
    public static string? Open(string locked)
    {
        try
        {
            var bytes = Convert.FromBase64String(locked);
            if (bytes.Length < NonceSize + TagSize) return null;
            var (nonce, tag, cipher) = Parts(bytes);
            var text = new byte[cipher.Length];
            using var aes = new AesGcm(Key(), TagSize);
            aes.Decrypt(nonce, cipher, tag, text);
            return Encoding.UTF8.GetString(text);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return null;
        }
    }

    private static Slices Parts(byte[] bytes) => new(bytes);

    private static byte[] Key()
    {
        if (Files.Persistent.ReadIfPossible(KeyFile) is { Length: KeySize } known) return known;
        var key = RandomNumberGenerator.GetBytes(KeySize);
        Files.Persistent.Write(KeyFile, key);
        return key;
    }

    private readonly ref struct Slices(Span<byte> bytes)
    {
        private readonly Span<byte> all = bytes;

        public void Deconstruct(out Span<byte> nonce, out Span<byte> tag, out Span<byte> cipher)
        {
            nonce = all[..NonceSize];
            tag = all[NonceSize..(NonceSize + TagSize)];
            cipher = all[(NonceSize + TagSize)..];
        }
    }
}
