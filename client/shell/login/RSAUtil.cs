using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace client.shell.login;

/// <summary>Encrypts a password so that only the web service can read it.</summary>
public static class RSAUtil
{
    private const string Certificate = "tarvokapi_pubkey";

    /// <summary>This copy of the game can encrypt a password; for which web service, only that can tell.</summary>
    public static bool HasCertificate
    {
        get
        {
            try
            {
                return PubkeyEncrypt("") != "";
            }
            catch (Exception error) when (error is InvalidOperationException or CryptographicException or FormatException)
            {
                Log.Exception(error, "encrypting a password");
                return false;
            }
        }
    }

    public static string PubkeyEncrypt(string data) => PubkeyEncrypt(
        Assets.Text(Certificate) ?? throw new InvalidOperationException($"The web service's certificate \"{Certificate}\" is missing"), data);

    /// <summary>
    /// With the RSA key of a certificate; the padding is random, so the result is another one each time.
    /// </summary>
    public static string PubkeyEncrypt(string pem, string data)
    {
        var bytes = GetBytesFromPEM(pem, "CERTIFICATE") ?? throw new InvalidOperationException("The text holds no certificate");
        using var certificate = X509CertificateLoader.LoadCertificate(bytes);
        using var key = certificate.GetRSAPublicKey() ?? throw new InvalidOperationException("The certificate has no RSA key");
        return Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(data), RSAEncryptionPadding.Pkcs1));
    }

    /// <summary>The bytes of one labelled section; null without it.</summary>
    public static byte[]? GetBytesFromPEM(string pemString, string section)
    {
        var header = $"-----BEGIN {section}-----";
        var start = pemString.IndexOf(header, StringComparison.Ordinal);
        if (start < 0) return null;
        start += header.Length;
        var end = pemString.IndexOf($"-----END {section}-----", start, StringComparison.Ordinal);
        return end < 0 ? null : Convert.FromBase64String(pemString[start..end]);
    }
}
