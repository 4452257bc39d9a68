using System.Diagnostics;

namespace engine.scene;

/// <summary>A scene on its way: its parts are built over some frames, then come alive together.</summary>
public sealed class SceneLoad : IAwaited
{
    private readonly Func<IHasNode>[] parts;
    private int next;

    internal SceneLoad(string name, Func<IHasNode>[] parts)
    {
        Scene = new Scene(name);
        this.parts = parts;
    }

    public Scene Scene { get; }
    public bool IsDone { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => IsDone ? 1 : parts.Length == 0 ? 0 : 0.99f * next / parts.Length;

    public static implicit operator Wait(SceneLoad load) => Wait.On(load);

    void IAwaited.Abandon() { }

    /// <summary>Builds until the time is used up; true when all parts are there.</summary>
    internal bool Build(TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        while (next < parts.Length)
        {
            var number = next++;
            try
            {
                var root = parts[number]();
                Scene.Add(root);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"while building part {number + 1} of scene '{Scene.Name}'");
            }
            if (Stopwatch.GetElapsedTime(start) >= time) break;
        }
        return next == parts.Length;
    }

    internal void Finish()
    {
        Scene.Alive = true;
        Lifecycle.Wake([.. Scene.RootList]);
        IsDone = true;
    }
}
