using System.Globalization;
using System.Reflection;
using System.Text;

namespace core.runtime;

/// <summary>
/// The event bus: how every part of the core announces a change without knowing who listens.
/// An emitter is an object, or a class (<c>typeof(Global)</c>) that is a process-wide store.
/// </summary>
public static class Callback
{
    // Some events are raised on a socket's thread. The lock is held for a look at
    // the list, never while a callable runs.
    private static readonly Lock Access = new();
    private static readonly List<Subscription?> Subscriptions = [];
    private static int walks;

    [Given] public static bool trace_uncatched { get; set; }

    /// <summary>Raise an error for an event that nobody received.</summary>
    public static bool throw_uncatched { get; set; }

    /// <summary>Report also events that were received.</summary>
    public static bool trace_include_catched { get; set; }

    /// <summary>Write the payload into the report as JSON.</summary>
    public static bool trace_serialize_data { get; set; }

    /// <summary>Class names of emitters that are never reported.</summary>
    public static List<string> trace_filter { get; private set; } = [nameof(net.GameServerProtocol)];

    /// <summary>
    /// Calls <paramref name="cback"/> for each event of that emitter and name, or for all its events when no
    /// name is given. The same method of the same object counts as the same callable, however often it was
    /// written down.
    /// </summary>
    public static void subscribe(object? emitter, string? type, Action<Message>? cback)
    {
        if (emitter != null && cback != null) Add(new(emitter, type, cback, null, null));
    }

    public static void unsubscribe(object? emitter, string? type, Action<Message>? cback) =>
        Remove(new(emitter!, type, cback!, null, null));

    /// <inheritdoc cref="subscribe(object?, string?, Action{Message}?)"/>
    [Given]
    public static void subscribe<T>(object? emitter, T type, Action<Message>? cback) where T : struct, Enum =>
        subscribe(emitter, type.getTag(), cback);

    [Given]
    public static void unsubscribe<T>(object? emitter, T type, Action<Message>? cback) where T : struct, Enum =>
        unsubscribe(emitter, type.getTag(), cback);

    /// <summary>Removes every subscription made for exactly that emitter and name.</summary>
    public static void unsubscribeAll(object? emitter, string? type)
    {
        lock (Access)
        {
            for (var i = Subscriptions.Count - 1; i >= 0; i--)
                if (Subscriptions[i] is { } subscription && ReferenceEquals(subscription.emitter, emitter)
                    && subscription.type == type)
                    RemoveAt(i);
        }
    }

    /// <summary>Subscribes a method that can be named but not handed over.</summary>
    [Given]
    public static void subscribeCs(object? emitter, string? type, object target, string name)
    {
        const BindingFlags anyone = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        if (target.GetType().GetMember(name, anyone) is not [var member, ..]) return;
        var method = member as MethodInfo ?? throw new InvalidCastException($"{name} of {target.GetType().Name} can't be called");
        if (emitter != null) Add(new(emitter, type, method.CreateDelegate<Action<Message>>(target), target, name));
    }

    [Given]
    public static void unsubscribeCs(object? emitter, string? type, object target, string name) =>
        Remove(new(emitter!, type, null!, target, name));

    /// <summary>
    /// Raises an event: calls its subscribers one after another. An error in one of
    /// them ends the event and reaches the caller.
    /// </summary>
    public static void dispatch(object emitter, string? type, object? data = null)
    {
        Message? message = null;
        lock (Access) walks++;
        try
        {
            for (var i = 0; Next(emitter, type, ref i) is { } cback;)
                cback(message ??= new Message(emitter, type, data));
        }
        finally
        {
            lock (Access)
            {
                if (--walks == 0) Subscriptions.RemoveAll(subscription => subscription == null);
            }
        }
        if (throw_uncatched && (message == null || trace_include_catched))
            Report(emitter, type, data, message != null);
    }

    /// <inheritdoc cref="dispatch(object, string?, object?)"/>
    public static void dispatch<T>(object emitter, T type, object? data = null) where T : struct, Enum =>
        dispatch(emitter, type.getTag(), data);

    /// <summary>
    /// Raises an event whose listeners can't break the emitter, on whatever thread:
    /// an error is logged and ends the event.
    /// </summary>
    internal static void announce<T>(object emitter, T type, object? data = null) where T : struct, Enum
    {
        try
        {
            dispatch(emitter, type, data);
        }
        catch (Exception error)
        {
            CoreLog.Error($"A listener to {type.getTag()} of {getClassName(emitter)} failed", error);
        }
    }

    public static string getClassName(object emitter) => (emitter as Type ?? emitter.GetType()).Name;

    internal static void resetAll()
    {
        lock (Access)
        {
            for (var i = Subscriptions.Count - 1; i >= 0; i--) RemoveAt(i);
        }
        trace_uncatched = throw_uncatched = trace_include_catched = trace_serialize_data = false;
        trace_filter = [nameof(net.GameServerProtocol)];
    }

    private static Action<Message>? Next(object emitter, string? type, ref int at)
    {
        lock (Access)
        {
            while (at < Subscriptions.Count)
                if (Subscriptions[at++] is { } subscription && ReferenceEquals(subscription.emitter, emitter)
                    && (subscription.type == null || subscription.type == type)) return subscription.cback;
            return null;
        }
    }

    private static void Add(Subscription subscription)
    {
        lock (Access)
        {
            if (!Subscriptions.Exists(subscription.IsSame)) Subscriptions.Add(subscription);
        }
    }

    private static void Remove(Subscription subscription)
    {
        lock (Access)
        {
            if (Subscriptions.FindIndex(subscription.IsSame) is >= 0 and var at) RemoveAt(at);
        }
    }

    // While an event is on its way the place stays, empty, so that no subscriber behind it is passed over.
    private static void RemoveAt(int at)
    {
        if (walks > 0) Subscriptions[at] = null;
        else Subscriptions.RemoveAt(at);
    }

    private static void Report(object emitter, string? type, object? data, bool received)
    {
        var name = getClassName(emitter);
        if (trace_filter.Contains(name)) return;
        var text = new StringBuilder()
            .Append(CultureInfo.InvariantCulture, $"{Values.Text(CoreClock.NowMs)} {(received ? "C" : "Unc")}atched callback: ")
            .Append(emitter is Type ? "" : "instance of ").Append(name).Append(", type: ").Append(type);
        if (data != null) text.Append(", data ").Append(trace_serialize_data ? Json.Write(data) : "(obj)");
        throw new InvalidOperationException(text.ToString());
    }

    private sealed record Subscription(object emitter, string? type, Action<Message> cback, object? cb_obj,
        string? cb_name)
    {
        // Delegates are equal when they call the same method of the same object.
        public bool IsSame(Subscription? other) =>
            other != null && ReferenceEquals(other.emitter, emitter) && other.type == type && other.cb_name == cb_name
            && (cb_name == null ? other.cback.Equals(cback) : ReferenceEquals(other.cb_obj, cb_obj));
    }
}
