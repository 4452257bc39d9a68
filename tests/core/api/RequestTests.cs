/*
 * Checks requests on their way out: how arguments become the fields of a message, which arguments
 * are refused, and what is left waiting afterwards. Api.callM takes a method by its enum value and
 * Api.call by its name; what reaches the in-memory server is read from Heard, and the number of
 * packets from Packets. The tests run under a Turkish culture, so that text which depends on the
 * culture shows up as a wrong field. A refused request must leave no trace, neither on the wire
 * nor in event_fifo_length.
 */
using System.Globalization;
using core.api;
using core.net;
using core.runtime;
using core.state;
using tests.core.net;

namespace tests.core.api;

/// <summary>Requests as they leave: counted, checked and written.</summary>
public sealed class RequestTests : IDisposable
{
    /// <summary>
    /// Taken before the constructor body changes the culture, and given back in Dispose.
    /// </summary>
    private readonly CultureInfo culture = CultureInfo.CurrentCulture;
    private readonly InMemoryServer server;

    public RequestTests()
    {
        // A device that writes decimal commas and has two letters i must change nothing on the wire.
        CultureInfo.CurrentCulture = new CultureInfo("tr-TR");
        CoreState.Reset();
        server = new InMemoryServer();
        server.Connect();
    }

    private API Api => server.Connection.api;

    public void Dispose() => CultureInfo.CurrentCulture = culture;

    /// <summary>
    /// Amounts keep at most two decimals and a half is rounded away from zero, so 0.125 becomes
    /// 0.13, and no exponent is written. An Int parameter takes 5.0 and 5L because both are whole.
    /// A note is sent as base64 of its UTF-8 bytes, but an empty one stays empty. In a chat text
    /// the bar and the backslash are escaped, the line break becomes two backslashes and an n, and
    /// tab and NUL are dropped. The named fields of CreateGame leave in a different order from the
    /// one given here.
    /// </summary>
    public static TheoryData<MethodName, object?[], string> Sent => new()
    {
        { MethodName.Bet, [0.125], "@t|CA_MSG_BET|0.13" },
        { MethodName.Bet, [12.5], "@t|CA_MSG_BET|12.5" },
        { MethodName.Bet, [1.23456e15], "@t|CA_MSG_BET|1234560000000000" },
        { MethodName.Bet, [0], "@t|CA_MSG_BET|0" },
        { MethodName.ChooseChair, [5.0], "@t|CA_MSG_CHOOSE_CHAIR|5" },
        { MethodName.ChooseChair, [5L], "@t|CA_MSG_CHOOSE_CHAIR|5" },
        { MethodName.OwnerKickPlayer, [3, 300.0], "@t|CA_MSG_OWNER_KICK_PLAYER|3|300" },
        { MethodName.SetPlayerColorNotes, [new string('a', 32), "", 0], "@player|CA_MSG_SET_PLAYER_COMMENT|" + new string('a', 32) + "||0" },
        { MethodName.SetPlayerColorNotes, [new string('a', 32), "ő", 7], "@player|CA_MSG_SET_PLAYER_COMMENT|" + new string('a', 32) + "|xZE=|7" },
        { MethodName.BuyGift, ["t-1", "beer", 1, 2, 9], "@gifts|CA_MSG_BUY_GIFT|t-1|beer|1|2|9" },
        { MethodName.VideoPokerHoldCards, [0], "@t|CA_MSG_HOLD_CARDS|0" },
        { MethodName.ChooseGame, ["t-1"], "@t|CA_MSG_CHOOSE_GAME|t-1" },
        { MethodName.ChooseGame, ["t-1", ""], "@t|CA_MSG_CHOOSE_GAME|t-1|" },
        { MethodName.ChatEnable, [false], "@t|CA_MSG_CHAT_ENABLE|0" },
        { MethodName.Chat, ["a|b\\c\r\nd\te\0f"], @"@t|CA_MSG_CHAT|a\|b\\c\\ndef" },
        {
            MethodName.CreateGame, ["ip_restrict=yes", "ename=Wren", "privacy_level=public", "normT=8", "sb=0.125", "seats=6"],
            "@t|CA_MSG_CREATE_GAME|seats=6|sb=0.13|normT=8|privacy_level=public|ename=Wren|ip_restrict=yes"
        },
    };

    [Theory]
    [MemberData(nameof(Sent))]
    public void Arguments_become_fields(MethodName method, object?[] arguments, string text)
    {
        // The message has to be the sole one heard, so a request may not bring others along.
        Api.callM(method, arguments, "t");
        Assert.Equal([text], server.Heard);
    }

