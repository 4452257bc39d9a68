/*
 * Drives the static tournament list in HoldemTourList and reads back what became of the records.
 * They go in either in bulk, by clear, setListData for the finished and the open ones, and then
 * onAddMul, or singly by onAdd, onUpdate, onUpdateCompleted and onDelete. Other tests hand one
 * JSON record to parseListItem and look at the typed item it returns. List and core state are
 * shared by the whole process, so each test begins with a reset and an event recorder of its own.
 */
using System.IO.Compression;
using System.Text;
using core.runtime;
using core.state;
using core.tours;

namespace tests.core.tours;

public class HoldemTourListTests
{
    /// <summary>
    /// xunit makes a new instance for each test, so this initializer resets the state before any
    /// test body runs.
    /// </summary>
    private readonly Events events = Fresh();

    [Fact]
    public void A_full_load_leaves_out_what_never_was_and_what_cant_be_read()
    {
        // Swallows whatever is logged while the unreadable records are loaded.
        CoreLog.Sink = (_, _, _) => { };
        HoldemTourList.clear();
        HoldemTourList.setListData(true, [Tour("done", "COMPLETED"), Tour("dead", "ABORTED")]);
        // Only a and b may stay: off is cancelled, odd has an unknown state, and log has a
        // short_log that can't be read. That b comes last shows that a bad record doesn't end the
        // load.
        HoldemTourList.setListData(false, [Tour("a"), Tour("off", "CANCELLED"), Tour("odd", "NO_SUCH_STATE"),
            Record.Parse("""{"iname":"log","state":"PLAYING","short_log":"bm90IHppcHBlZCBhdCBhbGw="}"""), Tour("b")]);
        HoldemTourList.onAddMul();

        // The stored list keeps the order of loading, with done first, while getListItems puts the
        // completed tournament last.
        Assert.Equal(["done", "a", "b"], HoldemTourList.list_h["SCHEDULED"].Select(Name));
        Assert.Equal(["a", "b", "done"], HoldemTourList.getListItems(true).Select(Name));
        Assert.Equal(["CLEAR", "ADD_MUL"], events.Names);
        // The index counts in the sorted list: a stands second in list_h but first in
        // getListItems, hence 0. In the list that isn't scheduled it is not found, hence -1.
        Assert.Equal((0, -1), (HoldemTourList.getItemIdxByIname("a", true), HoldemTourList.getItemIdxByIname("a", false)));
    }

    [Fact]
    public void Places_stay_right_when_tournaments_change_their_list_or_go()
    {
        Load("a", "b", "c");
        // Takes a from the front of its list, so that the places of b and c behind it must move
        // up.
        HoldemTourList.onUpdate(Record.Parse("""{"iname":"a","is_scheduled":"0"}"""));
        // A tournament that is already listed stays when it is aborted, though a load would have
        // left it out.
        HoldemTourList.onUpdate(Record.Parse("""{"iname":"c","state":"ABORTED"}"""));
        HoldemTourList.onDelete("b");
        // The second delete finds nothing and raises no event.
        HoldemTourList.onDelete("b");
        // An unknown tournament is added by an update, as e is, but not if it is cancelled.
        HoldemTourList.onUpdate(Tour("d", "CANCELLED"));
        HoldemTourList.onUpdate(Tour("e"));

        Assert.Equal(["a"], HoldemTourList.list_h["SITNGO"].Select(Name));
        Assert.Equal(["c", "e"], HoldemTourList.list_h["SCHEDULED"].Select(Name));
        // A lookup by name would give a neighbour's record if its place had not followed the moves
        // above.
        foreach (var name in (string[])["a", "c", "e"])
            Assert.Equal(name, Name(HoldemTourList.getDetailByIname(name)));
        // Load raised the two events that are skipped. The second delete of b and the cancelled d
        // add none, which leaves a, c, b and e.
        Assert.Equal(["UPDATE", "UPDATE", "DELETE", "UPDATE"], events.Names.Skip(2));
        Assert.Throws<InvalidOperationException>(() => HoldemTourList.getDetailByIname("b"));
    }

