/*
 * Runs an ibus daemon in a private D-Bus session and returns from the constructor once the telex
 * engine is reported. Dispose ends the session and removes its folder.
 */
using System.Diagnostics;

namespace tests.engine.desktop;

/// <summary>One by which Vietnamese is typed, on a desktop session of its own.</summary>
internal sealed class InputMethod : IDisposable
{
    public const string Vietnamese = "/usr/share/ibus/component/m17n.xml";

    private readonly string home = Directory.CreateTempSubdirectory("ime").FullName;
    private readonly Process session;

    public InputMethod()
    {
        // The engine can't be set before the daemon is up, so the loop repeats until grep finds
        // telex and prints that line.
        const string script = """
            ibus-daemon --xim --panel disable &
            until ibus engine | grep telex; do ibus engine m17n:vi:telex; sleep 0.1; done
            wait
            """;
        var start = new ProcessStartInfo("dbus-run-session", ["--", "sh", "-c", script]) { RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (var folder in new[] { "HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME", "XDG_RUNTIME_DIR" }) start.Environment[folder] = home;
        session = Process.Start(start)!;
        // Blocks until that line arrives, or until the output ends.
        while (session.StandardOutput.ReadLine() is { } line && !line.Contains("telex")) { }
    }

    public void Dispose()
    {
        // The daemon is a grandchild, so the whole tree has to go.
        session.Kill(entireProcessTree: true);
        session.WaitForExit();
        session.Dispose();
        Directory.Delete(home, recursive: true);
    }
}