    /// <summary>
    /// The number in brackets counts parameters from 1, not arguments: in the last row 10 is the
    /// fourth argument but belongs to recipients, the third parameter. For a string the minimum is
    /// its length, so "ab" gives got:2. 5.5 is no Int though 5.0 is one, and 5,000,000,000 is
    /// refused because it does not fit into 32 bits. Choices are compared with case, which is why
    /// INAPP_IOS fails.
    /// </summary>
    public static TheoryData<string, object?[]?, string> Refused => new()
    {
        { "GetBalanceRefillParams", null, "Invalid method" },
        { "Login", ["a", "b"], "Parameter count mismatch. Got 2 required: 4, optional: 0" },
        { "LoginWithToken", ["a", "b"], "Parameter count mismatch. Got 2 required: 3, optional: 2" },
        { "BuyGift", ["t", "g"], "Parameter count mismatch. Got 2 required: 3, optional: 9" },
        { "Login", ["ab", "secret", "web", "x"], "Validation error [Login](1): userID is less than minimum., expected:3 got:2" },
        { "Login", ["abc", 5, "web", "x"], "Validation error [Login](2): password is not a String., expected:String got:Int32" },
        { "ChooseChair", [5.5], "Validation error [ChooseChair](1): chair is not an Int., expected:Int got:Double" },
        { "ChooseChair", ["5"], "Validation error [ChooseChair](1): chair is not an Int., expected:Int got:String" },
        { "ChooseChair", [11], "Validation error [ChooseChair](1): chair is above maximum., expected:10 got:11" },
        { "SubscribeFromXp", [-1], "Validation error [SubscribeFromXp](1): days is less than minimum., expected:0 got:-1" },
        { "SubscribeFromXp", [5_000_000_000L],
            "Validation error [SubscribeFromXp](1): days is not an Int (Brix UInt->Int)., expected:Int got:Int64" },
        { "Bet", [-0.01], "Validation error [Bet](1): amount is less than minimum., expected:0 got:-0.01" },
        { "Bet", [double.PositiveInfinity], "Validation error [Bet](1): amount is not a Float., expected:Float got:Double" },
        { "ChatEnable", [1], "Validation error [ChatEnable](1): state is not a Bool., expected:Bool got:Int32" },
        { "OwnerKickPlayer", [1, 600],
            "Validation error [OwnerKickPlayer](2): seconds is not in the given choices., expected:[0,300,900,1800,3600] got:600" },
        { "ListChipPackages", ["INAPP_IOS", ""],
            "Validation error [ListChipPackages](1): provider is not in the given choices., "
                + "expected:[otp,dimoco,facebook,paypal,zong,mobilpay_cc,mobilpay_sms,inapp_ios,inapp_google] got:INAPP_IOS" },
        { "GetPlayerProfile", ["x"], "Validation error [GetPlayerProfile](1): hashed_id doesn't match regexp." },
        { "BuyGift", ["t", "g", 1, 10], "Validation error [BuyGift](3): recipients is above maximum., expected:9 got:10" },
    };

    [Theory]
    [MemberData(nameof(Refused))]
    public void Unsound_arguments_are_refused_and_nothing_is_awaited(string method, object?[]? arguments, string error)
    {
        // Both callbacks are passed, so an entry made before the check would show in the length
        // below.
        var refused = Assert.Throws<ArgumentException>(() => Api.call(method, arguments, "t", _ => { }, _ => { }));
        Assert.Equal(error, refused.Message);
        Assert.Empty(server.Heard);
        Assert.Equal(0, Api.event_fifo_length);
    }

    /// <summary>
    /// The definition of the parameter says that its least value is 1, yet 0 passes, and the
    /// refusal of -1 in the list above names 0 as the minimum. Whoever changes the check or the
    /// table has to keep both sides.
    /// </summary>
    [Fact]
    public void A_count_may_be_none_at_all_and_the_house_still_knows_its_limit()
    {
        Api.callM(MethodName.SubscribeFromXp, [0]);
        Assert.Equal(1, API.methods["SubscribeFromXp"].@params[0].options.min);
    }

    [Fact]
    public void A_request_without_a_manager_needs_one_from_its_caller()
    {
        var refused = Assert.Throws<ArgumentException>(() => Api.callM(MethodName.Fold));
        Assert.Equal("Missing manager from both the method definition and the api call. Please provide at least one. (Fold)", refused.Message);
        // The manager in the method's definition wins over the caller's, so "elsewhere" is
        // ignored. callM returns the fields of the message, with the manager first.
        Assert.Equal("@cashier", Api.callM(MethodName.GetBalance, null, "elsewhere")[0]);
    }

