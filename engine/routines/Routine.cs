namespace engine.routines;

/// <summary>Steps that run over many frames, as long as their component is on.</summary>
public sealed class Routine : IAwaited
{
    private readonly Component owner;
    private readonly List<Steps> stack = [];
    private Wait wait;
    private double wake;
    private long frame;
    private bool stepping;

    internal Routine(Component owner, Steps steps)
    {
        this.owner = owner;
        stack.Add(steps);
        IsRunning = true;
    }

    public bool IsRunning { get; private set; }
    public bool IsDone => !IsRunning;

    void IAwaited.Abandon() { }

    /// <summary>Ends the routine; its finally blocks run. Harmless when it has ended already.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Routines?.Remove(this);
        if (!stepping) Close();
    }

    internal bool IsReady(long now) => IsRunning && !stepping && frame < now && wait.What switch
    {
        Wait.Kind.Frame => true,
        Wait.Kind.Seconds or Wait.Kind.Moment => Clock.Now + 1e-6 >= wake,
        Wait.Kind.Until => IsMet(),
        Wait.Kind.Awaited => ((IAwaited)wait.Thing!).IsDone,
        _ => false,
    };

    /// <summary>The moment that it waits for, if it waits for one.</summary>
    internal double Moment => IsRunning && wait.What is (Wait.Kind.Seconds or Wait.Kind.Moment) ? wake : double.PositiveInfinity;

    internal bool WaitsForEnd => IsRunning && !stepping && wait.What == Wait.Kind.EndOfFrame;

    /// <summary>Runs on to the next wait.</summary>
    internal void Step(long now)
    {
        frame = now;
        stepping = true;
        wait = default;
        try
        {
            while (IsRunning)
            {
                var steps = stack[^1];
                if (!steps.MoveNext())
                {
                    stack.RemoveAt(stack.Count - 1);
                    steps.Dispose();
                    if (stack.Count == 0) break;
                    continue;
                }
                wait = steps.Current;
                if (wait.What != Wait.Kind.Inner)
                {
                    wake = wait.What == Wait.Kind.Seconds ? Clock.Now + wait.Time : wait.Time;
                    break;
                }
                stack.Add((Steps)wait.Thing!);
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        stepping = false;
        if (stack.Count == 0) Stop();
        else if (!IsRunning) Close();
    }

    private bool IsMet()
    {
        try
        {
            return ((Func<bool>)wait.Thing!)();
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    private void Fail(Exception error)
    {
        Log.Exception(error, $"in a routine of {owner.GetType().Name} of {owner.Node.Path}");
        Stop();
    }

    private void Close()
    {
        if (wait.What == Wait.Kind.Awaited && wait.Thing is IAwaited { IsDone: false } thing) thing.Abandon();
        for (var i = stack.Count - 1; i >= 0; i--)
            try
            {
                stack[i].Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error, $"at the end of a routine of {owner.Node.Path}");
            }
        stack.Clear();
    }
}
