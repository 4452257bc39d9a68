using core.models.lobby;

namespace client.lobby.tables;

/// <summary>What there is to know about a table before one joins it.</summary>
public sealed class PokerInfoWindow : TableDetailWindow
{
    private const float PairWidth = 404, PairHeight = 47, Between = 56;

    /// <summary>The table; set both before the window is shown.</summary>
    public static string manager = "", iname = "";

    protected override string Table => iname;

    public override void OnActivated()
    {
        base.OnActivated();
        Follow();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        if (StopFollowing()) Requests.Api.unsubscribeInfo();
    }

    protected override void Tell(GameListItemHoldem row, ExtInfo info)
    {
        AddItem("DETAIL_NORMT", Seconds(row.normT));
        AddItem("DETAIL_STAT_AVGPOT", double.IsNaN(row.stat_avgpot_n) ? "-" : row.stat_avgpot_n.MoneyFormat());
        AddItem("DETAIL_BB", info.bblind.MoneyFormat());
        AddItem("DETAIL_STAT_PPFP", row.stat_ppfp is null or "" or "-" ? "-" : row.stat_ppfp + "%");
        AddItem("DETAIL_STAT_HPH", row.stat_hph ?? "-");
        AddItem("DETAIL_BIMAX", info.buyin_max.MoneyFormat());
        AddItem("DETAIL_BIMIN", info.buyin_min.MoneyFormat());
        AddItem("DETAIL_SL_EF", Limit(row.sl_ef));
        AddItem("DETAIL_SL_RN", Limit(row.sl_rn));
        AddItem("DETAIL_ENAME", row.ename ?? "");
        AddItem("DETAIL_PLYS_N", Values.Text(row.plys_n));
        AddItem("DETAIL_PLYS_SATOUT_N", Values.Text(info.plys_satout_n));
        AddItem("DETAIL_PLYS_PLAYING_N", Values.Text(info.plys_playing_n));
        AddItem("DETAIL_POOLT", Seconds(info.poolT));
        AddItem("DETAIL_MAX_PLYS_N", row.seats ?? "");
        AddItem("DETAIL_SB", info.sblind.MoneyFormat());
        AddItem("DETAIL_SPECTS_N", Values.Text(info.spects_n));
        AddItem("DETAIL_PRIVACY_LEVEL", Localized.Get("lobby", row.privacy_level?.ToUpperInvariant() ?? ""));
    }

    /// <summary>Appends a line: what it is, and its value.</summary>
    public void AddItem(string keyword, string? value)
    {
        var label = Kit.Line().In(Look.Mist).Key("lobby", keyword);
        var amount = Kit.Amount(value ?? "", 21).In(Look.Ivory);
        amount.FitInto(PairWidth / 2, 21);
        ListContent.Holding(Box(label.At(Edge.Left), amount.At(Edge.Right), Kit.Rule().Size(PairWidth, 1).At(Edge.Bottom)));
    }

    protected override void StartDataRequest()
    {
        Clear();
        Requests.Api.subscribeInfo(manager, iname);
    }

    protected override void Build()
    {
        ID = WindowID.PokerInfo;
        (HeaderSettings.Icon, HeaderSettings.IsMenuButtonVisible) = ("icons/info", true);
        ListContent = Grid(2, PairWidth, PairHeight, 0).Align(Edge.TopLeft);
        ListContent.Get<Grid>()!.Gap = new Vector2(Between, 0);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("lobby", "DETAIL_TITLE"), ListContent, 960));
    }

    private static string Seconds(int count) =>
        Localized.Get("lobby", "SEC", new LParams { ["count"] = count });

    private static string Limit(string? limit) =>
        limit is null or "-" ? Localized.Get("lobby", "NONE") : limit;
}
