/*
 * Checks the bytes that DeeBug sends, by collecting its frames in a list instead of writing them
 * to a socket. Traces and screenshots made before the connection stands are kept, and onConnected
 * sends them behind a frame that describes the application. DeeBug is static, so its state is
 * reset before and after each test, and a driven clock stands in for the real one.
 */
using System.Buffers.Binary;
using core.net;
using core.net.deebug;
using core.runtime;
using core.state;

namespace tests.core.net;

public sealed class DeeBugTests : IDisposable
{
    private readonly List<byte[]> frames = [];

    public DeeBugTests()
    {
        CoreState.Reset();
        CoreClock.Provider = new DrivenClock();
    }

    public void Dispose() => CoreState.Reset();

    [Fact]
    public void What_waited_goes_out_behind_the_applications_description()
    {
        DeeBug.trace("s", "ab", DeeBug.FMT_TEXT, DeeBug.DIR_INBOUND, DeeBug.ERROR_COLOR);
        DeeBug.CsSetupConnection(frames.Add, null);
        DeeBug.screenShot(new byte[1000], 640, 480);
        Assert.Empty(frames);
        DeeBug.socket!.onConnected();
        DeeBug.socket.onDataReceived([1, 2, 3]);
        DeeBug.trace(new string('n', 300), "");

        // The description is 37 + 33 bytes, the trace 36 + 11, the screenshot 37 + 8 for its size
        // + 1000; the sender of 300 letters is cut to 255. The three bytes received add no frame.
        Assert.Equal([70, 47, 1045, 44 + 255], frames.Select(frame => frame.Length));
        Assert.Equal([0, 1, 2, 3], frames.Select(frame => Word(frame, 12)));
        Assert.All(frames, frame => Assert.Equal((frame.Length - 8, frame.Length - 8), (Word(frame, 0), Word(frame, 4) ^ (int)Packet.LengthMask)));
        Assert.Equal("""{"url":"plinth","title":"plinth"}"""u8, frames[0].AsSpan(37));
        Assert.Equal(Convert.FromHexString("00" + "010001" + "00FF0000" + "736162"), frames[1].AsSpan(36));
        Assert.Equal((36, 37, 640, 480), (Word(frames[1], 8), Word(frames[2], 8), Word(frames[2], 37), Word(frames[2], 41)));
        Assert.Equal(new DateTimeOffset(CoreClock.Utc).ToUnixTimeSeconds(), Word(frames[1], 16));
    }

    [Fact]
    public void Only_the_newest_wait_and_a_close_forgets_them()
    {
        for (var i = 0; i < 1000; i++) DeeBug.trace("s", i.ToString());
        DeeBug.CsSetupConnection(frames.Add, "app");
        DeeBug.socket!.onConnected();
        // One description and the newest 300 traces, so the oldest one left is number 700.
        Assert.Equal(301, frames.Count);
        Assert.Equal("s700"u8, frames[1].AsSpan(44));

        DeeBug.socket.onClosed();
        DeeBug.trace("s", "lost");
        DeeBug.reconnect();
        DeeBug.socket.onConnected();
        // Only a new description was added: the trace made while closed is gone.
        Assert.Equal(302, frames.Count);
    }

    private static int Word(byte[] frame, int at) => BinaryPrimitives.ReadInt32BigEndian(frame.AsSpan(at));
}
