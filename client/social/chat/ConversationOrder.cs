namespace client.social.chat;

/// <summary>How conversations are listed: by the peer's name, or the newest first.</summary>
public enum ConversationOrder { Username, LastMessage }
