/*
 * Checks what happens between a visitor's arrival and a seat: accounts and logins, the list of
 * tables, passwords, profiles and the refusal of nonsense. Visitor drives the real client core
 * against the house, so many results are read from that core's static state, which HouseTest
 * resets around each test. Its static calls go to the web service instead. Tests that need only
 * the casino's own answers use a Room and its people.
 */
using core.api;
using core.models.players;
using core.models.poker;
using core.state;
using house;

namespace tests.house;

public sealed class LobbyTests : HouseTest
{
    private const string Lobby = "tpoker_holdem_nl_jp";

    [Fact]
    public void Every_question_after_login_is_answered_in_its_order_and_form()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Until(() => visitor.Commands.Contains("LIST_MY_SPEC_PRIZES_ACK") && visitor.Commands.Contains("GET_GAME_LEVEL_ACK"));

        // Each question is turned into the name of the answer it expects. Pings and level
        // questions are left out, and the level answers are dropped from the heard side to match.
        string[] asked =
            [.. visitor.Asked.Where(command => command is not ("CA_MSG_PING" or "CA_MSG_GET_GAME_LEVEL")).Select(command => command + "_ACK")];
        Assert.Equal(1 + 30 + 4, asked.Length);
        // The first entry is skipped on both sides; the rest must agree one for one and in order.
        Assert.Equal(asked.Skip(1), visitor.Heard.Select(message => message.command).Skip(1)
            .Where(command => command is not ("CA_MSG_GET_JACKPOT_ACK" or "CA_MSG_GET_GAME_LEVEL_ACK")));
        Assert.Equal([], Complaints);
        Assert.Equal(100_000, Player.self.balance);
        Assert.True(Player.self.subs_active);
        Assert.Equal(100_000, GameManager.getJackpot(GameManager.JACKPOT_GROUP_POKER));
        // A group that has its value must no longer wait in the queue for one.
        Assert.DoesNotContain(GameManager.JACKPOT_GROUP_POKER, GameManager.jackpot_init_group_q);
    }

    [Fact]
    public void The_list_of_tables_follows_who_comes_and_goes()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Api.callM(MethodName.SubscribeGameList, [true], Lobby);
        visitor.Answer("SUBSCRIBE_GAME_LIST_ACK");
        Assert.Equal(20, TexasHoldem.list.items.Count);
        visitor.Until("UPDATE_GAME_LIST_ITEM");

        // The subscription comes before the visit, so the change that the visitor causes is
        // reported to him.
        visitor.Api.callM(MethodName.SubscribeGameInfo, [true, Lobby + "-1"], Lobby);
        visitor.Api.callM(MethodName.ChooseGame, [Lobby + "-1"], Lobby);
        visitor.Until("UPDATE_GAME_INFO");
        // The visitor himself is the one spectator.
        Assert.Equal(1, TexasHoldem.list.getItemByIname(Lobby + "-1").info!.spects_n);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void A_player_opens_a_table_that_the_others_see()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Api.callM(MethodName.SubscribeGameList, [true], Lobby);
        visitor.Api.callM(MethodName.CreateGame,
            ["seats=6", "sb=5", "normT=16", "privacy_level=private", "ename=Mine | all mine", "pwd=secret"], Lobby);
        visitor.Until(() => GameManager.open_games.Count == 1);
        // The pipe separates fields on the wire, so in a name it comes back as a broken bar.
        Assert.EndsWith("Mine ¦ all mine", GameManager.open_games[0].name);
        Assert.Equal(21, TexasHoldem.list.items.Count);

        visitor.Api.callM(MethodName.QuitGame, null, GameManager.open_games[0].iname);
        // Its only visitor has left, so the new table goes and the 20 of the start remain.
        visitor.Until(() => TexasHoldem.list.items.Count == 20);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void Only_the_right_password_and_only_an_unused_token_open_the_door()
    {
        // Only the case of the first letter is wrong. 1000 refuses a password, while 3011 below
        // says that the name is unknown.
        Assert.Equal(1000, Visitor.Token(House, "player", "player1").Integer("code"));
        Assert.Equal(1000, Visitor.Token(House, "Wren", "Wren1").Integer("code"));
        Assert.Equal(3011, Visitor.Token(House, "Newcomer", "Any1").Integer("code"));
        Visitor.Call(House, "register", ("username", "Newcomer"), ("password", "Any1"));
        var newcomer = Visitor.Token(House, "Newcomer", "Any1").Nested("result")!.Text("token")!;

        using var visitor = new Visitor(House, Clock);
        visitor.Connect();
        visitor.Api.callM(MethodName.LoginWithToken, [newcomer, "android", "test"]);
        Assert.Equal(["Newcomer", "house"], visitor.Answer("LOGIN_ACK").Fields.Skip(3).Take(2));

        using var thief = new Visitor(House, Clock);
        thief.Connect();
        // The token was used up by the first login, so the same request is now rejected.
        thief.Api.callM(MethodName.LoginWithToken, [newcomer, "android", "test"]);
        Assert.Equal("AUTH", thief.Answer("LOGIN_REJ").Field(2));
    }

    [Fact]
    public void The_first_guest_opens_an_account_by_coming_in_and_a_mistyped_name_opens_none()
    {
        // Within tests.house the plain word house means this namespace, hence the global prefix.
        // This house has no trial accounts, so its first guest is still to come.
        using var empty = global::house.House.Start(new HouseOptions { Clock = Clock, Bots = 2 });
        // A name with the field separator is refused and opens no account, which leaves the place
        // of the first guest to the next line.
        Assert.Equal(1000, Visitor.Token(empty, "a|b", "Any1").Integer("code"));
        Assert.NotNull(Visitor.Token(empty, " Éva Kiss ", "Any1").Nested("result"));
        // The blanks around the name were cut off when the account was opened, so this is a known
        // name with a wrong password.
        Assert.Equal(1000, Visitor.Token(empty, "Éva Kiss", "Other1").Integer("code"));
        // One account exists by now, so an unknown name is no longer let in, even if just the
        // accent is missing.
        Assert.Equal(3011, Visitor.Token(empty, "Eva Kiss", "Any1").Integer("code"));
        Visitor.Call(empty, "register", ("username", "Somebody"), ("password", "Abc1"), ("email", "a@b.hu"));
        // The e-mail address serves as a name too, whatever the case of its letters.
        Assert.NotNull(Visitor.Token(empty, "A@b.hu", "Abc1").Nested("result"));
    }

    [Fact]
    public void A_table_with_a_password_seats_only_who_gave_it()
    {
        const string Juniper = Lobby + "-9";
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        // A chair can't be chosen at a table that the visitor has not entered.
        visitor.Api.callM(MethodName.ChooseChair, [0], Juniper);
        Assert.Equal("INAME", visitor.Answer("CHOOSE_CHAIR_REJ").Field(2));
        visitor.Api.callM(MethodName.ChooseGame, [Juniper, "rowan"], Lobby);
        Assert.Equal("PWD", visitor.Answer("CHOOSE_GAME_REJ").Field(2));
        visitor.Api.callM(MethodName.ChooseGame, [Juniper, "juniper"], Lobby);
        visitor.Answer("CHOOSE_GAME_ACK");
    }

    [Fact]
    public void A_tables_password_can_be_guessed_ten_times_a_minute()
    {
        var room = new Room();
        room.Enter("Host").Ask(Lobby, "CREATE_GAME|seats=6|sb=5|normT=16|privacy_level=private|ename=Mine|pwd=secret");
        // A Room starts without tables, so the host's is the only one.
        var table = room.Casino.Games.Keys.Single();
        var guesser = room.Enter("Guesser");
        for (var tries = 0; tries < 10; tries++) Assert.Equal("CHOOSE_GAME_REJ|PWD", Try("wrong"));

        // Even the right password is refused now, so the count of tries is checked before the
        // password.
        Assert.Equal("CHOOSE_GAME_REJ|PWD_TRIES", Try("secret"));
        // 61 seconds take the ten tries out of the minute.
        room.Wait(61);
        Assert.StartsWith("CHOOSE_GAME_ACK", Try("secret"));

        string Try(string password) => guesser.Ask(Lobby, $"CHOOSE_GAME|{table}|{password}");
    }

    [Fact]
    public void A_profile_says_since_when_its_player_is_here()
    {
        var room = new Room();
        // The Room's clock starts at midnight. The account is opened after 60 seconds, and the 600
        // that follow must not change its date.
        room.Wait(60);
        var person = room.Enter("Early");
        room.Wait(600);
        person.Ask("social", "GET_PLAYER_PROFILE|" + person.Account.Id);
        Assert.Equal("2020-01-01 00:01:00", person.Heard[^1].Json.Nested("login_info")!.Text("since"));
    }

    [Fact]
    public void An_update_is_forced_on_one_client()
    {
        House.Do("update 3003");
        // The first question uses the order up; the second gets the usual settings.
        Assert.Equal(3003, Visitor.Call(House, "client_settings").Integer("code"));
        Assert.NotNull(Visitor.Call(House, "client_settings").Nested("result"));
    }

    /// <summary>
    /// Each form but the last breaks one rule: a name too short, a name taken, a password without a
    /// capital, an address without @, a coupon. A null code means that the answer carries none, so
    /// the account was opened.
    /// </summary>
    [Theory]
    [InlineData("username=ab&password=Abc1&email=a@b.hu", 2009)]
    [InlineData("username=player&password=Abc1&email=a@b.hu", 2002)]
    [InlineData("username=Somebody&password=abc1&email=a@b.hu", 2007)]
    [InlineData("username=Somebody&password=Abc1&email=a.b.hu", 2004)]
    [InlineData("username=Somebody&password=Abc1&email=a@b.hu&coupon=x", 2006)]
    [InlineData("username=Somebody&password=Abc1&email=a@b.hu", null)]
    public void Registers_whoever_keeps_to_the_rules(string form, int? code)
    {
        var fields = form.Split('&').Select(field => field.Split('=')).Select(field => (field[0], field[1])).ToArray();
        Assert.Equal(code, Visitor.Call(House, "register", fields).Integer("code"));
    }

    [Fact]
    public void A_social_login_asks_for_a_name_once()
    {
        // The order matters: a refused token, a missing name, a taken name, and then a free one
        // that opens the account. After that the token alone is enough.
        Assert.Equal(3009, SocialLogin("stolen").Integer("code"));
        Assert.Equal(3001, SocialLogin("house-7").Integer("code"));
        Assert.Equal(3002, SocialLogin("house-7", "player").Integer("code"));
        Assert.NotNull(SocialLogin("house-7", "Somebody").Nested("result"));
        Assert.NotNull(SocialLogin("house-7").Nested("result"));

        Record SocialLogin(string token, string name = "") =>
            Visitor.Call(House, "social_login", ("provider", "google"), ("authCode", token), ("username", name));
    }

    [Fact]
    public void Nonsense_in_any_request_is_turned_down_and_stops_nothing()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Until(() => visitor.Commands.Contains("LIST_MY_SPEC_PRIZES_ACK"));
        visitor.Api.callM(MethodName.ChooseGame, [Lobby + "-1"], Lobby);
        visitor.Until(() => GameManager.open_games.Count == 1);

        // Logout and QuitGame are left out because they would end the login or the visit that the
        // later requests need.
        foreach (var request in API.methods.Values.Where(request => request.name is not (MethodName.Logout or MethodName.QuitGame)))
        {
            // Emptied for each request, so that answers to the one before don't count.
            visitor.Heard.Clear();
            // A request without a manager of its own is sent to both the lobby and the table.
            foreach (var manager in request.manager == null ? [Lobby, Lobby + "-1"] : new[] { request.manager })
                visitor.Api.conn.sendMessage(["@" + manager, "CA_MSG_" + request.msg, "nonsense", "", "|"]);
            visitor.Until(() => true);
            Assert.True(visitor.Heard.Count > 0, $"{request.msg} got no answer");
        }
    }
}
