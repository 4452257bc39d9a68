using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace house.web;

/// <summary>The house's two RSA keys: one for the game server's handshake, one for passwords.</summary>
internal sealed class Keys
{
    private static readonly Lazy<Keys> InMemory = new(() => Both(Make, Make));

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

    public string Certificate { get; }

    /// <summary>The keys of a folder, made on the first run; without a folder those of this process.</summary>
    public static Keys Open(string? folder) =>
        folder == null ? InMemory.Value : Both(() => Read(folder, "handshake.pem"), () => Read(folder, "passwords.pem"));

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

    private static RSA Read(string folder, string name)
    {
        var path = Path.Combine(folder, name);
        if (File.Exists(path))
        {
            var kept = RSA.Create();
            kept.ImportFromPem(File.ReadAllText(path));
            return kept;
        }
        Directory.CreateDirectory(folder);
        var ownerOnly = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) ownerOnly.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var key = Make();
        // Whoever closes the house at this moment finds no half-written key next time.
        using (var file = new StreamWriter(path + ".new", ownerOnly)) file.Write(key.ExportRSAPrivateKeyPem());
        File.Move(path + ".new", path, overwrite: true);
        return key;
    }
}