    [Fact]
    public void An_update_keeps_what_it_doesnt_say_but_no_old_players()
    {
        HoldemTourList.clear();
        HoldemTourList.onAdd(Record.Parse("""
            {"iname":"a","is_scheduled":"1","state":"REGISTERING","bet_level":"1","priority":2,"start_date":"2025-05-01 12:00:00",
             "entry_fee":{"is_xp":"0","prize_pool":"100","house_fee":"10"},"description":{"en_US":{"short":"Sunday"}},"player_registered":true,
             "bet_level_time_secs":300,"normal_time_secs":8,"registered_players_header":["hashed_id"],"registered_players":[["x"]],
             "special_prizes":{"car":{"image_url":"i","click_url":"c","description":{"en_US":"A car"}}}}
            """));
        // Names only two fields; everything else asserted below has to come from the first record
        // or be dropped.
        HoldemTourList.onUpdate(Record.Parse("""{"iname":"a","bet_level":"2","payout_struct":[["5000",null,"car"]]}"""));

        var item = HoldemTourList.getDetailByIname("a");
        // Values are converted from text: "2" becomes an int, "10" a double and the date a
        // DateTime. Only the level is from the update.
        Assert.Equal((2, 10.0, new DateTime(2025, 5, 1, 12, 0, 0)), (item["bet_level"], item.Nested("entry_fee")!["house_fee"], item["start_date"]));
        Assert.Equal("Sunday", Localization.getLocaleObjectValue(item["description"] as LocaleReference, "short"));
        // Levels of 300 seconds with 8 to think make TURBO, worked out from fields the update
        // didn't repeat. The registration, in contrast, falls back to false when it isn't
        // repeated.
        Assert.Equal((TableSpeedType.TURBO, HoldemTourColor.RED, false),
            (item["speed_type"], HoldemTourList.getTourColor(item), item["player_registered"]));
        Assert.Null(item["registered_players"]);
        // The row names car, which only the first record described. The row has no prize, although
        // the merged item still holds car.
        Assert.Null(item.Records("payout_items").Single()["spec_prize"]);
        Assert.NotNull(item.Nested("special_prizes")!.Nested("car"));
    }

    [Fact]
    public void Each_log_is_read_once_until_the_tournament_is_over()
    {
        Load("a");
        HoldemTourList.onUpdate(new Record { ["iname"] = "a", ["short_log"] = Zipped("""{"seats_n":6}""") });
        // The short log was read before, so its 9 is ignored and seats_n stays 6. The long log is
        // new and is read.
        HoldemTourList.onUpdate(
            new Record { ["iname"] = "a", ["short_log"] = Zipped("""{"seats_n":9}"""), ["long_log"] = Zipped("""{"max_players_n":50}""") });
        Assert.Equal((6, 50), (HoldemTourList.getDetailByIname("a")["seats_n"], HoldemTourList.getDetailByIname("a")["max_players_n"]));

        // Completion has the short log read once more, so 9 now replaces 6.
        HoldemTourList.onUpdateCompleted(new Record { ["iname"] = "a", ["state"] = "COMPLETED", ["short_log"] = Zipped("""{"seats_n":9}""") });
        HoldemTourList.onUpdateCompleted(new Record { ["iname"] = "unknown", ["state"] = "COMPLETED" });
        var item = HoldemTourList.getDetailByIname("a");
        Assert.Equal((9, true, HoldemTourColor.GREY), (item["seats_n"], item["is_completed"], HoldemTourList.getTourColor(item)));
        Assert.Equal(true, events.Data!["complete"]);
        // The completed tournament that nobody knew has not been added.
        Assert.Single(HoldemTourList.list_iname_h);
    }

    [Fact]
    public void A_new_tournament_takes_nothing_over_from_an_earlier_one_of_its_name()
    {
        HoldemTourList.clear();
        HoldemTourList.onAdd(Record.Parse($$"""{"iname":"a","end_date":"2025-05-01 12:00:00","long_log":"{{Zipped("""{"seats_n":6}""")}}"}"""));
        // Adding under a known name replaces the item: end_date is gone instead of merged, and the
        // long log is read although the earlier item had already had one.
        HoldemTourList.onAdd(Record.Parse($$"""{"iname":"a","long_log":"{{Zipped("""{"seats_n":9}""")}}"}"""));
        var item = HoldemTourList.getDetailByIname("a");
        Assert.Equal((null, 9), (item["end_date"], item["seats_n"]));
        // Without is_scheduled the item is in the other list, and only once.
        Assert.Equal("a", Name(Assert.Single(HoldemTourList.getListItems(false))));

        events.Clear();
        // A cancelled newcomer doesn't replace the item, and nothing is announced.
        HoldemTourList.onAdd(Tour("a", "CANCELLED"));
        Assert.Same(item, HoldemTourList.getDetailByIname("a"));
        Assert.Empty(events);
    }

