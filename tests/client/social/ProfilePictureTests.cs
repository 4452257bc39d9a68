using client.games.buyin;
using client.games.multitable;
using client.games.poker;
using client.platform;
using client.social;
using core.api;
using core.models.players;
using core.state;

namespace tests.client.social;

public sealed class ProfilePictureTests : SocialTest
{
    private const string Table = "tpoker_holdem_nl_jp-1";

    private static readonly Color Red = new(1, 0, 0);

    [Fact]
    public void A_photo_from_a_file_is_set_upright_cropped_and_shown_without_a_download()
    {
        // Its file says that it must be turned clockwise once.
        byte[] turned = [0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0];
        var jpeg = Marked(640, 480).ToJpeg(90);
        // The segment goes in right behind the two bytes that start a JPEG; the encoded picture
        // itself stays as it was, with its red at the top left.
        Choose([.. jpeg[..2], .. turned, .. jpeg[2..]]);
        Assert.Equal("top right", RedCorner(Uploaded()));
        Assert.False(Profile.Loader.Active);
        Assert.Contains("portrait/", Player.self.avatar_url);
        var shown = Game.Eyes.Find<ProfileHeader>().Avatar.AvatarImage.Sprite!;
        // Header and profile share one sprite, which shows that neither fetched a copy of its own.
        Assert.Same(shown, Profile.Avatar.AvatarImage.Sprite);
        Assert.Equal("top right", RedCorner(Pixels.From(shown.Texture!)));
    }

    [Fact]
    public void Each_orientation_that_a_gallery_reports_is_undone()
    {
        OpenProfile(Me);
        // The expected corners follow the numeric order of the enum. Each corner comes twice,
        // since a turn and a mirroring can bring the red quarter to the same place.
        Assert.Equal(["top left", "bottom right", "top right", "bottom left", "top right", "bottom left", "bottom right", "top left"],
            Enum.GetValues<PictureOrientation>().Select(orientation =>
            {
                // Enters behind the gallery, with the orientation given directly. Settling before
                // Uploaded matters, because that reads the last upload and would otherwise find
                // the one of the previous round.
                Profile.OnBrowseLoad("", Marked(200, 200), orientation);
                Settle();
                return RedCorner(Uploaded());
            }).ToList());
    }

    [Fact]
    public void What_goes_wrong_is_told_and_leaves_the_old_picture()
    {
        var before = Player.self.avatar_url;
        OpenProfile(Me);
        Click(Profile.ButtonChangePicture);
        Click(Profile.TakePictureButton);
        Told("profile", "CAMERA_PERMISSION");
        Click(Profile.BrowseButton);
        Told("profile", "NO_FILE_DIALOG");
        // The second and third begin like proper pictures but lack their last 200 bytes, so
        // looking at the start of a file is not enough to refuse them.
        foreach (var file in (byte[][])["no picture"u8.ToArray(), Marked(300, 300).ToJpeg(90)[..^200], Marked(300, 300).ToPng()[..^200]])
        {
            Choose(file);
            Told("profile", "PICTURE_UNREADABLE");
        }

        Do("reject UPLOAD_AVATAR FORMAT");
        Choose(Marked(100, 100).ToPng());
        Answer("OK");
        // The answer above closed a first popup, and this is a second one. A refusal as BANNED
        // stops after the first.
        Told("errors", "AVATAR_UPLOAD_ERROR");
        Assert.True(Profile.ButtonChangePicture.Interactable);
        // Where no picture would do, none is asked for.
        Do("reject UPLOAD_AVATAR BANNED");
        Choose(Marked(100, 100).ToPng());
        Answer("OK");
        Assert.False(Windows.HasPopup);

        // A picture that changes some other way is not taken for the refused one.
        Player.onSelfUpdateAvatar("http://127.0.0.1:1/other.jpg");
        Sprite? cached = null;
        // The check follows immediately, so a sprite already kept under the new address would have
        // to arrive during the call. None may, or the refused picture would show as this one.
        FileCache.Instance.DownloadCachedSprite(Player.self.avatar_url!, picture => cached = picture);
        Assert.Null(cached);
        Assert.Equal(before, Game.House.Ask(casino => casino.Picture(casino.Accounts.ById(Me)!)));
    }

