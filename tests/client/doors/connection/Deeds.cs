using core.api;
using core.net;

namespace tests.client.doors.connection;

/// <summary>Hears what the game asks of the house, except for mere questions and for a spin's bet, which counts only with the spin.</summary>
internal sealed class Deeds : IDisposable
{
    private static readonly string[] questions =
    [
        "GET_", "LIST_", "SEARCH_", "SUBSCRIBE_", "UNSUBSCRIBE_", "PING", "PREFER_", "ATTACH_VIEW", "CHAT_ENABLE", "LOGOUT", "RECONNECT", "AD_",
        "CLIENT_EXCEPTION", "SLOT_SET_",
    ];

    // Said twice, these leave everything as it is after the first time.
    private static readonly string[] harmless = ["SET_", "CLEAR_", "PRIVATE_CHAT_ENABLE", "GIFT_AUTOSHOW_ENABLE", "SIT_IN", "SIT_OUT", "LEAVE_CHAIR"];

    private readonly GameServerProtocol protocol = ConnectionManager.Instance.Protocol;

    public Deeds() => Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);

    /// <summary>Told before the house can hear of it.</summary>
    public event Action<string>? Asked;

    /// <summary>Each as its command and parameters, and whom it asks.</summary>
    public List<string> All { get; } = [];

    /// <summary>Whether asking for it twice could do something twice.</summary>
    public static bool AddsUp(string deed) => !harmless.Any(deed.StartsWith);

    public static RequestDefinition? RequestOf(string deed) => API.methods_by_msg.GetValueOrDefault(API.MSG_PREFIX + deed.Split('|', ' ')[0]);

    /// <summary>Whether it changes nothing.</summary>
    public static bool IsQuestion(string request) => questions.Any(request.StartsWith);

    /// <summary>Does something that asks the house for a deed, and lets something happen to the line before the house can hear it.</summary>
    /// <param name="isMeant">Picks the deed; otherwise it is the first.</param>
    /// <returns>The deed; null when nothing was asked for.</returns>
    public static string? Catch(HeadlessGame client, Action act, Action<SteppedWire> interfere, Func<string, bool>? isMeant = null)
    {
        string? caught = null;
        using var deeds = new Deeds();
        deeds.Asked += deed =>
        {
            if (caught != null || isMeant?.Invoke(deed) == false) return;
            caught = deed;
            interfere(client.Wire!);
        };
        act();
        client.Look(0.5);
        // What was asked in the last frame is still to be heard.
        client.Pass(0);
        return caught;
    }

    public void Dispose() => Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);

    private void Hear(Message message)
    {
        var words = (string[])message.data!;
        var deed = $"{string.Join('|', words.Skip(1)).Replace("CA_MSG_", "")} at {words[0]}";
        if (IsQuestion(deed)) return;
        All.Add(deed);
        Asked?.Invoke(deed);
    }
}
