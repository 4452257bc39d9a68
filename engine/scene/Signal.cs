namespace engine.scene;

/// <summary>
/// The listeners of a <see cref="Signal"/>: those bound while the scene is built, and those added by code.
/// </summary>
public abstract class SignalBase
{
    // Replaced, never changed, so that a running call keeps its snapshot.
    internal Delegate[] Bound = [], Added = [];

    public int Count => Bound.Length + Added.Length;

    /// <summary>Removes what code added; what was bound while the scene was built stays.</summary>
    public void RemoveAll() => Added = [];

    internal void AddCall(Delegate call)
    {
        if (Lifecycle.Building) Bound = [.. Bound, call];
        else Added = [.. Added, call];
    }

    internal void RemoveCall(Delegate call)
    {
        if (!TryRemove(ref Added, call)) TryRemove(ref Bound, call);
    }

    private static bool TryRemove(ref Delegate[] list, Delegate call)
    {
        var at = Array.LastIndexOf(list, call);
        if (at < 0) return false;
        list = [.. list[..at], .. list[(at + 1)..]];
        return true;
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

    /// <summary>
    /// Adds a listener that belongs to the scene: clones get it too, and
    /// <see cref="SignalBase.RemoveAll"/> leaves it.
    /// </summary>
    public Signal Bind(Action call)
    {
        Bound = [.. Bound, call];
        return this;
    }

    public void Invoke()
    {
        var (bound, added) = (Bound, Added);
        foreach (var call in bound) Call(call);
        foreach (var call in added) Call(call);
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
