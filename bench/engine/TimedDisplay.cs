namespace bench.engine;

/// <summary>The real window; it tells how long showing the picture took, which isn't the engine's work.</summary>
internal sealed class TimedDisplay(DisplaySdl window) : IDisplay
{
    public DisplaySdl Window => window;
    public double Shown { get; private set; }

    public Vector2 Size => window.Size;
    public void Poll(InputQueue input) => window.Poll(input);
    public void Wait(TimeSpan longest) => window.Wait(longest);
    public void Draw(App app) => window.Draw(app);
    public void Show() => Shown = CpuClock.Time(window.Show);
    public bool IsFull { get => window.IsFull; set => window.IsFull = value; }
    public bool StaysOn { get => window.StaysOn; set => window.StaysOn = value; }
    public string Clipboard { get => window.Clipboard; set => window.Clipboard = value; }
    public Texture Capture(bool halved = false) => window.Capture(halved);
    public void Dispose() => window.Dispose();
}
