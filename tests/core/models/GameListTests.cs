/*
 * Checks the lobby's list of hold'em tables: adding, updating and removing rows, the events for
 * each, and the filtered and sorted view. The constructor tells the list its column names, after
 * which rows may come as plain arrays in that order or as records with named keys. The items list
 * holds the rows and items_h maps each name to its position, so the two must stay in step. Filters
 * and sorts take effect when getItems is called, which the Shown helper does for the tests.
 */
using System.Text.RegularExpressions;
using core.models.lobby;
using core.state;

namespace tests.core.models;

public class GameListTests : CoreTest
{
    /// <summary>
    /// The order has to match the arrays that Row builds, since a value finds its column only by
    /// position.
    /// </summary>
    private static readonly string[] Columns = ["iname", "ename", "plys_n", "max_plys_n", "stake_lo", "stake_hi", "normT", "privacy_level"];

    private readonly GameListHoldem list = new();
    private readonly Events events;

    public GameListTests()
    {
        list.setKeys(Columns);
        events = new Events(list);
    }

    [Fact]
    public void Many_rows_arrive_with_one_event()
    {
        // An empty batch still raises its event. In the next batch the second "a" is dropped
        // quietly, which leaves three rows, whereas a single push of a known name throws.
        list.pushMany([]);
        list.pushMany([Row("a"), Row("b"), Row("a"), Row("c")]);
        Assert.Equal(["ADD_MUL", "ADD_MUL"], events.Take());
        Assert.Equal("Iname already exists", Assert.Throws<InvalidOperationException>(() => list.push(Row("a"))).Message);
        Assert.Equal(3, list.items.Count);
    }

    [Fact]
    public void Rows_keep_their_places_when_others_go()
    {
        list.pushMany([Row("a"), Row("b"), Row("c")]);
        list.remove("a");
        // Removing an unknown name is no error and still raises DELETE. After "a" has gone, b and
        // c move up to positions 0 and 1, and clearing starts the positions again at 0.
        list.remove("nobody");
        Assert.Equal((0, 1, "c"), (list.items_h["b"], list.items_h["c"], list.getItemByIname("c").iname));
        Assert.Throws<InvalidOperationException>(() => list.getItemByIname("a"));
        list.clear();
        list.push(Row("z"));
        Assert.Equal(["ADD_MUL", "DELETE", "DELETE", "CLEAR", "ADD"], events.Take());
        Assert.Equal(0, list.items_h["z"]);
    }

    [Fact]
    public void A_row_pushed_twice_is_filled_anew()
    {
        list.pushObj(Detail("a", 1));
        // Unlike push, pushObj accepts a known name: it refills the row, so plys_n goes from 1 to
        // 4 with UPDATE and no second row.
        list.pushObj(Detail("a", 4));
        Assert.Equal(["ADD", "UPDATE"], events.Take());
        Assert.Equal(4, Assert.Single(list.items).plys_n);
    }

    [Fact]
    public void Details_update_the_row_first()
    {
        list.push(Row("a"));
        events.Clear();
        var detail = Detail("a", 2);
        detail["players"] = new List<object?>
        {
            new Record { ["hashed_id"] = "p", ["chair"] = "3", ["subscribed"] = "1",
                ["player_comment"] = new Record { ["chat_mute"] = "1", ["comment"] = "ZmlzaA==", ["color"] = "4" } },
            new Record { ["hashed_id"] = "q", ["chair"] = "x" },
        };
        detail["bimin"] = "2.5";
        // The row is refreshed before its details, so whoever handles UPDATE_INFO already sees the
        // new row.
        list.updateInfoObj(detail, true);
        Assert.Equal(["UPDATE", "UPDATE_INFO"], events.Take());
        var info = list.item.info!;
        Assert.Equal((2.5, 3, true, "fish", 4u), (info.buyin_min, info.players[0].chair, info.players[0].comment!.is_muted,
            info.players[0].comment!.note, info.players[0].comment!.color));
        // The second player came without a comment and with a chair that isn't a number; both end
        // up as null, not as an error.
        Assert.Null(info.players[1].comment);
        Assert.Null(info.players[1].chair);
    }

    [Fact]
    public void Broken_rows_do_no_harm()
    {
        // A row without a name is ignored, but one with a name and nothing else is kept.
        list.push([null, "nameless"]);
        list.push(["short"]);
        // The null doesn't wipe the name. The number 12 becomes text, "many" can't be read and
        // gives 0, and "6" is read as 6.
        list.update("short", [null, 12, "many", "6"]);
        Assert.Equal(("short", "12", 0, 6), (list.item.iname, list.item.ename, list.item.plys_n, list.item.max_plys_n));
        Assert.Single(list.items);
    }

