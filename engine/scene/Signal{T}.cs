namespace engine.scene;

/// <summary>Something that happens and brings a value, and who wants to know.</summary>
public sealed class Signal<T> : SignalBase
{
    public void Add(Action<T> call) => AddCall(call);
    public void Remove(Action<T> call) => RemoveCall(call);

    public void Invoke(T value)
    {
        foreach (var call in Calls) Call(call, value);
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
