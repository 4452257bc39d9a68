namespace house.shop;

/// <summary>The house's promotions, and the videos that it pays chips for.</summary>
public sealed class Adverts(Casino casino)
{
    public const int VideoChips = 500, VideoHours = 24, MostVideos = 5;

    // A little less than the clip takes, for it begins and ends on another clock.
    private const int VideoSeconds = 7;

    /// <summary>Each is named after its drawing.</summary>
    public static readonly (string Name, string Link, int Weight)[] Promotions =
    [
        ("points", "client://bonus_shop", 3),
        ("tournaments", "client://lobby/tpoker_holdem_tour", 3),
        ("vip", "client://buy_vip", 2),
        ("chips", "client://buy_chips", 2),
    ];

    private readonly List<Video> videos = [];

    public IEnumerable<(string Name, string Link, int Weight)> Shown =>
        Promotions.Where(promotion => casino.Shop.HasStore || promotion.Name != "chips");

    /// <summary>How often each promotion has been shown, and followed, in this run.</summary>
    public Dictionary<string, int> Impressions { get; } = [];

    /// <inheritdoc cref="Impressions"/>
    public Dictionary<string, int> Clicks { get; } = [];

    public static void Count(Dictionary<string, int> counts, string promotion)
    {
        if (Promotions.Any(known => known.Name == promotion))
            counts[promotion] = counts.GetValueOrDefault(promotion) + 1;
    }

    public int VideosUsed(Account player) => player.Belongings.Videos.CountLatest(VideoHours, casino.Now);

    /// <summary>Allows one video. It counts from now, whether it is watched to its end or not.</summary>
    public (int Id, string Check) BeginVideo(Account player)
    {
        if (VideosUsed(player) >= MostVideos) throw new Refusal("QUOTA");
        player.Belongings.Videos.Add(casino.Now);
        // Nobody watches two at once: a new one takes the place of one that was left.
        videos.RemoveAll(video => video.Player == player && !HasLasted(video) || video.Begun < casino.UptimeIn(-VideoHours * 3600));
        var id = casino.Shop.NextId();
        var check = Identifiers.Token();
        videos.Add(new Video(player, $"{id}_{check}", casino.Uptime));
        return (id, check);
    }

    /// <summary>Pays for a video, or has done so before: whoever asks again has missed the answer.</summary>
    /// <returns>False for one that nobody is watching; null while it can't have ended yet.</returns>
    public bool? EndVideo(string idAndCheck)
    {
        if (videos.Find(video => video.IdAndCheck == idAndCheck) is not { } video) return false;
        if (!HasLasted(video)) return null;
        if (!video.IsPaid) casino.Ledger.Give(video.Player, VideoChips, Reason.Advert);
        video.IsPaid = true;
        return true;
    }

    private bool HasLasted(Video video) => casino.Uptime >= video.Begun + TimeSpan.FromSeconds(VideoSeconds);

    /// <param name="IdAndCheck">What the video service will say when it has ended.</param>
    /// <param name="Begun">In the <see cref="Scheduler.Uptime"/>, which a set date doesn't move.</param>
    private sealed record Video(Account Player, string IdAndCheck, TimeSpan Begun)
    {
        public bool IsPaid { get; set; }
    }
}
