using client.diagnostics.logs;
using client.diagnostics.reports;

namespace client.diagnostics;

/// <summary>What watches the game, and the two ways to report a fault.</summary>
public static class DiagnosticsScene
{
    public static readonly Func<Component>[] Managers = [() => new Logger(), () => new MemoryReporter(), () => new BugReporter()];

    public static readonly Func<IHasNode>[] Parts = [() => new BugReportWindow()];

    /// <summary>What the settings ask of this room.</summary>
    public static void Register() => SettingsWindow.ReportBug = BugReporter.Open;
}
