/*
 * Follows a client through login, reconnect and the return to its open games, by playing server
 * messages and comparing the requests that answer them. Connected supplies the connection; reading
 * Sent hands out the requests so far, without CA_MSG_, and empties the list, so a test reads it
 * once to throw away what it does not want to compare. Timers do not run here: the constructor has
 * GameManager put them into a list, and a test calls their routines itself. Account, settings and
 * open games are static state, which is why several tests log in twice.
 */
using core.api;
using core.messages.account;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.runtime.utils;
using core.state;
using core.state.alerts;
using core.state.shop;

namespace tests.core.messages;

public class LoginTests
{
    private const string Wren = "0123456789abcdef0123456789abcdef";
    private const string Jay = "fedcba9876543210fedcba9876543210";

    private readonly Connected server = new();
    /// <summary>
    /// Holds the polls that the code under test has asked for, in order, with their interval in
    /// seconds.
    /// </summary>
    private readonly List<(Action Routine, double Seconds)> timers = [];

    public LoginTests()
    {
        GameManager.add_timer_func = (routine, seconds) => timers.Add((routine, seconds));
        // Removing timers empties the same list, so its length shows whether old polls were
        // dropped or have piled up.
        GameManager.remove_timers_func = timers.Clear;
    }

    [Fact]
    public void A_login_fills_the_account_and_asks_for_all_that_the_lobby_needs()
    {
        var events = new Events(typeof(Player));
        LogIn(Wren, "Wren", "1");

        // Kept in a variable, since a second read of Sent would come back empty.
        var sent = server.Sent;
        Assert.Equal(34, sent.Length);
        // The reply format is asked for first, ahead of the questions whose answers it concerns.
        Assert.Equal(["@core|SET_PREFERRED_REPLY_FORMAT|json", "@core|LIST_GAME_PLUGINS", "@core|GET_SERVER_TIME",
            "@cashier|GET_BALANCE_REFILL_PARAMS", "@cashier|GET_BALANCE"], sent.Take(5));
        Assert.Equal("@ads|GET_PLINTH_AD_PARAMS", sent[29]);
        Assert.Equal("@tpoker_holdem_tour|LIST_MY_SPEC_PRIZES", sent[33]);
        Assert.Equal(["SELF_LOGGED_IN"], events.Names);
        var self = Player.self;
        Assert.Equal((Wren, "Wren", "domain", "session", "HU", "campaign"),
            (self.id, self.name, self.domain, self.session, self.geoip_country, self.campaign));
        // Both flags come from the last field of the login message, which is "1" here.
        Assert.True(self is { is_first_login: true, pending_initial_balance_refill: true });
        Assert.Equal([60, 180], timers.Select(timer => timer.Seconds));

        // Runs both polls once, as if 60 and 180 seconds had passed; together they send these six
        // requests.
        timers.ForEach(timer => timer.Routine());
        Assert.Equal(["@tpoker_holdem_nl_jp|GET_JACKPOT", "@vpoker_american|GET_JACKPOT", "@slot_vantor_jp_night_garden|GET_JACKPOT",
            "@social|GET_FRIENDS_N", "@social|GET_PLAYERS_N", "@player|GET_SUBSCRIPTION_STATUS"], server.Sent);
    }

    /// <summary>
    /// Three logins of one account: the second comes before any answer and must ask everything
    /// again, the third after the answers and asks less.
    /// </summary>
    [Fact]
    public void The_same_account_logs_in_again_with_what_it_had()
    {
        LogIn(Wren);
        var asked = server.Sent.Length;
        // Whatever a lost connection has swallowed is asked for again.
        LogIn(Wren);
        var sent = server.Sent;
        Assert.Equal(asked, sent.Length);
        // Answers each request with an empty ack where its definition knows one, so that the
        // client counts it as answered.
        foreach (var request in sent.Select(text => text.Split('|')))
            if (API.methods_by_msg["CA_MSG_" + request[1]].msg_ack is { } answer) server.Says($"{request[0]}|CA_MSG_{answer}");
        Global.setConfig("volume", "1", "user");
        // Throws away whatever the answers and the new setting have sent, so that the next count
        // belongs to the third login alone.
        _ = server.Sent;
        LogIn(Wren);
        // 18 requests instead of 34: what was answered and still holds is not asked for again.
        Assert.Equal(18, server.Sent.Length);
        Assert.Equal("1", Global.getConfig("volume", "user"));
        // Three logins leave two polls, so each login removes the earlier ones before it adds its
        // own.
        Assert.Equal(2, timers.Count);
    }

