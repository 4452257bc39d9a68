namespace engine.app;

/// <summary>The window, or what stands for it in tests.</summary>
public interface IDisplay : IDisposable
{
    /// <summary>Width and height in pixels.</summary>
    Vector2 Size { get; }

    /// <summary>Whether the window covers the whole desktop.</summary>
    bool IsFull { get; set; }

    /// <summary>The window is minimised. A Wayland desktop says so by showing no more pictures, which is known after a while.</summary>
    bool IsAway => false;

    /// <summary>While the window can be seen, the screen neither goes dark nor locks.</summary>
    bool StaysOn { get; set; }

    /// <summary>The text copied last, also in other programs.</summary>
    string Clipboard { get; set; }

    /// <summary>Adds what the player did since the last call.</summary>
    void Poll(InputQueue input);

    /// <summary>Sleeps until the player does something, or the time is over.</summary>
    void Wait(TimeSpan longest);

    /// <summary>Ends the <see cref="Wait"/>, from another thread.</summary>
    void Wake() { }

    /// <summary>
    /// Has frames run while the player holds the window's frame, for some desktops keep the thread
    /// meanwhile. Ends when it is disposed.
    /// </summary>
    IDisposable? WhileHeld(Action frame) => null;

    /// <summary>Draws the spaces and canvases of the app; nobody sees the picture yet.</summary>
    void Draw(App app);

    /// <summary>Shows the picture that was drawn.</summary>
    void Show();

    /// <summary>The picture that was drawn last, whole or at half its size; black when nothing was.</summary>
    Texture Capture(bool halved = false);
}
