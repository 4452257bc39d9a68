namespace core.runtime.utils;

/// <summary>The Adler-32 checksum (RFC 1950).</summary>
public static class Adler32
{
    private const uint Modulus = 65521;

    // As many bytes as can be summed before a 32-bit sum overflows.
    private const int Run = 5552;

    public static uint Of(ReadOnlySpan<byte> data)
    {
        uint low = 1, high = 0;
        while (data.Length > 0)
        {
            var run = data[..Math.Min(Run, data.Length)];
            foreach (var value in run)
            {
                low += value;
                high += low;
            }
            low %= Modulus;
            high %= Modulus;
            data = data[run.Length..];
        }
        return high << 16 | low;
    }
}
