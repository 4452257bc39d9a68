/*
 * Serves a given sequence as secure random bytes, so that a test knows the keys drawn from it;
 * both overloads advance one enumerator, and running out fails the test.
 */
using System.Security.Cryptography;

namespace tests.core.net;

/// <summary>Random numbers that are known beforehand, as secure generator.</summary>
internal sealed class KnownBytes(IEnumerable<byte> bytes) : RandomNumberGenerator
{
    private readonly IEnumerator<byte> next = bytes.GetEnumerator();

    public override void GetBytes(byte[] data) => GetBytes(data.AsSpan());

    public override void GetBytes(Span<byte> data)
    {
        foreach (ref var one in data)
        {
            Assert.True(next.MoveNext(), "More random bytes were taken than there are");
            one = next.Current;
        }
    }
}
