namespace engine.routines;

/// <summary>All running routines, in the order of their start.</summary>
internal sealed class RoutineList
{
    private readonly List<Routine> all = [];
    private long frame;

    /// <summary>When the first of those that wait for a time goes on.</summary>
    public double NextMoment
    {
        get
        {
            var next = double.PositiveInfinity;
            foreach (var routine in all) next = Math.Min(next, routine.Moment);
            return next;
        }
    }

    public Routine Start(Component owner, Steps steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.IsLive)
        {
            Log.Warning($"A routine can't start: {owner.GetType().Name} of {owner.Node.Path} is switched off or hidden.");
            routine.Stop();
            return routine;
        }
        (owner.Routines ??= []).Add(routine);
        all.Add(routine);
        routine.Step(frame);
        return routine;
    }

    public void Begin(long number) => frame = number;

    public void Run()
    {
        var count = all.Count;
        for (var i = 0; i < count; i++)
            if (all[i].IsReady(frame)) all[i].Step(frame);
    }

    public void RunEnd()
    {
        var count = all.Count;
        for (var i = 0; i < count; i++)
            if (all[i].WaitsForEnd) all[i].Step(frame);
        all.RemoveAll(static routine => !routine.IsRunning);
    }

    public static Steps After(float seconds, Action act)
    {
        yield return Wait.Seconds(seconds);
        act();
    }

    public static Steps Every(Component owner, float first, float then, Action act)
    {
        var next = Clock.Now + first;
        var failing = false;
        while (true)
        {
            yield return Wait.Moment(next);
            try
            {
                act();
                failing = false;
            }
            catch (Exception error)
            {
                // Told once, until it goes well again.
                if (!failing) Log.Exception(error, $"in a repeated call of {owner.GetType().Name} of {owner.Node.Path}");
                failing = true;
            }
            next = Math.Max(next + then, Clock.Now);
        }
    }
}
