using System.Globalization;
using System.Text;

namespace client.diagnostics.logs;

/// <summary>Keeps the newest part of the game's log in memory, for bug reports. Any thread may write to it.</summary>
public sealed class Logger : Singleton<Logger>
{
    public const int MEM_LOG_SIZE = 1_000_000;

    // No other lock is taken while this one is held, and nothing in here logs.
    private readonly Lock logLock = new();
    private int mainThread;
    private MemoryStream mem = new();
    private StreamWriter? stream;

    // Other threads may not look into the window manager: they get what was current in this frame.
    private volatile Window? currentWindow;

    /// <summary>The window that was current at the last error; empty while there was none.</summary>
    public static string lastErrorWindow { get; private set; } = "";

    [Given] public static string LastErrorWindow => lastErrorWindow;

    /// <summary>The local time as both logs write it.</summary>
    public static string Now => CoreClock.Local.ToString("HH:mm:ss.ffff", CultureInfo.InvariantCulture);

    /// <summary>Where a file of this name has its place in the game's folder.</summary>
    public static string GetFullPath(string fileName)
    {
        Directory.CreateDirectory(Files.Persistent.Root);
        return Files.Persistent.PathOf(fileName);
    }

    public void LogHandler(string message, string stackTrace, LogKind kind)
    {
        if (WindowManager.instance is not { } windows) return;
        if (kind is LogKind.Error or LogKind.Assertion or LogKind.Exception)
        {
            var window = Environment.CurrentManagedThreadId == mainThread
                ? windows.CurrentWindow
                : currentWindow;
            if (window != null) lastErrorWindow = window.ID.ToString();
        }
        WriteStream($"{Now}\t{message}{Trailer(stackTrace, kind)}");
    }

    /// <summary>Adds a line; a full log first drops its older half.</summary>
    public void WriteStream(string line)
    {
        lock (logLock)
        {
            if (stream == null) return;
            if (mem.Length + Encoding.UTF8.GetByteCount(line) >= MEM_LOG_SIZE)
            {
                var kept = Newest(MEM_LOG_SIZE / 2);
                kept.CopyTo(mem.GetBuffer());
                mem.SetLength(kept.Length);
            }
            stream.WriteLine(line);
        }
    }

    /// <summary>The log, or its last so many bytes.</summary>
    public byte[] GetFullLog(int maxSize)
    {
        lock (logLock) return Newest(maxSize).ToArray();
    }

    /// <summary>Nothing more is stored; what is there can still be read.</summary>
    public void CloseLog()
    {
        lock (logLock)
        {
            stream?.Dispose();
            stream = null;
        }
    }

    /// <summary>Does nothing: what happens while the game is minimised belongs in a report, too.</summary>
    [Given] public void PauseLog() { }

    /// <inheritdoc cref="PauseLog"/>
    [Given] public void ResumeLog() { }

    protected override void OnSingle()
    {
        lastErrorWindow = "";
        OpenLog();
        Log.Hook += Hear;
    }

    protected override void OnFrame() => (mainThread, currentWindow) = (Environment.CurrentManagedThreadId, WindowManager.instance?.CurrentWindow);

    protected override void OnQuit() => CloseLog();

    protected override void OnDestroyed()
    {
        Log.Hook -= Hear;
        base.OnDestroyed();
    }

    // Of an ordinary message only the caller is of interest, who stands in the second line.
    private static string Trailer(string stackTrace, LogKind kind)
    {
        if (kind != LogKind.Plain) return stackTrace == "" ? "" : "\n" + stackTrace;
        return stackTrace.Split('\n', 3) is [_, var caller, ..] ? $"\n{caller}\n" : "\n" + stackTrace;
    }

    private void OpenLog()
    {
        mem = new MemoryStream(MEM_LOG_SIZE);
        stream = new StreamWriter(mem, new UTF8Encoding(false), leaveOpen: true) { AutoFlush = true, NewLine = "\n" };
    }

    private void Hear(LogEntry entry) => LogHandler(entry.Text, entry.Stack, entry.Kind);

    private Span<byte> Newest(int most) =>
        mem.GetBuffer().AsSpan((int)Math.Max(0, mem.Length - most)..(int)mem.Length);
}
