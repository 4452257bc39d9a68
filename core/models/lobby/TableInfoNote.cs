using core.runtime.utils;

namespace core.models.lobby;

/// <summary>The account's private note on a player, as a table's description carries it.</summary>
public sealed class TableInfoNote : CoreObject
{
    public bool is_muted;
    public string note;
    public uint color;

    public TableInfoNote(Record data)
    {
        is_muted = data.Text("chat_mute") == "1";
        note = Base64.decode(data.Text("comment", ""));
        color = (uint)data.Integer("color", 0);
    }
}
