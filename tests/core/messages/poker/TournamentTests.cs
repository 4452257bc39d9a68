/*
 * Checks what tournament messages do to the list of tournaments, to the tables of a tournament and
 * to the delivery items for prizes. The constructor puts one tournament into the list before each
 * test, next to the open table that the fixture provides. Messages come from three kinds of
 * sender, the list, the tournament and a single table, and the sender decides whom they reach.
 * Winners, open games and the list are static state, so they are read through their classes and
 * not through the table alone.
 */
using core.models.poker;
using core.state;
using core.tours;

namespace tests.core.messages.poker;

public class TournamentTests
{
    /// <summary>
    /// The tables' names begin with the tournament's name, so a message from the tournament and one
    /// from a table differ in their sender by the last part only.
    /// </summary>
    private const string List = "tpoker_holdem_tour", Tour = "/house/poker/tpoker_holdem_nl_tour/20", First = Tour + "/1", Second = Tour + "/2";

    private readonly PokerTable poker = new(First, Tour);

    public TournamentTests()
    {
        Json(List, "SUBSCRIBE_TOURNAMENT_LIST_ACK", $$"""
            {"subscribed":"1","completed_tournament_list":[],"tournament_list":[
             {"iname":"{{Tour}}","is_scheduled":"1","state":"REGISTERING","start_date":"2025-05-01 12:00:00",
             "description":{"en_US":{"short":"Sunday"} } }]}
            """);
        // Drops the requests sent during the set-up.
        _ = poker.Server.Sent;
    }

    [Fact]
    public void A_confirmed_registration_marks_the_tournament_and_nothing_else()
    {
        // Copied before the message, since the entry in the list is the one that gets changed.
        // Adding the single expected field to the copy then shows that nothing else was touched.
        var before = HoldemTourList.getDetailByIname(Tour).Copy();
        var events = new Events(typeof(HoldemTourList));
        poker.Server.Says($"@{Tour}|CA_MSG_REGISTER_ACK");

        before["player_registered"] = true;
        Assert.Equal(before.ToJson(), HoldemTourList.getDetailByIname(Tour).ToJson());
        Assert.Equal("UPDATE", events.Names.Single());
        Assert.Equal($$"""{"iname":"{{Tour}}","complete":false}""", events.Data!.ToJson());
    }

    [Fact]
    public void Looking_at_a_finished_tournament_leaves_it_finished()
    {
        Json(List, "NEW_COMPLETED_TOURNAMENT_LIST_ITEM", $$"""{"iname":"{{Tour}}","state":"COMPLETED"}""");
        // The details come without a state. They must be merged into the finished entry, where
        // seats_n "9" becomes the number 9, and must not make it look open again.
        Json(List, "GET_COMPLETED_TOURNAMENT_INFO_ACK", $$"""{"iname":"{{Tour}}","seats_n":"9"}""");
        var item = HoldemTourList.getDetailByIname(Tour);
        Assert.Equal((true, 9, Tour), (item["is_completed"], item["seats_n"], poker.Server.Api.scbd_info));

        // Takes things back one by one: first the tournament being looked at, then its entry, then
        // the subscription to the list.
        Json(List, "SUBSCRIBE_TOURNAMENT_INFO_ACK", """{"subscribed":"0"}""");
        Json(List, "UPDATE_TOURNAMENT_LIST_ITEM", $$"""{"action":"DELETE","iname":"{{Tour}}"}""");
        Json(List, "SUBSCRIBE_TOURNAMENT_LIST_ACK", """{"subscribed":"0"}""");
        Assert.Equal(("", false, 0),
            (poker.Server.Api.scbd_info, HoldemTourList.is_subscribed, HoldemTourList.list_iname_h.Count));
    }

    [Fact]
    public void What_the_tournament_says_holds_for_all_its_open_tables()
    {
        GameManager.addGame(new TexasHoldem { iname = Second, tour_manager = Tour });
        // The manager's name here is the tournament's with a 0 added, so it begins with the same
        // text. Comparing only the beginning would wrongly draw this table in; its state must stay
        // NONE.
        GameManager.addGame(new TexasHoldem { iname = "other", tour_manager = Tour + "0" });
        TexasHoldem[] tables = [.. GameManager.open_games.Cast<TexasHoldem>()];
        Assert.Equal(Tour, poker.Table.tour_manager);

        poker.Server.Says($"@{Tour}|CA_MSG_WARMUP|30");
        Assert.Equal([TournamentState.WARMUP, TournamentState.WARMUP, TournamentState.NONE], tables.Select(table => table.tour_state));
        Assert.Equal([true, true, false], tables.Select(table => table.tour_timer.running));
        poker.Server.Says($"@{Tour}|CA_MSG_START_BREAK|60");
        poker.Server.Says($"@{Tour}|CA_MSG_END_BREAK");
        // The end of a break stops the clock but leaves the state at BREAK.
        Assert.Equal((TournamentState.BREAK, false), (tables[1].tour_state, tables[1].tour_timer.running));
        // Sent by the first table and not by the tournament. The current level's 300 seconds go to
        // the timer, while the next big blind and the next break are kept for display.
        poker.Json("BET_LEVEL_PARAMS", """{"bet_level_end_secs":"300","next_break_duration_secs":"120","next":{"sb":"50","bb":"100","ante":"10"}}""");
        Assert.Equal((300, 100, 120), (tables[0].tour_timer.total, tables[0].tour_next_bblind, tables[0].tour_next_break_duration_secs));
        poker.Table.controlpanel.in_im_back_state = true;
        poker.Server.Says($"@{Tour}|CA_MSG_TOURNAMENT_END");
        // Comes after the end of the tournament. The table's END state can still be read
        // afterwards.
        poker.Says("QUIT_GAME_ACK");
        Assert.Equal((TournamentState.END, false), (poker.Table.tour_state, poker.Table.controlpanel.in_im_back_state));
    }

