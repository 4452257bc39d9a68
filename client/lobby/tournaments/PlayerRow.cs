using client.social;
using client.social.profile;

namespace client.lobby.tournaments;

/// <summary>A row about one player of a tournament: place, face and name. A click on it opens the profile.</summary>
public abstract class PlayerRow : ListRow
{
    /// <summary>With the gap below it.</summary>
    public const float Height = 120;

    private string id = "";

    public Label RankText = null!, NameText = null!;
    public AvatarComponent Avatar = null!;

    /// <summary>The picture is fetched only when the row comes into sight.</summary>
    public string AvatarURL { get; private set; } = "";

    public void LoadAvatar() => Avatar.SetAvatarUrl(AvatarURL);

    /// <summary>Rows are used again: nobody is shown with the face of the one before.</summary>
    protected void Introduce(string playerId, string name, string picture)
    {
        id = playerId;
        NameText.Text = name;
        Chosen = PlayerProfile.CheckCurrentUser(playerId);
        Avatar.SetOnlineState(false, false);
        if (picture == AvatarURL) return;
        AvatarURL = picture;
        Avatar.SetAvatarUrl("");
    }

    protected void ShowProfile() => ProfileWindow.ShowProfileWindow(id);

    /// <summary>Fills the first three columns.</summary>
    protected void BuildPlayer(Columns columns) => Compose(
        RankText = columns.Put(0, Kit.Amount("", 34).In(Look.Ivory), Edge.Centre),
        columns.Put(1, Box((Avatar = new AvatarComponent()).Built().Size(72, 72).At(Edge.Left))),
        NameText = columns.Put(2, Kit.Strong("", 20)));
}
