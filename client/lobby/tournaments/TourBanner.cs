namespace client.lobby.tournaments;

/// <summary>The head of a tournament's page: its name in the night garden, until its own picture has come.</summary>
public sealed class TourBanner : Component
{
    public const float Height = 250;

    private const float TitleSize = 54, TitlePart = 0.52f, Margin = 28;

    // The picture asked for last: one that comes later than that belongs to another tournament.
    private string wanted = "";

    public Image InfoImage = null!;
    public Label Title = null!;

    /// <summary>Whatever stands for the game, beside the name.</summary>
    public Node Emblem = null!;

    public void Name(string name)
    {
        Title.Text = name;
        OnResized();
    }

    /// <summary>Fetches a picture, and shows it unless another one has been asked for since.</summary>
    public void Load(string url, Action<string> failed)
    {
        wanted = url;
        FileCache.Instance.DownloadCachedSprite(url, picture =>
        {
            if (wanted != url || !this.Exists()) return;
            InfoImage.Sprite = picture;
            ShowPicture(true);
        }, error =>
        {
            if (wanted == url) failed(error);
        });
    }

    public void HidePicture()
    {
        wanted = "";
        ShowPicture(false);
    }

    protected override void Build()
    {
        Compose(
            Picture("tiles/tour-banner").Stretch(),
            Emblem = Box().Between(TitlePart, 1, 0, 0, Margin, 0),
            Title = Kit.Title("", TitleSize).In("#FFF3D0").Align(Edge.Left).Between(0, TitlePart, Margin),
            InfoImage = Picture("").Stretch().Show(false));
        Title.Wrap = true;
        Title.MostLines = 4;
        InfoImage.Corners = 10;
        InfoImage.KeepShape = true;
    }

    // One of another shape than the banner would cut the name in two.
    private void ShowPicture(bool on)
    {
        InfoImage.Show(on);
        Title.Show(!on);
        Emblem.Active = !on;
    }

    protected override void OnResized()
    {
        var room = Rect.Width * TitlePart - 2 * Margin;
        if (room <= 0) return;
        Title.Wrap = false;
        Title.FitWords(room, Title.Text.Length > 24 ? 40 : TitleSize);
        Title.Wrap = true;
    }
}
