/*
 * Plays server replies against requests that wait for them and checks which callback runs. The
 * constructor resets the shared state, puts in a driven clock and a silent log, and connects an
 * in-memory server; a test then sends requests through Call, lets the server speak with Say and
 * reads the callbacks that ran, in order, from called. A request with both callbacks counts as two
 * waiting entries in event_fifo_length, one for the ack and one for the reject. Clock and log sink
 * are static, so Dispose has to put them back for the tests that follow.
 */
using core.api;
using core.models.casino;
using core.models.players;
using core.net;
using core.runtime;
using core.state;
using tests.core.net;

namespace tests.core.api;

/// <summary>Replies find those who wait for them.</summary>
public sealed class ReplyTests : IDisposable
{
    private readonly DrivenClock clock = new();
    /// <summary>
    /// Field initialisers run before the constructor body, so this still gets the sink that was
    /// there before the constructor silences it.
    /// </summary>
    private readonly Action<LogLevel, string, Exception?> log = CoreLog.Sink;
    private readonly InMemoryServer server;
    private readonly List<string> called = [];

    /// <summary>
    /// The clock is put in before the server is created and connected, so that timers started from
    /// then on can be moved by Advance.
    /// </summary>
    public ReplyTests()
    {
        CoreState.Reset();
        CoreClock.Provider = clock;
        CoreLog.Sink = (_, _, _) => { };
        server = new InMemoryServer();
        server.Connect();
    }

    /// <summary>
    /// Read anew at each use, because a test may connect a second time and must then speak to the
    /// current connection.
    /// </summary>
    private API Api => server.Connection.api;

    public void Dispose()
    {
        CoreClock.Provider = TimeProvider.System;
        CoreLog.Sink = log;
    }

    /// <summary>
    /// The first ack goes to a and also takes away a's waiting reject. The reject that follows
    /// therefore reaches b, and the last ack finds nobody and is dropped.
    /// </summary>
    [Fact]
    public void The_oldest_request_is_answered_first_and_its_reject_is_no_longer_awaited()
    {
        Call(MethodName.Fold, "a", "t");
        Call(MethodName.Fold, "b", "t");
        server.Say("@t|CA_MSG_FOLD_ACK", "@t|CA_MSG_FOLD_REJ", "@t|CA_MSG_FOLD_ACK");
        Assert.Equal(["a ack", "b rej"], called);
        Assert.Equal(0, Api.event_fifo_length);
    }

    /// <summary>
    /// Both methods wait for CHOOSE_GAME_ACK, but their rejects differ. The ack answers a, the
    /// older one, and must take away a's reject and not b's, or the random reject would find
    /// nobody.
    /// </summary>
    [Fact]
    public void Requests_that_share_a_reply_keep_their_own_opposite()
    {
        Call(MethodName.ChooseGame, "a", "t", "t-1");
        Call(MethodName.ChooseGameRandom, "b", "t");
        server.Say("@t|CA_MSG_CHOOSE_GAME_ACK", "@t|CA_MSG_CHOOSE_GAME_RANDOM_REJ");
        Assert.Equal(["a ack", "b rej"], called);
    }

    /// <summary>
    /// Here the manager outweighs age: b is answered first because t-2 speaks, t-3 reaches nobody,
    /// and a goes on waiting for t-1.
    /// </summary>
    [Fact]
    public void Only_the_table_that_was_asked_answers()
    {
        Call(MethodName.Fold, "a", "t-1");
        Call(MethodName.Fold, "b", "t-2");
        server.Say("@t-2|CA_MSG_FOLD_ACK", "@t-3|CA_MSG_FOLD_ACK");
        Assert.Equal(["b ack"], called);
        server.Say("@t-1|CA_MSG_FOLD_REJ");
        Assert.Equal(["b ack", "a rej"], called);
    }