    [Fact]
    public void Noise_is_sent_at_a_quality_that_fits()
    {
        // A fixed seed gives the same noise, and so the same sizes, in each run.
        var random = new Random(1);
        OpenProfile(Me);
        var noise = new Pixels(140, 140,
            [.. Enumerable.Range(0, 140 * 140).Select(_ => new Color(random.NextSingle(), random.NextSingle(), random.NextSingle()))]).ToTexture();
        // Makes sure that quality 95 would be too big, so that the upload has to go lower.
        Assert.True(noise.ToJpeg(95).Length > 14_500);
        Profile.UploadProfilePicture(noise);
        Settle();
        // These are lengths of Base64, four characters for three bytes: 19,334 stand for about
        // 14,500 bytes and 15,000 for 11,250. The lower bound catches a quality reduced further
        // than needed.
        Assert.InRange(Sent("UPLOAD_AVATAR").Single().Length, 15_000, 19_334);
        Assert.Contains("portrait/", Player.self.avatar_url);
    }

    [Fact]
    public void The_front_camera_comes_first_and_is_mirrored_and_no_camera_is_left_running()
    {
        var cameras = new MovingPictures();
        Profile.Cameras = cameras;
        OpenProfile(Me);
        OpenCamera();
        var first = Profile.CameraImage.Texture;
        Settle();
        // Read makes a new texture at each call, so a different one proves that the picture keeps
        // being refreshed.
        Assert.NotSame(first, Profile.CameraImage.Texture);
        for (var i = 0; i < 3; i++) Click(Profile.ChangeCameraButton);
        Game.Eyes.Press(Key.Escape);
        // Escape closes the camera but not the profile, and each feed that was started has been
        // disposed of.
        Assert.Equal((0, Profile), (cameras.Running, Windows.CurrentWindow));
        Assert.Empty(Sent("UPLOAD_AVATAR"));

        OpenCamera();
        Click(Profile.SnapButton);
        Assert.Equal("top right", RedCorner(Uploaded()));
        // The first opening takes the front camera, 1; three changes go to 2, around to 0 and back
        // to 1; the second opening begins at 1 again.
        Assert.Equal([1, 2, 0, 1, 1], cameras.Started);

        OpenCamera();
        Windows.Back();
        Assert.Equal(0, cameras.Running);
    }

    [Fact]
    public void An_upload_without_an_answer_ends_and_the_next_one_waits_for_its_permission()
    {
        OpenProfile(Me);
        Do("ignore UPLOAD_AVATAR");
        Profile.UploadProfilePicture(Marked(100, 100));
        Game.Until(() => Game.Sees("errors", "UNCERTAIN"), 20, 1);
        Answer("OK");
        Assert.False(Profile.Loader.Active);

        var permissions = new AskedPermissions();
        Profile.Permissions = permissions;
        Choose(Marked(100, 100).ToPng());
        // The gallery has not been opened yet, so the one upload sent is still the ignored one.
        // Regaining the focus makes the window look at the permission again and go on browsing.
        Assert.Equal(["android.permission.READ_EXTERNAL_STORAGE"], permissions.Asked);
        Assert.Single(Sent("UPLOAD_AVATAR"));
        Profile.OnApplicationFocus(true);
        Game.Until(() => !Profile.ProfilePicChooserPanel.Active);
        Settle();
        Assert.Contains("portrait/", Player.self.avatar_url);
    }

    [Fact]
    public void At_a_table_too_a_lost_upload_is_told_and_a_saved_one_shows()
    {
        MultiTable.Instance.JoinGameByIname(Table);
        Game.Until(() => Windows.CurrentWindow is PokerGameWindow);
        Game.Api.callMethod(MethodName.ChooseChair, [-1], Table);
        Game.Until(() => Windows.CurrentWindow is BuyInWindow);
        ((BuyInWindow)Windows.CurrentWindow!).BuyIn();
        // The buy-in has to arrive first, so that the uploads happen while the player has chips at
        // the table.
        Game.Until(() => GameManager.open_games[0].self_chips > 0);
        OpenProfile(Me);
        var before = Player.self.avatar_url;
        Do("ignore UPLOAD_AVATAR");
        Upload();
        Game.Until(() => Game.Sees("errors", "UNCERTAIN"), 20, 1);
        Answer("OK");
        Assert.Equal(before, Player.self.avatar_url);
        // Interrupted gets the upload and a condition on the account at the house. Here the new
        // picture must show without a popup, whereas the ignored upload ended in one and left the
        // address alone.
        Game.Interrupted(Upload, (_, me) => me.Portrait != null);
        Assert.Equal((false, true), (Windows.HasPopup, Player.self.avatar_url!.Contains("portrait/")));

        void Upload() => Profile.UploadProfilePicture(Marked(100, 100));
    }

