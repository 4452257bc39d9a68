namespace core.messages;

/// <summary>The messages of managers that nobody listens to: they change nothing.</summary>
public static class MsgDefault
{
    /// <summary>Whether the message has no command.</summary>
    public static bool process(API api, InboundMessage msg, string mgr) => msg.command == "";
}
