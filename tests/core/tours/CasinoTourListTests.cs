using core.state;
using core.tours;

namespace tests.core.tours;

public class CasinoTourListTests
{
    private readonly Events events = Fresh();

    [Fact]
    public void Open_runs_come_first_and_details_replace_their_row()
    {
        CasinoTourList.setListData("slot*", [Run("daily", "1", 100), Run("daily", "0", 300), Run("weekly", "0", 200)]);
        Assert.Equal([200, 300, 100], CasinoTourList.getListByTemplName("weekly").Select(run => run.Number("start_date")));
        Assert.Equal([100, 300, 200], CasinoTourList.list_h["slot*"].Select(run => run.Number("start_date")));

        CasinoTourList.setInfoData(Record.Parse("""
            {"templ_name":"daily","is_closed":"0","start_unx":"300","fee":"250.5","games":["slot_a"],"chip_prizes":["1000","500"],
             "prizes":[{"name":"p","place":"1","desc":{"en_US":"A hat"}}],
             "ranked_players":[{"hashed_id":"a","points":"3"},{"hashed_id":"b","points":"2"},{"hashed_id":"c","points":"1"}]}
            """));
        var info = CasinoTourList.getInfoByTemplName("daily", false);
        Assert.Same(info, CasinoTourList.getListByGameName("slot*")[1]);
        Assert.Same(info, events.Data);
        Assert.Equal(["A hat", "", ""], info.Records("ranked_players").Select(player => player["prize"]));
        Assert.Equal([1000, 500, 0], info.Records("ranked_players").Select(player => player.Number("prize_chips")));
        Assert.Equal(["ADD_MUL", "UPDATE"], events.Names);
    }

    [Fact]
    public void A_run_that_is_no_longer_listed_keeps_its_record_and_takes_no_others_place()
    {
        CasinoTourList.setListData("slot*", [Run("daily", "0", 1), Run("weekly", "0", 2)]);
        CasinoTourList.setListData("slot*", [Run("daily", "0", 1), Run("monthly", "0", 3)]);
        CasinoTourList.setInfoData(Run("weekly", "0", 4));
        Assert.Equal(4.0, CasinoTourList.getInfoByTemplName("weekly", false)["start_date"]);
        Assert.Equal(["daily", "monthly"], CasinoTourList.getListByGameName("slot*").Select(run => run["templ_name"]));

        Assert.Throws<InvalidOperationException>(() => CasinoTourList.setInfoData(Run("yearly", "0", 4)));
        Assert.Throws<InvalidOperationException>(() => CasinoTourList.getListByGameName("roulette*"));
        CasinoTourList.clear();
        Assert.Throws<InvalidOperationException>(() => CasinoTourList.getListByTemplName("daily"));
    }

    [Theory]
    [InlineData(100, 200)]
    [InlineData(200, 100)]
    public void Several_past_runs_of_one_tournament_are_each_shown_once(int first, int second)
    {
        CasinoTourList.setListData("slot*", [Run("daily", "1", first), Run("daily", "1", second), Run("daily", "0", 300)]);
        Assert.Equal([300, 100, 200], CasinoTourList.getListByGameName("slot*").Select(run => run.Number("start_date")));
        CasinoTourList.setInfoData(Run("daily", "1", 200));
        Assert.Equal([300, 100, 200], CasinoTourList.getListByGameName("slot*").Select(run => run.Number("start_date")));
    }

    [Fact]
    public void Members_are_read_by_their_kind()
    {
        var run = CasinoTourList.parseListItem(Record.Parse("""
            {"templ_name":"t","is_closed":1,"is_registered":"1","games_n":"none","prizes_n":"3","end_unx":"soon","image_url":"http://i",
            "banner_url":{"en_US":"http://b"}}
            """));
        Assert.Equal((false, true, null, 3, 0.0), (run["is_closed"], run["is_registered"], run["games_n"], run["prizes_n"], run["end_date"]));
        Assert.Equal(("http://i", null, null), (run["img_url_str"], run["img_url_locale"], run["banner_url_str"]));
        Assert.Equal("http://b", Localization.getLocaleObjectValue((LocaleReference?)run["banner_url_locale"]));
    }

    private static Events Fresh()
    {
        CoreState.Reset();
        return new Events(typeof(CasinoTourList));
    }

    private static Record Run(string template, string closed, int start) =>
        new() { ["templ_name"] = template, ["is_closed"] = closed, ["start_unx"] = start };
}
