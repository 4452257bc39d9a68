namespace client.social.chat;

/// <summary>One message of a conversation, by the account itself or by the peer.</summary>
public sealed record ConversationLine(string Sender, string Text, bool IsOwn);
