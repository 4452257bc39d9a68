using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using core.net.socket;

namespace core.net.deebug;

/// <summary>
/// Sends trace lines and screenshots to a developer's debug host. Somebody else must open the transport;
/// until then the newest commands wait.
/// </summary>
public static class DeeBug
{
    public const uint FMT_TEXT = 0, FMT_JSON = 1, FMT_DELIM = 2;
    public const uint DIR_NONE = 0, DIR_INBOUND = 1, DIR_OUTBOUND = 2;
    public const uint PACKET_TYPE_TRACE = (uint)DeeType.Trace, PACKET_TYPE_SCREENSHOT = (uint)DeeType.Screenshot,
        PACKET_TYPE_APPINFO = (uint)DeeType.AppInfo, PACKET_TYPE_ACK = 3, PACKET_TYPE_PAUSE = 4;
    public const uint ERROR_COLOR = 0xFF0000, SUCCESS_COLOR = 0x008800;

    private const int MostWaiting = 300, LongestName = 255, FrameHeader = 8;

    private static readonly Lock Access = new();
    private static readonly Queue<DeeCommand> queue = [];
    private static uint seq_num;
    private static string? appinfo;
    private static bool open;

    public static string host { get; set; } = "localhost";

    public static int port { get; set; } = 5858;

    /// <summary>Where the transport's side reports to; null until the first command.</summary>
    public static ISocket? socket { get; private set; }

    /// <summary>Sends a line in the name of a text, a class or an object's class.</summary>
    public static void trace(object sender, string data, uint fmt = FMT_TEXT, uint dir = DIR_NONE,
        uint color = 0)
    {
        var name = sender as string ?? (sender as Type ?? sender.GetType()).FullName!;
        if (name.Length > LongestName) name = name[..LongestName];
        sendCommand(new(new PacketHeader.PkTrace((uint)name.Length, fmt, dir, color), Encoding.UTF8.GetBytes(name + data)));
    }

    [Given]
    public static void screenShot(byte[] data, uint width, uint height) =>
        sendCommand(new(new PacketHeader.PkScreenShot(width, height), data));

    public static void sendCommand(DeeCommand cmd)
    {
        lock (Access)
        {
            if (socket == null) init();
            if (open)
            {
                socket!.write(commandToPacket(cmd));
                return;
            }
            if (queue.Count == MostWaiting) queue.Dequeue();
            queue.Enqueue(cmd);
        }
    }

    /// <summary>The bytes of a command, under the next number.</summary>
    public static byte[] commandToPacket(DeeCommand cmd)
    {
        var size = cmd.hdr switch { PacketHeader.PkTrace => 36, PacketHeader.PkScreenShot => 37, _ => 29 };
        var frame = new byte[FrameHeader + size + cmd.data.Length];
        void Write(int at, uint value) => BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(at), value);

        var length = (uint)(size + cmd.data.Length);
        Write(0, length);
        Write(4, length ^ Packet.LengthMask);
        Write(8, (uint)size);
        Write(12, seq_num++);
        Write(16, (uint)(long)(CoreClock.NowMs / 1000));
        MD5.HashData(cmd.data, frame.AsSpan(20));
        frame[36] = (byte)cmd.hdr.type;
        if (cmd.hdr is PacketHeader.PkTrace trace)
        {
            (frame[37], frame[38], frame[39]) = ((byte)trace.sender_len, (byte)trace.fmt, (byte)trace.direction);
            Write(40, trace.color);
        }
        else if (cmd.hdr is PacketHeader.PkScreenShot picture)
        {
            Write(37, picture.width);
            Write(41, picture.height);
        }
        cmd.data.CopyTo(frame, FrameHeader + size);
        return frame;
    }

    public static void init()
    {
        socket = new CsSocket { onConnect = onConnect, onClose = reconnect, onError = _ => reconnect(), onData = _ => { } };
        connect();
    }

    /// <summary>Starts over: what waited is forgotten.</summary>
    public static void connect()
    {
        lock (Access)
        {
            open = false;
            queue.Clear();
            socket!.connect(host, port);
        }
    }

    public static void reconnect() => connect();

    /// <summary>Gives the link something to write with, and the text that describes the application.</summary>
    [Given]
    public static void CsSetupConnection(Action<byte[]> writeFunc, string? appinfo)
    {
        socket!.writeFunc = writeFunc;
        DeeBug.appinfo = appinfo;
    }

    public static string getAppInfo() => new Record { ["url"] = "plinth", ["title"] = "plinth" }.ToJson();

    internal static void resetAll()
    {
        lock (Access)
        {
            queue.Clear();
            (host, port, socket, seq_num, appinfo, open) = ("localhost", 5858, null, 0, null, false);
        }
    }

    // The description comes first on every connection, under number 0; then what waited.
    private static void onConnect()
    {
        lock (Access)
        {
            seq_num = 0;
            open = true;
            DeeCommand[] waiting = [new(PacketHeader.PkAppInfo, Encoding.UTF8.GetBytes(appinfo ??= getAppInfo())), .. queue];
            queue.Clear();
            foreach (var cmd in waiting) socket!.write(commandToPacket(cmd));
        }
    }
}