    /// <summary>
    /// A format the client does not know, or an empty one, falls back to json. The second login is
    /// by another account, so the agreed format belongs to the server and outlives the player.
    /// </summary>
    [Theory]
    [InlineData("delim", "delim")]
    [InlineData("yaml", "json")]
    [InlineData("", "json")]
    public void The_next_login_asks_for_the_format_that_the_server_has_agreed_to_and_never_for_an_unknown_one(string agreed, string asked)
    {
        LogIn(Wren);
        server.Says("@core|CA_MSG_SET_PREFERRED_REPLY_FORMAT_ACK|" + agreed);
        _ = server.Sent;
        LogIn(Jay);
        Assert.Equal("@core|SET_PREFERRED_REPLY_FORMAT|" + asked, server.Sent[0]);
    }

    [Fact]
    public void Another_account_inherits_nothing()
    {
        LogIn(Wren);
        Global.setConfig("volume", "1", "user");
        // The reference is taken before the second login, so the check below demands that this
        // very object is emptied and not just replaced.
        var self = Player.self;
        (self.contact, self.last_transactions, self.subs_exp, self.refill_max) = (new ContactForm(), [], DateTime.Now, 5);
        _ = server.Sent;

        LogIn(Jay);

        // All 34 requests go out again, because answers given to one account say nothing about
        // another.
        Assert.Equal(34, server.Sent.Length);
        Assert.Empty(Global.settings);
        Assert.Equal((null, null, null, 0d), (self.contact, self.last_transactions, self.subs_exp, self.refill_max));
    }

    [Fact]
    public void After_a_reconnect_the_polls_ask_through_the_new_connection()
    {
        LogIn(Wren);
        var old = server.Api;
        // Fails the test if it is ever run. The reconnect has to clear it together with the polls
        // of the login, so two remain afterwards and not five.
        timers.Add((() => Assert.Fail("a poll of the lost connection still runs"), 1));
        server.Says("@auth|CA_MSG_RECONNECT_ACK|fresh");
        _ = server.Sent;
        // The last routine in the list is the subscription poll, and its request has to arrive at
        // the connection in use now.
        timers[^1].Routine();
        Assert.Equal(("fresh", 2), (Player.self.session, timers.Count));
        Assert.Equal(["@player|GET_SUBSCRIPTION_STATUS"], server.Sent);
    }

    /// <summary>
    /// The meaning of the fields depends on the reason and on their number: LOGGED_IN with one
    /// field gives a database error, with two the other and the current address. The values are
    /// compared as JSON text, so their order counts too.
    /// </summary>
    [Theory]
    [InlineData("LOGIN_REJ|IP_RESTRICT|5|3", """{"reason":"IP_RESTRICT","m_same_ip_login_period_mins":"5","m_same_ip_login_limit":"3"}""")]
    [InlineData("LOGIN_REJ|LOGGED_IN|?", """{"reason":"LOGGED_IN","error":"database"}""")]
    [InlineData("LOGIN_REJ|LOGGED_IN|a|b", """{"reason":"LOGGED_IN","other_login_ip":"a","this_login_ip":"b"}""")]
    [InlineData("LOGIN_REJ|AUTH", """{"reason":"AUTH"}""")]
    [InlineData("LOGOUT_REJ|x", """{"reason":"IN_GAME"}""")]
    [InlineData("SESSION_TAKE_OVER_BY|n|o", """{"new_ip":"n","old_ip":"o"}""")]
    public void Refusals_and_notices_become_alerts(string message, string values)
    {
        var alerts = new Events(typeof(Alert));
        server.Says("@auth|CA_MSG_" + message);
        Assert.Equal(values, alerts.Data!.Nested("text_values")!.ToJson());
    }

