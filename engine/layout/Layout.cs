namespace engine.layout;

/// <summary>The door to the layout, which runs by itself once a frame.</summary>
public static class Layout
{
    /// <summary>Gives sizes and places to all that changed, at once.</summary>
    public static void Now() => App.Current.Part<LayoutPass>().Run();
}
