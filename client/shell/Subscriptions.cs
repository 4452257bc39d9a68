using core.models.players;
using core.state;
using core.state.alerts;

namespace client.shell;

/// <summary>Remembers what a view listens to, so that it lets go of exactly that, whichever game it shows by then.</summary>
public sealed class Subscriptions
{
    private readonly List<(object Emitter, string Event, CallbackEx.CallbackFunction Handler)> made = [];

    public void Add<T>(object emitter, T type, CallbackEx.CallbackFunction handler) where T : struct, Enum
    {
        CallbackEx.Subscribe(emitter, type, handler);
        made.Add((emitter, type.getTag(), handler));
    }

    public void Add(PlayerCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Player), type, handler);

    public void Add(NotificationType type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type, handler);

    public void Add(GlobalCallbacks type, CallbackEx.CallbackFunction handler) => Add(typeof(Global), type, handler);

    /// <summary>Harmless when there are none.</summary>
    public void Clear()
    {
        foreach (var (emitter, name, handler) in made) CallbackEx.Unsubscribe(emitter, name, handler);
        made.Clear();
    }
}
