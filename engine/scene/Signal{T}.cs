namespace engine.scene;

/// <summary>Something that happens and brings a value, and who wants to know.</summary>
public sealed class Signal<T> : SignalBase
{
    public void Add(Action<T> call) => AddCall(call);
    public void Remove(Action<T> call) => RemoveCall(call);

    /// <summary>
    /// Adds a listener that belongs to the scene: clones get it too, and
    /// <see cref="SignalBase.RemoveAll"/> leaves it.
    /// </summary>
    public Signal<T> Bind(Action<T> call)
    {
        Bound = [.. Bound, call];
        return this;
    }

    public void Invoke(T value)
    {
        var (bound, added) = (Bound, Added);
        foreach (var call in bound) Call(call, value);
        foreach (var call in added) Call(call, value);
    }

    private static void Call(Delegate call, T value)
    {
        try
        {
            ((Action<T>)call)(value);
        }
        catch (Exception error)
        {
            Failed(error, call);
        }
    }
}