    private void OpenCamera()
    {
        Click(Profile.ButtonChangePicture);
        Click(Profile.TakePictureButton);
    }

    /// <summary>
    /// Goes the player's way through the buttons. With AskedPermissions the panel stays open until
    /// the focus returns, so waiting for it to close would not end.
    /// </summary>
    private void Choose(byte[] file)
    {
        Profile.Gallery = new OneFile(file);
        OpenProfile(Me);
        Click(Profile.ButtonChangePicture);
        Click(Profile.BrowseButton);
        // The file is read beside the frames.
        if (Profile.Permissions is not AskedPermissions) Game.Until(() => !Profile.ProfilePicChooserPanel.Active);
        Settle();
    }

    /// <summary>
    /// Closes the popup as well, so that the next check cannot find this message again. The key is
    /// the text of a failure.
    /// </summary>
    private void Told(string section, string key)
    {
        Assert.True(Game.Sees(section, key), key);
        Answer("OK");
    }

    /// <summary>
    /// RedCorner reads fixed points such as (42, 58), which lie near the middle only in a picture
    /// of 100 by 100; hence the check of the size. Rows count from the bottom, so 58 is in the
    /// upper half.
    /// </summary>
    private Pixels Uploaded()
    {
        var picture = Pixels.From(Texture.Read(Convert.FromBase64String(Sent("UPLOAD_AVATAR")[^1])));
        Assert.Equal((100, 100), (picture.Width, picture.Height));
        return picture;
    }

    // White, and red in its upper left quarter.
    private static Texture Marked(int width, int height) => new Pixels(width, height,
        [.. Enumerable.Range(0, width * height).Select(i => i % width < width / 2 && i / width >= height / 2 ? Red : Color.White)]).ToTexture();

    // Near the middle, so that a crop from anywhere else shows.
    private static string RedCorner(Pixels picture) => string.Join(", ",
        new[] { ("top left", 42, 58), ("top right", 58, 58), ("bottom left", 42, 42), ("bottom right", 58, 42) }
            .Where(corner => picture[corner.Item2, corner.Item3].G < 0.5f).Select(corner => corner.Item1));

    /// <summary>
    /// Writes the bytes to a real file and hands it to the desktop gallery's loader, so reading and
    /// decoding are tested too.
    /// </summary>
    private sealed class OneFile(byte[] bytes) : IGallery
    {
        public void Browse(IGallery.IListener listener)
        {
            var path = Files.Persistent.PathOf("chosen");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
            DesktopGallery.Load(path, listener);
        }
    }

    /// <summary>
    /// Is its own feed: Start returns the same object, so Running is the number of starts less the
    /// number of disposals and shows a camera left on.
    /// </summary>
    private sealed class MovingPictures : ICameras, ICameras.IFeed
    {
        public IReadOnlyList<ICameras.Device> Devices { get; } = [new("back", false), new("front", true), new("other", false)];
        public List<int> Started { get; } = [];
        public int Running { get; private set; }
        public int RotationAngle => 0;
        public bool IsVerticallyMirrored => false;
        public bool IsRefused => false;

        public ICameras.IFeed Start(int index)
        {
            Started.Add(index);
            Running++;
            return this;
        }

        public Texture Read() => Marked(64, 40);

        public void Dispose() => Running--;
    }

    /// <summary>
    /// A permission counts as granted once it has been asked for, but the asker learns that only by
    /// checking again.
    /// </summary>
    private sealed class AskedPermissions : IPermissions
    {
        public List<string> Asked { get; } = [];

        public bool IsGranted(string permission) => Asked.Contains(permission);

        public void Request(string permission) => Asked.Add(permission);
    }
}