    [Fact]
    public void Lists_are_sorted_whatever_they_lack()
    {
        // Some start dates and some missing fees: no total order, which the usual sort answers with an error.
        HoldemTourList.clear();
        // The fixed seed gives the same mixture in every run.
        var random = new Random(7);
        for (var i = 0; i < 200; i++)
        {
            var tour = Tour("t" + i.ToString("000"));
            if (random.Next(2) == 0) tour["start_date"] = $"2025-05-0{random.Next(1, 9)} 12:00:00";
            if (random.Next(2) == 0)
                tour["entry_fee"] = new Record { ["house_fee"] = random.Next(2) == 0 ? "x" : random.Next(5) };
            HoldemTourList.onAdd(tour);
        }
        // Sorting must neither lose nor double an item.
        Assert.Equal(200, HoldemTourList.getListItems(true).Distinct().Count());

        HoldemTourList.clear();
        foreach (var (name, fee) in (ReadOnlySpan<(string, int)>)[("b", 20), ("c", 10), ("a", 20)])
        {
            var tour = Tour(name);
            tour["entry_fee"] = new Record { ["house_fee"] = fee };
            HoldemTourList.onAdd(tour);
        }
        // The lowest fee, 10, comes first. Of the two with 20, a precedes b although b was added
        // earlier.
        Assert.Equal(["c", "a", "b"], HoldemTourList.getListItems(true).Select(Name));
    }

    [Fact]
    public void Prizes_stand_in_one_cell_of_a_winners_row()
    {
        // Seven columns face five cells: the three prize columns share the fourth cell, a list of
        // three, and date takes the fifth.
        var item = Parse("""
            {"special_prizes":{"car":{"image_url":"i","click_url":"c"}},"satellite_iname_info":[["big",{"en_US":"Old"}],["big",{"en_US":"Big one"}]],
             "winners_header":["hashed_id","display_name","avatar_url","prize.chips","prize.satellite","prize.special","date"],
             "winners":[["x","Wren","a",["5000","big","car"],"2025-05-01 12:00:00"],["y","Finch","b",null,"2025-05-01 11:00:00"]]}
            """);
        var winners = item.Records("winners").ToList();
        var payout = winners[0].Nested("payout")!;
        Assert.Equal((5000.0, "big", "i"), (payout["chips"], payout["satellite_iname"], payout.Nested("spec_prize")!["image_url"]));
        // Of two entries for big, the later one gives the name.
        Assert.Equal("Big one", Localization.getLocaleObjectValue((LocaleReference?)payout["satellite_name"]));
        Assert.Equal(new DateTime(2025, 5, 1, 11, 0, 0), winners[1]["date"]);
        // A null prize cell still yields a payout, with zero chips and an empty name, and the date
        // after it keeps its column.
        Assert.Equal((0.0, ""), (winners[1].Nested("payout")!["chips"], winners[1].Nested("payout")!["satellite_iname"]));
    }

    [Fact]
    public void Column_tables_bear_missing_columns_and_cells()
    {
        var item = Parse("""
            {"bet_level_struct_header":["sb","break_secs","sb"],"bet_level_struct":[["x","120",7],["5"]],
             "losers_header":["display_name"],"losers":[["Finch"]],"fallout_players":[["z"]]}
            """);
        var levels = item.Records("bet_levels").ToList();
        // The first of the two sb columns counts, so "x" gives NaN and the 7 is not used. The ante
        // has no column and is 0.
        Assert.Equal((double.NaN, 120, 0.0), (levels[0]["sblind"], levels[0]["break_secs"], levels[0]["ante"]));
        Assert.Equal((5.0, 0), (levels[1]["sblind"], levels[1]["break_secs"]));
        var loser = item.Records("losers").Single();
        Assert.Equal(("Finch", "", null), (loser["name"], loser["id"], loser["date"]));
        // Rows without any header can't be assigned to fields and yield null.
        Assert.Null(item["fallout_players"]);
    }

