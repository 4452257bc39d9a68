namespace client.social.chat.panels;

public abstract partial class ConversationPanel
{
    /// <summary>A longer message is cut to this length, its three dots included.</summary>
    public static string StringWithEllipse(int maxLength, string message)
    {
        if (message.Length <= maxLength) return message;
        var kept = maxLength - 3;
        // Half an emoji can't be drawn.
        if (kept > 0 && char.IsHighSurrogate(message[kept - 1])) kept--;
        return message[..kept] + "...";
    }

    /// <summary>
    /// A peer in a panel's list, with the last message and how much is unread. In a
    /// narrow list only the face is left.
    /// </summary>
    public sealed class ConversationButton : ListRow
    {
        private const int PreviewLength = 13;
        private const float WidestText = 150;

        public Button Button = null!;
        public AvatarComponent Avatar = new();
        public Label UsernameText = null!, UnreadText = null!, LastMessageText = null!;

        public void SetUnreadCount(int count) => UnreadText.Show(count >= 1).Text = $"({count})";

        public void SetLastMessage(string message) =>
            ShowLastMessage(StringWithEllipse(PreviewLength, message));

        /// <summary>The same without counting letters: only the button's width limits it.</summary>
        public void ShowLastMessage(string message) => LastMessageText.Show(message != "").Text = message;

        protected override void Build()
        {
            base.Build();
            this.Size(0, 60);
            Node.Add(new Mask());
            var texts = Column(2,
                UsernameText = Kit.Strong("", 16).AtMost(WidestText).Named("UsernameLabel"),
                LastMessageText = Kit.Note().AtMost(WidestText).Named("LastMessageLabel")).Align(Edge.Left).Named("VPanel").Grow();
            UnreadText = Kit.Strong("", 16).In(Look.Brass).Named("UnreadLabel");
            Compose(
                Row(12, Avatar.Built().Size(44, 44), texts, UnreadText).Align(Edge.Left).Named("HPanel").Stretch(10, 0, 12, 0),
                Button = Picture("").In(Color.Clear).Stretch().Node.Add(new Button()));
        }
    }
}
