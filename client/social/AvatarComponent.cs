using core.models.players;
using core.state.alerts;

namespace client.social;

/// <summary>
/// A player's round picture, with the dot of who is in and the ring of the
/// account's colour note. It keeps itself current while it is shown.
/// </summary>
/// <example><code>Avatar.SetupAvatar(playerId);  Avatar.Setup(row.avatar_url, borderColor: 0, online: false, muted: false);</code></example>
public sealed class AvatarComponent : Component
{
    /// <summary>The address that marks a banned player.</summary>
    public const string Banned = "BANNED";

    public static readonly Color COLOR_ONLINE = new(0, 1, 0);
    public static readonly Color COLOR_OFFLINE = new(1, 0, 0);
    public static readonly Color BORDER_DEFAULT = new(0, 0, 0, 100 / 255f);

    // The dot's own picture is a light grey.
    private const float DotGrey = 0.78f;

    private readonly Subscriptions subscriptions = new();

    // The picture asked for last: one that comes later than that belongs to somebody else.
    private string wanted = "";
    private string prev_url = "";
    private string onTheWay = "";
    private bool hasImage;

    public string? DefaultSprite = ClientConfig.clientData?.AvatarDefault;
    public string? MutedSprite = ClientConfig.clientData?.AvatarMuted;
    /// <summary>For places that never tell who is in, whatever is heard about the player later.</summary>
    public bool HidesOnlineState;
    public Portrait Portrait = null!;
    public Node Loader = null!;

    public Image AvatarImage => Portrait.Face;
    public Image Border => Portrait.Ring;
    public Image OnlineIndicator => Portrait.Dot;

    /// <summary>The player it shows; empty when it was set up without a profile.</summary>
    public string id { get; private set; } = "";

    public bool Initialized => id != "";

    /// <summary>No other picture is on its way.</summary>
    public bool IsComplete => wanted == "" || wanted != onTheWay;

    /// <summary>The button on the avatar itself, if a window put one there.</summary>
    [Given] public Button? AvatarButton => Node.Get<Button>();

    /// <summary>Shows a player the core knows.</summary>
    public void SetupAvatar(string id) => SetupAvatar(new PlayerProfile(Player.getProfile(id)));

    public void SetupAvatar(PlayerProfile p) => SetupAvatar(p, p.IsCurrentUser);

    /// <summary>Shows the other side of a friend request.</summary>
    [Given] public void SetupAvatar(FriendRequest req) => SetupAvatar(req.GetProfile(), false);

    /// <summary>Forgets whom it showed, before a row is used for somebody else.</summary>
    public void Clear()
    {
        id = "";
        hasImage = false;
        SetAvatarUrl("");
        SetBorder(0);
        SetOnlineState(false, false);
    }

    private void SetupAvatar(PlayerProfile p, bool own)
    {
        // Rows are used again: nobody is shown with the face of the one before.
        if (p.id != id) hasImage = false;
        id = p.id;
        if (own)
        {
            ShowPicture(p);
            SetBorder(0);
            SetOnlineState(false, false);
            return;
        }
        if (p.is_muted || p.avatar_url == Banned)
        {
            SetMuted();
            SetOnlineState(false, false);
        }
        else
        {
            ShowPicture(p);
            SetOnlineState(p.is_online, true);
        }
        SetBorder(p.color_note?.color ?? 0);
    }

    /// <summary>Shows somebody of whom only these things are known.</summary>
    public void Setup(string url, uint borderColor, bool online, bool muted)
    {
        if (!muted) SetAvatarUrl(url);
        SetBorder(borderColor);
        SetOnlineState(online, !muted);
        if (muted) SetMuted();
    }