    [Fact]
    public void The_games_that_the_player_is_still_in_are_opened_again_and_those_with_a_lost_seat_closed()
    {
        // Three tables are open before the list arrives: one that the server lists, one with a
        // seat that it no longer lists, and one that is only watched.
        GameManager.addGame(new Slot { iname = "slot_a-1", bets = [1] });
        var gone = new Slot { iname = "slot_gone-1" };
        GameManager.addGame(gone);
        // The assignment inside makes Wren the current player as well, so the seat counts as the
        // player's own.
        gone.addPlayer(new Player { id = Player.self.id = Wren, chair = 0 });
        // Not every server lists those that are only watched.
        GameManager.addGame(new Roulette { iname = "roulette-9" });
        server.Says("""
            {"__mod":"core","__cmd":"CA_MSG_LIST_ACTIVE_GAMES_ACK","active_games":{
                "plain":["slot_a-1","vpoker_jacks-2","roulette00-3","tpoker_holdem_nl-4","sps-5"],
                "plain_detail":[
                    {"iname":"slot_a-1","ename":"A"},{"iname":"vpoker_jacks-2","ename":"Jacks","minbet":"2.5","eff_bimin":"10"},
                    {"iname":"roulette00-3","ename":"R"},{"iname":"tpoker_holdem_nl-4","ename":"Table","seats":"6","bb":"2.5"}],
                "tour":[["/a/b/tpoker_holdem_nl_tour/20/1","/a/b/tpoker_holdem_nl_tour/20"]]}}
            """);

        // slot_gone-1 is closed because its seat is lost. The watched roulette-9 stays, and sps-5
        // and the tournament table are not open yet, since they are first asked for with
        // CHOOSE_GAME.
        Assert.Equal(["slot_a-1", "roulette-9", "vpoker_jacks-2", "roulette00-3", "tpoker_holdem_nl-4"], GameManager.open_games.Select(game => game.iname));
        // What is asked depends on the game: video poker needs its parameters, the hold'em table
        // also has its chat enabled, and the watched table is chosen anew at the end.
        Assert.Equal(["@slot_a-1|ATTACH_VIEW", "@vpoker_jacks-2|GET_PARAMS", "@roulette00-3|ATTACH_VIEW", "@tpoker_holdem_nl-4|ATTACH_VIEW",
            "@tpoker_holdem_nl-4|CHAT_ENABLE|1", "@sps|CHOOSE_GAME|sps-5",
                "@/a/b/tpoker_holdem_nl_tour/20/1|CHOOSE_GAME|/a/b/tpoker_holdem_nl_tour/20", "@roulette|CHOOSE_GAME|roulette-9"], server.Sent);
        // The details arrive as text under other names: minbet "2.5" becomes a number and
        // eff_bimin becomes buyin_min.
        Assert.True(GameManager.getGameCoreByIname("vpoker_jacks-2") is VideoPoker { minbet: 2.5, buyin_min: 10, name: "Jacks" });
        Assert.True(GameManager.getGameCoreByIname("roulette00-3") is Roulette { variant: RouletteVariant.US, localized_name_key: "ROULETTE00" });
        Assert.True(GameManager.getGameCoreByIname("tpoker_holdem_nl-4") is TexasHoldem { chairs: 6, bblind: 2.5, is_attached: true });

        // A reply without active_games is not an empty list, so it closes nothing and all five
        // games stay.
        server.Says("""{"__mod":"core","__cmd":"CA_MSG_LIST_ACTIVE_GAMES_ACK"}""");
        Assert.Equal(5, GameManager.open_games.Count);
    }

