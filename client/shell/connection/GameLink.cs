using core.net;
using core.net.cs_ext;

namespace client.shell.connection;

/// <summary>
/// One connection to the game server, from its attempt to its end. The socket's threads only leave notes
/// here; the frames take them, in order: what the server said last is read before its hanging up is noticed.
/// </summary>
internal sealed class GameLink(EngineSocket socket, GameServerProtocol protocol, Action<string> failed,
    Action closed)
{
    public const string Name = "Game server";

    private volatile bool opening, ended;
    private volatile string? error;
    private bool over;

    /// <summary>It has been open, and neither side has ended it.</summary>
    public bool IsOpen { get; private set; }

    public void Open()
    {
        Log.Plain("socket id: " + Name);
        socket.Arrived = App.Wake;
        socket.connect(protocol._host, protocol._port, Name, (_, text) => Note(() => error = text), _ => Note(() => opening = true), _ => Note(() => ended = true));

        static void Note(Action note)
        {
            note();
            App.Wake();
        }
    }

    /// <summary>
    /// Puts a payload behind the others; one leaves with each frame, so that packets
    /// are numbered in that order.
    /// </summary>
    public void Queue(byte[] payload) => socket.SendBytesSafe(payload);

    /// <summary>There won't be another frame: what was asked for last leaves at once.</summary>
    public void SendRest()
    {
        while (IsOpen && Take(socket.sendBytesQueue) is { } payload) protocol.sendBytes(payload.data);
    }

    /// <summary>Ends the connection as if the server had: its end is reported.</summary>
    public void Close()
    {
        lock (socket.messageQueue) socket.messageQueue.Clear();
        ended = true;
        socket.close();
    }

    /// <summary>Ends it without a word: whatever still comes from it belongs to nobody.</summary>
    public void Drop()
    {
        over = true;
        IsOpen = false;
        socket.close();
    }

    /// <summary>
    /// One frame's work: at most one piece that was received, and one that is sent. True when something came.
    /// </summary>
    public bool Step()
    {
        if (over) return false;
        if (opening)
        {
            opening = false;
            IsOpen = true;
            Log.Plain("Socket connected");
            protocol.socket.onConnected();
        }
        var chunk = Take(socket.messageQueue);
        if (chunk != null || protocol.isPaused) protocol.socket.onDataReceived(chunk?.data ?? []);
        else NoticeEnd();
        // However many small pieces a busy server sends, the game mustn't fall behind it.
        if (protocol.isPaused || HasMore(socket.messageQueue)) App.Current.Hurry();
        if (!over && Take(socket.sendBytesQueue) is { } payload) protocol.sendBytes(payload.data);
        return chunk != null;
    }

    // One lost connection can give several signs. The first one counts.
    private void NoticeEnd()
    {
        error ??= Take(socket.errorQueue)?.msg;
        if (!ended && error == null) return;
        // Its last words may have come since they were looked for.
        if (HasMore(socket.messageQueue)) return;
        var wasOpen = IsOpen;
        Drop();
        if (wasOpen)
        {
            Log.Plain("Socket disconnected" + (error == null ? "" : $" ({error})"));
            closed();
        }
        else failed(error ?? "The connection was closed before it was open");
    }

    private static bool HasMore<T>(Queue<T> queue)
    {
        lock (queue) return queue.Count > 0;
    }

    private static T? Take<T>(Queue<T> queue) where T : class
    {
        lock (queue) return queue.TryDequeue(out var item) ? item : null;
    }
}
