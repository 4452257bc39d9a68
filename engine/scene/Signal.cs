namespace engine.scene;

/// <summary>The listeners of a <see cref="Signal"/>.</summary>
public abstract class SignalBase
{
    // Replaced, never changed, so that a running call keeps its snapshot.
    protected Delegate[] Calls { get; private set; } = [];

    public int Count => Calls.Length;

    public void RemoveAll() => Calls = [];

    protected void AddCall(Delegate call) => Calls = [.. Calls, call];

    protected void RemoveCall(Delegate call)
    {
        var at = Array.LastIndexOf(Calls, call);
        if (at >= 0) Calls = [.. Calls[..at], .. Calls[(at + 1)..]];
    }

    // A lambda belongs to what it captured.
    private static IHasNode? OwnerOf(Delegate call) =>
        call.Target as IHasNode ?? call.Target?.GetType().GetFields().Select(field => field.GetValue(call.Target)).OfType<IHasNode>().FirstOrDefault();

    internal static void Failed(Exception error, Delegate call) =>
        Log.Exception(error, "in a listener" + (OwnerOf(call) is { } owner ? " of " + owner.Node.Path : ""));
}

/// <summary>Something that happens, and who wants to know.</summary>
public sealed class Signal : SignalBase
{
    public void Add(Action call) => AddCall(call);
    public void Remove(Action call) => RemoveCall(call);

    public void Invoke()
    {
        foreach (var call in Calls) Call(call);
    }

    private static void Call(Delegate call)
    {
        try
        {
            ((Action)call)();
        }
        catch (Exception error)
        {
            Failed(error, call);
        }
    }
}
