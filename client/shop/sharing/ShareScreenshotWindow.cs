using client.platform;
using client.shell.utils;

namespace client.shop.sharing;

/// <summary>Shows a picture of the game and shares it: through the platform's share sheet, or as a page on the server.</summary>
public sealed partial class ShareScreenshotWindow : Window
{
    private const int LongestComment = 100;
    private const string SharedFile = "share img.png";

    private Texture? shot;
    private ScreenshotUpload? upload;
    private string shareText = "";

    /// <summary>What the addresses of the public pages begin with.</summary>
    public static string URL => AssetManager.Instance.ScreenshotURL;

    /// <summary>The public page of the uploaded picture.</summary>
    public string shareableUrl { get; private set; } = "";

    /// <summary>Takes the picture as soon as what blinks is lit, and opens the window. Run it on an object of your own.</summary>
    public static Steps Show()
    {
        if (WindowManager.Instance.GetWindow(WindowID.ShareScreenshot) is not ShareScreenshotWindow window) yield break;
        yield return Wait.Until(() => WindowManager.Instance.CurrentWindow is not { IsLit: false });
        yield return Wait.EndOfFrame;
        window.Discard();
        window.shot = Screen.Capture();
        WindowManager.Instance.ShowWindow(WindowID.ShareScreenshot);
    }

    public override void OnOpened()
    {
        upload?.Abort();
        ShowSharePanel(false);
        Comment.Text = "";
        Display.Show(shot != null);
        if (shot == null)
        {
            Log.Error("No screenshot data in ShareScreenshotWindow!");
            return;
        }
        Audio.PlayOnce("sounds/flip");
        Run(Flashing());
        Display.Node.Get<FitAspect>()!.Ratio = (float)shot.Width / shot.Height;
        Display.Texture = shot;
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        upload?.Abort();
        // It was covered, and is now taken away unseen.
        if (!Node.Active) Discard();
    }

    public void Share()
    {
        if (shot == null) return;
        shareText = StringUtils.Start(Comment.Text.Trim(), LongestComment);
        var way = ClientConfig.Current.ScreenshotShareType;
        if (way == ScreenshotShareType.Native) ShareNatively(shot);
        else if (way == ScreenshotShareType.ServerBased && !WindowManager.Instance.ProgressPanel.Active)
        {
            upload = new ScreenshotUpload(this, OnUploaded, TellFailure);
            upload.Start(shot, shareText);
        }
    }

    public void ShareBrowser()
    {
        AppCallbacks.CancelMultitableOnFocus();
        ShareClose();
        Browser.Show(shareableUrl);
    }

    public void ShareFacebook()
    {
        AppCallbacks.CancelMultitableOnFocus();
        ShareClose();
        var social = ShopServices.Current.SocialSharing;
        if (social.IsInitialized) Post();
        else social.Initialize(Post);

        void Post() => social.ShareLink(shareableUrl, shareText, "");
    }

    public void ShareClose()
    {
        ShowSharePanel(false);
        Discard();
        WindowManager.Instance.CloseWindow(ID);
    }

    // The picture of a whole screen is kept only while the way back leads here.
    protected override void OnDisabled()
    {
        if (WindowManager.instance?.PreviousWindowName != ID.ToString()) Discard();
    }

    private static void TellFailure() => WindowManager.Instance.MessageBox(Localized.Get("screenshot", "END_REJ"));

    private static string PageOf(string address)
    {
        var brand = ClientConfig.Current;
        if (URL == "" && brand.ScreenshotFallbackURL != "") return brand.ScreenshotFallbackURL + address[..Math.Max(0, address.Length - 4)];
        return URL + Path.GetFileNameWithoutExtension(address);
    }

    private void ShareNatively(Texture picture)
    {
        try
        {
            Files.Cache.Write(SharedFile, picture.ToPng());
            ShopServices.Current.ShareSheet.Share(Files.Cache.PathOf(SharedFile), "", shareText);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error, "sharing a picture");
            TellFailure();
        }
    }

    private void OnUploaded(string address)
    {
        shareableUrl = PageOf(address);
        ShowSharePanel(true);
    }

    private void Discard()
    {
        Display.Texture = null;
        shot?.Free();
        shot = null;
    }
}
