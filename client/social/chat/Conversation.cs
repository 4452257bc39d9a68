using core.api;
using core.net;

namespace client.social.chat;

/// <summary>The talk with one peer, as views hold it. It stays the same object until the next login.</summary>
public sealed class Conversation
{
    private readonly ConversationData data;

    internal Conversation(ConversationData data) => this.data = data;

    public string Username => data.Username;
    public string UserId => data.UserId;
    public bool IsOnline => data.IsOnline;
    public string AvatarURL => data.AvatarURL;
    public int UnreadCount => data.UnreadCount;
    public DateTime LastMessage => data.LastMessage;

    /// <summary>A view shows it now, so what arrives counts as read.</summary>
    public bool IsOpen => data.IsOpen;

    /// <summary>What the player has begun to write, while another talk or window is shown.</summary>
    public string Draft { get; set; } = "";

    /// <summary>The history message by message, the oldest first.</summary>
    public IReadOnlyList<ConversationLine> Lines => data.Lines;

    /// <summary>The line joins the history when the server's copy comes back.</summary>
    /// <param name="onLost">What the player is told when it doesn't; null leaves that to the refusal.</param>
    public void SendMessage(string msg, Func<Refusal, string?>? onLost = null)
    {
        if (msg.Trim() is not { Length: > 0 } text) return;
        var before = Lines.ToArray();
        Requests.Ask(MethodName.PrivateChat, [UserId, text], words: onLost,
            isDone: () => Lines.Any(line => line.IsOwn && IsSame(line.Text, text) && !before.Contains(line, ReferenceEqualityComparer.Instance)));
    }

    public string GetHistory() => data.Builder.ToString();

    public void MarkRead() => data.Handler.MarkRead(data);

    /// <summary>Marks them as read, whatever the name says.</summary>
    [Given] public void MarkUnread() => MarkRead();

    public void SetOpen(bool value)
    {
        data.IsOpen = value;
        if (value) MarkRead();
    }

    [Given] public void Clear() => data.Clear();

    // The server's copy may have other signs where a field can't hold the ones that were typed.
    private static bool IsSame(string line, string text) => Pipe.withoutEscapes(line) == Pipe.withoutEscapes(text);
}