    /// <summary>
    /// The batch is sent twice from the same lists, which would show if sending changed them. It
    /// makes two packets for six messages, while SEND is still raised for a single message, as
    /// sent[1] shows.
    /// </summary>
    [Fact]
    public void A_batch_leaves_in_one_packet_or_not_at_all()
    {
        var sent = new List<string[]>();
        Callback.subscribe(server.Connection, GameServerProtocolCallbacks.SEND, message => sent.Add((string[])message.data!));
        // An entry holds the method, its arguments, the manager and the ack callback, and may stop
        // early. The arguments may also be an int array instead of an object array.
        List<IList<object?>> batch = [[MethodName.GetBalance, null, null, (Message _) => { }], [MethodName.Ping, new[] { 7 }],
            [MethodName.Fold, null, "t"]];
        Api.callMBatch(batch);
        Api.callMBatch(batch);

        Assert.Equal(2, server.Packets);
        Assert.Equal(["@cashier|CA_MSG_GET_BALANCE", "@core|CA_MSG_PING|7", "@t|CA_MSG_FOLD"], server.Heard.Take(3));
        Assert.Equal(["@core", "CA_MSG_PING", "7"], sent[1]);
        // GetBalance is the one entry with a callback, so two batches leave two waiting.
        Assert.Equal(2, Api.event_fifo_length);

        // The first request is sound and the second lacks a manager. The whole batch must be
        // checked before anything is sent or awaited, or the first one would raise these numbers.
        Assert.Throws<ArgumentException>(() => Api.callMBatch([[MethodName.GetBalance, null, null, (Message _) => { }], [MethodName.Fold]]));
        Assert.Equal((2, 2), (server.Packets, Api.event_fifo_length));
    }

    [Fact]
    public void A_text_that_cannot_be_sent_leaves_nobody_waiting()
    {
        // Half of a surrogate pair has no valid encoding, so the failure comes while the text is
        // written and not from the argument checks. ThrowsAny is needed because it also accepts
        // exceptions derived from ArgumentException.
        Assert.ThrowsAny<ArgumentException>(() => Api.callM(MethodName.Chat, ["half a \ud83c"], "t", _ => { }));
        Assert.Equal(0, Api.event_fifo_length);
    }

    /// <summary>
    /// Listeners on SEND and INBOUND_DATA write down what Secrets.Text makes of a message, as a log
    /// would.
    /// </summary>
    [Fact]
    public void Secrets_are_masked_for_logs_and_nowhere_else()
    {
        var texts = new List<string>();
        Callback.subscribe(server.Connection, GameServerProtocolCallbacks.SEND, message => texts.Add(Secrets.Text(message.data)));
        // The data's own text is added to the masked one, so an inbound message must not give its
        // secret away through plain string conversion either.
        Callback.subscribe(server.Connection, GameServerProtocolCallbacks.INBOUND_DATA, message =>
            texts.Add(Secrets.Text(message.data) + message.data));
        // Seven requests carry the secret in different places: as a positional field, as part of a
        // longer token, as the optional password of ChooseGame and as a pwd= field.
        Api.callM(MethodName.Login, ["wren", "SECRET", "web", "x"]);
        Api.callM(MethodName.LoginWithToken, ["SECRET0123456789ABCDEFGHIJKLMN", "web", "x"]);
        Api.callM(MethodName.Reconnect, [new string('a', 32), "SECRET01-abcdefgh-abcdefgh-abcdefgh", "web", "x"]);
        Api.callM(MethodName.ChooseGame, ["t-1", "SECRET"], "t");
        Api.callM(MethodName.CreateGame, ["pwd=SECRET", "seats=6", "sb=1", "normT=8", "privacy_level=public", "ename=Wren"], "t");
        Api.callM(MethodName.HoldemTournamentRegister, ["SECRET"], "t");
        Api.callM(MethodName.AppleIapReceiptChip, ["SECRET"]);
        // One reply in fields and one in JSON, since a secret has to be found in both forms.
        server.Say("@auth|CA_MSG_LOGIN_ACK|SECRET|Wren|x|SECRET", """{"__mod":"auth","__cmd":"CA_MSG_RECONNECT_ACK","s":"SECRET"}""");

        // Seven requests and two replies. Without this count, missing events would let the search
        // below pass unnoticed.
        Assert.Equal(9, texts.Count);
        Assert.Equal("[@auth,CA_MSG_LOGIN,wren,***,web,x]", texts[0]);
        Assert.DoesNotContain(texts, text => text.Contains("SECRET") || text.Contains("U0VDUkVU"));
        // The server still has to get the real password, so masking may not touch the fields that
        // are sent.
        Assert.Contains("|SECRET|", server.Heard[0]);
    }

    [Fact]
    public void The_table_is_complete()
    {
        // A new method changes these counts, and 145 is also expected by the test of API.list in
        // RoutingTests.
        Assert.Equal(145, API.methods.Count);
        Assert.Equal(356, API.methods_by_msg.Count);
        // Looks each enum value up by its tag and expects a definition that carries the same
        // value, so a value without a definition fails here.
        Assert.All(Enum.GetValues<MethodName>(), name => Assert.Equal(name, API.methods[name.getTag()].name));
    }
}
