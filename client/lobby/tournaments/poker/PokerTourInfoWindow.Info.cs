using client.shell.utils;
using core.tours;

namespace client.lobby.tournaments.poker;

// The first tab: picture, description, the three large figures, and the facts.
public sealed partial class PokerTourInfoWindow
{
    // The addresses of the banner and of the smaller picture that are shown.
    private (string Banner, string Image) pictures;

    public void ViewInfo()
    {
        if (ShowPanel(TourInfoPanel)) pictures = default;
        RefreshInfo();
    }

    public void RefreshInfo()
    {
        Banner.Name(data.LocalizedName);
        LoadInfoImage();
        InfoDescription.Text = data.description?.Text("long") ?? "";
        var needed = data is { min_players_n: 0, is_scheduled: false } ? data.seats_n : data.min_players_n;
        InfoPlayersText.Text = TourTexts.Number(data.registered_players_n) + "/" + TourTexts.Number(needed);
        var pool = Math.Max(data.current_prize_pool, data.guaranteed_prize_pool);
        InfoPrizePoolText.Show(pool > 0).Text = pool.WholeChips();
        InfoPrizePoolLabel.Show(pool > 0);
        InfoBuyinCoins.Show(data.entry_fee is not { is_xp: true });
        InfoBuyinXP.Show(data.entry_fee is { is_xp: true });
        InfoBuyInText.Text = TourTexts.Fee(data.entry_fee);
        Layout.Now();
        FitFigures();
        InfoContainer.DestroyChildren();
        foreach (var (key, value) in Facts()) AddInfo(TourTexts.Of(key), value);
    }

    public void AddInfo(string key, string value) => InfoContainer.Holding(new InfoRow().Put(key, value));

    /// <summary>Shows the banner; without one, or when it fails, the smaller picture.</summary>
    public void LoadInfoImage()
    {
        var banner = data.desc_banner_url_str != ""
            ? data.desc_banner_url_str
            : data.desc_banner_url_locale?.Text() ?? "";
        var image = data.desc_img_url_str != ""
            ? data.desc_img_url_str
            : data.desc_img_url_locale?.Text() ?? "";
        // Most updates bring the same ones.
        if (pictures == (banner, image)) return;
        pictures = (banner, image);
        Banner.HidePicture();
        if (banner == "") LoadImage();
        else Banner.Load(banner, error =>
        {
            Log.Error($"Invalid tournament banner!\nURL: {banner}\nError: {error}");
            LoadImage();
        });

        void LoadImage()
        {
            if (image == "") TryAgainLater();
            else Banner.Load(image, error =>
            {
                Log.Error($"Unable to download image!\nURL: {image}\nError: {error}");
                TryAgainLater();
            });
        }

        // With the next news of the tournament.
        void TryAgainLater() => pictures = default;
    }

    private IEnumerable<(string Key, string Value)> Facts()
    {
        if (data.is_completed)
        {
            yield return ("STARTED", TourTexts.Date(data.start_date));
            yield return ("ENDED", TourTexts.Date(data.end_date));
        }
        else if (data is { is_scheduled: true, start_date: not null })
            yield return (data.state == HoldemTourState.PLAYING ? "STARTED" : "TOURNAMENT_WILL_START", TourTexts.Date(data.start_date));
        yield return ("TYPE", TourTexts.Of(data.speed_type.getTag()));
        if (data.reg_date != null)
            yield return ("TOURNAMENT_REGISTRATION_STARTS", TourTexts.Date(data.reg_date));
        yield return ("SEATS", TourTexts.Number(data.seats_n));
        if (string.Join('\n', Requirements()) is { Length: > 0 } requirements)
            yield return ("REQUIREMENTS", requirements);
        yield return ("TIME_BANK", TourTexts.Counted("SEC", data.normal_time_secs));
        yield return ("BET_LEVEL_TIME", TourTexts.Counted("SEC", data.bet_level_time_secs));
    }

    private IEnumerable<string> Requirements()
    {
        if (data.entry_fee is { is_xp: true } fee)
            yield return TourTexts.Counted("BONUS_POINTS_REQ", (fee.house_fee + fee.prize_pool).MoneyFormat(false));
        if (data.for_subscribers) yield return TourTexts.Of("VIP_MEMBERSHIP_REQ");
        if (data.min_reg_age_days > 0)
            yield return TourTexts.Counted("VETERAN_REQ", StringUtils.GetExactTimeLeft(data.min_reg_age_days));
        if (data.rounds_n_limit is { min: > 0 and var fewest })
            yield return TourTexts.Counted("STAT_ROUNDS_MIN_REQ", fewest);
        if (data.rounds_n_limit is { max: > 0 and var most })
            yield return TourTexts.Counted("STAT_ROUNDS_MAX_REQ", most);
        if (data.efficiency_limit is { min: (< 0 or > 0) and var lowest })
            yield return TourTexts.Counted("STAT_EFF_MIN_REQ", lowest);
        if (data.efficiency_limit is { max: (< 0 or > 0) and var highest })
            yield return TourTexts.Counted("STAT_EFF_MAX_REQ", highest);
    }
}
