namespace core.models.profiles;

/// <summary>One private message. The core passes it on and keeps none.</summary>
public sealed class PrivateChat : CoreObject
{
    public string sender_id = "";
    public string sender = "";
    public string rcpt_id = "";
    public string rcpt = "";
    public string text = "";

    /// <summary>Local time of its arrival.</summary>
    public DateTime date_sent;
}
