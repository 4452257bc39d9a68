namespace core.net;

/// <summary>One direction's RC4 key stream; it runs on from packet to packet.</summary>
public sealed class Rc4
{
    private readonly byte[] state = new byte[256];
    private byte x, y;

    public Rc4(ReadOnlySpan<byte> key)
    {
        for (var i = 0; i < 256; i++) state[i] = (byte)i;
        for (int i = 0, j = 0; i < 256; i++)
        {
            j = j + state[i] + key[i % key.Length] & 255;
            (state[i], state[j]) = (state[j], state[i]);
        }
    }

    /// <summary>Enciphers or deciphers in place, which is the same.</summary>
    public void Apply(Span<byte> data)
    {
        var s = state.AsSpan(0, 256);
        var (i, j) = (x, y);
        for (var at = 0; at < data.Length; at++)
        {
            var a = s[++i];
            var b = s[j += a];
            s[i] = b;
            s[j] = a;
            data[at] ^= s[(byte)(a + b)];
        }
        (x, y) = (i, j);
    }
}
