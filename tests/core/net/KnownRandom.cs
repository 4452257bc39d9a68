namespace tests.core.net;

/// <summary>Random numbers that are known beforehand, for the bytes that only fill.</summary>
internal sealed class KnownRandom(byte[] bytes) : Random
{
    private int at;

    public override int Next(int maxValue) => bytes[at++];

    public override void NextBytes(Span<byte> buffer)
    {
        bytes.AsSpan(at, buffer.Length).CopyTo(buffer);
        at += buffer.Length;
    }
}
