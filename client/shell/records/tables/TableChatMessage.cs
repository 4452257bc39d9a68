namespace client.shell.records.tables;

/// <summary>A line of the chat at a table. A localized one is a key with its values.</summary>
public sealed class TableChatMessage : QuorraObj
{
    public string who = "";
    public string text = "";
    public uint color;
    public bool is_localized;
    public string who_id = "";
    public string[]? keys;
    public string[]? values;
}
