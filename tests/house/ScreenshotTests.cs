/*
 * Tests the upload of screenshots, once with the game's own client against a house that serves web
 * pages, and once with bare requests in a Room whose clock the test moves. An upload is a START,
 * then Base64 chunks, then END or ABORT. The second test is one long sequence: its quota check
 * relies on exactly five finished pictures before it.
 */
using System.Net;
using core.api;
using core.state;
using SkiaSharp;

namespace tests.house;

public sealed class ScreenshotTests : HouseTest
{
    /// <summary>
    /// A real picture, because END refuses other bytes with FORMAT.
    /// </summary>
    private static readonly byte[] Jpeg = new SKBitmap(64, 48).Encode(SKEncodedImageFormat.Jpeg, 80).ToArray();

    [Fact]
    public async Task A_picture_sent_in_chunks_gets_a_page_on_which_the_comment_is_only_text()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Api.callM(MethodName.UploadScreenshotStart, ["<script>Négy ász</script>"]);
        foreach (var chunk in Jpeg.Chunk(100))
            visitor.Api.callM(MethodName.UploadScreenshotChunk, [Convert.ToBase64String(chunk)]);
        visitor.Api.callM(MethodName.UploadScreenshotEnd);
        var picture = visitor.Answer("UPLOAD_SCREENSHOT_END_ACK").Field(2)!;

        using var browser = new HttpClient();
        var pages = Visitor.Call(House, "client_settings").Nested("result")!.Text("screenshotURL");
        var page = await browser.GetStringAsync(pages + Path.GetFileNameWithoutExtension(picture));
        Assert.Contains($"src=\"{Path.GetFileName(picture)}\"", page);
        // The raw page must lack the tag while the decoded page has the whole comment, so the
        // comment is escaped and not cut.
        Assert.DoesNotContain("<script>", page);
        Assert.Contains("<script>Négy ász</script>", WebUtility.HtmlDecode(page));
        Assert.Equal(Jpeg, await browser.GetByteArrayAsync(picture));
        Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync(pages + "guessed")).StatusCode);
        Assert.Equal(20, (int)Global.getScreenshotQuota());
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void Only_whole_pictures_count_against_the_quota_and_only_for_a_day()
    {
        var room = new Room();
        var person = room.Enter("Proud");
        Assert.Equal("UPLOAD_SCREENSHOT_CHUNK_REJ|STATE", Chunk(Jpeg));
        Ask("START");
        // Twenty chunks of 12,500 bytes make 250,000, just the limit; the single byte after them
        // is refused.
        for (var i = 0; i < 20; i++)
            Assert.Equal($"UPLOAD_SCREENSHOT_CHUNK_ACK|{(i + 1) * 12_500}|12500", Chunk(new byte[12_500]));
        Assert.Equal("UPLOAD_SCREENSHOT_CHUNK_REJ|SIZE|250000|1|250000", Chunk([1]));
        // Neither these zeros nor the aborted upload below count, since five pictures still fit
        // afterwards.
        Assert.Equal("UPLOAD_SCREENSHOT_END_REJ|FORMAT", Ask("END"));
        Ask("START");
        Chunk(Jpeg);
        Ask("ABORT");
        Assert.Equal("UPLOAD_SCREENSHOT_END_REJ|STATE", Ask("END"));

        for (var i = 0; i < 5; i++)
        {
            Ask("START");
            Chunk(Jpeg);
            Assert.StartsWith("UPLOAD_SCREENSHOT_END_ACK", Ask("END"));
        }
        // Refused at hours 0 to 23; the last wait completes the day, and the next START is
        // accepted.
        for (var hour = 0; hour < 24; hour++)
        {
            Assert.Equal("UPLOAD_SCREENSHOT_START_REJ|QUOTA|5|5", Ask("START"));
            room.Wait(3600);
        }
        Assert.Equal("UPLOAD_SCREENSHOT_START_ACK", Ask("START"));

        string Ask(string step) => person.Ask("player", "UPLOAD_SCREENSHOT_" + step);
        string Chunk(byte[] bytes) => Ask("CHUNK|" + Convert.ToBase64String(bytes));
    }
}
