/*
 * Drives two client transports, each against its own counterpart. CsWebSocket talks to a real
 * HttpListener on the loopback address, and it moves on as Until calls ConnectWS again and again,
 * so a wait here is also what drives the socket. JsExtSocket instead talks to Page, which stores
 * the callback registered with it and lists the calls it gets, so the test can play the browser's
 * part through Report. In both tests a list of events shows which callbacks ran and in what order.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using core.net.cs_ext;
using core.net.socket;
using core.runtime;
using core.state;
using WebSocket = System.Net.WebSockets.WebSocket;

namespace tests.core.net;

public class WebTransportTests
{
    [Fact]
    public async Task A_web_socket_carries_whole_messages_one_a_frame()
    {
        var port = FreePort();
        using var listener = new HttpListener();
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        listener.Start();
        var socket = new CsWebSocket();
        var events = new List<string>();
        // The address names port 1, but the listener sits on the port given separately, so the
        // connection succeeds only if that argument wins.
        socket.connect("ws://127.0.0.1:1/game", port, "web", (_, error) => events.Add(error), _ => events.Add("open"), _ => events.Add("closed"));
        var server = (await (await listener.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        Until(socket, () => socket.connected);

        // The 7 at the very end makes a lost or zeroed tail visible.
        var big = new byte[300_000];
        big[^1] = 7;
        // Reading starts before the write, so that the server is already draining the connection
        // while the large message goes out.
        var reading = Read(server, big.Length);
        socket.writeHx(big);
        Assert.Equal(big, await reading);

        await server.SendAsync(big, WebSocketMessageType.Binary, true, default);
        await server.SendAsync(new byte[] { 1 }, WebSocketMessageType.Binary, true, default);
        // Two messages are under way, yet the wait ends at a count of exactly 1. A call that
        // queued both would take the count from 0 to 2, and the wait would time out.
        Until(socket, () => socket.messageQueue.Count == 1);
        Assert.Equal(big, socket.messageQueue.Dequeue().data);
        Until(socket, () => socket.messageQueue.Count == 1);

        // CloseOutputAsync doesn't wait for the client's answer. The server's closing turns up in
        // errorQueue, and the error callback stays silent, as the list of events shows.
        await server.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        Until(socket, () => socket.errorQueue.Count == 1);
        Assert.StartsWith($"IO error at: ws://127.0.0.1:1/game:{port} ", socket.errorQueue.Dequeue().msg);
        socket.close();
        Assert.Equal(["open", "closed"], events);
        Assert.Throws<ArgumentException>(() => socket.connect("http://127.0.0.1/", port, "web", null, null, null));
    }

    [Fact]
    public void A_page_holds_the_sockets_of_its_game()
    {
        CoreState.Reset();
        var page = new Page();
        JsExtSocket.cnx = page;
        var events = new List<string>();
        var socket = new JsExtSocket
        {
            onConnect = () => events.Add("open"),
            onClose = () => events.Add("closed"),
            onError = error =>
            events.Add($"{error.type} {error.id} {error.text}")
        };
        // A write before connecting leaves no trace: neither the page's calls nor bytes_out, which
        // is 3 later on, include this byte.
        socket.write([1]);
        socket.connect("host", 7);
        page.Report("LOADED", "1", null, null);
        page.Report("CONNECTED", "1", null, null);
        // The second argument picks the socket. This report is for "2", so "open" is noted once;
        // the unknown type below is passed over as well.
        page.Report("CONNECTED", "2", null, null);
        page.Report("NONSENSE", "1", null, null);
        page.Report("DATA", "1", new byte[] { 1, 2 }, null);
        socket.write([1, 2, 3]);
        Assert.Equal((2, 3), (socket.bytes_in, socket.bytes_out));
        Assert.Equal([1, 2], socket.read());
        page.Report("SECURITY_ERROR", "1", 5, "no");
        page.Report("CLOSED", "1", null, null);

        Assert.Equal(["open", "SECURITY_ERROR 5 no", "closed"], events);
        Assert.Equal(["connect 1,host,7", "writeBytes 1,[1,2,3]", "close 1"], page.Calls);
        CoreState.Reset();
    }

    /// <summary>
    /// Checks first and calls ConnectWS only while the condition is unmet, so nothing more is taken
    /// from the socket once it holds. After ten seconds the assertion fails.
    /// </summary>
    private static void Until(CsWebSocket socket, Func<bool> done) => Assert.True(SpinWait.SpinUntil(() =>
    {
        if (!done()) socket.ConnectWS();
        return done();
    }, 10_000));

    private static async Task<byte[]> Read(WebSocket server, int length)
    {
        var bytes = new byte[length];
        // One receive may return just part of a message, so the counts are added up until the
        // buffer is full.
        for (var at = 0; at < length;) at += (await server.ReceiveAsync(bytes.AsMemory(at), default)).Count;
        return bytes;
    }

    private static int FreePort()
    {
        // Port 0 lets the system choose; disposing the probe on return frees the port for the
        // listener.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private sealed class Page : IPageBridge
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// Null until Register has been called, so a report is possible only after that.
        /// </summary>
        public Action<object?, object?, object?, object?> Report { get; private set; } = null!;

        public void Register(string name, Action<object?, object?, object?, object?> callback) =>
            Report = callback;

        public void Call(string target, string function, params object?[] arguments) =>
            Calls.Add(function + " " + string.Join(',', arguments.Select(Values.Text)));
    }
}
