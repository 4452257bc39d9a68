using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using SDL;

namespace tests.engine;

/// <summary>All windows of a program must be opened on one thread, but each test runs on another.</summary>
internal static class DisplayThread
{
    private static readonly BlockingCollection<Action> work = [];

    static DisplayThread() => new Thread(() =>
    {
        foreach (var act in work.GetConsumingEnumerable()) act();
    })
    { IsBackground = true }.Start();

    public static T Run<T>(Func<T> act)
    {
        var done = new TaskCompletionSource<T>();
        work.Add(() =>
        {
            try
            {
                done.SetResult(act());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        try
        {
            return done.Task.Result;
        }
        catch (AggregateException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
            throw;
        }
    }

    /// <summary>The next window looks for a desktop anew. It is for this thread.</summary>
    public static void LeaveDesktop()
    {
        while (SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0) SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
