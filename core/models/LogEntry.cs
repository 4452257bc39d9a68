namespace core.models;

/// <summary>One line of a table's log or chat.</summary>
public sealed class LogEntry : CoreObject
{
    /// <summary>The name of the player it is about or who wrote it.</summary>
    public string who = "";
    public string who_id = "";

    /// <summary>The line itself, or the key of its text.</summary>
    public string text = "";
    public bool is_localized;

    /// <summary>The names and values put into a localized text, pair by pair.</summary>
    public IReadOnlyList<string> keys = [];
    public IReadOnlyList<string> values = [];

    /// <summary>Red, green and blue.</summary>
    public uint color;
}
