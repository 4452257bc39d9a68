/*
 * Feeds history and casino tournament messages to a connected client and checks what is stored and
 * which events are raised. Says plays a server message through the normal handling, Events notes
 * what an emitter announces, and Sent gives the requests that went out since it was last read. The
 * replies carry numbers and dates as text, so the tests also fix how these are converted and what
 * empty or missing fields become.
 */
using System.IO.Compression;
using System.Text;
using core.state;
using core.tours;

namespace tests.core.messages;

public class HistoryTests
{
    private readonly Connected server = new();

    [Fact]
    public void Past_logins_games_and_rounds_are_kept_and_announced()
    {
        // Subscribed before the first message, because events are noted from then on and not
        // looked up later.
        var events = new Events(typeof(Global));
        server.Says("""
            {"__mod":"history","__cmd":"CA_MSG_LIST_LOGIN_SESSIONS_ACK","login_sessions":[{"id":"1","start_date":"2026-01-02 03:04:05",
            "end_date":"","start_main_balance":"10.5"}]}
            """);
        server.Says("""
            {"__mod":"history","__cmd":"CA_MSG_LIST_GAME_SESSIONS_ACK","login_session_id":"1","game_sessions":[{"id":"2",
            "start_date":"2026-01-02 03:04:05","end_date":"2026-01-02 04:04:05","gname":"roulette","seats_n":""}]}
            """);
        server.Says("""
            {"__mod":"history","__cmd":"CA_MSG_LIST_GAME_ROUNDS_ACK","game_session_id":"2","game_rounds":[{"id":"3",
            "start_date":"2026-01-02 03:04:05","won":"7"}]}
            """);
        // One event for each of the three replies, in the order of their arrival.
        Assert.Equal(["LOGIN_SESSIONS", "GAME_SESSIONS", "GAME_ROUNDS"], events.Take());

        var login = Assert.Single(Global.login_sessions);
        // The server's start_main_balance is kept as start_balance. The missing end balance
        // becomes 0, but the empty end date becomes null, which tells an open session from a
        // finished one.
        Assert.Equal((10.5, 0.0, null, new DateTime(2026, 1, 2, 3, 4, 5)),
            (login["start_balance"], login["end_balance"], login["end_date"], login["start_date"]));
        // Sessions are found by the id of their login and rounds by the id of their game session,
        // both taken from the reply and not from the entries. An empty seats_n becomes null and
        // not 0.
        var game = Assert.Single(Global.getGameSessions("1")!);
        Assert.Equal(("roulette", null, new DateTime(2026, 1, 2, 4, 4, 5)), (game["manager_iname"], game["seats_n"], game["end_date"]));
        Assert.Equal(7.0, Assert.Single(Global.getGameRounds("2")!)["won"]);
    }

    [Fact]
    public void A_round_arrives_compressed()
    {
        using var packed = new MemoryStream();
        // Four bytes stand before the zlib stream, and the reader has to skip them whatever they
        // hold.
        packed.Write([1, 2, 3, 4]);
        // The inner stream must be closed before ToArray, since closing writes the end of the
        // compressed data; leaveOpen keeps the memory stream usable after that.
        using (var zlib = new ZLibStream(packed, CompressionMode.Compress, leaveOpen: true)) zlib.Write(Encoding.UTF8.GetBytes("""{"győztes":1}"""));
        var events = new Events(typeof(Global));
        server.Says("@history|CA_MSG_GET_GAME_ROUND_ACK|7|" + Convert.ToBase64String(packed.ToArray()));
        Assert.Equal(("7", """{"győztes":1}"""), (events.Data!.Text("id"), events.Data.Text("data")));
        // Data that cannot be unpacked raises no event and no exception. Events was not emptied in
        // between, so the single entry is still that of the first round.
        server.Says("@history|CA_MSG_GET_GAME_ROUND_ACK|7|AAAAAAAA");
        Assert.Single(events);
    }

    [Fact]
    public void A_registration_counts_until_the_server_has_counted()
    {
        server.Says("""
            {"__mod":"casino_tour","__cmd":"CA_MSG_LIST_TOURNAMENTS_ACK","wild_name":"slot*","tournaments":[{"templ_name":"daily",
            "registered_players_n":4}]}
            """);
        var run = CasinoTourList.getInfoByTemplName("daily", false);
        // Read beforehand, because the confirmation changes this same record.
        var before = run.Number("registered_players_n", 0);
        var events = new Events(typeof(CasinoTourList));
        server.Says("@casino_tour|CA_MSG_REGISTER_PLAYER_ACK|daily");
        // The client adds one by itself and marks the player as registered, then asks the server
        // for the tournament again to get the true count.
        Assert.Equal((before + 1, true), (run["registered_players_n"], run["is_registered"]));
        Assert.Equal(["UPDATE"], events.Names);
        Assert.Equal(["@casino_tour|LIST_TOURNAMENTS|daily"], server.Sent);
        // An unknown tournament leads to no request. Sent is empty here because reading it above
        // took the earlier one out.
        server.Says("@casino_tour|CA_MSG_REGISTER_PLAYER_ACK|nothing");
        Assert.Empty(server.Sent);
    }

    [Fact]
    public void Prizes_and_winners_are_told_in_the_players_language()
    {
        server.Says("""
            {"__mod":"casino_tour","__cmd":"CA_MSG_LIST_MY_PRIZES_ACK","address":{"city":"Pécs"},"my_prizes":[{"contact_id":"5",
            "desc":{"en_US":"Cup"},"image_url":"cup.png","ts":"2026-01-02 03:04:05","is_pending":"1"},{"contact_id":"6",
            "desc":{"en_US":"Hat"},"image_url":{"en_US":"hat.png"},"ts":"2026-01-02 03:04:05"}]}
            """);
        var (cup, hat) = (Global.delivery_list[0], Global.delivery_list[1]);
        // A plain image address goes into img_url_str and one for each language into
        // img_url_locale; the other of the two stays null. The contact id turns into a number, and
        // the address given once for the list reaches the prize's form data.
        Assert.Equal((5L, "cup.png", null, true, "Pécs"), (cup.id, cup.img_url_str, cup.img_url_locale, cup.is_pending, cup.form_data.city));
        Assert.Equal((null, "hat.png"), (hat.img_url_str, Localization.getLocaleObjectValue(hat.img_url_locale)));

        var events = new Events(typeof(Global));
        server.Says("""
            {"__mod":"casino_tour","__cmd":"CA_MSG_TOURNAMENT_WINNERS","hashed_id":"x","display_name":"Wren","points":"1234.5",
            "chips_won":"5000","prize":{"en_US":"Cup"}}
            """);
        Assert.Equal(["CASINO_TOUR_ENDED"], events.Names);
        // The event carries finished texts: numbers with a comma between thousands, and the prize
        // as one text chosen from its languages.
        Assert.Equal(("Wren", "1,234.5", "5,000", "Cup"),
            (events.Data!.Text("name"), events.Data.Text("points"), events.Data.Text("chips_won"), events.Data.Text("prize")));
    }
}
