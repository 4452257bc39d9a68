using core.net;

namespace tests.client.doors;

/// <summary>Hears what the game asks of the house, except for mere questions.</summary>
internal sealed class Deeds : IDisposable
{
    private static readonly string[] questions =
    [
        "GET_", "LIST_", "SEARCH_", "SUBSCRIBE_", "UNSUBSCRIBE_", "PING", "PREFER_", "ATTACH_VIEW", "CHAT_ENABLE", "LOGOUT", "RECONNECT", "AD_",
        "CLIENT_EXCEPTION",
    ];

    // Said twice, these leave everything as it is after the first time.
    private static readonly string[] harmless = ["SET_", "CLEAR_", "SIT_IN", "SIT_OUT", "LEAVE_CHAIR"];

    private readonly GameServerProtocol protocol = ConnectionManager.Instance.Protocol;

    public Deeds() => Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);

    /// <summary>Told before the house can hear of it.</summary>
    public event Action<string>? Asked;

    /// <summary>Each as its command and parameters, and whom it asks.</summary>
    public List<string> All { get; } = [];

    /// <summary>Whether asking for it twice could do something twice.</summary>
    public static bool AddsUp(string deed) => !harmless.Any(deed.StartsWith);

    public void Dispose() => Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);

    private void Hear(Message message)
    {
        var words = (string[])message.data!;
        var deed = $"{string.Join('|', words.Skip(1)).Replace("CA_MSG_", "")} at {words[0]}";
        if (questions.Any(deed.StartsWith)) return;
        All.Add(deed);
        Asked?.Invoke(deed);
    }
}