    [Fact]
    public void A_table_that_has_let_the_watcher_in_again_stays_open_when_another_refuses()
    {
        GameManager.addGame(new Roulette { iname = "roulette-9" });
        // The list is present but empty, which makes the client ask to watch roulette-9 again.
        server.Says("""{"__mod":"core","__cmd":"CA_MSG_LIST_ACTIVE_GAMES_ACK","active_games":{}}""");
        server.Says("@roulette|CA_MSG_CHOOSE_GAME_ACK|iname=roulette-9");
        // The reject names no table. As roulette-9 has already been let in, it is no longer
        // waiting and must not be closed by it.
        server.Says("@roulette|CA_MSG_CHOOSE_GAME_REJ|GAMES_N_LIMIT");
        Assert.Equal("roulette-9", Assert.Single(GameManager.open_games).iname);
    }

    [Fact]
    public void A_question_that_nobody_answers_leaves_nothing_else_unknown_and_is_asked_again()
    {
        LogIn(Wren);
        const string ignored = "LIST_ADS";
        // Answers all questions of the login that have an ack, except LIST_ADS. These replies are
        // JSON, where the manager stands without its @.
        foreach (var question in server.Sent.Select(text => text.Split('|')).Where(question => question[1] != ignored))
            if (API.methods_by_msg["CA_MSG_" + question[1]].msg_ack is { } answer)
                server.Says($$"""{"__mod":"{{question[0][1..]}}","__cmd":"CA_MSG_{{answer}}"}""");
        // The server does not say which command it failed to process; this must not mark the
        // client as outdated.
        server.Says("CA_MSG_UNPROCESSED_COMMAND");
        Assert.False(GameManager.is_outdated);
        _ = server.Sent;
        AfterLogin.askAgain(server.Api);
        Assert.Equal(["@ads|LIST_ADS"], server.Sent.Where(question => question.StartsWith("@ads")));
    }

    [Fact]
    public void The_server_tells_its_games_and_each_level_is_asked_for()
    {
        // Of these five, the pattern with the star, the tournament and the game that the server
        // does not list get no level request.
        var names = (string[])["tpoker_holdem", "roulette", "roulette*", "tpoker_omaha_tour", "gone"];
        GameManager.setAvailableGames([.. names.Select(name => new Record { ["manager"] = name })], []);
        server.Says("""{"__mod":"core","__cmd":"CA_MSG_LIST_GAME_PLUGINS_ACK","game_plugins":["tpoker_holdem","roulette"]}""");
        Assert.Equal(["@tpoker_holdem_nl_jp|GET_GAME_LEVEL", "@roulette|GET_GAME_LEVEL"], server.Sent);
        // The queue holds the names in the order in which they were asked, with tpoker_holdem
        // already turned into the name used for its level.
        Assert.Equal(["tpoker_holdem_nl_jp", "roulette"], GameManager.game_level_init_iname_q);
    }

    [Fact]
    public void The_server_keeps_the_clients_settings_packed()
    {
        var events = new Events(typeof(Global));
        // Empty settings still count as loaded and raise the event. The broken text further down
        // raises none and leaves the stored volume as it was.
        server.Says("@core|CA_MSG_GET_CLIENT_CONFIG_ACK|");
        server.Says("@core|CA_MSG_GET_CLIENT_CONFIG_ACK|" + Base64.encodeBytes(Packed("""{"user":{"volume":"1"}}""")));
        server.Says("@core|CA_MSG_GET_CLIENT_CONFIG_ACK|broken");
        Assert.Equal(["CONFIG_LOADED", "CONFIG_LOADED"], events.Names);
        Assert.Equal("1", Global.getConfig("volume", "user"));
    }

    /// <summary>
    /// The order of the fields is that of the server's message; first is "1" for an account that
    /// logs in for the first time.
    /// </summary>
    private void LogIn(string id, string name = "Wren", string first = "0") =>
        server.Says($"@auth|CA_MSG_LOGIN_ACK|{id}|{name}|domain|session|HU|partner|affiliate|campaign|{first}");

    private static byte[] Packed(string text)
    {
        var packed = new MemoryStream();
        // Closing the zlib stream writes the last bytes and closes the memory stream too, but
        // ToArray still works on a closed MemoryStream.
        using (var zlib = new System.IO.Compression.ZLibStream(packed, System.IO.Compression.CompressionLevel.Optimal)) zlib.Write(
            System.Text.Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }
}
