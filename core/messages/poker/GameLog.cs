using core.models;
using core.models.poker;

namespace core.messages.poker;

/// <summary>Writes the lines of a table's game log.</summary>
public static class GameLog
{
    public const uint White = 0xFFFFFF, Grey = 0x999999, Green = 0x60F012, Yellow = 0xF5FC3E;

    /// <summary>A line whose text is looked up by its key, with values for its named gaps.</summary>
    public static void Log(this TexasHoldem table, string who, string key,
        params ReadOnlySpan<(string key, string value)> values) =>
        table.Log(White, who, key, values);

    public static void Log(this TexasHoldem table, uint color, string who, string key,
        params ReadOnlySpan<(string key, string value)> values)
    {
        var names = new string[values.Length];
        var texts = new string[values.Length];
        for (var i = 0; i < values.Length; i++) (names[i], texts[i]) = values[i];
        table.addGameLog(new LogEntry { who = who, text = key, is_localized = true, keys = names, values = texts, color = color });
    }

    /// <summary>A line that stands as it is.</summary>
    public static void LogPlain(this TexasHoldem table, uint color, string text) =>
        table.addGameLog(new LogEntry { text = text, color = color });
}
