namespace client.ui.skin;

/// <summary>Marks an object as part of the skin; it does nothing.</summary>
[Given]
public sealed class UISkin : Component;
