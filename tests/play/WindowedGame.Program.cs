using System.Diagnostics;
using System.Runtime.ExceptionServices;
using app;
using core.state;

namespace tests.play;

// The program as a player starts it: it has a house of its own, opens what it needs, and ends by itself.
public sealed partial class WindowedGame
{
    private static readonly string[] folders = ["XDG_DATA_HOME", "XDG_CACHE_HOME"];

    private WindowedGame(App running)
    {
        app = running;
        eyes = new Robot(app);
        Log.Output += NoteError;
        TakeFocus(client.shell.brand.ClientConfig.Current.AppName);
    }

    /// <summary>Runs the program with empty folders, plays a story in it and closes it. Returns how long that last part took.</summary>
    public static TimeSpan PlayProgram(Action<WindowedGame> story) => DisplayThread.Run(() =>
    {
        CoreState.Reset();
        var home = Directory.CreateTempSubdirectory("game").FullName;
        var before = folders.Select(Environment.GetEnvironmentVariable).ToArray();
        foreach (var folder in folders) Environment.SetEnvironmentVariable(folder, home);
        Exception? failure = null;
        long closed = 0;

        // The story takes the place of the program's frames, which it runs itself.
        void Begin()
        {
            if (closed > 0 || App.Current.Display is not DisplaySdl) return;
            closed = long.MaxValue;
            try
            {
                story(new WindowedGame(App.Current));
            }
            catch (Exception error)
            {
                failure = error;
            }
            closed = Stopwatch.GetTimestamp();
            App.Current.Quit();
        }

        using (new Timer(_ => App.Post(Begin), null, 0, 50))
            Assert.Equal(0, typeof(Options).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()]));
        var took = Stopwatch.GetElapsedTime(closed);
        foreach (var (folder, value) in folders.Zip(before)) Environment.SetEnvironmentVariable(folder, value);
        CoreState.Reset();
        Directory.Delete(home, recursive: true);
        if (failure != null) ExceptionDispatchInfo.Throw(failure);
        return took;
    });
}
