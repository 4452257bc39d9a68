namespace client.shop;

/// <summary>
/// A picture from the server. A parcel stands in its place until it has come, and where there is none.
/// </summary>
public sealed class WebPicture : Component
{
    public Image Picture = null!;

    public string ImageURL { get; private set; } = "";

    public void Load(string? address)
    {
        var wanted = ImageURL = address ?? "";
        Picture.SpriteName = "icons/parcel";
        Picture.Color = Look.Haze.WithAlpha(0.3f);
        if (wanted == "") return;
        FileCache.Instance.DownloadCachedSprite(wanted, sprite =>
        {
            // Its row may be gone by now, or show something else.
            if (!this.Exists() || ImageURL != wanted) return;
            Picture.Sprite = sprite;
            Picture.Color = Color.White;
        }, Log.Warning);
    }

    protected override void Build() =>
        Picture = Node.Add(new Image { KeepShape = true, TakesClicks = false });
}
