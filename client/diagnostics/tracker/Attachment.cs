using System.Text;

namespace client.diagnostics.tracker;

/// <summary>A file that goes with a ticket.</summary>
/// <param name="What">How the log calls it.</param>
/// <param name="Suffix">Its name after the number.</param>
public sealed record Attachment(string What, string Suffix, string ContentType, byte[] Data)
{
    /// <summary>When it can't be sent, the log tells its size.</summary>
    public bool TellsSize { get; init; }

    public static Attachment AppLog(byte[] log) => new("applog", "-applog.txt", "text/plain", log);

    public static Attachment NetLog(byte[] log) => new("netlog", "-netlog.txt", "text/plain", log);

    public static Attachment Screenshot(byte[] jpeg) => new("screenshot", "-shot.jpg", "image/jpeg", jpeg);

    public static Attachment MemoryGraph(string svg) =>
        new("memory graph", "-memory.svg", "image/svg+xml", Encoding.ASCII.GetBytes(svg));

    public static Attachment MissingKeys() =>
        new("localization keys", "-missingKeys.txt", "text/plain", Encoding.UTF8.GetBytes(Localized.GetMissingKeyList()));
}
