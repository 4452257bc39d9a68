using System.Text;
using core.net;

namespace tests.core.net;

/// <summary>
/// A server without a network: it knows the client's keys, because the client's random bytes are the test's.
/// </summary>
internal sealed class InMemoryServer
{
    private readonly byte[] keys = new byte[2 * Crypter.RC4_KEYSIZE];
    private bool talking;

    private readonly Random random;

    public InMemoryServer(int seed = 1)
    {
        random = new Random(seed);
        Connection = new GameServerProtocol(rnd: new KnownBytes(Keys()));
        // The smallest modulus that holds the keys: the client encrypts them, and nobody needs to decrypt.
        Connection.CsSetupConnection("host", [1], Convert.ToHexString([.. Enumerable.Repeat((byte)0xF1, 75)]), Hear);
    }

    public GameServerProtocol Connection { get; }

    public Crypter Crypter { get; private set; } = null!;

    /// <summary>Every text that the client sent.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>How many packets they came in.</summary>
    public int Packets { get; private set; }

    public void Connect()
    {
        talking = false;
        random.NextBytes(keys);
        Connection.socket.onConnected();
        Crypter = new Crypter(keys.AsSpan(Crypter.RC4_KEYSIZE), keys.AsSpan(0, Crypter.RC4_KEYSIZE));
        talking = true;
        Connection.onData(Frame([0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 1]));
        Assert.True(Connection.handshake_recvd);
        Crypter.send_seq = 0;
    }

    public void Say(params string[] texts) =>
        Connection.onData(Frame(Encoding.UTF8.GetBytes(string.Concat(texts.Select(text => text + "\0")))));

    public byte[] Frame(ReadOnlySpan<byte> payload, ushort flags = Packet.FLAG_BIN)
    {
        var packet = new Packet { data = payload.ToArray(), flags = flags, rnd = random };
        Crypter.encrypt(packet);
        return packet.packed_data;
    }

    private void Hear(byte[] bytes)
    {
        if (!talking) return;
        var packet = new Packet { packed_data = bytes[PacketBuffer.MIN_LENGTH..] };
        Assert.Equal(Packet.ERROR_NONE, Crypter.decrypt(packet));
        Heard.AddRange(ZeroSplit.split(packet.data.ToArray()));
        Packets++;
    }

    private IEnumerable<byte> Keys()
    {
        while (true)
            foreach (var one in keys) yield return one;
    }
}
