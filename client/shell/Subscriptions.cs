using core.models.players;
using core.state;
using core.state.alerts;

namespace client.shell;

/// <summary>Remembers what a view listens to, so that it lets go of exactly that, whichever game it shows by then.</summary>
/// <example><code>subscriptions.Add(PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalance);</code></example>
public sealed class Subscriptions
{
    private readonly List<(object Emitter, string Event, CallbackEx.CallbackFunction Handler)> made = [];

    /// <summary>A second subscription of the same is ignored.</summary>
    public void Add(object emitter, string type, CallbackEx.CallbackFunction handler)
    {
        if (made.Contains((emitter, type, handler))) return;
        CallbackEx.Subscribe(emitter, type, handler);
        made.Add((emitter, type, handler));
    }

    /// <inheritdoc cref="Add(object, string, CallbackEx.CallbackFunction)"/>
    public void Add<T>(object emitter, T type, CallbackEx.CallbackFunction handler) where T : struct, Enum =>
        Add(emitter, type.getTag(), handler);

    public void Add(PlayerCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Player), type, handler);

    public void Add(NotificationType type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type, handler);

    public void Add(GlobalCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type, handler);

    /// <summary>For one of several emitters that is gone: as long as anybody listens to it, it stays in memory.</summary>
    public void Forget(object emitter)
    {
        foreach (var one in made.Where(one => one.Emitter == emitter)) CallbackEx.Unsubscribe(emitter, one.Event, one.Handler);
        made.RemoveAll(one => one.Emitter == emitter);
    }

    /// <summary>Whether there were any: a window may be closed again when it has been already.</summary>
    public bool Clear()
    {
        var listened = made.Count > 0;
        foreach (var (emitter, name, handler) in made) CallbackEx.Unsubscribe(emitter, name, handler);
        made.Clear();
        return listened;
    }
}
