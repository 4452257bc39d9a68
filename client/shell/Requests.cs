using core.api;

namespace client.shell;

/// <summary>What windows need to ask the server and to read its events.</summary>
public static class Requests
{
    /// <summary>Seconds after which nobody waits for an answer any more.</summary>
    public const float Timeout = 10;

    public static API Api => ConnectionManager.Instance.Protocol.api;

    /// <summary>Sends a request whose callbacks are dropped after the time-out: left waiting, they would take the answer to the next one.</summary>
    public static void Ask(MethodName method, IReadOnlyList<object?> parameters, Action<Message> onAnswer, Action<Message>? onRefusal = null) =>
        Api.callM(method, parameters, null, onAnswer, onRefusal, (uint)Timeout);

    /// <summary>How many characters a request takes in one of its parameters.</summary>
    public static int MaxLength(this MethodName method, string parameter)
    {
        API.init();
        return (int)API.methods[method.getTag()].@params.First(known => known.options.name == parameter).options.max!;
    }

    /// <summary>The player whom an event is about, or whose friend request it carries.</summary>
    public static string PlayerId(this Message message)
    {
        var payload = message.data as CoreObject;
        return (payload?.Get("request") as CoreObject ?? payload)?.Get("id") as string ?? "";
    }
}