    [Fact]
    public void Falling_out_is_told_at_the_table_and_remembered_under_the_tournaments_name()
    {
        var events = new Events(poker.Table);
        // Somebody else falls out: no event at the table, but the player is remembered among the
        // winners.
        Json(Tour, "PLAYER_FELL_OUT", """{"hashed_id":"x","display_name":"Finch","avatar_url":"","place":"5"}""");
        Assert.Empty(events);
        Json(Tour, "PLAYER_FELL_OUT", $$"""
            {"hashed_id":"{{PokerTable.Me}}","display_name":"You","avatar_url":"","place":"4","prize":{"chips":"500","satellite":"big",
            "special":"car"},
             "satellite_iname_info":[["big",{"en_US":"Big one"}]],"special_prize":{"image_url":"i","description":{"en_US":"A car"},"click_url":"c"} }
            """);
        Assert.Equal("TOUR_FELL_OUT", events.Names.Single());
        var payout = events.Data!.Nested("payout")!;
        Assert.Equal((500.0, "big", "i"), (payout["chips"], payout["satellite_iname"], payout.Nested("spec_prize")!["image_url"]));
        // The later message stands first, which here is also the better place, 4 before 5.
        Assert.Equal(["You", "Finch"], TexasHoldem.get_tour_winners(poker.Table.tour_manager)!.Select(player => player["name"]));
    }

    /// <summary>
    /// A reconnect continues the same run: Wren and we stay in the list, and our repeated result
    /// does not count twice, so 2. A new login, a warm-up, a start or a snapshot in warm-up begins
    /// a new run, which drops the old winners and leaves the 1 told after it.
    /// </summary>
    [Theory]
    [InlineData("@auth|CA_MSG_RECONNECT_ACK|session", 2)]
    [InlineData($"@auth|CA_MSG_LOGIN_ACK|{PokerTable.Me}|You|||||||1", 1)]
    [InlineData($"@{Tour}|CA_MSG_WARMUP|30", 1)]
    [InlineData($"@{Tour}|CA_MSG_TOURNAMENT_START", 1)]
    [InlineData($$"""{"__mod":"{{First}}","__cmd":"CA_MSG_GAME_STATE","players":[],"in_warmup":"1"}""", 1)]
    public void The_next_run_of_a_name_has_its_own_result_and_its_own_winners(string between, int winners)
    {
        Json(Tour, "PLAYER_FELL_OUT", $$"""{"hashed_id":"{{PokerTable.Wren}}","place":"2"}""");
        Json(Tour, "PLAYER_FELL_OUT", $$"""{"hashed_id":"{{PokerTable.Me}}","place":"1"}""");
        poker.Server.Says(between);
        // Listens only from here, so the events of the first run do not count. Our result must be
        // told again in each row.
        var events = new Events(typeof(TexasHoldem));
        Json(Tour, "PLAYER_FELL_OUT", $$"""{"hashed_id":"{{PokerTable.Me}}","place":"1"}""");

        Assert.Equal("TOUR_FELL_OUT", events.Names.Single());
        Assert.Equal(winners, TexasHoldem.get_tour_winners(Tour)!.Count);
    }

