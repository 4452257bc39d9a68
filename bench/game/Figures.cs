using System.Diagnostics;
using System.Globalization;

namespace bench.game;

/// <summary>What a measured program tells the bench: a name and a number on each line of its output.</summary>
internal static class Figures
{
    public const string FirstPicture = "first picture", LoginWindow = "login window";
    public const string LobbyMemory = "lobby memory", GamesMemory = "games memory", LobbyLoad = "lobby load";
    public const string CaretLoad = "caret load", StillLoad = "still load", MinimisedLoad = "minimised load";
    public const string MemoryBeforeDrags = "memory before drags", MemoryAfterDrags = "memory after drags";
    public const string DragBegins = "drag begins", WorstSize = "worst size", WorstFrame = "worst frame";

    /// <summary>Stands before the name of a window; the number is its longest frame in milliseconds.</summary>
    public const string Opening = "opening ";

    /// <summary>Seconds on a clock that all programs of the machine share.</summary>
    public static double Now => (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    public static void Mark(string moment) => Tell(moment, Now);

    public static void Tell(string name, double number) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{number}"));

    public static Dictionary<string, double> Read(string output) => output.Split('\n')
        .Select(line => line.Split('\t'))
        .Where(parts => parts.Length == 2)
        .ToDictionary(parts => parts[0], parts => double.Parse(parts[1], CultureInfo.InvariantCulture));
}
