using System.Buffers.Binary;
using core.net;
using core.state;
using house;

namespace tests.house;

/// <summary>Somebody at the game server's port who keeps to the rules only as long as a test wants it.</summary>
internal sealed class Intruder(House house) : WireClient(house.GamePorts[1], KeyOf(house))
{
    public Intruder ShakeHands()
    {
        Handshake();
        return this;
    }

    public Intruder LogIn()
    {
        Assert.Contains("LOGIN_ACK", ShakeHands().Ask("@auth|CA_MSG_LOGIN|player|Player1|android|test"));
        return this;
    }

    /// <summary>A frame with so many bytes more at its end, and a header that says so.</summary>
    public static byte[] Lengthen(byte[] frame, int bytes)
    {
        Array.Resize(ref frame, frame.Length + bytes);
        var length = (uint)(frame.Length - PacketBuffer.MIN_LENGTH);
        BinaryPrimitives.WriteUInt32BigEndian(frame, length);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(4), length ^ Packet.LengthMask);
        return frame;
    }

    private static string KeyOf(House house)
    {
        Visitor.ReadConfiguration(house);
        return Global.gs_data!.key!;
    }
}