    /// <summary>
    /// Each row gives one reply that must be passed over and then one that must be taken, so the
    /// request has to survive the first. In the SetBet rows the fields after the count are read in
    /// pairs: 5|17 does not answer a bet on 17, while 5|17|17|5 does through its second pair.
    /// </summary>
    [Theory]
    [InlineData(MethodName.ChooseGame, "tpoker_holdem_nl", "tpoker_holdem_nl-4", "@tpoker_holdem_nl-5|CA_MSG_CHOOSE_GAME_ACK", "@tpoker_holdem_nl-4|CA_MSG_CHOOSE_GAME_ACK")]
    [InlineData(MethodName.ChooseGame, "tpoker_holdem_nl", "tpoker_holdem_nl-4", "@tpoker_holdem_nl|CA_MSG_CHOOSE_GAME_ACK|iname=tpoker_holdem_nl-5", "CHOOSE_GAME_ACK|iname=tpoker_holdem_nl-4")]
    [InlineData(MethodName.ChooseGame, "tpoker_holdem_tour", "/a/b/tpoker_holdem_tour/7/1", "@/a/b/tpoker_holdem_tour/8/1|CA_MSG_CHOOSE_GAME_ACK", "@/a/b/tpoker_holdem_tour/7/1|CA_MSG_CHOOSE_GAME_ACK")]
    [InlineData(MethodName.HoldemTournamentRegister, "/a/b/tpoker_holdem_tour/7", null, "@/a/b/tpoker_holdem_tour/8|CA_MSG_REGISTER_ACK", "@tpoker_holdem_tour|CA_MSG_REGISTER_ACK")]
    [InlineData(MethodName.SitOutNextRound, "t-1", "Y", "@t-2|CA_MSG_SIT_OUT_NEXT_ROUND_ACK|Y", "@t-1|CA_MSG_SIT_OUT_NEXT_ROUND_ACK|0")]
    [InlineData(MethodName.SetBet, "roulette-1", "17", "@roulette-1|CA_MSG_SET_BET_ACK|4|0|1|17|5", "@roulette-1|CA_MSG_SET_BET_ACK|3|0|2|5|17|17|5")]
    [InlineData(MethodName.SetBet, "roulette-1", "17", "@roulette-1|CA_MSG_SET_BET_ACK|3|0|1|5|17", "@roulette|CA_MSG_SET_BET_ACK|3|0|1|17|5")]
    [InlineData(MethodName.ClearBets, "roulette-1", null, "@roulette-1|CA_MSG_CLEAR_BET_ACK|4", "@roulette-1|CA_MSG_CLEAR_BET_ACK|3")]
    [InlineData(MethodName.Rebet, "roulette-1", null, "@roulette-1|CA_MSG_SET_PREV_BET_ACK|4", "@roulette-1|CA_MSG_SET_PREV_BET_ACK|3|0|0|0")]
    [InlineData(MethodName.ReBuy, "roulette-1", 5, "@roulette-1|CA_MSG_BUY_IN_ACK|4", "@roulette-1|CA_MSG_BUY_IN_ACK|3|Wren|5|5")]
    [InlineData(MethodName.ReBuy, "roulette-1", 5, "@roulette-1|CA_MSG_REBUY_ACK|4", "@roulette-1|CA_MSG_REBUY_ACK|3|Wren|5|5")]
    [InlineData(MethodName.Chat, "roulette-1", "Hello", "@roulette-1|CA_MSG_CHAT_ACK|someone|Jay|Hello", "@roulette-1|CA_MSG_CHAT_ACK_MUTED|someone|Jay")]
    public void An_answer_is_another_one_s_only_if_it_names_another_player_chair_table_or_thing(
        MethodName method, string manager, object? argument, string others, string own)
    {
        Player.self.id = "me";
        var table = new Roulette { iname = "roulette-1" };
        // The player sits on chair 3 and someone else on chair 4, so a reply that begins with 4
        // belongs to the other.
        table.addPlayer(new Player { id = "me", chair = 3 });
        table.addPlayer(new Player { id = "someone", chair = 4 });
        GameManager.addGame(table);
        // SetBet takes a second argument, here 5; a null argument in the row means that the method
        // is called with none.
        object?[] arguments = method == MethodName.SetBet ? [argument, 5] : argument == null ? [] : [argument];
        Call(method, "a", manager, arguments);
        server.Say(others);
        Assert.Empty(called);
        // A row without @ stands for a reply that names no manager and is recognised by its iname
        // field instead.
        server.Say(own.StartsWith('@') ? own : "CA_MSG_" + own);
        Assert.Equal(["a ack"], called);
    }

