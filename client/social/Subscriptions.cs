using core.models.players;
using core.state;
using core.state.alerts;

namespace client.social;

/// <summary>The core's events that a view listens to, so that it can let all of them go at once, and twice over.</summary>
internal sealed class Subscriptions
{
    private readonly List<(Type Emitter, string Event, CallbackEx.CallbackFunction Handler)> all = [];

    public void Add(PlayerCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Player), type.getTag(), handler);

    public void Add(NotificationType type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type.getTag(), handler);

    public void Add(GlobalCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type.getTag(), handler);

    public void Clear()
    {
        foreach (var (emitter, type, handler) in all) CallbackEx.Unsubscribe(emitter, type, handler);
        all.Clear();
    }

    private void Add(Type emitter, string type, CallbackEx.CallbackFunction handler)
    {
        CallbackEx.Subscribe(emitter, type, handler);
        all.Add((emitter, type, handler));
    }
}