    /// <summary>Shows the picture of an address; the one before stays until it has come.</summary>
    public void SetAvatarUrl(string url)
    {
        wanted = url;
        switch (url)
        {
            case "":
                AvatarImage.SpriteName = DefaultSprite;
                break;
            case Banned:
                SetMuted();
                SetOnlineState(false, false);
                break;
            default:
                Download(url, () => { }, error =>
                {
                    if (prev_url != url) AvatarImage.SpriteName = DefaultSprite;
                    Log.Warning($"Unable to download profile picture{(Initialized ? $" for user \"{id}\"" : "")}!\nURL: {url}\nError: {error}");
                });
                break;
        }
    }

    /// <summary>Hides who the player is.</summary>
    public void SetMuted()
    {
        (wanted, hasImage) = (Banned, false);
        AvatarImage.SpriteName = MutedSprite;
        Portrait.ShowDot(null);
    }

    public void SetOnlineState(bool online, bool visible)
    {
        Portrait.ShowDot(visible && !HidesOnlineState ? online : null);
        OnlineIndicator.Color = Color.Lerp(Color.Black, online ? COLOR_ONLINE : COLOR_OFFLINE, DotGrey);
    }

    /// <summary>The ring of a colour note; 0 is none.</summary>
    public void SetBorder(uint color)
    {
        var noted = color > 0 && color < PlayerProfile.ProfileColors.Count;
        Portrait.Note(noted ? PlayerProfile.ProfileColors[(int)color] : null);
        if (!noted) Border.Color = BORDER_DEFAULT;
    }

    /// <summary>Something about a player has changed.</summary>
    public void OnUpdate(Message message)
    {
        // A new picture tells whose it is by another name.
        if (Initialized && message.data is CoreObject changed
            && (changed.Get("id") ?? changed.Get("player")) as string == id)
            SetupAvatar(id);
    }

    /// <summary>The account has another picture.</summary>
    public void OnSelfUpdate(Message message)
    {
        if (Initialized && PlayerProfile.CheckCurrentUser(id))
            LoadSelfAvatar(PlayerProfile.GetCurrentUser().avatar_url);
    }

    public void LoadSelfAvatar(string url)
    {
        if (url == "" || url == prev_url) return;
        Loader.Show();
        wanted = url;
        Download(url, () => hasImage = true, error => Log.Warning($"Unable to download profile picture for SELF!\nURL: {url}\nError: {error}"));
        Loader.Show(false);
    }

    protected override void Build() => Compose(
        Portrait = Kit.Face(DefaultSprite ?? "").Stretch(),
        Loader = new Throbber().Stretch(8, 8, 8, 8).Show(false).Node);

    protected override void OnEnabled()
    {
        subscriptions.Add(NotificationType.FRIEND_LOGGED_IN, OnUpdate);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_OUT, OnUpdate);
        subscriptions.Add(PlayerCallbacks.UPDATE_AVATAR, OnUpdate);
        subscriptions.Add(PlayerCallbacks.UPDATE_PROFILE, OnUpdate);
        subscriptions.Add(PlayerCallbacks.COMMENT, OnUpdate);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_AVATAR, OnSelfUpdate);
        Loader.Show(false);
    }

    protected override void OnDisabled()
    {
        hasImage = false;
        subscriptions.Clear();
    }

    private void ShowPicture(PlayerProfile p)
    {
        wanted = p.avatar_url;
        if (!hasImage) AvatarImage.SpriteName = DefaultSprite;
        if (p.avatar_url == "") return;
        Download(p.avatar_url, () => hasImage = true, error =>
            Log.Warning($"Unable to download profile picture for user \"{p.name}\"!\nURL: {p.avatar_url}\nError: {error}"));
    }

    private void Download(string url, Action shown, Action<string> failed)
    {
        onTheWay = url;
        FileCache.Instance.DownloadCachedSprite(url, picture =>
        {
            if (!Arrives()) return;
            prev_url = url;
            AvatarImage.Sprite = picture;
            shown();
        }, error =>
        {
            if (Arrives()) failed(error);
        });

        bool Arrives()
        {
            if (onTheWay == url) onTheWay = "";
            return wanted == url && this.Exists();
        }
    }
}