    /// <summary>
    /// At second 0 the ack answers a, whose reject still arrives at second 1. The ack for b also
    /// comes at second 1, so b's reject lapses at second 3, and the next reject passes on to c. The
    /// reverse order works as well: c's ack is still awaited after its reject.
    /// </summary>
    [Fact]
    public void Where_both_replies_may_come_the_reject_is_awaited_two_seconds_longer()
    {
        // The range cuts a string of one letter, where a plain index would give a char.
        for (var i = 0; i < 3; i++) Call(MethodName.AppleIapReceiptChip, "abc"[i..(i + 1)], null, "receipt");
        server.Say("@cashier|CA_MSG_APPLE_IAP_RECEIPT_CHIP_ACK");
        clock.Advance(1);
        server.Say("@cashier|CA_MSG_APPLE_IAP_RECEIPT_CHIP_REJ", "@cashier|CA_MSG_APPLE_IAP_RECEIPT_CHIP_ACK");
        clock.Advance(2);
        Assert.Equal(["a ack", "a rej", "b ack"], called);
        server.Say("@cashier|CA_MSG_APPLE_IAP_RECEIPT_CHIP_REJ", "@cashier|CA_MSG_APPLE_IAP_RECEIPT_CHIP_ACK");
        Assert.Equal(["a ack", "a rej", "b ack", "c rej", "c ack"], called);
        Assert.Equal(0, Api.event_fifo_length);
    }

    [Fact]
    public void Waiting_ends_with_the_time_out_and_with_a_new_connection()
    {
        // Two entries wait until the fifth second, and the clock also fires a timer that is due
        // exactly at the end of an advance, so both are gone after 4 + 1 seconds.
        Api.callM(MethodName.Fold, null, "t", _ => called.Add("ack"), _ => called.Add("rej"), timeout: 5);
        clock.Advance(4);
        Assert.Equal(2, Api.event_fifo_length);
        clock.Advance(1);
        Assert.Equal(0, Api.event_fifo_length);

        Call(MethodName.Fold, "old", "t");
        // A new connection forgets the requests of the old one, so the late ack must not run its
        // callback.
        server.Connect();
        server.Say("@t|CA_MSG_FOLD_ACK");
        Assert.Empty(called);
    }

    [Fact]
    public void One_failure_stops_neither_the_callback_nor_the_next_message()
    {
        // The handler table is static, so the entry is kept here and put back in the finally block
        // even when an assertion fails.
        var before = MessageProc.handlers["core"];
        MessageProc.handlers["core"] = (_, msg, _) =>
        {
            called.Add(msg.command!);
            throw new InvalidOperationException();
        };
        try
        {
            Callback.subscribe(server.Connection, GameServerProtocolCallbacks.INBOUND_DATA, _ => throw new InvalidOperationException());
            Callback.subscribe(Api, ApiCallbacks.HANDSHAKE, _ => throw new InvalidOperationException());
            // Connects again with the throwing subscribers in place; the connection has to come up
            // all the same.
            server.Connect();
            Api.callM(MethodName.GetClientConfig, null, null, _ =>
            {
                called.Add("ack");
                throw new InvalidOperationException();
            });
            // Three messages in one go: one that cannot be parsed, one whose handler and callback
            // both throw, and one more. The expected order shows that the handler runs before the
            // callback.
            server.Say("{no json", "@core|CA_MSG_GET_CLIENT_CONFIG_ACK", "NEXT");
            Assert.Equal(["CA_MSG_GET_CLIENT_CONFIG_ACK", "ack"], called);
            Assert.Equal(0, Api.event_fifo_length);
            Assert.True(server.Connection.socket.connected);
        }
        finally
        {
            MessageProc.handlers["core"] = before;
        }
    }

    /// <summary>
    /// Leaves a trace such as "a ack" or "a rej" in called, so that one list shows who was
    /// answered, how and in which order.
    /// </summary>
    private void Call(MethodName method, string who, string? manager, params object?[] arguments) =>
        Api.callM(method, arguments, manager, _ => called.Add(who + " ack"), _ => called.Add(who + " rej"));
}
