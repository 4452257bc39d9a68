namespace house.runtime;

/// <summary>Plays a script, a sequence of steps with waits between them, on the scheduler.</summary>
public sealed class Script
{
    private readonly Stack<IEnumerator<Wait>> steps = new();
    private readonly Scheduler scheduler;
    private readonly Action<Exception> failed;
    private IDisposable? limit;
    private Wait wait;
    private bool playing;

    public Script(Scheduler scheduler, IEnumerable<Wait> steps, Action<Exception> failed)
    {
        this.scheduler = scheduler;
        this.failed = failed;
        this.steps.Push(steps.GetEnumerator());
    }

    /// <summary>Goes on if what the script waits for has come true. To be called whenever something happened.</summary>
    public void Stir()
    {
        if (!playing && (limit == null && wait == default || wait.Ready?.Invoke() == true)) GoOn();
    }

    private void GoOn()
    {
        playing = true;
        try
        {
            do
            {
                limit?.Dispose();
                limit = null;
                if (!Step()) return;
            }
            while (wait.Ready?.Invoke() == true);
            if (double.IsFinite(wait.Seconds)) limit = scheduler.After(wait.Seconds, GoOn);
        }
        catch (Exception e)
        {
            steps.Clear();
            failed(e);
        }
        finally
        {
            playing = false;
        }
    }

    private bool Step()
    {
        while (steps.TryPeek(out var current))
        {
            if (!current.MoveNext())
            {
                steps.Pop();
                continue;
            }
            wait = current.Current;
            if (wait.Script == null) return true;
            steps.Push(wait.Script.GetEnumerator());
        }
        wait = Wait.Until(() => false);
        return false;
    }
}
