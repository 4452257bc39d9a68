using System.Globalization;
using System.Numerics;

namespace core.net;

/// <summary>RSA on bare numbers, without padding: what the handshake speaks. Good for nothing else.</summary>
public sealed class RawRsa
{
    /// <summary>The public exponent of every server's key: 65537.</summary>
    public const string EXPONENT = "10001";

    private readonly BigInteger modulus, exponent;

    /// <summary>Both numbers are hexadecimal texts; blanks and colons between the digits don't matter.</summary>
    public RawRsa(string modulus, string exponent = EXPONENT)
    {
        this.modulus = Number(modulus);
        this.exponent = Number(exponent);
        Size = this.modulus.GetByteCount(isUnsigned: true);
    }

    /// <summary>The number of the modulus' bytes.</summary>
    public int Size { get; }

    /// <summary>
    /// Encrypts, or decrypts when the exponent is the private one. Leading zero
    /// bytes of the result are dropped.
    /// </summary>
    public byte[] Apply(ReadOnlySpan<byte> block) =>
        BigInteger.ModPow(new BigInteger(block, isUnsigned: true, isBigEndian: true), exponent, modulus)
            .ToByteArray(isUnsigned: true, isBigEndian: true);

    private static BigInteger Number(string text)
    {
        var digits = string.Concat(text.Where(c => !char.IsWhiteSpace(c) && c != ':'));
        // The leading 0 keeps the number positive.
        return BigInteger.TryParse("0" + digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number) && number > 1
            ? number
            : throw new FormatException("The key is not a hexadecimal number");
    }
}
