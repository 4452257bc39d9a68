namespace engine.app;

/// <summary>The window, or what stands for it in tests.</summary>
public interface IDisplay : IDisposable
{
    /// <summary>Width and height in pixels.</summary>
    Vector2 Size { get; }

    /// <summary>Adds what the player did since the last call.</summary>
    void Poll(InputQueue input);

    /// <summary>Draws the spaces and canvases of the app and shows the picture.</summary>
    void Draw(App app);
}