    [Fact]
    public void Standings_show_the_rich_first_and_pay_the_fallen_by_their_place()
    {
        const string tables = """
            "tables_header":["iname","players_n"],"tables":[["t1","2"],["t2","?"]],
            "ingame_players_header":["hashed_id","chips","table_iname"],"ingame_players":[["a","500","t1"],["b","2000","t1"],["c","800",
            "t2"],["d","1","t3"]],
            "fallout_players_header":["hashed_id"],"fallout_players":[["first"],["second"]],"payout_struct":[["9"],["8"],["7"],["6"]]
            """;
        var players = HoldemTourList.getListItemPlayers(Parse($$"""{"state":"PLAYING",{{tables}}}"""));
        // Players still in the game are ordered by chips, 2000, 800, 500, and d is left out
        // because t3 is not among the tables. The fallen follow with the last one out first.
        Assert.Equal(["b", "c", "a", "second", "first"], players.Select(player => player["id"]));
        // Three are left in the game, so second takes place 4 and the fourth payout, 6. Place 5
        // has no payout, and those still playing have none yet.
        Assert.Equal([null, null, null, 6.0, null], players.Select(player => player.Nested("payout")?["chips"]));
        Assert.Equal(("t2", null), (players[1].Nested("table")!["iname"], players[1].Nested("table")!["num_players"]));

        var over = Parse(
            """{"state":"CRASHED","winners_header":["hashed_id"],"winners":[["w"]],"losers_header":["hashed_id"],"losers":[["l"],["m"]]}""");
        // Once it is over, the winners come before the losers, both in their given order.
        Assert.Equal(["w", "l", "m"], HoldemTourList.getListItemPlayers(over).Select(player => player["id"]));
        Assert.Empty(HoldemTourList.getListItemPlayers(Parse("""{"state":"ANNOUNCED"}""")));
    }

    /// <summary>
    /// At 8 seconds to think, 300 is still TURBO and 301 is not. At 9 even the shortest levels are
    /// NORMAL. Zeros count as fast, not as missing.
    /// </summary>
    [Theory]
    [InlineData(180, 8, TableSpeedType.SUPER)]
    [InlineData(300, 8, TableSpeedType.TURBO)]
    [InlineData(301, 8, TableSpeedType.NORMAL)]
    [InlineData(180, 9, TableSpeedType.NORMAL)]
    [InlineData(0, 0, TableSpeedType.SUPER)]
    public void The_speed_follows_from_the_levels_and_the_thinking_time(int level, int thinking, TableSpeedType speed) =>
        Assert.Equal(speed, HoldemTourList.getSpeedType(new Record { ["bet_level_time_secs"] = level, ["normal_time_secs"] = thinking }));

    private static Events Fresh()
    {
        CoreState.Reset();
        return new Events(typeof(HoldemTourList));
    }

    /// <summary>
    /// Raises CLEAR and ADD_MUL, which tests that count events have to skip.
    /// </summary>
    private static void Load(params string[] names)
    {
        HoldemTourList.clear();
        // The lambda is needed: a method with an optional parameter doesn't convert to the
        // delegate Select wants.
        HoldemTourList.setListData(false, names.Select(name => Tour(name)));
        HoldemTourList.onAddMul();
    }

    private static Record Parse(string json) => HoldemTourList.parseListItem(false, Record.Parse(json));

    private static Record Tour(string iname, string state = "REGISTERING") =>
        new() { ["iname"] = iname, ["is_scheduled"] = "1", ["state"] = state };

    private static string? Name(Record item) => item.Text("iname");

    /// <summary>
    /// Builds a log as the list reads it: four bytes, then a zlib stream, all in Base64.
    /// </summary>
    private static string Zipped(string json)
    {
        var bytes = new MemoryStream();
        bytes.Write([0, 0, 0, 0]);
        // The stream must be closed before the bytes are taken, because closing writes the rest of
        // the data. ToArray still works on the closed MemoryStream.
        using (var zlib = new ZLibStream(bytes, CompressionLevel.Fastest)) zlib.Write(Encoding.UTF8.GetBytes(json));
        return Convert.ToBase64String(bytes.ToArray());
    }
}
