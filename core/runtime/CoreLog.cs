namespace core.runtime;

/// <summary>
/// Where the core says what went wrong. The client puts its own log in the sink's
/// place; secrets never come here.
/// </summary>
public static class CoreLog
{
    // Bad data repeats itself for hours; what was said once is remembered, within reason.
    private const int Remembered = 1000;
    private static readonly HashSet<string> Said = [];

    /// <summary>Takes every line; it may be called from any thread.</summary>
    public static Action<LogLevel, string, Exception?> Sink { get; set; } = Print;

    public static void Info(string text) => Sink(LogLevel.Info, text, null);

    public static void Warning(string text) => Sink(LogLevel.Warning, text, null);

    public static void Error(string text, Exception? error = null) => Sink(LogLevel.Error, text, error);

    /// <summary>A warning about data that will come again: the same text is logged once.</summary>
    public static void WarningOnce(string text)
    {
        lock (Said)
        {
            if (Said.Count >= Remembered || !Said.Add(text)) return;
        }
        Warning(text);
    }

    internal static void resetAll()
    {
        lock (Said) Said.Clear();
        Sink = Print;
    }

    private static void Print(LogLevel level, string text, Exception? error)
    {
        if (level != LogLevel.Info) Console.Error.WriteLine(error == null ? text : $"{text}: {error}");
    }
}
