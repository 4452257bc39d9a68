using System.Collections.Concurrent;

namespace house.runtime;

/// <summary>
/// The one thread that owns everything in the house. Sockets, timers and operators only leave it notes.
/// </summary>
public sealed class HouseThread : IDisposable
{
    // A busy computer is late by less.
    private static readonly TimeSpan Late = TimeSpan.FromSeconds(20);

    private readonly BlockingCollection<Action> notes = [];
    private readonly TimeProvider clock;
    private readonly Scheduler scheduler;
    private readonly ITimer alarm;
    private readonly Thread thread;
    private readonly Action<Exception> failed;
    private readonly Action afterEach;
    private readonly long start;
    private TimeSpan asleep;

    /// <param name="afterEach">Runs after each note, when all it led to has been done.</param>
    public HouseThread(TimeProvider clock, Scheduler scheduler, Action afterEach, Action<Exception> failed)
    {
        this.clock = clock;
        this.afterEach = afterEach;
        this.failed = failed;
        this.scheduler = scheduler;
        start = clock.GetTimestamp();
        alarm = clock.CreateTimer(_ => Post(() => { }), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        thread = new Thread(Work) { IsBackground = true, Name = "house" };
        thread.Start();
        Post(() => { });
    }

    private TimeSpan Uptime => clock.GetElapsedTime(start) - asleep;

    public void Post(Action note)
    {
        try
        {
            notes.Add(note);
        }
        catch (InvalidOperationException)
        {
            // The house has closed; nobody reads notes any more.
        }
    }

    /// <returns>Ends when the note, and all it led to, has been done.</returns>
    public Task Do(Action note)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(note);
        Post(done.SetResult);
        return done.Task;
    }

    /// <summary>Asks the thread for something and waits for it.</summary>
    public T Ask<T>(Func<T> question)
    {
        if (Thread.CurrentThread == thread) return question();
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        });
        if (notes.IsAddingCompleted) answer.TrySetCanceled();
        return answer.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        notes.CompleteAdding();
        if (Thread.CurrentThread != thread) thread.Join();
        alarm.Dispose();
    }

    private void Work()
    {
        foreach (var note in notes.GetConsumingEnumerable())
        {
            Try(() =>
            {
                var uptime = ReadClock();
                while (scheduler.Step(uptime)) Try(afterEach);
            });
            Try(note);
            Try(afterEach);
            if (scheduler.Next is { } next) Wake(next);
        }
    }

    // A computer that wakes up goes on where it fell asleep: nobody was there to play the hours between.
    private TimeSpan ReadClock()
    {
        var uptime = Uptime;
        if (scheduler.Next is { } next && uptime - next > Late)
        {
            asleep += uptime - next;
            uptime = next;
        }
        var date = clock.GetUtcNow();
        if ((date - scheduler.DateAt(uptime)).Duration() > Late) scheduler.SetDate(date, uptime);
        return uptime;
    }

    private void Wake(TimeSpan next)
    {
        // The alarm counts in whole milliseconds. Rounded down, it would ring again and again until the moment has come.
        var wait = Math.Max(0, Math.Ceiling((next - Uptime).TotalMilliseconds));
        alarm.Change(TimeSpan.FromMilliseconds(wait), Timeout.InfiniteTimeSpan);
    }

    private void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            failed(e);
        }
    }
}
