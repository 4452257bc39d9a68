using System.Text;
using client.diagnostics.logs;
using core.api;
using core.net;

namespace client.diagnostics.reports;

// The newest traffic with the game server, a line for each message, without its secrets.
public sealed partial class BugReporter
{
    public const int MAX_LOG_SIZE = 1_000_000;

    private const int RoomForLastLine = 20_000;
    private const string TournamentList = "CA_MSG_SUBSCRIBE_TOURNAMENT_LIST_ACK";

    private readonly Subscriptions subscriptions = new(), always = new();
    private readonly Lock netLogLock = new();
    private readonly StringBuilder netLogText = new(MAX_LOG_SIZE + RoomForLastLine);

    public static void SubscribeToNetData(GameServerProtocol emitter) =>
        Instance.SubscribeToNetDataLocal(emitter);

    /// <summary>The whole log as UTF-8; nothing when there is no reporter.</summary>
    public static byte[] GetNetLog()
    {
        if (instance is not { } reporter) return [];
        lock (reporter.netLogLock) return Encoding.UTF8.GetBytes(reporter.netLogText.ToString());
    }

    public void SubscribeToNetDataLocal(GameServerProtocol emitter)
    {
        subscriptions.Clear();
        subscriptions.Add(ConnectionManager.Instance.gameProtocol, GameServerProtocolCallbacks.INBOUND_DATA, OnIncomingData);
        subscriptions.Add(emitter, GameServerProtocolCallbacks.SEND, OnOutgoingData);
    }

    public void OnIncomingData(Message msg)
    {
        var text = Secrets.Text(msg.data);
        if (text.IndexOf(TournamentList, StringComparison.Ordinal) is >= 0 and var at)
            text = text[..(at + TournamentList.Length)] + "... ((MESSAGE TRUNCATED TO LIMIT LOG SIZE))";
        WriteNetLog($"IN  {Logger.Now}\t{text}");
    }

    public void OnOutgoingData(Message msg) => WriteNetLog($"OUT {Logger.Now}\t{Secrets.Text(msg.data)}");

    /// <summary>Adds a line; a full log first drops its older half.</summary>
    public void WriteNetLog(string data)
    {
        lock (netLogLock)
        {
            if (netLogText.Length > MAX_LOG_SIZE) DropOlderHalf();
            if (TryAppend(data)) return;
            DropOlderHalf();
            if (TryAppend(data)) return;
            Log.Error("Network log reached memory limit");
            netLogText.Clear();
        }
    }

    private void DropOlderHalf() => netLogText.Remove(0, netLogText.Length / 2);

    private bool TryAppend(string line)
    {
        try
        {
            netLogText.Append(line).Append('\n');
            return true;
        }
        catch (OutOfMemoryException)
        {
            return false;
        }
    }
}
