/*
 * Shows a profile's picture, online dot and ring as they are when SetupAvatar is called. A local
 * sprite goes up first, and the downloaded picture replaces it on arrival.
 */
namespace client.social;

/// <summary>
/// A player's picture that is set once, without the cache.
/// <see cref="AvatarComponent"/> is the one that keeps itself current.
/// </summary>
public sealed class Avatar : Component
{
    /// <summary>
    /// The profile of the latest call. A download compares it with its own, so a slow picture for
    /// an earlier player is dropped.
    /// </summary>
    private PlayerProfile? shown;

    public string? DefaultSprite = ClientConfig.clientData?.AvatarDefault;
    public string? MutedSprite = ClientConfig.clientData?.AvatarMuted;
    public Portrait Portrait = null!;

    public Image AvatarImage => Portrait.Face;
    public Image Border => Portrait.Ring;
    public Image OnlineIndicator => Portrait.Dot;

    [Given]
    public void SetupAvatar(PlayerProfile p)
    {
        shown = p;
        // Players who are muted still see their own picture; for others it is hidden, along with
        // the dot.
        var hidden = p.is_muted && !p.IsCurrentUser;
        AvatarImage.SpriteName = hidden ? MutedSprite : DefaultSprite;
        Portrait.ShowDot(hidden || p.IsCurrentUser ? null : p.is_online);
        OnlineIndicator.Color = p.is_online ? AvatarComponent.COLOR_ONLINE : AvatarComponent.COLOR_OFFLINE;
        Border.Color = p is { IsCurrentUser: false, color_note: { } note }
            ? PlayerProfile.ProfileColors.ElementAtOrDefault((int)note.color)
            : AvatarComponent.BORDER_DEFAULT;
        if (hidden || p.avatar_url == "") return;
        Downloader.Instance.Download2(p.avatar_url, null, request =>
        {
            // Bytes that give no sprite leave the default one in place.
            if (shown == p && this.Exists() && Sprite.Packed(request.Bytes) is { } picture)
                AvatarImage.Sprite = picture;
        });
    }

    protected override void Build() => Compose(Portrait = Kit.Face(DefaultSprite ?? "").Stretch());
}
