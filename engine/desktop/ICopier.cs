namespace engine.desktop;

/// <summary>Brings pixels that the processor has drawn to the window.</summary>
internal interface ICopier : IDisposable
{
    /// <summary>
    /// Copies an area of the sheet that is being drawn on. Its upper left corner
    /// comes to this place, counted from the window's.
    /// </summary>
    void Copy(PixelArea area, int left, int top);

    /// <summary>Shows what was copied.</summary>
    void Show();
}
