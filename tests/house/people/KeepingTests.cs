using System.Net;
using house;
using house.people;
using SkiaSharp;
using tests.core;

namespace tests.house.people;

public sealed class KeepingTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("people");

    [Fact]
    public async Task Friends_notes_names_pictures_and_statistics_outlast_the_house()
    {
        var file = Path.Combine(folder.FullName, "accounts.json");
        var options = new HouseOptions { Clock = new DrivenClock(), TrialAccounts = true, Bots = 2, AccountsFile = file };
        var wren = Identifiers.Bot("Wren");
        using (var first = House.Start(options))
        using (var player = new Intruder(first).LogIn())
        {
            player.Ask("@social|CA_MSG_SET_DISPLAY_NAME|Juniper");
            player.Ask($"@player|CA_MSG_SET_PLAYER_COMMENT|{wren}|U2VjcmV0|3");
            player.Ask("@player|CA_MSG_UPLOAD_AVATAR|" + Picture(100, SKEncodedImageFormat.Jpeg));
            player.Ask("@player|CA_MSG_INVITE_PLAYER|SGk=|me@example.org|../a@example.org,b@example.budapest");
            first.Do("friend online");
            first.Ask(casino =>
            {
                var account = casino.Accounts.Find("player")!;
                casino.People.Achievements.Placed(account, 2);
                casino.Report(new(casino.Games.Values.First(), account, 1, casino.Now, 100, 10, 25));
                return true;
            });
        }
        Assert.Equal(2, folder.GetDirectories("invitations").Single().GetFiles().Length);

        using var second = House.Start(options);
        using var again = new Intruder(second).LogIn();
        Assert.Matches("Wren.*U2VjcmV0", again.Ask("@social|CA_MSG_LIST_FRIENDS"));
        var kept = second.Ask(casino => casino.Accounts.Find("Juniper")!);
        Assert.Equal((2.5m, 1), (kept.Tallies.Single().Value.WinRatio, kept.Feats["TOUR_SILVER"]));
        using var web = new HttpClient();
        using var served = SKBitmap.Decode(await web.GetByteArrayAsync(second.Ask(casino => casino.Picture(kept))));
        Assert.Equal(100, served.Width);
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync($"{second.WebAddress}portrait/{wren}.jpg")).StatusCode);
    }

    [Fact]
    public void Only_a_small_whole_jpeg_is_taken_and_only_its_pixels_are_kept()
    {
        var good = Convert.FromBase64String(Picture(200, SKEncodedImageFormat.Jpeg));
        (string Upload, string Reason)[] refused =
        [
            ("not Base64!", "PARAM"), ("SGVsbG8=", "FORMAT"), (Convert.ToBase64String(new byte[14_501]), "SIZE"),
            (Picture(100, SKEncodedImageFormat.Png), "FORMAT"), (Picture(600, SKEncodedImageFormat.Jpeg), "FORMAT"),
            (Convert.ToBase64String(good[..^200]), "FORMAT"),
        ];
        foreach (var (upload, reason) in refused) Assert.Equal(reason, Assert.Throws<Refusal>(() => Portrait.From(upload, 1)).Fields[0]);
        Assert.Equal(-1, Portrait.From(Convert.ToBase64String([.. good, .. "stowaway"u8]), 1).Jpeg.AsSpan().IndexOf("stowaway"u8));
    }

    public void Dispose() => folder.Delete(recursive: true);

    private static string Picture(int side, SKEncodedImageFormat format)
    {
        using var picture = new SKBitmap(side, side);
        picture.Erase(SKColors.Teal);
        using var file = picture.Encode(format, 90);
        return Convert.ToBase64String(file.AsSpan());
    }
}
