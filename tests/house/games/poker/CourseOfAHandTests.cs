using core.models.poker;
using house.bots;
using house.games.poker;
using house.games.poker.hands;

namespace tests.house.games.poker;

/// <summary>The less usual ways through a hand, with three people who play as they are told.</summary>
public sealed class CourseOfAHandTests
{
    private readonly Room room = new();
    private readonly Room.Person[] people;
    private readonly PokerTable table;

    public CourseOfAHandTests()
    {
        table = room.Open(new TableRules { Name = "Primrose" });
        people = [.. Enumerable.Range(0, 3).Select(chair => room.Enter($"Person{chair}").Sit(table, chair))];
    }

    // In the first hand the button is on the first chair.
    private Room.Person Dealer => people[0];

    private Room.Person Small => people[1];

    private Room.Person Big => people[2];

    [Fact]
    public void Whoever_refuses_a_blind_sits_out_and_is_not_dealt_in_again_for_free()
    {
        Small.Whim = _ => "SMALL_BLIND_A|N";
        room.Until(() => table.State == TableState.DEAL_PLAYERS);
        Assert.Equal(SeatState.SatOut, Small.Seat.State);
        Assert.DoesNotContain(Dealer.Heard, message => message.command == "CA_MSG_SMALL_BLIND_A");

        Small.Whim = _ => null;
        Small.Ask("SIT_IN");
        room.Until(() => Small.Seat.Cards.Length == 2);
        Assert.True(Small.Seat.Paid >= table.Rules.BigBlind, $"dealt in for {Small.Seat.Paid}");
    }

    [Fact]
    public void Whoever_only_gets_the_own_blind_back_has_won_nothing()
    {
        Small.Whim = _ => "SMALL_BLIND_A|N";
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        string[] told = [];
        table.HandOver += hand => told = [.. hand.Transcript.SeenBy(Big.Account).Select(happening => happening.Text("name", ""))];
        room.Until(() => told.Length > 0);

        Assert.DoesNotContain("one_wins_all", told);
        Assert.Single(Big.Heard, message => message.command == "CA_MSG_MONEY_BACK");
        Assert.Empty(Big.Heard.Single(message => message.command == "CA_MSG_ONE_WINS_ALL").Json.Records("pots"));
    }

    [Fact]
    public void Whoever_thinks_when_the_house_closes_plays_the_hand_to_its_end()
    {
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "BET|100" : null;
        Small.Whim = question => question.Kind == QuestionKind.Turn ? "" : null;
        room.Until(() => table.Hand?.Question is { Kind: QuestionKind.Turn } turn && turn.Seat == Small.Seat);

        var isEmpty = false;
        room.Casino.Emptied += () => isEmpty = true;
        room.Casino.ShutDown(3);
        room.Until(() => isEmpty);

        Assert.Equal(1, Small.Account.HandsPlayed);
        Assert.Equal(30_000, people.Sum(person => person.Account.Balance));
    }

    [Fact]
    public void Whoever_sits_out_the_blinds_makes_up_for_both_upon_coming_back()
    {
        room.Enter("Fourth").Sit(table, 3);
        room.Until(() => table.Hand != null);
        Dealer.Ask("SIT_OUT_NEXT_ROUND|Y");
        room.Until(() => Big.Account.HandsPlayed == 3);
        Assert.Equal((1, SeatState.SatOut), (Dealer.Account.HandsPlayed, Dealer.Seat.State));

        Dealer.Ask("SIT_IN");
        room.Until(() => Dealer.Seat.Cards.Length == 2);
        Assert.Equal((table.Rules.BigBlind, table.Rules.SmallBlind), (Dealer.Seat.Bet, Dealer.Seat.Dead));
    }

