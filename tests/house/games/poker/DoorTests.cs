using house.games.poker.hands;

namespace tests.house.games.poker;

/// <summary>Who may open a table, and who may sit down at it.</summary>
public sealed class DoorTests
{
    private readonly Room room = new();

    [Theory]
    [InlineData("|sl_rn=1000", 999, 0, "CHOOSE_CHAIR_REJ|STAT_LIMIT_ROUNDS_N|1000|999")]
    [InlineData("|sl_rn=1000", 1000, 0, "CHOOSE_CHAIR_ACK")]
    [InlineData("|sl_ef=5", 0, 0, "CHOOSE_CHAIR_REJ|STAT_LIMIT_EFFICIENCY|5|0")]
    [InlineData("|sl_ef=5", 100_000, 4999, "CHOOSE_CHAIR_REJ|STAT_LIMIT_EFFICIENCY|5|4.99")]
    [InlineData("|sl_ef=5", 100, 5, "CHOOSE_CHAIR_ACK")]
    [InlineData("|sl_ef=0|sl_rn=0", 0, 0, "CHOOSE_CHAIR_ACK")]
    public void A_host_s_limits_hold_for_the_guests_and_not_for_the_host(string limits, int played, int won, string answer)
    {
        var (host, guest) = (room.Enter("Host"), room.Enter("Other"));
        host.Sit(host.Create(limits));
        (guest.Account.HandsPlayed, guest.Account.HandsWon) = (played, won);

        Assert.StartsWith(answer, guest.Join(host.Table).Ask("CHOOSE_CHAIR|-1"));
    }

    [Theory]
    [InlineData(300, false)]
    [InlineData(0, true)]
    public void A_guest_who_is_sent_away_plays_the_hand_to_its_end(int seconds, bool forGood)
    {
        var (host, guest) = (room.Enter("Host"), room.Enter("Other"));
        host.Sit(host.Create());
        guest.Sit(host.Table);
        room.Until(() => host.Table.Hand?.Question is { Kind: QuestionKind.Turn } turn && turn.Seat == host.Seat);

        Assert.StartsWith("OWNER_KICK_PLAYER_ACK", host.Ask($"OWNER_KICK_PLAYER|{guest.Seat.Chair}|{seconds}"));

        room.Until(() => host.Table.Hand?.Board.Count == 5);
        Assert.False(guest.Seat.Folded);
        room.Until(() => host.Table.Hand == null);
        Assert.Null(host.Table.SeatOf(guest.Account));
        Assert.StartsWith("CHOOSE_CHAIR_REJ|OWNER_KICKED", guest.Ask("CHOOSE_CHAIR|-1"));
        room.Wait(300);
        Assert.StartsWith(forGood ? "CHOOSE_CHAIR_REJ" : "CHOOSE_CHAIR_ACK", guest.Ask("CHOOSE_CHAIR|-1"));
    }

    [Fact]
    public void A_refused_amount_leaves_the_client_the_table_s_whole_range()
    {
        var host = room.Enter("Host");
        host.Sit(host.Create(), how: "SIT_OUT");
        Assert.StartsWith("BUY_IN_REJ|AMOUNT", host.Ask("BUY_IN|9999"));
        // The client takes the seat's chips off it.
        var ranges = host.Heard.Where(message => message.command == "CA_MSG_BUY_IN_RANGE").ToList();
        Assert.Equal(2, ranges.Count);
        Assert.Equal(ranges[0].Fields, ranges[1].Fields);
    }

    [Fact]
    public void A_table_s_name_has_no_control_characters()
    {
        var host = room.Enter("Host");
        host.Ask(Room.Lobby, "CREATE_GAME|seats=6|sb=5|normT=16|privacy_level=public|ename=A\u001b[2J\u202eB\tC");
        Assert.Equal("A[2JBC", host.Table.Name);
    }

    [Fact]
    public void Two_from_one_address_neither_sit_together_nor_take_turns_at_once()
    {
        var (host, twin) = (room.Enter("Host"), room.Enter("Twin"));
        twin.Account.Address = host.Account.Address;
        host.Sit(host.Create("|ip_restrict=1"));
        room.Enter("Stranger").Sit(host.Table, how: "SIT_OUT");

        Assert.Equal("CHOOSE_CHAIR_REJ|IP_RESTRICT", twin.Join(host.Table).Ask("CHOOSE_CHAIR|-1"));
        host.Ask("LEAVE_CHAIR");
        room.Wait(45);
        Assert.Equal("CHOOSE_CHAIR_REJ|IP_RESTRICT|15", twin.Ask("CHOOSE_CHAIR|-1"));
        room.Wait(15);
        Assert.StartsWith("CHOOSE_CHAIR_ACK", twin.Ask("CHOOSE_CHAIR|-1"));
    }

