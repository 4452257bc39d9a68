namespace tests.engine;

/// <summary>A running app without display, stepped by hand, whose log is kept for the test.</summary>
public abstract class SceneTest : IDisposable
{
    private readonly Action<string> output = Log.Output;

    protected SceneTest()
    {
        Log.Output = Logged.Add;
        App = new App(new DisplayNone()) { BuildTime = TimeSpan.MaxValue };
    }

    protected App App { get; }
    protected List<string> Logged { get; } = [];

    /// <summary>Hangs an object into the scene.</summary>
    protected static T Put<T>(T it) where T : IHasNode
    {
        Scenes.Add(it);
        return it;
    }

    /// <summary>Runs frames that last so many seconds each.</summary>
    protected void Step(int frames = 1, float seconds = 0.1f)
    {
        for (var i = 0; i < frames; i++)
            App.Step(seconds);
    }

    public virtual void Dispose()
    {
        App.Dispose();
        Log.Output = output;
        Log.Hook = null;
        GC.SuppressFinalize(this);
    }
}
