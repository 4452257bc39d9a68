namespace client.shell.records.players;

/// <summary>A note about somebody, with its colour.</summary>
public sealed class ColorNoteObj : QuorraObj
{
    public string note = "";
    public uint color;
}
