/*
 * Takes a screenshot through three ways of sharing: upload to the house, the desktop's share sheet
 * and a social account. Capture opens the window with a picture and a comment, the test clicks or
 * calls its way on, and Count reads from the recorded requests what was sent. The shopper starts
 * out set to upload, so the share sheet test switches the configuration before it captures.
 */
using client.platform;
using client.platform.sharing;
using client.shop.sharing;
using core.state;

namespace tests.client.shop;

public sealed class SharingTests : IDisposable
{
    private readonly Shopper shopper = new(brand: client => client.ScreenshotShareType = ScreenshotShareType.ServerBased);

    private static bool IsUploading => WindowManager.Instance.ProgressPanel.Active;

    [Fact]
    public void A_picture_goes_up_in_chunks_and_its_page_opens()
    {
        // Chunks of 2 K make the picture take several requests, which the count below relies on.
        Global.screenshot_chunk_size_k = 2;
        var window = Capture("  What a hand  ");
        shopper.Click(window.ShareButton);
        shopper.Client.Until(() => window.SharePanel.Active);
        Assert.False(IsUploading);
        Assert.True(Count("UPLOAD_SCREENSHOT_CHUNK") > 1);
        shopper.Click(window.BrowserButton);
        // The address opened is the web address, then "shot/", then the id; cutting off the first
        // two leaves the id to look up in the house.
        var id = Assert.Single(shopper.Opened)[(shopper.Client.House.WebAddress + "shot/").Length..];
        var shot = shopper.InHouse((casino, _) => casino.Screenshots.Find(id))!;
        Assert.Equal(("What a hand", Screen.Width), (shot.Comment, Texture.Read(shot.Jpeg).Width));
        Assert.Equal(WindowID.GameChooser, Shopper.Current);

        window = Capture("");
        shopper.Click(window.ShareButton);
        shopper.Client.Until(() => window.SharePanel.Active);
        // When no browser can be started, the link must not be lost: it goes to the clipboard.
        OpenAddress.Start = _ => throw new InvalidOperationException();
        shopper.Click(window.BrowserButton);
        shopper.Reads("errors", "NO_BROWSER");
        Assert.Equal(window.shareableUrl, Clipboard.Text);
    }

    /// <summary>
    /// With Settings on top the picture stays alive, because Back returns to it; the second Back
    /// frees it. Going on from Settings to the lobby frees it at once, as no way back leads to it
    /// any more.
    /// </summary>
    [Fact]
    public void The_picture_is_kept_while_the_way_back_leads_to_it_and_no_longer()
    {
        var shot = Capture("").Display.Texture!;
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        WindowManager.Instance.Back();
        Assert.False(shot.Freed);
        WindowManager.Instance.Back();
        Assert.True(shot.Freed);

        shot = Capture("").Display.Texture!;
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        Assert.True(shot.Freed);
    }

    [Fact]
    public void Each_failure_aborts_once_and_leaves_the_next_upload_alone()
    {
        var window = Capture("");
        // Refusals at the start, in a chunk and at the end, so that the abort is tried at three
        // stages.
        foreach (var refused in (string[])["START QUOTA 5 5", "CHUNK SIZE 1 2 3", "END FORMAT"])
        {
            shopper.Do("reject UPLOAD_SCREENSHOT_" + refused);
            Fails(() => shopper.Click(window.ShareButton));
        }
        var limit = Global.screenshot_max_size_bytes;
        Global.screenshot_max_size_bytes = 100;
        Fails(() => shopper.Click(window.ShareButton));
        // A picture over the limit is stopped before the start request, yet one abort still goes
        // out, as Fails has just checked.
        Assert.Equal(0, Count("UPLOAD_SCREENSHOT_START"));
        Global.screenshot_max_size_bytes = limit;

        shopper.Click(window.ShareButton);
        shopper.Client.Until(() => window.SharePanel.Active);
        window.ShareClose();
        Capture("");
        Fails(() => shopper.Unheard(() => shopper.Click(window.ShareButton), 16));

        // Clears the requests first, so the counts cover one attempt. When the upload has ended it
        // waits another second, to give a second message or abort time to turn up, then closes the
        // popups one by one.
        void Fails(Action share)
        {
            shopper.Sent.Clear();
            share();
            shopper.Client.Until(() => !IsUploading);
            shopper.Wait(1);
            var told = 0;
            for (; WindowManager.Instance.HasPopup; shopper.Client.Pass(0))
            {
                if (shopper.Client.Sees("screenshot", "END_REJ")) told++;
                WindowManager.Instance.ClosePopup();
            }
            Assert.Equal((1, 1), (told, Count("UPLOAD_SCREENSHOT_ABORT")));
        }
    }

    [Fact]
    public void The_desktops_share_sheet_keeps_the_picture_and_copies_the_comment()
    {
        var folder = Files.Persistent.PathOf("pictures");
        ShopServices.Current.ShareSheet = new DesktopShareSheet(folder);
        ClientConfig.Current.ScreenshotShareType = ScreenshotShareType.Native;
        var window = Capture("Four aces");
        // Shared twice to show that the second picture doesn't overwrite the first: two files must
        // be there, both of full width.
        for (var i = 0; i < 2; i++)
        {
            window.Share();
            shopper.Reads("screenshot", "SAVED_WITH_COMMENT");
        }
        Assert.Equal([Screen.Width, Screen.Width], Directory.GetFiles(folder).Select(file => Texture.Read(File.ReadAllBytes(file)).Width));
        Assert.Equal(("Four aces", folder), (Clipboard.Text, shopper.Opened[0]));
        Assert.Equal(0, Count("UPLOAD"));
    }

    [Fact]
    public void A_brand_without_a_page_prefix_posts_its_own_page_where_there_is_a_social_account()
    {
        var social = new Social();
        ShopServices.Current.SocialSharing = social;
        AssetManager.Instance.GlobalConfig!["screenshotURL"] = "";
        ClientConfig.Current.ScreenshotFallbackURL = "https://example.com/screenshot/";
        var window = Capture("Four aces");
        shopper.Click(window.ShareButton);
        shopper.Client.Until(() => window.SharePanel.Active);
        shopper.Click(window.SocialButton);
        // With an empty page prefix the link begins with the fallback address, and the comment
        // becomes its title.
        Assert.Matches(@"^Four aces: https://example.com/screenshot/.*shot/\w+$", Assert.Single(social.Posts));
        Assert.Equal(WindowID.GameChooser, Shopper.Current);
    }

    public void Dispose() => shopper.Dispose();

    /// <summary>
    /// Matches by beginning, so "UPLOAD" covers the start, chunk, end and abort requests together.
    /// </summary>
    private int Count(string command) => shopper.Sent.Count(request => request.StartsWith(command));

    private ShareScreenshotWindow Capture(string comment)
    {
        WindowManager.Instance.Run(ShareScreenshotWindow.Show());
        shopper.Wait(1);
        var window = Shopper.Window<ShareScreenshotWindow>();
        window.Comment.Text = comment;
        return window;
    }

    private sealed class Social : ISocialSharing
    {
        public List<string> Posts { get; } = [];

        public bool IsAvailable => true;

        /// <summary>
        /// Stays false even after Initialize, which calls back at once.
        /// </summary>
        public bool IsInitialized => false;

        public void Initialize(Action done) => done();

        public void ShareLink(string address, string title, string description) =>
            Posts.Add($"{title}: {address}");
    }
}
