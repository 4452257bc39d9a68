using core.net;

namespace core.api;

/// <summary>Finds the handler of every message by the manager it comes from.</summary>
public static class MessageProc
{
    /// <summary>The handlers by manager. Whoever writes a handler enters it here.</summary>
    public static Dictionary<string, MessageHandler> handlers { get; } = [];

    /// <summary>The handlers of managers that come in kinds, by the beginning of their names.</summary>
    public static Dictionary<string, MessageHandler> families { get; } = [];

    public static void execute(API api, InboundMessage msg)
    {
        var mgr = msg.manager ?? "";
        if (handlers.TryGetValue(mgr, out var handler)) handler(api, msg, mgr);
        else
            foreach (var (start, family) in families)
                if (mgr.StartsWith(start, StringComparison.Ordinal))
                {
                    family(api, msg, mgr);
                    return;
                }
    }
}
