namespace client.shell;

/// <summary>
/// Sits on objects that are always there: routines of windows that are hidden run on the first of them.
/// </summary>
public sealed class Persistent : Component
{
    public static Persistent? firstPersistent { get; private set; }

    [Given] public static Persistent? GetPersistentBehaviour() => firstPersistent;

    protected override void OnCreated() => firstPersistent ??= this;

    protected override void OnDestroyed()
    {
        if (firstPersistent == this) firstPersistent = null;
    }
}
