using core.api;
using core.models.players;
using core.models.poker;
using core.net;

namespace tests.house;

public sealed class LobbyTests : HouseTest
{
    [Fact]
    public void Every_question_after_login_is_answered_in_its_order()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        List<List<object?>> questions =
        [
            [MethodName.PreferFormat, new object[] { "json" }], [MethodName.ListGamePlugins], [MethodName.GetServerTime], [MethodName.GetBalaneRefillParams],
            [MethodName.GetBalance], [MethodName.ListActiveGames], [MethodName.ListAvailableGifts, new object[] { "*" }], [MethodName.ListMyGifts],
            [MethodName.GetSubscriptionStatus], [MethodName.GetMissingLoginProviders], [MethodName.ListCountries], [MethodName.ListCountriesZong],
            [MethodName.GetPlayerXP], [MethodName.GetGameLevelBonusTable], [MethodName.ListChipPackages, new object[] { "inapp_google", "HU" }],
            [MethodName.ListSubscriptionPackages, new object[] { "inapp_google", "HU" }], [MethodName.GetDepositBonus], [MethodName.ListPersonalDepositBonuses],
            [MethodName.ListAds], [MethodName.GetDatabaseConfigValues, new object[] { false, "client.*" }], [MethodName.GetUploadScreenshotParams],
            [MethodName.ListAvailableAchievements], [MethodName.GetPlayerProfile, new object[] { Player.self.id! }], [MethodName.ListFriends],
            [MethodName.ListFriendRequests], [MethodName.GetNumberOfFriends], [MethodName.GetNumberOfPlayers], [MethodName.GetClientConfig],
            [MethodName.GiftAutoShowEnable], [MethodName.GetPlinthAdParams],
        ];
        List<List<object?>> prizes = [[MethodName.ListMyXpGifts], [MethodName.ListMyRandomSpecGifts], [MethodName.ListMyCasinoPrizes], [MethodName.ListMySpecPrizes]];
        string[] expected = [.. questions.Concat(prizes).Select(question => API.methods[question[0]!.ToString()!].msg + "_ACK")];
        visitor.Heard.Clear();

        visitor.Api.callMBatch(questions);
        visitor.Api.callMBatch(prizes);
        visitor.Until(() => visitor.Heard.Count >= expected.Length + 3);

        Assert.Equal(["GET_JACKPOT_ACK", "GET_JACKPOT_ACK", "GET_JACKPOT_ACK"], visitor.Commands.Skip(30).Take(3));
        Assert.Equal(expected, visitor.Commands.Where(command => command != "GET_JACKPOT_ACK"));
        string[] delimited = ["SET_PREFERRED_REPLY_FORMAT", "GET_BALANCE", "GET_PLAYER_XP", "GET_DBCFG_VALUES", "GET_CLIENT_CONFIG", "GIFT_AUTOSHOW_ENABLE"];
        Assert.Equal(delimited, visitor.Heard.Where(message => message.format == DataFormats.DELIMITED).Select(message => message.command![7..^4]));
    }

    [Fact]
    public void The_list_of_tables_follows_who_comes_and_goes()
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Api.callM(MethodName.SubscribeGameList, [true], "tpoker_holdem_nl_jp");
        visitor.Answer("SUBSCRIBE_GAME_LIST_ACK");
        Assert.Equal(20, TexasHoldem.list.items.Count);
        visitor.Until("UPDATE_GAME_LIST_ITEM");
    }

    [Fact]
    public void Only_the_right_password_and_only_an_unused_token_open_the_door()
    {
        Assert.Equal(1000, Visitor.Token(House, "player", "player1").Integer("code"));
        Assert.Equal(1000, Visitor.Token(House, "Wren", "Wren1").Integer("code"));
        var newcomer = Visitor.Token(House, "Newcomer", "Any1").Nested("result")!.Text("token")!;

        using var visitor = new Visitor(House, Clock);
        visitor.Connect();
        visitor.Api.callM(MethodName.LoginWithToken, [newcomer, "android", "test"]);
        Assert.Equal(["Newcomer", "house"], visitor.Answer("LOGIN_ACK").Fields.Skip(3).Take(2));

        using var thief = new Visitor(House, Clock);
        thief.Connect();
        thief.Api.callM(MethodName.LoginWithToken, [newcomer, "android", "test"]);
        Assert.Equal("AUTH", thief.Answer("LOGIN_REJ").Field(2));
    }
}
