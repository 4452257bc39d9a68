namespace client.ui.notices.alerts;

/// <summary>What an alert says, in which box, and what follows when that is closed.</summary>
public sealed record AlertBox(string Text, MessageType Kind = MessageType.Normal, Action? Then = null)
{
    public static readonly AlertBox Nothing = new("");
}
