using System.Security.Cryptography;
using System.Text;
using core.net.socket;

namespace core.net;

/// <summary>
/// One connection to the game server: shakes hands, turns received bytes into
/// messages and messages into packets.
/// </summary>
public sealed class GameServerProtocol
{
    /// <summary>Retries allowed for each port of the list.</summary>
    public const int MAX_SECURITY_FAILS = 5;

    public const uint LOG_ERRORS = 0, LOG_STATE_CHANGES = 1, LOG_PLAINTEXT_MESSAGES = 2, LOG_PARSE_TIMES = 3, LOG_HEX_PACKET_DATA = 4,
        LOG_PACKET_HEADER = 5, LOG_BUFFER = 6;
    public const int DUMP_MAX_BYTES = 1000;

    /// <summary>By its first character a text tells its format, or that it names its manager.</summary>
    public const uint FORMAT_JSON = '{', FORMAT_XML = '<', MANAGER_CHAR = Pipe.MODULE_PREFIX;

    private static int _uid;

    private readonly RandomNumberGenerator rnd;
    private PacketBuffer buf = new();
    private Crypter? crypter;
    private string _public_key = "";
    private int _crossdomain_port;
    private int failed_attempts;
    private bool receiving;

    public GameServerProtocol(string? id = null, RandomNumberGenerator? rnd = null)
    {
        this.rnd = rnd ?? RandomNumberGenerator.Create();
        this.id = id ?? Values.Text(_uid)!;
        if (!connections.TryAdd(this.id, this))
            throw new ArgumentException("Connection with that id already exists.");
        _uid++;
        api = new API(this);
        socket.onError = onError;
        socket.onData = onData;
        socket.onConnect = onConnect;
        socket.onClose = onClose;
    }

    [Given] public GameServerProtocol(string? id, bool ping_enabled) : this(id) { }

    /// <summary>The registered connections by id.</summary>
    public static Dictionary<string, GameServerProtocol> connections { get; private set; } = [];

    public string id { get; }

    /// <summary>Where the engine's side reports to.</summary>
    public ISocket socket { get; } = new CsSocket();

    public API api { get; }

    public string _host { get; private set; } = "";

    public int _port { get; private set; }

    public IReadOnlyList<int> _ports { get; private set; } = [];

    public State state { get; private set; } = State.DISCONNECTED;

    /// <summary>The number of the next ping.</summary>
    public uint ping_seq { get; private set; }

    /// <summary>The server has answered the handshake; only now can anything be sent.</summary>
    public bool handshake_recvd { get; private set; }

    /// <summary>An account has logged in on this connection before.</summary>
    public bool logged_in_before { get; set; }

    /// <summary>
    /// When set, takes outgoing payloads in the place of <see cref="sendBytes"/>, to
    /// hand them over later and in order.
    /// </summary>
    public Action<byte[]>? sendBytesWrap { get; set; }

    /// <summary>
    /// Asked after each message. When it is true, the others wait for the next bytes, be it none.
    /// </summary>
    public Func<bool>? pauses { get; set; }

    /// <summary>Messages that have come wait for the next call of <see cref="onData"/>.</summary>
    public bool isPaused { get; private set; }

    private bool Ready => socket.connected && handshake_recvd;

    [Given]
    public static GameServerProtocol getConnection(string id) =>
        connections.GetValueOrDefault(id) ?? throw new ArgumentException("No connection with that id.");

    [Given] public static byte[] dump(byte[] data, uint format, uint direction, uint color = 0) => data;

    [Given] public static void dumps(string data, uint format, uint direction, uint color = 0) { }

    /// <summary>Back to a fresh, unconnected state; all connections leave the registry.</summary>
    public void reset()
    {
        state = State.DISCONNECTED;
        buf = new PacketBuffer();
        ping_seq = 0;
        connections = [];
        handshake_recvd = false;
        failed_attempts = 0;
    }

    /// <summary>Prepares a connection attempt that the engine's side then makes.</summary>
    public void CsSetupConnection(string host, IReadOnlyList<int> ports, string public_key,
        Action<byte[]> writeFunc)
    {
        crypter = new Crypter(public_key, rnd);
        (_host, _port, _ports, _public_key) = (host, ports[0], ports, public_key);
        socket.writeFunc = writeFunc;
        reset();
    }

    /// <summary>Starts an attempt on the port whose turn it is.</summary>
    public void connect(string host, IReadOnlyList<int> ports, string public_key, int crossdomain_port = 0)
    {
        if (socket.connected) return;
        (_ports, _host, _crossdomain_port) = (ports, host, crossdomain_port);
        if (crossdomain_port != 0)
            socket.loadPolicyFile("xmlsocket://" + host + ":" + Values.Text(crossdomain_port));
        crypter = new Crypter(public_key, rnd);
        _public_key = public_key;
        _port = ports[failed_attempts % ports.Count];
        socket.connect(host, _port);
    }

    public void reconnect() => connect(_host, _ports, _public_key, _crossdomain_port);

    /// <summary>Announces the end of the connection and closes it.</summary>
    public void close()
    {
        handshake_recvd = false;
        Callback.announce(this, GameServerProtocolCallbacks.CLOSE, new Record { ["uid"] = id });
        socket.close();
    }

