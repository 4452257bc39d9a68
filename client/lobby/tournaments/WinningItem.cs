namespace client.lobby.tournaments;

/// <summary>One prize on the <see cref="TourWinPanel"/>: a picture above its name.</summary>
public sealed class WinningItem : Component
{
    // The picture asked for last: one that comes later than that belongs to an earlier prize.
    private string wanted = "";

    public Node Placeholder = null!;
    public Image Image = null!;
    public Label Text = null!;

    public void Put(string text, string? picture)
    {
        this.Show();
        wanted = "";
        Text.Text = text;
        Image.SpriteName = picture;
        Placeholder.Show(picture != null);
    }

    /// <summary>The same with a picture from the web, which is shown when it has come.</summary>
    public void PutDownloaded(string text, string url)
    {
        Put(text, null);
        if (url == "") return;
        wanted = url;
        FileCache.Instance.DownloadSprite(url, picture =>
        {
            if (wanted != url || !this.Exists()) return;
            Image.Sprite = picture;
            Placeholder.Show();
        });
    }

    protected override void Build()
    {
        this.Size(208, 0);
        Node.Add(new RowColumn { Vertical = true, Gap = 12 });
        Compose(
            Placeholder = Box(Image = Picture("").Size(104, 104).Named("Image")).Size(104, 104).Named("Placeholder"),
            Text = Kit.Amount("", 26).Wrap(200).Align(Edge.Centre));
        Text.MostLines = 3;
        Image.KeepShape = true;
    }
}
