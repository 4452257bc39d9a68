using System.Globalization;
using System.Text;
using core.models.players;

namespace client.social.chat;

/// <summary>
/// All that is kept about the talk with one peer. Only the store changes it; views
/// hold its <see cref="Conversation"/>.
/// </summary>
internal sealed class ConversationData
{
    private const int MAX_THREAD_LENGTH = 2000;
    private const string CHAT_LINE = "{0}: {1}";

    private readonly string firstName, firstPicture;

    public ConversationData(PrivateChatHandler handler, PlayerProfile peer)
    {
        Handler = handler;
        ConversationPublic = new Conversation(this);
        firstName = peer.name;
        UserId = peer.id;
        IsOnline = peer.is_online;
        firstPicture = peer.avatar_url;
    }

    public Conversation ConversationPublic { get; }
    public PrivateChatHandler Handler { get; }

    /// <summary>As the peer is called now.</summary>
    public string Username => Player.getProfile(UserId)?.name is { Length: > 0 } name ? name : firstName;

    public string UserId { get; }
    public string AvatarURL => Player.getProfile(UserId)?.avatar_url is { Length: > 0 } picture ? picture : firstPicture;
    public bool IsOnline { get; set; }
    public bool IsOpen { get; set; }
    public int UnreadCount { get; set; }
    public DateTime LastMessage { get; private set; } = DateTime.MinValue;

    /// <summary>The history as one text, and the same as messages.</summary>
    public StringBuilder Builder { get; } = new();

    /// <inheritdoc cref="Builder"/>
    public List<ConversationLine> Lines { get; } = [];

    /// <summary>Adds a line and lets the oldest ones go; the newest stays, however long it is.</summary>
    public void AddMessage(ConversationLine line)
    {
        Lines.Add(line);
        Builder.Append(Written(line));
        LastMessage = CoreClock.Local;
        while (Builder.Length > MAX_THREAD_LENGTH && Lines.Count > 1)
        {
            Builder.Remove(0, Written(Lines[0]).Length);
            Lines.RemoveAt(0);
        }
    }

    public void Clear()
    {
        Builder.Clear();
        Lines.Clear();
    }

    private static string Written(ConversationLine line) =>
        string.Format(CultureInfo.InvariantCulture, CHAT_LINE, line.Sender, line.Text) + '\n';
}
