using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace house.web;

/// <summary>
/// The house's RSA keys: one for the game server's handshake, one for passwords, and one for the tracker.
/// </summary>
internal sealed class Keys
{
    private static readonly Lazy<Keys> InMemory = new(() => Both(Make, Make));
    private static readonly Lazy<RSA> TrackerInMemory = new(Make);

    private Keys(RSA handshake, RSA passwords)
    {
        Handshake = handshake.ExportParameters(true);
        Passwords = passwords;
        var request = new CertificateRequest("CN=house", passwords, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UnixEpoch.AddYears(50), DateTimeOffset.UnixEpoch.AddYears(100));
        Certificate = certificate.ExportCertificatePem();
    }

    private RSAParameters Handshake { get; }

    /// <summary>The public half of the handshake key, as clients read it from their configuration.</summary>
    public string HandshakeModulus => Convert.ToHexStringLower(Handshake.Modulus!);

    /// <summary>The secret half of the handshake key.</summary>
    public string HandshakeExponent => Convert.ToHexStringLower(Handshake.D!);

    public RSA Passwords { get; }

    /// <summary>
    /// Signs the practice store's receipts. It follows from the handshake key, and so lasts as long as that.
    /// </summary>
    public byte[] Receipts => HMACSHA256.HashData(Handshake.D!, "receipts"u8);

    public string Certificate { get; }

    /// <summary>
    /// The keys of a folder, made on the first run and when they are damaged;
    /// without a folder those of this process.
    /// </summary>
    public static Keys Open(string? folder, HouseLog log) =>
        folder == null ? InMemory.Value : Both(() => Read(folder, "handshake.pem", log), () => Read(folder, "passwords.pem", log));

    /// <summary>The same for the tracker's key, which not every house needs.</summary>
    public static RSA OpenTracker(string? folder, HouseLog log) =>
        folder == null ? TrackerInMemory.Value : Read(folder, "tracker.pem", log);

    private static Keys Both(Func<RSA> handshake, Func<RSA> passwords)
    {
        var other = Task.Run(passwords);
        return new Keys(handshake(), other.GetAwaiter().GetResult());
    }

    private static RSA Make()
    {
        var key = RSA.Create(2048);
        // The key comes into being when it is first asked for.
        key.ExportParameters(false);
        return key;
    }

    private static RSA Read(string folder, string name, HouseLog log)
    {
        var path = Path.Combine(folder, name);
        try
        {
            var kept = RSA.Create();
            kept.ImportFromPem(File.ReadAllText(path));
            // Half a key, the public one, opens nothing.
            kept.ExportParameters(true);
            return kept;
        }
        catch (Exception e) when (e is IOException or ArgumentException or CryptographicException)
        {
            if (File.Exists(path)) log.Write($"{path} is damaged; a new key takes its place");
        }
        var key = Make();
        try
        {
            PrivateFile.Write(path, Encoding.ASCII.GetBytes(key.ExportRSAPrivateKeyPem()));
        }
        catch (IOException e)
        {
            log.Write($"{path} could not be written, so this key serves for one run: {e.Message}");
        }
        return key;
    }
}
