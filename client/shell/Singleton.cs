namespace client.shell;

/// <summary>A component that the game has once, found from everywhere. A second one removes its own object.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>Null until its scene has come up.</summary>
    public static T? instance { get; private set; }

    /// <summary>The same for those who know that it is there.</summary>
    public static T Instance => instance!;

    /// <summary>Called once, for the one that stays.</summary>
    protected virtual void OnSingle() { }

    protected sealed override void OnCreated()
    {
        if (instance != null)
        {
            Node.Destroy();
            return;
        }
        instance = (T)this;
        OnSingle();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