    [Fact]
    public void Bots_come_where_they_are_good_enough_and_a_table_for_nobody_keeps_none_away()
    {
        room.Casino.Start(bots: 20);
        var (snob, host) = (room.Enter("Snob"), room.Enter("Host"));
        snob.Sit(snob.Create("|sl_ef=100"));
        host.Sit(host.Create("|sl_ef=15|sl_rn=1000|ip_restrict=1"));

        room.Until(() => host.Account.HandsPlayed == 3);

        Assert.All(host.Table.Seats.Where(seat => seat.Player.IsBot), seat => Assert.True(seat.Player.Efficiency >= 15));
        Assert.Single(snob.Table.Seats);
    }

    // A regular takes the second chair when nobody has come, and gets up after the hand for whoever looks on.
    [Theory]
    [InlineData(60, 1)]
    [InlineData(400, 2)]
    public void A_friend_finds_a_chair_at_a_table_for_two(int later, int taken)
    {
        room.Casino.Start(bots: 20);
        var (host, friend) = (room.Enter("Host"), room.Enter("Friend"));
        host.Ask(Room.Lobby, "CREATE_GAME|seats=2|sb=5|normT=16|privacy_level=public|ename=Ours");
        host.Sit(host.Table);
        room.Wait(later);
        Assert.Equal(taken, host.Table.Seats.Count());

        friend.Join(host.Table);
        room.Wait(60);
        Assert.StartsWith("CHOOSE_CHAIR_ACK", friend.Ask("CHOOSE_CHAIR|-1"));
    }

    [Fact]
    public void A_friend_who_only_looks_on_takes_nobody_s_partner_for_long_and_holds_up_no_regular()
    {
        room.Casino.Start(bots: 20);
        var (host, friend, third) = (room.Enter("Host"), room.Enter("Friend"), room.Enter("Third"));
        host.Ask(Room.Lobby, "CREATE_GAME|seats=2|sb=5|normT=16|privacy_level=public|ename=Ours");
        host.Sit(host.Table);
        friend.Join(host.Table);
        room.Wait(60);
        Assert.Single(host.Table.Seats);
        room.Wait(300);
        Assert.Equal(2, host.Table.Seats.Count());

        third.Join(host.Table);
        room.Until(() => host.Table.Seats.Count() == 1);
        Assert.StartsWith("CHOOSE_CHAIR_ACK", friend.Ask("CHOOSE_CHAIR|-1"));

        // Both chairs are taken by people, and a third one looks on. The regulars sit down elsewhere all the same.
        var newcomer = room.Enter("Newcomer");
        newcomer.Sit(newcomer.Create());
        room.Wait(30);
        Assert.Contains(newcomer.Table.Seats, seat => seat.Player.IsBot);
    }

    [Fact]
    public void Ten_open_tables_stop_that_player_and_nobody_else()
    {
        var (busy, other) = (room.Enter("Busy"), room.Enter("Other"));
        for (var i = 0; i < 10; i++) busy.Create();

        Assert.Equal("CREATE_GAME_REJ|GAMES_N_LIMIT", busy.Ask(Room.Lobby, "CREATE_GAME|seats=6|sb=5|normT=16|privacy_level=public|ename=More"));
        Assert.Equal("CHOOSE_GAME_REJ|GAMES_N_LIMIT", busy.Ask(Room.Lobby, "CHOOSE_GAME_RANDOM_BUY_IN"));
        other.Create();
        Assert.Equal(11, room.Casino.Games.Count);
    }

    [Theory]
    [InlineData(150, 2)]
    [InlineData(20_000, 2)]
    [InlineData(100_000, 10)]
    [InlineData(1_500_000, 200)]
    public void Whoever_wants_any_seat_has_one_that_fits_the_purse(int chips, int bigBlind)
    {
        room.Casino.Start(bots: 0);
        var player = room.Enter(room.Casino.OpenAccount("Newcomer", "", chips));
        player.Ask(Room.Lobby, "CHOOSE_GAME_RANDOM_BUY_IN");
        Assert.Equal(bigBlind, player.Table.Rules.BigBlind);
    }

    [Fact]
    public void Nobody_is_led_to_a_table_that_would_not_seat_them()
    {
        room.Enter("Snob").Create("|sl_rn=1000");
        var newcomer = room.Enter("Newcomer");
        Assert.StartsWith("CHOOSE_GAME_REJ", newcomer.Ask(Room.Lobby, "CHOOSE_GAME_RANDOM_BUY_IN"));

        var open = room.Enter("Host").Create();
        newcomer.Ask(Room.Lobby, "CHOOSE_GAME_RANDOM_BUY_IN");
        Assert.Same(open, newcomer.Table);
    }
}
