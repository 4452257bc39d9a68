namespace client.lobby.chooser;

/// <summary>A short piece of news for the lobby's strip.</summary>
public abstract class MarqueeItem
{
    /// <summary>Whether there is anything to tell, after <see cref="Initialize"/>.</summary>
    public abstract bool IsValid { get; }

    /// <summary>Where a click leads.</summary>
    public virtual WindowID Target => WindowID.None;

    /// <summary>Looks up what it tells.</summary>
    public virtual void Initialize() { }

    public abstract string GetString();

    public virtual void OnClick()
    {
        if (Target != WindowID.None) WindowManager.Instance.ShowWindow(Target);
    }
}
