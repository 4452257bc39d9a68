using core.models.players;

namespace client.shell.records.tables;

/// <summary>A private message.</summary>
public sealed class ChatMessage : QuorraObj
{
    public string sender_id = "";
    public string sender = "";
    public string rcpt_id = "";
    public string rcpt = "";
    public DateTime? date_sent;
    public DateTime? date_read;
    public string text = "";

    /// <summary>The one that the player talks with.</summary>
    public string OtherUserID() => sender_id == Player.self.id ? rcpt_id : sender_id;
}
