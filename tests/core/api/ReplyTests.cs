using core.api;
using core.net;
using core.runtime;
using core.state;
using tests.core.net;

namespace tests.core.api;

/// <summary>Replies find those who wait for them.</summary>
public sealed class ReplyTests : IDisposable
{
    private readonly DrivenClock clock = new();
    private readonly Action<LogLevel, string, Exception?> log = CoreLog.Sink;
    private readonly InMemoryServer server;
    private readonly List<string> called = [];

    public ReplyTests()
    {
        CoreState.Reset();
        CoreClock.Provider = clock;
        CoreLog.Sink = (_, _, _) => { };
        server = new InMemoryServer();
        server.Connect();
    }

    private API Api => server.Connection.api;

    public void Dispose()
    {
        CoreClock.Provider = TimeProvider.System;
        CoreLog.Sink = log;
    }

    [Fact]
    public void The_oldest_request_is_answered_first_and_its_reject_is_no_longer_awaited()
    {
        Call(MethodName.Fold, "a", "t");
        Call(MethodName.Fold, "b", "t");
        server.Say("@t|CA_MSG_FOLD_ACK", "@t|CA_MSG_FOLD_REJ", "@t|CA_MSG_FOLD_ACK");
        Assert.Equal(["a ack", "b rej"], called);
        Assert.Equal(0, Api.event_fifo_length);
    }

    [Fact]
    public void Requests_that_share_a_reply_keep_their_own_opposite()
    {
        Call(MethodName.ChooseGame, "a", "t", "t-1");
        Call(MethodName.ChooseGameRandom, "b", "t");
        server.Say("@t|CA_MSG_CHOOSE_GAME_ACK", "@t|CA_MSG_CHOOSE_GAME_RANDOM_REJ");
        Assert.Equal(["a ack", "b rej"], called);
    }

    [Fact]
    public void Only_the_table_that_was_asked_answers()
    {
        Call(MethodName.Fold, "a", "t-1");
        Call(MethodName.Fold, "b", "t-2");
        server.Say("@t-2|CA_MSG_FOLD_ACK", "@elsewhere|CA_MSG_FOLD_ACK");
        Assert.Equal(["b ack"], called);
        server.Say("@t-1|CA_MSG_FOLD_REJ");
        Assert.Equal(["b ack", "a rej"], called);
    }

    [Fact]
    public void Where_both_replies_may_come_the_reject_is_awaited_two_seconds_longer()
    {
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
        Api.callM(MethodName.Fold, null, "t", _ => called.Add("ack"), _ => called.Add("rej"), timeout: 5);
        clock.Advance(4);
        Assert.Equal(2, Api.event_fifo_length);
        clock.Advance(1);
        Assert.Equal(0, Api.event_fifo_length);

        Call(MethodName.Fold, "old", "t");
        server.Connect();
        server.Say("@t|CA_MSG_FOLD_ACK");
        Assert.Empty(called);
    }

    [Fact]
    public void One_failure_stops_neither_the_callback_nor_the_next_message()
    {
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
            server.Connect();
            Api.callM(MethodName.GetClientConfig, null, null, _ =>
            {
                called.Add("ack");
                throw new InvalidOperationException();
            });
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

    private void Call(MethodName method, string who, string? manager, params object?[] arguments) =>
        Api.callM(method, arguments, manager, _ => called.Add(who + " ack"), _ => called.Add(who + " rej"));
}
