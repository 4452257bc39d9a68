namespace engine.routines;

/// <summary>
/// Work that goes on beside the frames, and whose end changes what the game does
/// next: a web request, for one.
/// </summary>
public static class Workers
{
    /// <summary>
    /// When set, work waits here instead of beginning, so that a test can say
    /// between which frames it is done.
    /// </summary>
    internal static Queue<Func<Task>>? Held { get; set; }

    public static void Run(Func<Task> work)
    {
        if (Held is { } held) held.Enqueue(work);
        else
            _ = Task.Run(async () =>
            {
                try
                {
                    await work();
                }
                finally
                {
                    App.Wake();
                }
            });
    }
}
