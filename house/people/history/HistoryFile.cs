using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace house.people.history;

/// <summary>
/// One player's history on the disk, an entry a line, so that a round costs a line and a crash costs no more
/// than that. No game waits for it: what can't be read or written is logged and done without.
/// </summary>
public sealed class HistoryFile(string path, HouseLog log)
{
    private const int LinesBetweenRewrites = 1000;

    private static readonly JsonSerializerOptions options = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    // The first write of a run is a whole one: it makes the file, and leaves a torn last line behind.
    private int appended = LinesBetweenRewrites;
    private bool failing, unread;

    public List<HistoryEntry> Read()
    {
        try
        {
            return File.Exists(path) ? [.. File.ReadLines(path).Select(Parse).OfType<HistoryEntry>()] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            unread = true;
            log.Write($"A history could not be read, and is left as it is: {e.Message}");
            return [];
        }
    }

    /// <param name="all">The whole history with this entry, for the times when the
    /// file is written anew.</param>
    public void Add(HistoryEntry entry, IEnumerable<HistoryEntry> all)
    {
        if (unread) return;
        try
        {
            if (failing || ++appended > LinesBetweenRewrites || !File.Exists(path))
            {
                PrivateFile.Write(path, Encoding.UTF8.GetBytes(string.Concat(all.Select(Line))));
                appended = 0;
            }
            else File.AppendAllText(path, Line(entry));
            failing = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!failing) log.Write($"A history could not be saved: {e.Message}");
            failing = true;
        }
    }

    private static string Line(HistoryEntry entry) => JsonSerializer.Serialize(entry, options) + "\n";

    private HistoryEntry? Parse(string line)
    {
        try
        {
            return JsonSerializer.Deserialize<HistoryEntry>(line, options);
        }
        catch (JsonException)
        {
            log.Write($"A damaged line of {Path.GetFileName(path)} was passed over");
            return null;
        }
    }
}