    [Fact]
    public void We_are_moved_to_a_new_table_or_to_one_that_is_open_already()
    {
        poker.Seated();
        var table = poker.Table;
        poker.Json("RESEAT_PLAYER", Move(PokerTable.Pebble, First, 4, Second, 1));
        Assert.Equal([1, 2], table.players.Select(player => player.chair));
        Assert.Equal("RESEAT P Table", poker.Log.Single());
        // Repeats a move that is already done; chair 4 is empty by now, and the table must bear
        // it.
        poker.Json("RESEAT_PLAYER", Move(PokerTable.Pebble, First, 4, Second, 1));

        poker.Json("RESEAT_PLAYER", Move(PokerTable.Me, First, 2, Second, 5));
        // For our own move the open table object goes on under the new name, so whoever holds it
        // keeps a valid table. The players of the old table are gone, which leaves us alone on
        // chair 5.
        Assert.Same(table, GameManager.getGameCoreByIname(Second));
        Assert.Equal((5, 1, ControlPanelState.ST_WAITING), (table.self_chair, table.num_players, table.controlpanel.state));

        // Now the table we move to is open already. The one we come from is closed instead of
        // being renamed, or two tables would share the name.
        GameManager.addGame(new TexasHoldem { iname = First });
        Json(Second, "RESEAT_PLAYER", Move(PokerTable.Me, Second, 5, First, 0));
        Assert.Equal(First, GameManager.open_games.Single().iname);
        Assert.Equal(0, poker.Table.self_chair);
    }

    [Fact]
    public void Prizes_by_post_become_delivery_items()
    {
        var events = new Events(typeof(Global));
        // The description of a prize comes in three shapes: a text per language, a short form
        // within the language, or the prize itself as the map of languages. Each has to end up as
        // a readable text.
        Json(Tour, "SPECIAL_PRIZE_CONTACT_FORM_Q",
            """{"contact_id":7,"prize":{"description":{"en_US":"A hat"},"image_url":{"en_US":"i"},"click_url":"c"}}""");
        Json(List, "LIST_MY_SPEC_PRIZES_ACK", """
            {"address":{"name":"Wren","city":"Pécs"},"my_spec_prizes":[
             {"contact_id":8,"format":"new","prize":{"description":{"en_US":{"short":"A car"}},"image_url":"i"},"is_filled":"1",
             "ts":"2025-05-01 12:00:00","note":"red"},
             {"contact_id":9,"prize":{"en_US":"A boat"},"is_pending":"1","ts":"2025-05-01 12:00:00"}]}
            """);
        Assert.Equal(["DELIVERY_ITEM_ADDED"], events.Names);
        Assert.Equal(["A hat", "A car", "A boat"], Global.delivery_list.Select(item => Localization.getLocaleObjectValue(item.description)));
        // The address is given once for the whole list, so both of its items get the city, while a
        // note belongs to one item. The form that came alone has neither.
        Assert.Equal([("", ""), ("Pécs", "red"), ("Pécs", "")], Global.delivery_list.Select(item => (item.form_data.city, item.form_data.note)));
        // The item with is_filled "1" is done. The one that came as a question is pending, as is
        // the one marked is_pending.
        Assert.Equal([true, false, true], Global.delivery_list.Select(item => item.is_pending));
    }

    [Fact]
    public void A_snapshot_tells_the_phase_of_the_tournament()
    {
        // Runs on the same table again and again, so each snapshot must also undo the phase before
        // it.
        void Phase(string json, TournamentState state, bool running)
        {
            poker.Json("GAME_STATE", $$"""{"players":[],"acting_player_idx":-1,{{json}}}""");
            Assert.Equal((state, running), (poker.Table.tour_state, poker.Table.tour_timer.running));
        }

        Phase("\"in_break\":\"1\",\"break_end_secs\":60", TournamentState.BREAK, true);
        Phase("\"in_break\":\"1\",\"break_end_secs\":0", TournamentState.WAITING_BREAK, false);
        // Warm-up goes before a break when both flags are set.
        Phase("\"in_warmup\":\"1\",\"in_break\":1,\"warmup_end_secs\":5", TournamentState.WARMUP, true);
        // The bubble counts as waiting while the table is at state 0; at state 5 a hand is being
        // played, so the phase is PLAYING and the clock takes the 9 seconds of the level.
        Phase("\"state\":0,\"in_bubble\":\"1\"", TournamentState.WAITING_BUBBLE, false);
        Phase("\"state\":5,\"in_bubble\":\"1\",\"bet_level_end_secs\":9", TournamentState.PLAYING, true);
        Assert.Equal(9, poker.Table.tour_timer.total);
    }

    /// <summary>
    /// Unlike the fixture's Json, it lets the caller name the sender.
    /// </summary>
    private void Json(string sender, string command, string json)
    {
        var message = Record.Parse(json);
        message["__mod"] = sender;
        message["__cmd"] = "CA_MSG_" + command;
        poker.Server.Says(message.ToJson());
    }

    /// <summary>
    /// Source and destination each carry table and chair, so the same message can be read from
    /// either table.
    /// </summary>
    private static string Move(string id, string from, int fromChair, string to, int toChair) => $$"""
        {"hashed_id":"{{id}}","display_name":"P","avatar_url":"","src":{"iname":"{{from}}","ename":"Old","chair":{{fromChair}} },
         "dst":{"iname":"{{to}}","ename":"Table","chair":{{toChair}} } }
        """;
}
