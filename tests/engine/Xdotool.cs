using System.Diagnostics;

namespace tests.engine;

/// <summary>The screen's own pointer and keyboard.</summary>
internal static class Xdotool
{
    /// <summary>Runs the tool once; it answers at once, but the game must go on while it types.</summary>
    public static void Run(Action meanwhile, params string[] words) =>
        Finish(Start("xdotool", words), meanwhile);

    /// <summary>
    /// Stops this whole process, runs the tool once for each line, and lets the
    /// process go on: the longest of frames.
    /// </summary>
    public static void RunWhileStopped(params string[] lines)
    {
        var script = $"trap 'kill -CONT {Environment.ProcessId}' EXIT; set -e; kill -STOP {Environment.ProcessId}; ";
        Finish(Start("sh", ["-c", script + string.Join("; ", lines.Select(line => "xdotool " + line))]), () => Thread.Sleep(5));
    }

    private static Process Start(string program, string[] words) =>
        Process.Start(new ProcessStartInfo(program, words) { RedirectStandardError = true, RedirectStandardOutput = true })!;

    private static void Finish(Process started, Action meanwhile)
    {
        using var tool = started;
        while (!tool.HasExited) meanwhile();
        if (tool.ExitCode != 0)
            throw new InvalidOperationException($"xdotool {string.Join(' ', tool.StartInfo.ArgumentList)}: {tool.StandardError.ReadToEnd()}");
    }
}
