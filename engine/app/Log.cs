namespace engine.app;

/// <summary>What happened, for the people who look after the game. Any thread may write.</summary>
public static class Log
{
    private static readonly Lock gate = new();
    [ThreadStatic] private static bool listening;

    /// <summary>Hears every entry, on the thread that wrote it. What it logs itself it doesn't hear.</summary>
    public static Action<LogEntry>? Hook { get; set; }

    /// <summary>Where the lines go; standard error unless told otherwise.</summary>
    public static Action<string> Output { get; set; } = Console.Error.WriteLine;

    public static void Plain(string text) => Add(LogKind.Plain, text);
    public static void Warning(string text) => Add(LogKind.Warning, text);
    public static void Error(string text) => Add(LogKind.Error, text);

    public static void Assert(bool holds, string text)
    {
        if (!holds) Add(LogKind.Assertion, text);
    }

    /// <summary>Writes an exception with what was being done.</summary>
    public static void Exception(Exception error, string doing) =>
        Add(LogKind.Exception, $"{error.GetType().Name} {doing}: {error.Message}", error.StackTrace ?? "");

    private static void Add(LogKind kind, string text, string stack = "")
    {
        lock (gate) Output(kind == LogKind.Plain ? text : $"{kind}: {text}{(stack == "" ? "" : "\n" + stack)}");
        if (listening || Hook is not { } hook) return;
        listening = true;
        try
        {
            hook(new LogEntry(kind, text, stack));
        }
        catch (Exception error)
        {
            lock (gate) Output("Exception in the log's hook: " + error.Message);
        }
        finally
        {
            listening = false;
        }
    }
}
