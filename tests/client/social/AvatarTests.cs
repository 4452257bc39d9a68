/*
 * Checks which face, online dot and ring an avatar shows for a player, and that pictures loaded
 * late don't land on the wrong one. The constructor sets up a small scene with a file cache and
 * one avatar, over a temporary folder. Picture writes an image there and returns its address,
 * Await steps frames until the cache has delivered it, and Seen gathers what is visible. Player
 * data is static, so the state is reset before and after each test.
 */
using client.social;
using core.models.players;
using core.models.profiles;
using core.state;

namespace tests.client.social;

public sealed class AvatarTests : IDisposable
{
    private readonly App app = new(new DisplayChecked());
    private readonly Robot robot;
    private readonly AvatarComponent avatar = new() { DefaultSprite = "faces/00", MutedSprite = "faces/muted" };
    private readonly string folder = Directory.CreateTempSubdirectory("faces").FullName;

    public AvatarTests()
    {
        CoreState.Reset();
        robot = new Robot(app);
        Files.Open(Path.Combine(folder, "kept"), Path.Combine(folder, "cache"));
        Scenes.Add(new FileCache());
        Scenes.Add(Canvas(avatar.Size(62, 62)));
        robot.Step(2);
    }

    [Fact]
    public void Pictures_that_come_late_never_show_on_somebody_else()
    {
        var (slow, other) = (Picture("slow"), Picture("other"));
        avatar.SetAvatarUrl(slow);
        avatar.SetAvatarUrl("");
        // The old picture arrives after the avatar was emptied, and must not replace the default
        // face.
        Await(slow);
        Assert.Equal("faces/00", avatar.AvatarImage.SpriteName);

        avatar.SetAvatarUrl(other);
        Await(other);
        Assert.NotNull(avatar.AvatarImage.Sprite?.File);
        // This time a picture is already up, and a profile without one has to clear it.
        avatar.SetupAvatar(new PlayerProfile { id = "new", name = "No picture" });
        Assert.Equal("faces/00", avatar.AvatarImage.SpriteName);
    }

    [Fact]
    public void Muted_and_banned_players_have_no_face_and_the_account_always_has()
    {
        Player.self.id = "me";
        avatar.SetupAvatar(
            new PlayerProfile { id = "a", is_muted = true, avatar_url = Picture("a"), is_online = true, color_note = new() { color = 5 } });
        robot.Wait(0.5f);
        Assert.Equal(("faces/muted", false, PlayerProfile.ProfileColors[5]), Seen());
        // Banned stands where an address would, and gives the muted face and no dot although the
        // player is online.
        avatar.SetupAvatar(new PlayerProfile { id = "b", avatar_url = AvatarComponent.Banned, is_online = true });
        Assert.Equal(("faces/muted", false, AvatarComponent.BORDER_DEFAULT), Seen());
        avatar.SetupAvatar(new PlayerProfile { id = "c", is_online = true });
        Assert.Equal(("faces/00", true, AvatarComponent.BORDER_DEFAULT), Seen());
        // The account's own avatar, known by the id set above, ignores the muted flag and the
        // colour note.
        avatar.SetupAvatar(new PlayerProfile { id = "me", is_muted = true, color_note = new() { color = 5 } });
        Assert.Equal(("faces/00", false, AvatarComponent.BORDER_DEFAULT), Seen());
    }

    [Fact]
    public void It_follows_the_player_it_shows()
    {
        Player.setProfile(new PublicProfile { id = "a" });
        avatar.SetupAvatar("a");
        // A change to somebody else must leave this avatar alone.
        Player.setProfile(new PublicProfile { id = "b", is_muted = true });
        Assert.Equal("faces/00", avatar.AvatarImage.SpriteName);
        Player.setProfile(new PublicProfile { id = "a", is_muted = true, color_note = new() });
        Assert.Equal("faces/muted", avatar.AvatarImage.SpriteName);
        // Not every list tells who is muted.
        Player.setProfile(new PublicProfile { id = "a" });
        Assert.Equal("faces/muted", avatar.AvatarImage.SpriteName);

        // A profile that brings a colour note also settles the muted state, and here lifts it; the
        // one before had no note and left the player muted.
        Player.setProfile(new PublicProfile { id = "a", color_note = new() });
        var picture = Picture("new");
        Player.getProfile("a")!.avatar_url = picture;
        Player.onUpdateAvatar("a", picture);
        Await(picture);
        Assert.NotNull(avatar.AvatarImage.Sprite?.File);
    }

    [Fact]
    public void The_plain_avatar_fetches_a_picture_but_none_of_a_muted_player()
    {
        var plain = new Avatar { DefaultSprite = "faces/00", MutedSprite = "faces/muted" };
        Scenes.Add(new Downloader());
        Scenes.Add(Canvas(plain.Size(62, 62)));
        robot.Step(2);
        plain.SetupAvatar(new PlayerProfile { id = "a", is_muted = true, avatar_url = Picture("a") });
        Assert.Equal(("faces/muted", false), (plain.AvatarImage.SpriteName, plain.OnlineIndicator.Node.ActiveInScene));
        plain.SetupAvatar(new PlayerProfile { id = "b", avatar_url = Picture("b"), color_note = new() { color = 5 } });
        // Watches the avatar itself instead of asking the cache as Await does. Frames go on until
        // the sprite has a file, for 30 s of real time at most.
        for (var start = Environment.TickCount64; plain.AvatarImage.Sprite?.File == null; Thread.Yield())
        {
            Assert.True(Environment.TickCount64 - start < 30_000);
            robot.Step();
        }
        Assert.Equal(PlayerProfile.ProfileColors[5], plain.Border.Color);
    }

    public void Dispose()
    {
        app.Dispose();
        CoreState.Reset();
        // Deleted last, once the app that reads from it is gone.
        Directory.Delete(folder, recursive: true);
    }

    // Files are read beside the frames, however short those are.
    private void Await(string picture)
    {
        var came = false;
        // Asks the cache for the same picture as the avatar, so the avatar has to be set first. A
        // failed load fails the test at once; one that takes longer than 5 s fails it after the
        // loop.
        FileCache.Instance.DownloadCachedSprite(picture, _ => came = true, Assert.Fail);
        for (var start = Environment.TickCount64; !came && Environment.TickCount64 - start < 5000; Thread.Yield())
            robot.Step();
        Assert.True(came);
    }

    private (string? Picture, bool Dot, Color Ring) Seen() =>
        (avatar.AvatarImage.SpriteName, avatar.OnlineIndicator.Node.ActiveInScene, avatar.Border.Color);

    /// <summary>
    /// Four by four pixels are enough, as the tests look at whether a file was loaded and not at
    /// its content. For "slow" the result is a file URI ending in cache/slow.png.
    /// </summary>
    private string Picture(string name)
    {
        // Only files in the folders of the game can be read.
        var path = Path.Combine(folder, "cache", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, new Texture(4, 4).ToPng());
        return new Uri(path).AbsoluteUri;
    }
}
