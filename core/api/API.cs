using System.Collections;
using core.api.requests;
using core.state.alerts;

namespace core.api;

/// <summary>
/// Sends every request to the game server and matches the replies to those who wait for them.
/// Each connection has one; all share the table of requests.
/// </summary>
[Given]
public sealed partial class API
{
    public const string MSG_PREFIX = "CA_MSG_";
    public const string MGR_PREFIX = "@";
    public const string FORMAT_JSON = "json";
    public const string FORMAT_XML = "xml";
    public const string FORMAT_DELIMITED = "delim";

    // After an acknowledge, how long a request that accepts both replies still waits for the reject.
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);

    private static readonly Lock filling = new();

    private readonly Lock access = new();
    private readonly List<PendingReply> event_fifo = [];
    private readonly Action<Message> route;

    public API(GameServerProtocol conn)
    {
        this.conn = conn;
        route = message => MessageProc.execute(this, (InboundMessage)message.data!);
        init(FORMAT_JSON);
    }

    /// <summary>The requests by name.</summary>
    public static Dictionary<string, RequestDefinition> methods { get; } = [];

    /// <summary>The same requests by the texts of their commands and replies.</summary>
    public static Dictionary<string, RequestDefinition> methods_by_msg { get; } = [];

    /// <summary>The format in which the client wants its replies.</summary>
    public static string prefer_format { get; set; } = FORMAT_JSON;

    public GameServerProtocol conn { get; }

    /// <summary>How many replies are awaited.</summary>
    public int event_fifo_length
    {
        get { lock (access) return event_fifo.Count; }
    }

    /// <summary>Fills the table of requests, once; a house in the same program may ask at the same time.</summary>
    public static void init(string? format = null)
    {
        using var alone = filling.EnterScope();
        if (methods.Count > 0) return;
        prefer_format = format ?? FORMAT_JSON;
        RequestDefinition[][] tables =
        [
            LoginRequests.All, LobbyRequests.All, SeatingRequests.All, GiftRequests.All, CashierRequests.All, AdRequests.All,
            AccountRequests.All, PokerRequests.All, TableRequests.All, CasinoRequests.All, CoreRequests.All, TournamentRequests.All,
            HistoryRequests.All, ProfileRequests.All, SocialRequests.All, UploadRequests.All,
        ];
        foreach (var def in tables.SelectMany(table => table))
        {
            methods[def.name.getTag()] = def;
            foreach (var text in new[] { def.msg, def.msg_ack, def.msg_rej })
                if (text != null) methods_by_msg[MSG_PREFIX + text] = def;
        }
    }

    /// <summary>
    /// Checks and sends one request and returns the message that was built. Errors in its arguments are raised here, and nothing is sent.
    /// </summary>
    /// <param name="timeout">Seconds, 0 for no end. After them, or with a new connection, neither of the two is called any more.</param>
    public string[] callM(MethodName method, IReadOnlyList<object?>? @params = null, string? manager = null,
        Action<Message>? cb_ack = null, Action<Message>? cb_rej = null, uint timeout = 0) =>
        call(method.getTag(), @params, manager, cb_ack, cb_rej, timeout);

    /// <inheritdoc cref="callM"/>
    public string[] call(string method, IReadOnlyList<object?>? @params = null, string? manager = null,
        Action<Message>? cb_ack = null, Action<Message>? cb_rej = null, uint timeout = 0, bool send = true)
    {
        var request = Build(method, @params, manager, cb_ack, cb_rej, timeout);
        Send([request], () => { if (send) conn.sendMessage(request.Message); });
        return request.Message;
    }

    /// <summary>
    /// Sends several requests in one packet. Each item lists the arguments of a call:
    /// method, parameters, manager, callback for the acknowledge, callback for the reject, time-out.
    /// </summary>
    public void callBatch(IReadOnlyList<IList<object?>> items)
    {
        var batch = items.Select(item => Build(Values.Text(At(item, 0)) ?? "", List(At(item, 1)), Values.Text(At(item, 2)),
            At(item, 3) as Action<Message>, At(item, 4) as Action<Message>, (uint)(Values.Integer(At(item, 5)) ?? 0))).ToArray();
        Send(batch, () => conn.sendBatch([.. batch.Select(request => request.Message)]));
    }

    /// <summary>The same with a <see cref="MethodName"/> first in each item; the name's text takes its place.</summary>
    public void callMBatch(IReadOnlyList<IList<object?>> items)
    {
        foreach (var item in items)
            if (item[0] is MethodName method) item[0] = method.getTag();
        callBatch(items);
    }

    public void addEvent(PendingReply entry, uint timeout = 0)
    {
        lock (access) event_fifo.Add(entry);
        if (timeout > 0) RemoveLater(entry, TimeSpan.FromSeconds(timeout));
    }

    public void removeEvent(PendingReply entry)
    {
        lock (access) event_fifo.Remove(entry);
        entry.timer?.Dispose();
    }

    /// <summary>The oldest reply awaited under that command; before it goes one that was asked of whoever sent the message.</summary>
    public PendingReply? getEvent(string? command, InboundMessage? msg = null)
    {
        lock (access)
        {
            var waiting = event_fifo.FindAll(entry => entry.Awaits(command) && (msg == null || entry.IsAnsweredBy(msg)));
            return waiting.Find(entry => entry.Places.Contains(msg?.manager)) ?? waiting.FirstOrDefault();
        }
    }

    /// <summary>Hands a message to its handler, and then to whoever waits for it, so that the models are up to date when a callback runs.</summary>
    public void onReceive(Message message)
    {
        var msg = (InboundMessage)message.data!;
        var alerts = Alert.shown;
        Attempt(route, message);
        msg.IsTold = Alert.shown > alerts;
        if (getEvent(msg.command, msg) is not { } entry) return;
        removeEvent(entry);
        Attempt(entry.cback, message);
        if (entry.Partner is not { } other) return;
        if (!entry.AcceptBoth) removeEvent(other);
        else if (entry.type.tag == nameof(Response.ACK)) RemoveLater(other, Grace);
    }

    /// <summary>A new connection: nobody will answer what was asked on the old one.</summary>
    public void onHandshake()
    {
        lock (access) event_fifo.Clear();
        Callback.announce(this, ApiCallbacks.HANDSHAKE);
    }

    public void onDisconnect() => Callback.announce(this, ApiCallbacks.DISCONNECT);

    public void onError(Record data) => Callback.announce(this, ApiCallbacks.ERROR, data);

    internal static void resetAll() => prefer_format = FORMAT_JSON;

    // The one place where a failing handler or reply callback is caught: the message is over, the game goes on.
    private static void Attempt(Action<Message> step, Message message)
    {
        try
        {
            step(message);
        }
        catch (Exception error)
        {
            var msg = (InboundMessage)message.data!;
            CoreLog.Error($"Handling {msg.command} of {msg.manager} failed", error);
        }
    }

    private static object? At(IList<object?> item, int index) => index < item.Count ? item[index] : null;

    private static IReadOnlyList<object?>? List(object? value) =>
        value as IReadOnlyList<object?> ?? (value as IEnumerable)?.Cast<object?>().ToArray();

    // Whoever waits is entered before the request leaves, and only when nothing can keep it from leaving.
    private void Send(IReadOnlyList<Request> requests, Action send)
    {
        foreach (var request in requests)
        {
            if (request.Ack != null) addEvent(request.Ack, request.Timeout);
            if (request.Rej != null) addEvent(request.Rej, request.Timeout);
        }
        try
        {
            send();
        }
        catch
        {
            foreach (var request in requests)
            {
                if (request.Ack != null) removeEvent(request.Ack);
                if (request.Rej != null) removeEvent(request.Rej);
            }
            throw;
        }
    }

    private void RemoveLater(PendingReply entry, TimeSpan delay)
    {
        entry.timer?.Dispose();
        entry.timer = CoreClock.Provider.CreateTimer(_ => removeEvent(entry), null, delay, Timeout.InfiniteTimeSpan);
    }
}