    /// <summary>Sends one message; without a connection it is dropped.</summary>
    public void sendMessage(string[] msg)
    {
        if (!Ready) return;
        Send(Message.build(msg));
        Callback.announce(this, GameServerProtocolCallbacks.SEND, msg);
    }

    /// <summary>Sends several messages in one packet.</summary>
    public void sendBatch(IReadOnlyList<string[]> batch)
    {
        if (!Ready) return;
        Send(Message.buildBatch(batch));
        foreach (var msg in batch) Callback.announce(this, GameServerProtocolCallbacks.SEND, msg);
    }

    /// <summary>Makes a payload into the next packet and writes it.</summary>
    public void sendBytes(byte[] data)
    {
        if (!Ready) return;
        var packet = new Packet { data = data };
        crypter!.encrypt(packet);
        socketWrite(packet.packed_data);
    }

    public void socketWrite(byte[] b) => socket.write(b);

    [Given]
    public void onPing()
    {
        if (!Ready) return;
        api.callM(MethodName.Ping, [ping_seq]);
        ping_seq++;
    }

    /// <summary>The transport is open: ask for a handshake. This runs on the transport's thread.</summary>
    public void onConnect()
    {
        handshake_recvd = false;
        state = State.CONNECTED;
        // Keys and bytes of an earlier connection are worth nothing on this one.
        buf = new PacketBuffer();
        crypter = new Crypter(_public_key, rnd);
        socketWrite(crypter.handshake_req().packed_data);
    }

    public void onClose()
    {
        handshake_recvd = false;
        state = State.DISCONNECTED;
        Callback.announce(this, GameServerProtocolCallbacks.CLOSE, new Record { ["uid"] = id });
        api.onDisconnect();
    }

    /// <summary>Tries again, each time on the next port, until the ports had their chances.</summary>
    public void onError(SocketErrorEvent err)
    {
        state = State.DISCONNECTED;
        if (failed_attempts < MAX_SECURITY_FAILS * _ports.Count)
        {
            failed_attempts++;
            reconnect();
            return;
        }
        var error = new Record { ["uid"] = id, ["text"] = err.text, ["type"] = err.type, ["error_id"] = err.id };
        Callback.announce(this, GameServerProtocolCallbacks.ERROR, error);
        api.onError(error.Copy());
    }

    /// <summary>Takes received bytes, however they were cut, and handles every message that is complete.</summary>
    public void onData(byte[] data)
    {
        // Without a cipher nothing can be read: the connection was given up, and what
        // still comes on it is noise.
        if (crypter == null) return;
        var received = buf;
        received.fill(data);
        // A handler whose request is answered at once comes back here; its answer waits for its turn.
        if (receiving) return;
        receiving = true;
        isPaused = false;
        try
        {
            // A handler may start over with a new connection; the rest was meant for the old one.
            while (received == buf)
            {
                if (ReceiveNext(received))
                {
                    if (isPaused = pauses?.Invoke() == true) return;
                }
                else if (crypter == null || received.feed() is not { } body) break;
                else if (body.Length > 0 && !Take(body)) return;
            }
            if (received.Broken) Fail("a frame's header is damaged");
        }
        finally
        {
            receiving = false;
        }
    }

    /// <summary>Handles a message that came inside another one.</summary>
    public void receive(string text) => Receive(Encoding.UTF8.GetBytes(text));

    internal static void resetAll() => (connections, _uid) = ([], 0);

    private bool Take(byte[] body)
    {
        // The cipher knows whether it has shaken hands: what the server said before
        // it hung up is still read afterwards.
        if (!crypter!.Ready) return crypter.handshake_validate(body)
            ? Welcome()
            : Fail("the handshake's answer is wrong");
        var packet = new Packet { packed_data = body };
        if (crypter.decrypt(packet) is not Packet.ERROR_NONE and var error) return Fail(Packet.errors[error]);
        buf.Opened = packet.data;
        return true;
    }

    private bool ReceiveNext(PacketBuffer received)
    {
        var rest = received.Opened.Span;
        if (!ZeroSplit.Next(ref rest, out var text))
        {
            received.Opened = default;
            return false;
        }
        received.Opened = received.Opened[^rest.Length..];
        Receive(text);
        return true;
    }

    private bool Welcome()
    {
        handshake_recvd = true;
        Callback.announce(this, GameServerProtocolCallbacks.HANDSHAKE, new Record { ["uid"] = id });
        state = State.HANDSHAKE;
        ping_seq = 0;
        api.onHandshake();
        return true;
    }

    private bool Fail(string why)
    {
        CoreLog.Warning($"Closing the connection \"{id}\": {why}");
        state = State.DISCONNECTED;
        crypter = null;
        close();
        return false;
    }

    private void Receive(ReadOnlySpan<byte> text)
    {
        InboundMessage? msg;
        try
        {
            msg = InboundMessage.Read(id, text);
        }
        catch (FormatException error)
        {
            CoreLog.WarningOnce("A message was passed over. " + error.Message);
            return;
        }
        if (msg == null) return;
        Callback.announce(this, GameServerProtocolCallbacks.INBOUND_DATA, msg);
        api.onReceive(toCallbackMessage(this, GameServerProtocolCallbacks.INBOUND_DATA.getTag(), msg));
    }

    private static core.runtime.Message toCallbackMessage(object emitter, string type, object? data) =>
        new(emitter, type, data);

    private void Send(byte[] payload) => (sendBytesWrap ?? sendBytes)(payload);
}
