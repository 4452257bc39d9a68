using System.Diagnostics;
using client.shell.brand;
using house;

namespace bench.game;

/// <summary>
/// The game as <c>./play</c> starts it: how soon it is there, how smoothly its
/// windows open, and what memory it takes.
/// </summary>
internal static class GameBench
{
    private const int Starts = 15;
    private const double LongestFrame = 50, LongestFrameAtFirst = 100;

    private static string Bench => typeof(GameBench).Assembly.Location;

    private static string Top
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "casino.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    public static IEnumerable<Row> Run()
    {
        var home = NewHome();
        var firstEver = Play(home, Visitor.WholeTour);

        // Whatever else the machine does only ever adds time, so the shortest of each counts.
        var starts = Enumerable.Range(0, Starts).Select(_ => (Empty: Empty(), Game: Play(home, Visitor.StartOnly))).ToList();
        var empty = starts.Min(start => start.Empty[Figures.FirstPicture]);
        yield return Row.Ratio("to the first picture, against an empty window", (starts.Min(start => start.Game[Figures.FirstPicture]), empty), 1.5);
        yield return Row.Ratio("to the login window, its fade included", (starts.Min(start => start.Game[Figures.LoginWindow]), empty), 7);

        var (tour, again) = (Play(home, Visitor.WholeTour), Play(home, Visitor.WholeTour));
        foreach (var (window, milliseconds) in Openings(tour))
            yield return Row.Count($"longest frame, ms: {window}", Math.Min(milliseconds, again[Figures.Opening + window]), LongestFrame);
        var worst = Openings(firstEver).MaxBy(opening => opening.Milliseconds);
        yield return Row.Count($"the same with an empty cache: {worst.Window}", worst.Milliseconds, LongestFrameAtFirst);
        yield return Row.Count("megabytes in the lobby", tour[Figures.LobbyMemory], 300);
        yield return Row.Count("megabytes with five games open", tour[Figures.GamesMemory], 400);
        yield return Row.Count("percent of a core in the idle lobby", tour[Figures.LobbyLoad], 2);
        Directory.Delete(home, recursive: true);
    }

    /// <summary>
    /// What the window costs while nothing happens, and while its edge is dragged.
    /// Minimising takes a window manager.
    /// </summary>
    public static IEnumerable<Row> AtTheWindow()
    {
        var home = NewHome();
        var figures = Play(home, Visitor.WindowOnly);
        yield return Row.Count("percent of a core: the login with its caret", figures[Figures.CaretLoad], 8);
        yield return Row.Count("percent of a core: nothing moves", figures[Figures.StillLoad], 2);
        if (figures.TryGetValue(Figures.MinimisedLoad, out var load))
            yield return Row.Count("percent of a core: the lobby, minimised", load, 2);
        yield return Row.Count("dragging against rest: as it begins", figures[Figures.DragBegins], 3);
        yield return Row.Count("dragging against rest: the worst size", figures[Figures.WorstSize], 2);
        yield return Row.Count("dragging against rest: the worst single frame", figures[Figures.WorstFrame], double.PositiveInfinity);
        yield return Row.Count("memory after six drags, against before", figures[Figures.MemoryAfterDrags] / figures[Figures.MemoryBeforeDrags], 1.1);
        Directory.Delete(home, recursive: true);
    }

    private static string NewHome()
    {
        // Only Linux lets a program be given other folders than the player's own.
        if (!OperatingSystem.IsLinux())
            throw new PlatformNotSupportedException("This table is measured on Linux.");
        var home = Directory.CreateTempSubdirectory("bench").FullName;

        // This builds the game where that is needed.
        Measure(new ProcessStartInfo(Path.Combine(Top, "play"), "--help"));
        OpenTrialAccounts(home);
        return home;
    }

    private static IEnumerable<(string Window, double Milliseconds)> Openings(Dictionary<string, double> figures) => figures
        .Where(figure => figure.Key.StartsWith(Figures.Opening, StringComparison.Ordinal))
        .Select(figure => (figure.Key[Figures.Opening.Length..], figure.Value));

    private static void OpenTrialAccounts(string home)
    {
        var application = BrandFile.Read(Path.Combine(Top, "brand", "brand.json")).Client.AppName;
        var file = Path.Combine(home, application, "house", "accounts.json");
        House.Start(new HouseOptions { TrialAccounts = true, AccountsFile = file, Log = TextWriter.Null }).Dispose();
    }

    private static Dictionary<string, double> Empty() =>
        Measure(new ProcessStartInfo("dotnet", [Bench, EmptyWindow.Argument]));

    private static Dictionary<string, double> Play(string home, string task)
    {
        // A remembered login would lead past the login window.
        foreach (var file in Directory.GetFiles(home, "preferences.json*", SearchOption.AllDirectories))
            File.Delete(file);
        return Measure(new ProcessStartInfo(Path.Combine(Top, "play"))
        {
            Environment =
            {
                ["DOTNET_STARTUP_HOOKS"] = Bench,
                ["XDG_DATA_HOME"] = home,
                ["XDG_CACHE_HOME"] = home,
                [Visitor.TaskVariable] = task,
            },
        });
    }

    /// <summary>Runs a program to its end. Its moments are counted from the command.</summary>
    private static Dictionary<string, double> Measure(ProcessStartInfo command)
    {
        command.RedirectStandardOutput = true;
        var start = Figures.Now;
        using var program = Process.Start(command)!;
        var figures = Figures.Read(program.StandardOutput.ReadToEnd());
        program.WaitForExit();
        if (program.ExitCode != 0) throw new InvalidOperationException($"{command.FileName} has failed.");
        foreach (var moment in new[] { Figures.FirstPicture, Figures.LoginWindow }.Where(figures.ContainsKey))
            figures[moment] -= start;
        return figures;
    }
}
