using client.platform;
using core.api;
using core.models.players;

namespace client.social.profile;

// A new picture for the own profile: where it comes from, and its way to the server.
public sealed partial class ProfileWindow : IGallery.IListener
{
    private const int PROFILE_PIC_SIZE = 100, BestQuality = 95, WorstQuality = 10, QualityStep = 5;
    private const string GalleryPermission = "android.permission.READ_EXTERNAL_STORAGE";

    private readonly Subscriptions upload = new();
    private bool waitingForFocus;
    private Sprite? cachedAvatar;
    private byte[]? cachedAvatarData;
    private string? addressBeforeUpload;

    public Node ProfilePicChooserPanel = null!;
    public Button BrowseButton = null!, TakePictureButton = null!;

    public IGallery Gallery { get; set; } = new DesktopGallery();
    public IPermissions Permissions { get; set; } = new DesktopPermissions();

    /// <summary>In bytes: as many as fit into the request once they are written as Base64.</summary>
    private static int MAX_JPEG_SIZE => MethodName.UploadAvatar.MaxLength("data") / 4 * 3;

    public void ChangeProfilePicture()
    {
        Log.Plain("Selecting new profile picture");
        ProfilePicChooserPanel.Show();
    }

    public void BrowseProfilePicture() => Run(Browse());

    public void OnBrowseImage(string path, PictureOrientation orientation) =>
        Log.Plain($"browse image Path: {path} rotation: {orientation}");

    public void OnBrowseLoad(string path, Texture texture, PictureOrientation orientation)
    {
        Log.Plain($"Browsing successful, image size: {texture.Width}x{texture.Height} rotation: {orientation}");
        // The desktop's dialog can outlast the window, and even the login.
        if (!IsLive || !PlayerProfile.CheckCurrentUser(id)) return;
        ProfilePicChooserPanel.Show(false);
        TextureUtils.BilinearScale(texture, PROFILE_PIC_SIZE, PROFILE_PIC_SIZE);
        SetUpright(texture, orientation);
        UploadProfilePicture(texture);
    }

    public void OnBrowseCancel()
    {
        Log.Plain("File browsing cancelled");
        ProfilePicChooserPanel.Show(false);
    }

    public void OnBrowseError(string message)
    {
        ProfilePicChooserPanel.Show(false);
        WindowManager.Instance.MessageBox(message);
    }

    public void UploadProfilePicture(Texture texture)
    {
        var quality = BestQuality;
        var data = texture.ToJpeg(quality);
        while (data.Length > MAX_JPEG_SIZE && quality > WorstQuality)
        {
            quality -= QualityStep;
            data = texture.ToJpeg(quality);
        }
        if (data.Length > MAX_JPEG_SIZE)
        {
            Log.Error("Filesize too large!");
            OnAvatarUploadFailed();
            return;
        }
        cachedAvatar = texture.ToSprite();
        cachedAvatarData = data;
        Log.Plain($"...cached sprite texture size: {texture.Width}x{texture.Height}");
        Log.Plain($"...uploading as {quality}% JPEG, {data.Length} bytes");
        SendPicture(data);
    }

    /// <summary>Keeps the picture under its new address, so that it isn't fetched back.</summary>
    public void OnAvatarChanged(Message message)
    {
        // The own profile, whenever it is fetched, announces the old picture too.
        if (Player.self.avatar_url != addressBeforeUpload) KeepUploadedPicture();
    }

    /// <summary>The platform's question about a permission has gone when the focus is back.</summary>
    public void OnApplicationFocus(bool focus)
    {
        if (focus) waitingForFocus = false;
    }

    protected override void OnFocus(bool gained) => OnApplicationFocus(gained);

    private Steps Browse()
    {
        yield return Wait.For(AskFor(GalleryPermission));
        if (Permissions.IsGranted(GalleryPermission)) Gallery.Browse(this);
        else Log.Plain("No permission to open the gallery");
    }

    private Steps AskFor(string permission)
    {
        if (Permissions.IsGranted(permission)) yield break;
        Log.Plain("Requesting android permission...");
        waitingForFocus = true;
        Permissions.Request(permission);
        while (waitingForFocus) yield return Wait.Frame;
    }

    private static void SetUpright(Texture texture, PictureOrientation orientation)
    {
        TextureUtils.RotateCW90(texture, orientation switch
        {
            PictureOrientation.TurnedLeft or PictureOrientation.TurnedLeftMirrored => 1,
            PictureOrientation.UpsideDown or PictureOrientation.UpsideDownMirrored => 2,
            PictureOrientation.TurnedRight or PictureOrientation.TurnedRightMirrored => 3,
            _ => 0,
        });
        if (orientation is PictureOrientation.Mirrored or PictureOrientation.UpsideDownMirrored)
            TextureUtils.MirrorHorizontal(texture);
        if (orientation is PictureOrientation.TurnedLeftMirrored or PictureOrientation.TurnedRightMirrored)
            TextureUtils.MirrorVertical(texture);
    }

    private void SendPicture(byte[] data)
    {
        ShowUploading(true);
        addressBeforeUpload = Player.self.avatar_url;
        upload.Add(PlayerCallbacks.SELF_UPDATE_AVATAR, OnAvatarChanged);
        try
        {
            Requests.Ask(MethodName.UploadAvatar, [Convert.ToBase64String(data)], onAnswer: OnAvatarUploaded,
                onRefusal: _ => ForgetUpload(), words: WordsFor);
        }
        catch (Exception error)
        {
            Log.Exception(error, "sending the profile picture");
            OnAvatarUploadFailed();
        }
    }

    // Another picture helps only where it was the picture's fault.
    private static string? WordsFor(Refusal refusal) =>
        refusal.IsUnanswered || refusal.Reason == "BANNED" ? null : Localized.Get("errors", "AVATAR_UPLOAD_ERROR");

    private void ForgetUpload()
    {
        upload.Clear();
        cachedAvatar = null;
        cachedAvatarData = null;
        ShowUploading(false);
    }

    private void OnAvatarUploaded(Message message)
    {
        KeepUploadedPicture();
        Log.Plain("Avatar uploaded successfully!");
    }

    private void OnAvatarUploadFailed()
    {
        ForgetUpload();
        WindowManager.Instance.MessageBox(Localized.Get("errors", "AVATAR_UPLOAD_ERROR"));
    }

    private void KeepUploadedPicture()
    {
        if (cachedAvatar != null && Player.self.avatar_url is { } address)
            FileCache.Instance.SaveCachedSprite(cachedAvatar, address, cachedAvatarData!);
        ForgetUpload();
    }

    private void ShowUploading(bool on)
    {
        Loader.Show(on);
        ButtonChangePicture.Interactable = !on;
    }

    private Node BuildPictureChooser() => Dialog.Of(Kit.Title().Key("profile", "PICTURE_TITLE"), Column(12,
        BrowseButton = Offer("brass", "user", "BTN_FROM_FILE", BrowseProfilePicture).Size(0, 56),
        TakePictureButton = Offer("slate", "camera", "BTN_FROM_CAMERA", TakeProfilePicture).Size(0, 56)).Fill(), 460, 260, OnBrowseCancel);
}
