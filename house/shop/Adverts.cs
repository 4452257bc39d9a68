namespace house.shop;

/// <summary>The house's promotions, and the videos that it pays chips for.</summary>
public sealed class Adverts(Casino casino)
{
    public const int VideoChips = 500, VideoHours = 24, MostVideos = 5;

    /// <summary>Each is named after its drawing.</summary>
    public static readonly (string Name, string Link, int Weight)[] Promotions =
    [
        ("points", "client://bonus_shop", 3),
        ("tournaments", "client://lobby/tpoker_holdem_tour", 3),
        ("vip", "client://buy_vip", 2),
        ("chips", "client://buy_chips", 2),
    ];

    // What the video service will say when a player's video has ended; a new one takes the old one's place.
    private readonly Dictionary<Account, string> watching = [];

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
        var id = casino.Shop.NextId();
        var check = Identifiers.Token();
        watching[player] = $"{id}_{check}";
        return (id, check);
    }

    /// <summary>Pays for a video, once; false for one that nobody is watching.</summary>
    public bool EndVideo(string idAndCheck)
    {
        if (watching.FirstOrDefault(entry => entry.Value == idAndCheck).Key is not { } player) return false;
        watching.Remove(player);
        casino.Ledger.Give(player, VideoChips, Reason.Advert);
        return true;
    }
}
