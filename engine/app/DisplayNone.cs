/*
 * Stands in for a window: size, full screen and clipboard just keep what they are given, and Wait
 * sleeps its whole time.
 */
namespace engine.app;

/// <summary>No window at all: everything runs as usual and nothing is drawn.</summary>
public class DisplayNone(int width = 1366, int height = 768) : IDisplay
{
    public Vector2 Size { get; set; } = new(width, height);
    public bool IsFull { get; set; }
    public bool StaysOn { get; set; }
    public string Clipboard { get; set; } = "";

    public void Poll(InputQueue input) { }
    public void Wait(TimeSpan longest) => Thread.Sleep(longest);
    public virtual void Draw(App app) { }
    public void Show() { }
    /// <summary>
    /// Halves round down: 1366 by 768 gives 683 by 384, and 5 gives 2.
    /// </summary>
    public Texture Capture(bool halved = false) => halved ? new((int)Size.X / 2, (int)Size.Y / 2) : new((int)Size.X, (int)Size.Y);
    public virtual void Dispose() { }
}
