namespace client.social;

/// <summary>A player in a list: picture, name, a second line and the mark of a VIP.</summary>
public sealed class UserListItem : ListRow
{
    private const float NameSize = 20;

    /// <summary>The player it shows.</summary>
    public string id { get; private set; } = "";

    public AvatarComponent Avatar = new();
    public Label NameLabel = null!, InfoLabel = null!;
    public Image VIPIcon = null!;

    /// <summary>For what one can do with the player.</summary>
    public Node ButtonContainer = null!;

    /// <summary>Shows somebody of whom only these things are known.</summary>
    public void Setup(string username, string avatar_url, string id, string infoText, bool vip)
    {
        this.id = id;
        Avatar.Setup(avatar_url, 0, false, false);
        Avatar.SetOnlineState(false, false);
        NameLabel.Text = username;
        InfoLabel.Text = infoText;
        InfoLabel.Show(infoText != "");
        VIPIcon.Show(vip);
    }

    protected override void Build()
    {
        base.Build();
        Compose(Row(16,
            Avatar.Size(72, 72),
            Column(4,
                Row(8, NameLabel = Kit.Strong("", NameSize), VIPIcon = Picture("icons/key").In(Look.Brass).Size(22, 22)).Loose(),
                InfoLabel = Kit.Note()).Align(Edge.Left).Loose(),
            Ui.Space(),
            ButtonContainer = Row(8).Loose()).Align(Edge.Left).Stretch(14, 0, 14, 0));
    }
}
