namespace client.shell.records.tables;

/// <summary>A line of the log of a table. A localized one is a key with its values.</summary>
public sealed class TableLog : QuorraObj
{
    public string who = "";
    public string text = "";
    public uint color;
    public bool is_localized;
    public string[]? keys;
    public string[]? values;
}
