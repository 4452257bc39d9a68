/*
 * Checks where an incoming message goes by its manager name, what subscribing to lists sends, and
 * how the table of methods is printed for developers. The routing test swaps the static handlers
 * of MessageProc for probes and puts them back before it asserts. The other tests call the API
 * directly and compare complete texts, so a change in order or layout shows.
 */
using core.api;

namespace tests.core.api;

public class RoutingTests
{
    private readonly Connected connected = new();

    /// <summary>
    /// The number after the dash is cut off, but roulette00 is a manager of its own and not
    /// roulette. Names are compared with case, and a name that matches nothing reaches no handler,
    /// without an exception. tpoker_holdem_tour has an entry of its own, while
    /// tpoker_holdem_nl_tour falls to the shared tournament handler.
    /// </summary>
    [Theory]
    [InlineData("roulette-17", "roulette")]
    [InlineData("roulette00", "roulette00")]
    [InlineData("tpoker_holdem_nl-3", "tpoker_holdem_nl")]
    [InlineData("slot_anything-2", "slots")]
    [InlineData("vpoker_jacks", "vpoker")]
    [InlineData("tpoker_holdem_tour", "tpoker_holdem_tour")]
    [InlineData("tpoker_holdem_nl_tour", "tours")]
    [InlineData("TPOKER_HOLDEM_NL", null)]
    [InlineData("", null)]
    public void Every_message_reaches_the_handler_of_its_manager(string manager, string? handler)
    {
        string? reached = null;
        // A copy, because the loop below writes into the dictionary and the old handlers are
        // needed again afterwards.
        var before = MessageProc.handlers.ToArray();
        var (slots, vpoker, tours) = (MessageProc.Slots, MessageProc.VideoPoker, MessageProc.TournamentTables);
        // The probe also checks the manager name it is handed: for roulette-17 it has to be the
        // bare "roulette", otherwise "wrong" is noted.
        foreach (var (name, _) in before) MessageProc.handlers[name] = (_, _, mgr) => reached = mgr == name ? name : "wrong";
        MessageProc.Slots = (_, _, _) => reached = "slots";
        MessageProc.VideoPoker = (_, _, _) => reached = "vpoker";
        MessageProc.TournamentTables = (_, _, _) => reached = "tours";

        connected.Says($"@{manager}|X");

        // Put back before the assertion, so that a failed row does not leave probes behind for
        // other tests.
        foreach (var (name, entered) in before) MessageProc.handlers[name] = entered;
        (MessageProc.Slots, MessageProc.VideoPoker, MessageProc.TournamentTables) = (slots, vpoker, tours);
        Assert.Equal(handler, reached);
    }

    [Fact]
    public void A_new_list_drops_what_was_subscribed_before_and_who_leaves_it_at_once_drops_it_too()
    {
        connected.Api.subscribeList("tpoker_holdem_nl");
        connected.Api.subscribeInfo("tpoker_holdem_tour", "tour-5");
        connected.Api.subscribeInfo("tpoker_holdem_nl", "table-1");
        // This field decides which info subscription the next list drops. With tour-5 in it, the
        // new list sends a 0 for tour-5 to the tournament manager and nothing for table-1.
        connected.Api.scbd_info = "tour-5";
        connected.Api.subscribeList("tpoker_holdem_tour");
        // Leaves twice, but the list is given up once: the second call finds no list and sends
        // nothing.
        for (var leaving = 0; leaving < 2; leaving++) connected.Api.unsubscribeList();

        Assert.Equal(
            [
                "@tpoker_holdem_nl|SUBSCRIBE_GAME_LIST|1",
                "@tpoker_holdem_tour|SUBSCRIBE_OR_GET_COMPLETED_TOURNAMENT_INFO|tour-5",
                "@tpoker_holdem_nl|SUBSCRIBE_GAME_INFO|1|table-1",
                "@tpoker_holdem_tour|SUBSCRIBE_TOURNAMENT_INFO|0|tour-5",
                "@tpoker_holdem_nl|SUBSCRIBE_GAME_LIST|0",
                "@tpoker_holdem_tour|SUBSCRIBE_TOURNAMENT_LIST|1",
                "@tpoker_holdem_tour|SUBSCRIBE_TOURNAMENT_LIST|0",
            ],
            connected.Sent);
    }

    [Fact]
    public void Developers_can_read_the_table()
    {
        var list = API.list();
        Assert.Equal(145, list.Count);
        Assert.StartsWith("AcceptFriendRequest(", list[0]);
        Assert.Contains("Login(userID:String, password:String, platform:String, extra:String)", list);
        Assert.Contains("BuyGift(iname:String, gift_name:String, recipients:Array<UInt>)", list);
        Assert.Contains("ChooseGame(iname:String, ?password:String)", list);
        // Logout has its manager fixed, so the help shows a Manager section and null in the
        // example. VideoPokerHoldCards below has none, so that section is missing and the example
        // names a sample manager.
        Assert.Equal(
            "Logout [parameters]\n\nManager\n    auth [read-only]\n\nParameters\n    None\n\n"
            + "Example\n    connection.api.call(\"Logout\", [], null, onLogoutAck, onLogoutRej);\n", API.help("Logout"));
        // Kept apart to shorten the line; the two dollar signs below make double braces the mark
        // for an inserted value.
        const string Callbacks = "onVideoPokerHoldCardsAck, onVideoPokerHoldCardsRej";
        Assert.Equal($$"""
            VideoPokerHoldCards [parameters]

            Parameters
                num_cards(Int) [required]
                    min: 0
                    max: 5
                card_indices(Array<Int>) [required]
                    min: 0
                    max: 5

            Example
                connection.api.call("VideoPokerHoldCards", [0, 1, 2, 3..], "sample_manager_iname", {{Callbacks}});

            """, API.help("VideoPokerHoldCards"));
    }
}
