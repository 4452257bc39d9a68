using client.social.profile;

namespace client.social;

/// <summary>
/// What all rows of players share: face, name and the key of a VIP. A click on the row opens the profile.
/// </summary>
public abstract class ProfileRow : ListRow
{
    private const float NameSize = 20, WidestName = 250;

    /// <summary>The player it shows.</summary>
    public string id { get; private set; } = "";

    public AvatarComponent Avatar = new();
    public Label NameLabel = null!;
    public Image VIPIcon = null!;
    public Button ViewProfileButton = null!;

    // Clicks look up whom the row holds at that moment, so none of them outlives the
    // player it was set up for.
    public void ShowProfile() => ProfileWindow.ShowProfileWindow(id);

    protected override void Build()
    {
        base.Build();
        Compose(ViewProfileButton = Picture("").In(Color.Clear).Stretch().Node.Add(new Button()).OnClick(ShowProfile));
        Avatar.Size(72, 72).OnClick(ShowProfile);
    }

    protected Node BuildName() => Row(8, NameLabel = Kit.Strong("", NameSize), VIPIcon = Picture("icons/key").In(Look.Brass).Size(22, 22)).Loose();

    protected void ShowPlayer(string id, string name, bool vip)
    {
        if (this.id != id) Avatar.Clear();
        this.id = id;
        NameLabel.Text = name;
        NameLabel.FitInto(WidestName, NameSize);
        VIPIcon.Show(vip).TakesClicks = false;
    }
}
