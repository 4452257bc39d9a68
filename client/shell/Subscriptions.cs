using core.models.players;
using core.state;
using core.state.alerts;

namespace client.shell;

/// <summary>
/// How views and managers listen to the core. It remembers what they listen to, so that they let go of exactly that, whichever game they
/// show by then.
/// </summary>
/// <example><code>subscriptions.Add(PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalance);</code></example>
public sealed class Subscriptions
{
    private readonly List<(object Emitter, string Event, Action<Message> Handler)> made = [];

    /// <summary>
    /// A second subscription of the same is ignored. A lambda that uses a local variable is never the same, so it must not stand where a
    /// window subscribes at each return.
    /// </summary>
    public void Add(object emitter, string type, Action<Message> handler)
    {
        if (made.Contains((emitter, type, handler))) return;
        Callback.subscribe(emitter, type, handler);
        made.Add((emitter, type, handler));
    }

    /// <inheritdoc cref="Add(object, string, Action{Message})"/>
    public void Add<T>(object emitter, T type, Action<Message> handler) where T : struct, Enum =>
        Add(emitter, type.getTag(), handler);

    public void Add(PlayerCallbacks type, Action<Message> handler) => Add(typeof(Player), type, handler);

    public void Add(NotificationType type, Action<Message> handler) => Add(typeof(Global), type, handler);

    public void Add(GlobalCallbacks type, Action<Message> handler) => Add(typeof(Global), type, handler);

    /// <summary>For one of several emitters that is gone: as long as anybody listens to it, it stays in memory.</summary>
    public void Forget(object emitter)
    {
        foreach (var one in made.Where(one => one.Emitter == emitter)) Callback.unsubscribe(emitter, one.Event, one.Handler);
        made.RemoveAll(one => one.Emitter == emitter);
    }

    /// <summary>Whether there were any: a window may be closed again when it has been already.</summary>
    public bool Clear()
    {
        var listened = made.Count > 0;
        foreach (var (emitter, name, handler) in made) Callback.unsubscribe(emitter, name, handler);
        made.Clear();
        return listened;
    }
}
