using client.social.profile;

namespace client.social.chat;

/// <summary>
/// A conversation in the list of the chat window: the peer, and how much is unread.
/// The face leads to the profile.
/// </summary>
public sealed class ConversationButton : ListRow
{
    private const float NameSize = 18, WidestName = 128;

    public AvatarComponent Avatar = new();
    public Label NameLabel = null!;
    public Button ChatButton = null!;
    public Badge UnreadCount = new();

    public void Setup(Conversation convo, Action<Conversation> choose)
    {
        Avatar.SetupAvatar(convo.UserId);
        Avatar.OnClick(() => ProfileWindow.ShowProfileWindow(convo.UserId));
        ShowName(convo);
        ChatButton.Clicked.Add(() => choose(convo));
        UnreadCount.Count = convo.IsOpen ? 0 : convo.UnreadCount;
        Chosen = convo.IsOpen;
    }

    public void ShowName(Conversation convo)
    {
        NameLabel.Text = convo.Username;
        NameLabel.FitInto(WidestName, NameSize);
    }

    protected override void Build()
    {
        base.Build();
        this.Size(0, 68);
        Compose(
            ChatButton = Picture("").In(Color.Clear).Stretch().Node.Add(new Button()),
            Row(12, Avatar.Built().Size(48, 48), NameLabel = Kit.Strong().Grow(), UnreadCount.Built()).Stretch(10, 0, 12, 0));
    }
}
