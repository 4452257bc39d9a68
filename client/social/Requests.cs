using core.api;

namespace client.social;

/// <summary>What the windows about people need to ask the server and to read its events.</summary>
internal static class Requests
{
    /// <summary>Seconds after which nobody waits for an answer any more.</summary>
    public const float Timeout = 10;

    public static API Api => ConnectionManager.Instance.Protocol.api;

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