    [Fact]
    public void Filters_compare_by_their_kind()
    {
        // The count of b is given as text but is stored as a number, so the numeric filter for "6"
        // finds both a and b.
        list.pushMany([Row("a", players: 6), Row("b", players: "6", privacy: "Public"), Row("c", players: 5)]);
        list.addFilter("plys_n", "6", FilterType.NUMERIC);
        Assert.Equal("ab", Shown());
        // Filters add up, and text is compared with its case: "Public" isn't "public", so b drops
        // out.
        list.addFilter("privacy_level", "public", FilterType.STRING);
        Assert.Equal("a", Shown());
        list.removeFilters();
        list.addFilter("ename", null, FilterType.REGEXP, new Regex("[bc]$"));
        Assert.Equal("bc", Shown());
        list.removeFilters();
        // DYNAMIC compares without turning text into a number: 6.0 equals the stored 6, but the
        // text "6" below matches no row.
        list.addFilter("plys_n", 6.0, FilterType.DYNAMIC);
        Assert.Equal("ab", Shown());
        list.removeFilters();
        list.addFilter("plys_n", "6", FilterType.DYNAMIC);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void Playable_tables_come_first_then_names_by_their_letters()
    {
        // Of 6 seats, a has none taken and c all, so only b and B are playable and come first.
        // Within each group the capital B goes before b, as letters are compared by their code.
        list.pushMany([Row("a", players: 0), Row("b", players: 2), Row("B", players: 3), Row("c", players: 6)]);
        list.addSort("playable", FilterType.BOOL, true);
        list.addSort("ename", FilterType.STRING);
        Assert.Equal("Bbac", Shown());
        list.removeSorts();
        list.addSort("ename", FilterType.REGEXP);
        // REGEXP can't order rows. addSort accepts it, and the error only comes when the rows are
        // asked for.
        Assert.Throws<InvalidOperationException>(list.getItems);
    }

    [Fact]
    public void Changed_rows_find_their_places_as_if_everything_were_sorted_again()
    {
        // The fixed seed repeats the same run, so a failure can be reproduced.
        var random = new Random(7);
        var names = Enumerable.Range(0, 300).Select(i => "t" + i).ToList();
        list.pushMany([.. names.Select(name => Row(name, players: random.Next(7), stake: random.Next(5)))]);
        list.addFilter("full", false, FilterType.BOOL);
        list.addSort("stake_lo", FilterType.NUMERIC, true);
        list.addSort("plys_n", FilterType.DYNAMIC);
        for (var i = 0; i < 400; i++)
        {
            var name = names[random.Next(names.Count)];
            if (random.Next(8) == 0)
            {
                list.remove(name);
                // The name returns at the end of the list with new values, so a position
                // remembered from before the removal would be wrong.
                list.push(Row(name, players: random.Next(7), stake: random.Next(5)));
            }
            else
            {
                list.update(name, Row(name, players: random.Next(7), stake: random.Next(5)));
            }
            // The view is read on about one step in three, so several changes can pile up before
            // the rows are put in order.
            if (random.Next(3) > 0) continue;
            var expected = list.items.Where(row => !row.full).OrderByDescending(row => row.stake_lo).ThenBy(row => row.plys_n)
                .Select(row => (row.stake_lo, row.plys_n));
            var rows = list.getItems();
            // Only the sort values are compared, because rows that tie on both may stand in any
            // order.
            Assert.Equal(expected, rows.Select(row => (row.stake_lo, row.plys_n)));
            // Emptying the result must not touch the list's own view, or the next round would come
            // up short.
            rows.Clear();
        }
    }

    [Fact]
    public void Rows_are_renamed_with_the_language()
    {
        Localization.setLocales(
            """{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[["en_US","lobby","GREEN_TABLE","Green"],["en_US","lobby","FAST","fast"]]}""");
        // A stake of 5 gives GREEN_TABLE and a normT of 8 gives FAST. ELITE has no text, so its
        // key is shown as lobby.ELITE. The other row has a name of its own, which stays as it is.
        list.push(["#7", "#7", 1, 6, 5, 10, 8]);
        list.push(["x", "Wren's", 1, 6, 5, 10, 8]);
        list.setLocales();
        Assert.Equal(["#7 Green fast lobby.ELITE", "Wren's"], list.getItems().Select(row => row.ename_l));
    }

    /// <summary>
    /// Joins the names in the order of the view, so one short text checks both which rows are left
    /// and how they are sorted.
    /// </summary>
    private string Shown() => string.Concat(list.getItems().Select(row => row.iname));

    /// <summary>
    /// Takes players as an object so that a test can pass a number or a text. The defaults make a
    /// table with 1 of 6 seats taken, which is playable.
    /// </summary>
    private static object?[] Row(string name, object? players = null, object? stake = null,
        string privacy = "public") =>
        [name, name, players ?? 1, 6, stake ?? 1, 2, 15, privacy];

    /// <summary>
    /// The key "other" isn't among the columns, so the tests also cover a record with a field the
    /// list doesn't know.
    /// </summary>
    private static Record Detail(string name, int players) =>
        new() { ["iname"] = name, ["plys_n"] = players, ["max_plys_n"] = 6, ["other"] = 1 };
}
