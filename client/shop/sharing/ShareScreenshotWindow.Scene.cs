using client.platform;

namespace client.shop.sharing;

// The picture, and below it the comment or, once it is uploaded, the ways to its page.
public sealed partial class ShareScreenshotWindow
{
    private const float FlashSeconds = 0.5f, RowWidth = 744;

    public RawImage Display = new();
    public Image Flash = null!;
    public AudioSource Audio = new();
    public TextInput Comment = null!;
    public Node CommentPanel = null!, SharePanel = null!;
    public Button ShareButton = null!, BrowserButton = null!, SocialButton = null!;

    private Label Title = null!;

    protected override void Build()
    {
        ID = WindowID.ShareScreenshot;
        HeaderSettings.Icon = "icons/camera";
        Node.Add(Audio);
        Display.Node.Add(new FitAspect { Mode = AspectWay.Inside });
        Comment = Input().Key("screenshot", "FIELD_COMMENT").OnEnter(Share).Size(0, 56).Grow();
        Comment.MaxLength = LongestComment;
        CommentPanel = Row(12, Comment, ShareButton = Kit.MainButton("…", Share).Icon("icons/share").Key("screenshot", "BTN_SHARE"));
        SharePanel = Row(12,
            Button("…", ShareClose).Key("generic", "CLOSE").Size(0, 56),
            SocialButton = Button("…", ShareFacebook).Key("screenshot", "BTN_SOCIAL").Size(0, 56),
            BrowserButton = Kit.MainButton("…", ShareBrowser).Icon("icons/globe").Key("screenshot", "BTN_BROWSER").Grow());
        Compose(
            Kit.Sheet(Title = Kit.Title("", 46), Box(
                Box(Display).Stretch(0, 0, 0, 72),
                CommentPanel.Size(RowWidth, 56).At(Edge.Bottom),
                SharePanel.Size(RowWidth, 56).At(Edge.Bottom))),
            Flash = new Image { Color = Color.Clear, TakesClicks = false }.Stretch());
    }

    private void ShowSharePanel(bool on)
    {
        SharePanel.Show(on);
        CommentPanel.Show(!on);
        SocialButton.Show(ShopServices.Current.SocialSharing.IsAvailable);
        Title.Key("screenshot", on ? "READY" : "TITLE");
    }

    private Steps Flashing()
    {
        for (var start = Clock.Now; Clock.Now - start < FlashSeconds;)
        {
            Flash.Color = Color.White.WithAlpha(MathF.Pow(1 - (float)(Clock.Now - start) / FlashSeconds, 2));
            yield return Wait.Frame;
        }
        Flash.Color = Color.Clear;
    }
}
