using System.Runtime.CompilerServices;

namespace client.shell;

/// <summary>
/// Lets a public method listen to the core. Windows and managers do it by their <see cref="Subscriptions"/>, which let go of everything
/// at once.
/// </summary>
public static class CallbackEx
{
    // One callable for each handler: it is how the bus knows the handler again. It
    // goes with its owner, or no closed game would ever be freed.
    private static readonly ConditionalWeakTable<object, Dictionary<CallbackFunction, Action<Message>>> callbacksByOwner = [];

    /// <summary>A public method that takes the core's event.</summary>
    public delegate void CallbackFunction(Message message);

    /// <summary>
    /// Calls the handler for each event of that emitter and name. A second
    /// subscription of the same is ignored.
    /// </summary>
    public static void Subscribe(object? emitter, string? type, CallbackFunction func)
    {
        if (!func.Method.IsPublic)
            throw new ArgumentException("Callback functions must be public!", nameof(func));
        var callbacks = CallbacksBeside(func);
        if (!callbacks.TryGetValue(func, out var callable)) callbacks[func] = callable = func.Invoke;
        Callback.subscribe(emitter, type, callable);
    }

    /// <inheritdoc cref="Subscribe(object?, string?, CallbackFunction)"/>
    [Given]
    public static void Subscribe<T>(object? emitter, T type, CallbackFunction func) where T : struct, Enum =>
        Subscribe(emitter, type.getTag(), func);

    /// <summary>
    /// Harmless when the handler listens to something else; one that never listened at all is an error.
    /// </summary>
    public static void Unsubscribe(object? emitter, string? type, CallbackFunction func)
    {
        if (!CallbacksBeside(func).TryGetValue(func, out var callable))
            throw new ArgumentException("Unable to unsubscribe, subscription not found", nameof(func));
        Callback.unsubscribe(emitter, type, callable);
    }

    /// <inheritdoc cref="Unsubscribe(object?, string?, CallbackFunction)"/>
    [Given]
    public static void Unsubscribe<T>(object? emitter, T type, CallbackFunction func)
        where T : struct, Enum =>
        Unsubscribe(emitter, type.getTag(), func);

    /// <summary>Removes whatever listens to that event, whoever subscribed it.</summary>
    public static void UnsubscribeAll(object? emitter, string? type) =>
        Callback.unsubscribeAll(emitter, type);

    private static Dictionary<CallbackFunction, Action<Message>> CallbacksBeside(CallbackFunction func) =>
        callbacksByOwner.GetOrCreateValue(func.Target ?? typeof(CallbackEx));
}