    // Of five, the chairs 1 and 2 pay the blinds of 5 and 10 in the first hand. In the second the button comes to chair 1.
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 5, 0)]
    [InlineData(3, 10, 5)]
    public void Whoever_sits_out_the_second_hand_owes_what_it_would_have_cost(int chair, decimal bet, decimal dead)
    {
        Room.Person[] five = [.. people, room.Enter("Fourth").Sit(table, 3), room.Enter("Fifth").Sit(table, 4)];
        var person = five[chair];
        room.Until(() => table.Hand != null);
        person.Ask("SIT_OUT_NEXT_ROUND|Y");
        room.Until(() => table.Hand == null);
        room.Until(() => Dealer.Seat.Cards.Length == 2);
        Assert.Equal(SeatState.SatOut, person.Seat.State);
        person.Ask("SIT_IN");

        room.Until(() => person.Seat.Cards.Length == 2);

        Assert.Equal((2, bet, dead), (Dealer.Account.HandsPlayed, person.Seat.Bet, person.Seat.Dead));
    }

    [Fact]
    public void Nobody_waits_for_the_new_chips_of_somebody_who_has_left()
    {
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        table.NextCards = [.. "0e 1e 02 17 29 3c 0d".Split(' ').Select(Card.Parse)];
        foreach (var person in people[1..]) person.Whim = question => question.Kind == QuestionKind.Turn ? $"BET|{person.Seat.Chips}" : null;
        room.Until(() => table.State == TableState.REBUY);
        var since = room.Casino.Uptime;

        people.Single(person => person.Seat.Chips == 0).Ask("LEAVE_CHAIR");

        room.Until(() => table.State != TableState.REBUY);
        Assert.Equal(since, room.Casino.Uptime);
    }

    [Fact]
    public void After_a_refused_big_blind_the_one_behind_whoever_paid_it_is_next()
    {
        var blinds = new List<int>();
        table.Asked += question =>
        {
            if (question.Kind == QuestionKind.BigBlind) blinds.Add(question.Seat.Chair);
        };
        Big.Whim = _ => "BIG_BLIND_A|N";

        room.Until(() => blinds.Count == 4);

        Assert.Equal([2, 0, 1, 0], blinds);
    }

    [Theory]
    [InlineData(2, "BIG_BLIND_A|N")]
    [InlineData(0, "BIG_BLIND_A|Y")]
    public void Of_two_who_are_left_by_the_blinds_the_small_one_has_the_button_and_the_big_one_opens_the_flop(int leaver, string answer)
    {
        Big.Whim = question =>
        {
            if (question.Kind == QuestionKind.BigBlind && leaver != 2) people[leaver].Ask("SIT_OUT");
            return question.Kind == QuestionKind.BigBlind ? answer : null;
        };
        room.Until(() => table.Hand?.Question?.Kind == QuestionKind.Turn);
        var hand = table.Hand!;
        Assert.Equal((Small.Seat, Small.Seat), (hand.Dealer, hand.Question!.Seat));
        Assert.Equal("1", Small.Heard.Last(message => message.command == "CA_MSG_SET_DEALER").Field(2));

        room.Until(() => hand.Board.Count == 3 && hand.Question != null);
        Assert.Equal(hand.BigBlind, hand.Question!.Seat);
    }

    [Theory]
    [InlineData(TableState.IDLE)]
    [InlineData(TableState.REBUY)]
    public void Between_two_hands_a_player_gets_up_at_once_and_has_folded_nothing(TableState state)
    {
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        table.NextCards = [.. "0e 1e 02 17 29 3c 0d".Split(' ').Select(Card.Parse)];
        if (state == TableState.REBUY)
            foreach (var person in people[1..]) person.Whim = question => question.Kind == QuestionKind.Turn ? $"BET|{person.Seat.Chips}" : null;
        room.Until(() => Dealer.Account.HandsPlayed == 1 && table.State == state);

        Dealer.Ask("SIT_OUT_NEXT_ROUND|Y");

        Assert.Equal((SeatState.SatOut, false), (Dealer.Seat.State, Dealer.Seat.Folded));
    }

    [Theory]
    [InlineData(18, true)]
    [InlineData(1000, false)]
    public void A_bot_calls_with_its_last_chips_when_the_pot_is_large(int chips, bool calls)
    {
        Big.Seat.Chips = chips;
        // The third hand is the big blind's: a seven and a two.
        table.NextCards = [.. "0e 1e 02 18 29 3b 34 17 32".Split(' ').Select(Card.Parse)];
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "BET|60" : null;
        Big.Whim = question => question.Kind == QuestionKind.Turn ? "" : null;
        room.Until(() => table.Hand?.Question is { Kind: QuestionKind.Turn } turn && turn.Seat == Big.Seat);

        Assert.Equal(calls ? 8 : null, new Brain(default, new Random(7)).Decide(table.Hand!, Big.Seat, table.Rules));
    }

    [Fact]
    public void The_big_blind_only_moves_forwards_and_who_was_slow_to_buy_in_pays_no_dead_one()
    {
        var crowd = room.Open(new TableRules { Name = "Levendula", Seats = 10 });
        var blinds = new List<int>();
        crowd.Asked += question =>
        {
            if (question.Kind == QuestionKind.BigBlind) blinds.Add(question.Seat.Chair);
        };
        foreach (var chair in new[] { 0, 4, 8 }) room.Enter($"Early{chair}").Sit(crowd, chair);
        var slow = room.Enter("Slow").Join(crowd);
        slow.Ask("CHOOSE_CHAIR|1");
        room.Until(() => crowd.State == TableState.DEAL_PLAYERS);
        slow.Ask("BUY_IN|1000");
        slow.Ask("SIT_IN");
        foreach (var chair in new[] { 5, 6, 7 }) room.Enter($"Late{chair}").Sit(crowd, chair);

        room.Until(() => slow.Seat.Cards.Length > 0);
        Assert.Equal(0, slow.Seat.Dead);
        room.Until(() => blinds.Count == 8);
        Assert.Equal([8, 0, 1, 4, 5, 6, 7, 8], blinds);
    }

    [Fact]
    public void An_all_in_takes_its_time_and_who_has_folded_still_hears_what_the_cards_became()
    {
        Dealer.Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        foreach (var person in people[1..])
            person.Whim = question => question.Kind == QuestionKind.Turn ? $"BET|{person.Seat.Chips}" : null;
        table.NextCards = [.. "0e 1e 02 17 29 3c 0d".Split(' ').Select(Card.Parse)];
        var times = new List<DateTimeOffset>();
        foreach (var state in new[] { TableState.DEAL_FLOP, TableState.DEAL_TURN, TableState.DEAL_RIVER, TableState.WINNINGS, TableState.REBUY })
        {
            room.Until(() => table.State == state);
            times.Add(room.Casino.Now);
            foreach (var person in people) person.Ask($"SET_ANIM_DONE|{table.Audience.Sequence}");
        }

        Assert.All(new[] { times[1] - times[0], times[2] - times[1], times[4] - times[3] }, pause => Assert.True(pause.TotalSeconds >= 2));
        Assert.Equal(4, Dealer.Heard.Count(message => message.command == "CA_MSG_HAND_RANK"));
    }

    [Fact]
    public void Whoever_waits_for_the_big_blind_keeps_the_chair_however_long_it_takes()
    {
        room.Until(() => table.Hand?.Dealer == Small.Seat);
        var patient = room.Enter("Patient").Sit(table, 5);
        room.Until(() => table.Hand?.Question?.Kind == QuestionKind.MissedBlind);
        // One button sends both.
        patient.Ask("MISSED_AND_NEW_PLAYER_BLIND_A|N");
        Assert.Equal("SIT_IN_NEXT_BIG_BLIND_ACK|Y", patient.Ask("SIT_IN_NEXT_BIG_BLIND|Y"));
        patient.Heard.Clear();
        table.Closing = true;
        room.Wait(400);
        table.Closing = false;
        patient.Ask("ATTACH_VIEW");

        room.Until(() => patient.Seat.Cards.Length == 2);

        Assert.Equal("CA_MSG_BIG_BLIND_Q",
            Assert.Single(patient.Heard, message => message.command!.EndsWith("BLIND_Q") && message.Field(2) == "5").command);
        Assert.Equal(table.Rules.BigBlind, patient.Seat.Paid);
    }

    [Theory]
    [InlineData(true, SeatState.Waiting)]
    [InlineData(false, SeatState.SatOut)]
    public void A_sleeper_is_checked_for_and_sits_out_after_the_hand_unless_back_in_time(bool wakes, SeatState after)
    {
        Big.Whim = question => question.Kind == QuestionKind.Turn ? "" : null;
        room.Until(() => table.Hand?.Board.Count == 3);
        Assert.False(Big.Seat.Folded);
        // The table is about to act for the sleeper once more.
        room.Until(() => table.State == TableState.DEAL_FLOP + 1 && table.Hand!.Question == null);
        Big.Whim = _ => null;
        if (wakes) Big.Ask("IM_BACK");

        room.Until(() => table.Hand == null);

        Assert.Equal(wakes ? 1 : 4, Big.Heard.Count(message => message.command == "CA_MSG_TIMEOUT_POOL"));
        Assert.Equal(after, Big.Seat.State);
    }

    [Fact]
    public void Whoever_comes_to_an_all_in_sees_the_cards_that_are_turned_up_and_none_before()
    {
        foreach (var person in people)
            person.Whim = question => question.Kind == QuestionKind.Turn ? $"BET|{person.Seat.Chips}" : null;
        var onlooker = room.Enter("Onlooker");
        room.Until(() => Dealer.Seat.Chips == 0);
        Assert.All(Hands(), card => Assert.Equal("0", card));
        room.Until(() => table.Hand!.Board.Count == 3);
        Assert.Equal(table.Seats.SelectMany(seat => seat.Cards).Select(card => card.ToString()), Hands());

        IEnumerable<object?> Hands() =>
            onlooker.Join(table).Heard.Last(message => message.command == "CA_MSG_GAME_STATE").Json
            .Records("players").SelectMany(seat => (IEnumerable<object?>)seat["hand"]!);
    }

    [Fact]
    public void The_lobby_learns_how_fast_a_table_really_plays()
    {
        room.Until(() => Dealer.Account.HandsPlayed == 50);
        var before = Dealer.Account.HandsPlayed;
        room.Wait(1800);
        Assert.InRange(table.Statistics.HandsPerHour - 2 * (Dealer.Account.HandsPlayed - before), -3, 3);
    }

    [Fact]
    public void The_last_to_bet_shows_first_even_when_the_river_was_checked_and_the_hand_counts_for_all()
    {
        Dealer.Whim = _ => table.Hand!.Board.Count == 3 ? "BET|20" : null;

        room.Until(() => Dealer.Account.HandsPlayed == 1);

        Assert.Equal([0, 1, 2], Big.Heard.Where(message => message.command == "CA_MSG_SHOW_A").Select(message => message.Json.Integer("chair")));
        Assert.All(people, person => Assert.Equal((1, person.Seat.Chips > 1000 ? 1 : 0), (person.Account.HandsPlayed, person.Account.HandsWon)));
    }
}
