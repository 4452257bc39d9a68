using System.Runtime.CompilerServices;
using house.web;
using SkiaSharp;

namespace house.desks;

/// <summary>Takes in a picture of the game, chunk by chunk, and says where others can look at it.</summary>
public sealed class ScreenshotDesk
{
    private const int LargestPicture = 250_000, QuotaHours = 24, PlainQuota = 5, VipQuota = 20;

    private readonly Casino casino;
    // What is half sent goes with its connection.
    private readonly ConditionalWeakTable<Guest, Upload> uploads = [];

    private ScreenshotDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        reception.On("player", "GET_UPLOAD_SCREENSHOT_PARAMS", SendTerms);
        reception.On("player", "UPLOAD_SCREENSHOT_START", Start);
        reception.On("player", "UPLOAD_SCREENSHOT_CHUNK", TakeChunk);
        reception.On("player", "UPLOAD_SCREENSHOT_END", End);
        reception.On("player", "UPLOAD_SCREENSHOT_ABORT", request =>
        {
            uploads.Remove(request.Guest);
            request.Acknowledge();
        });
    }

    public static void Open(Casino casino, Reception reception) => _ = new ScreenshotDesk(casino, reception);

    private void SendTerms(Request request) => request.Acknowledge(new Record
    {
        ["max_note_length"] = 100,
        ["def_chunk_size_k"] = 12,
        ["def_chunk_delay_ms"] = 500,
        ["max_size"] = LargestPicture,
        ["quota"] = new Record
        {
            ["period_hours"] = QuotaHours,
            ["plain"] = PlainQuota,
            ["subscriber"] = VipQuota,
            ["celeb"] = 50,
            ["is_subscriber"] = Wire.Text(request.Guest.Account.IsVip(casino.Now)),
            ["is_celeb"] = "0",
        },
    });

    private void Start(Request request)
    {
        var player = request.Guest.Account;
        var quota = player.IsVip(casino.Now) ? VipQuota : PlainQuota;
        if (player.Shared.CountLatest(QuotaHours, casino.Now) is var shared && shared >= quota) throw new Refusal("QUOTA", shared, quota);
        // Clients write a line break as two characters.
        uploads.AddOrUpdate(request.Guest, new Upload(request[0].Replace("\\n", " "), []));
        request.Acknowledge();
    }

    private void TakeChunk(Request request)
    {
        var bytes = Running(request).Bytes;
        var chunk = new byte[request[0].Length];
        if (!Convert.TryFromBase64String(request[0], chunk, out var length)) throw new Refusal("PARAM");
        if (bytes.Count + length > LargestPicture)
            throw new Refusal("SIZE", bytes.Count, length, LargestPicture);
        bytes.AddRange(chunk.AsSpan(0, length));
        request.Acknowledge(bytes.Count, length);
    }

    private void End(Request request)
    {
        var (player, upload) = (request.Guest.Account, Running(request));
        uploads.Remove(request.Guest);
        var shot = new Screenshot(player.Name, upload.Comment, [.. upload.Bytes]);
        using var picture = SKCodec.Create(new MemoryStream(shot.Jpeg));
        if (picture?.EncodedFormat != SKEncodedImageFormat.Jpeg) throw new Refusal("FORMAT");
        casino.Screenshots.Add(shot);
        player.Shared.Add(casino.Now);
        casino.Accounts.MarkChanged();
        request.Acknowledge($"{casino.WebAddress}shot/{shot.Id}.jpg");
    }

    private Upload Running(Request request) =>
        uploads.TryGetValue(request.Guest, out var upload) ? upload : throw new Refusal("STATE");

    private sealed record Upload(string Comment, List<byte> Bytes);
}
