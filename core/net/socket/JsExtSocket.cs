namespace core.net.socket;

/// <summary>A socket that the hosting web page holds; without a bridge to the page its calls go nowhere.</summary>
[Given]
public sealed class JsExtSocket : SocketBase
{
    public const string CONN_NAME = "default", SWF_ID = "fsock", CBACK_NAME = "JsCallback";

    private const string PageObject = "FlashSocket";

    private static readonly Dictionary<string, JsExtSocket> sockets = [];
    private static int uid;

    private readonly SocketBuf buf = new();

    public JsExtSocket()
    {
        id = Values.Text(++uid)!;
        sockets[id] = this;
    }

    /// <summary>The connection to the page.</summary>
    public static IPageBridge? cnx
    {
        get;
        set
        {
            field = value;
            init();
        }
    }

    public string id { get; }

    /// <summary>Lets the page report to its sockets.</summary>
    public static void init() => cnx?.Register(CBACK_NAME, onCallback);

    /// <summary>What the page reports of one of its sockets.</summary>
    public static void onCallback(object? kind, object? socket, object? data, object? message)
    {
        if (Enums.FromTag<CallbackType>(Values.Text(kind)) is not { } type
            || !sockets.TryGetValue(Values.Text(socket) ?? "", out var target))
        {
            CoreLog.WarningOnce($"The page reported {Values.Text(kind)} of an unknown socket or kind");
            return;
        }
        target.Take(type, data, message);
    }

    public override void connect(string host, int port)
    {
        if (!connected) cnx?.Call(PageObject, "connect", id, host, port);
    }

    public override void close()
    {
        if (!connected) return;
        cnx?.Call(PageObject, "close", id);
        bytes_in = bytes_out = 0;
    }

    public override byte[] read()
    {
        var bytes = buf.read();
        bytes_in += bytes.Length;
        return bytes;
    }

    public override void write(byte[] b)
    {
        if (!connected) return;
        cnx?.Call(PageObject, "writeBytes", id, b);
        bytes_out += b.Length;
    }

    public override void loadPolicyFile(string path) => cnx?.Call(PageObject, "loadPolicyFile", path);

    internal static void resetAll()
    {
        sockets.Clear();
        (uid, cnx) = (0, null);
    }

    private void Take(CallbackType type, object? data, object? message)
    {
        switch (type)
        {
            case CallbackType.IO_ERROR or CallbackType.SECURITY_ERROR:
                onError?.Invoke(new(Values.Text(data) ?? "", Values.Text(message) ?? "", type.getTag()));
                close();
                break;
            case CallbackType.CLOSED: Closed(); break;
            case CallbackType.CONNECTED: Opened(); break;
            case CallbackType.DATA when data is byte[] bytes:
                if (onData != null) onData(bytes);
                else buf.append(bytes);
                bytes_in += bytes.Length;
                break;
        }
    }
}
