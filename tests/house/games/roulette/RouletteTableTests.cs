/*
 * Plays at a roulette table through the same text requests a client sends, and checks replies,
 * stages and money. Sit brings a person to a table and stores that table in the shared field, and
 * Answer confirms a step with the table's current sequence number. Where the outcome matters, the
 * operator's number command fixes the pocket before the bets close. Room.Until then moves the
 * house's clock on until the wanted stage is reached, so waiting times can be checked exactly.
 */
using core.models.casino;
using house.games.roulette;
using house.games.tournaments.casino;
using static core.models.casino.RouletteServerState;

namespace tests.house.games.roulette;

public class RouletteTableTests
{
    private readonly Room room = new();
    /// <summary>
    /// Set by Sit, so a test must seat somebody before it uses this.
    /// </summary>
    private RouletteTable table = null!;

    [Fact]
    public void Refusals_are_worded_as_a_roulette_client_reads_them()
    {
        var ann = room.Enter("Ann");
        Assert.Equal("CHOOSE_GAME_RANDOM_EXACT_MINBET_REJ|0|BALANCE", ann.Ask("roulette", "CHOOSE_GAME_RANDOM_EXACT_MINBET|2000"));
        Assert.Equal("CHOOSE_GAME_RANDOM_EXACT_MINBET_REJ|0|PARAM", ann.Ask("roulette", "CHOOSE_GAME_RANDOM_EXACT_MINBET|30"));
        Assert.Equal("CHOOSE_GAME_RANDOM_EXACT_MINBET_REJ|0|PARAM", ann.Ask("roulette", "CHOOSE_GAME_RANDOM_EXACT_MINBET|ten"));
        Sit(ann, 100);
        // Nothing has been played yet, so there is no earlier bet to repeat.
        Assert.StartsWith("SET_PREV_BET_REJ", ann.Ask("SET_PREV_BET"));
        Assert.Equal("SET_BET_ACK|0|0|1|Ered|60", ann.Ask("SET_BET|Ered|60"));
        // Of her 100 chips 60 lie on Ered, so 50 more are refused for want of balance. The other
        // three fail as bets, whatever she has.
        foreach (var (bet, reason) in new[] { ("Eodd|50", "BALANCE"), ("Eodd|-10", "PARAM"), ("z1_7|10", "PARAM"), ("z1_7|0", "PARAM") })
            Assert.Equal($"SET_BET_REJ|{bet.Split('|')[0]}|{reason}", ann.Ask("SET_BET|" + bet));
        // She is alone at the table, so her word closes the betting and the next two requests come
        // too late.
        Answer(ann, "SET_DONE");
        Assert.Equal("SET_BET_REJ|Ered|STATE", ann.Ask("SET_BET|Ered|0"));
        Assert.StartsWith("CLEAR_BET_REJ", ann.Ask("CLEAR_BET"));
        // The refused requests have changed nothing: the 60 are still on the table.
        Assert.Equal(60, table.SeatAt(0)!.Paid);
    }

    [Fact]
    public void The_wheel_waits_for_all_who_have_bet_and_a_latecomer_for_the_next_round()
    {
        var ann = Sit(room.Enter("Ann"));
        var bob = Sit(room.Enter("Bob"));
        // Bob is done before he has bet. His later bet makes that void, so the table waits until
        // he says it again.
        Answer(bob, "SET_DONE");
        bob.Ask("SET_BET|Eblack|100");
        ann.Ask("SET_BET|z12_4|10");
        room.Reception.Operator.Run("number 17");
        Answer(ann, "SET_DONE");
        Assert.Equal(STATE_BET, table.Stage);
        Answer(bob, "SET_DONE");
        Assert.Equal(STATE_WAITING_ANIM, table.Stage);

        var cleo = Sit(room.Enter("Cleo"));
        // Cleo has asked to sit in while the wheel turns, and is not confirmed before the next
        // round.
        Assert.DoesNotContain(cleo.Heard, message => message.command == "CA_MSG_SIT_IN_ACK");
        room.Until(() => table.Stage == STATE_BET);
        // Ann has 1000 - 10 + 360 on the number 17, Bob 1000 - 100 + 200 on black, and Cleo has
        // not played.
        Assert.Equal([1350, 1100, 1000], table.Seats.Select(seat => seat.Chips));
        Assert.StartsWith("SET_BET_ACK", cleo.Ask("SET_BET|Ered|10"));
        ann.Ask("SET_BET|Ered|10");
        Assert.Equal("SET_PREV_BET_ACK|0|0|0|1|z12_4|10", ann.Ask("SET_PREV_BET"));
        // The repeated bet replaces the 10 on Ered instead of adding to it: 1350 - 10.
        Assert.Equal(1340, table.SeatAt(0)!.Chips);
    }

    [Fact]
    public void Who_has_lost_all_and_brings_no_more_sits_out_after_half_a_minute()
    {
        var ann = Sit(room.Enter("Ann"), 100);
        ann.Ask("SET_BET|Ered|100");
        room.Reception.Operator.Run("number 0");
        room.Until(() => table.Stage == STATE_REBUY);
        // The time is taken when the table begins to ask for more chips, so the 30 seconds are
        // those of the rebuy stage alone.
        var asked = room.Casino.Now;
        room.Until(() => ann.Heard.Exists(message => message.command == "CA_MSG_SIT_OUT_ACK"));
        Assert.Equal((30, STATE_IDLE), ((room.Casino.Now - asked).TotalSeconds, table.Stage));
        ann.Ask("BUY_IN|200");
        ann.Ask("SIT_IN");
        // She was the last player and the table stood idle; chips and SIT_IN start a new round at
        // once.
        Assert.Equal(STATE_BET, table.Stage);
    }

    [Fact]
    public void Who_looks_elsewhere_holds_the_table_up_only_once()
    {
        var ann = Sit(room.Enter("Ann"));
        Sit(room.Enter("Bob"));
        // Bob never answers. The first round waits 15 seconds for him, and the second goes on as
        // soon as Ann has answered.
        foreach (var seconds in new[] { 15, 0 })
        {
            ann.Ask("SET_BET|Ered|10");
            Answer(ann, "SET_DONE");
            var spun = room.Casino.Now;
            Answer(ann, "SET_ANIM_DONE");
            room.Until(() => table.Stage == STATE_PAY);
            Answer(ann, "SET_DONE");
            Assert.Equal((STATE_BET, seconds), (table.Stage, (room.Casino.Now - spun).TotalSeconds));
        }
    }

    /// <summary>
    /// An open bet is handed back, which leaves 10,000. Once the wheel turns, the 10 are played
    /// although she has gone: number 17 returns 360, so she ends with 10,350.
    /// </summary>
    [Theory]
    [InlineData(STATE_BET, 10_000)]
    [InlineData(STATE_WAITING_ANIM, 10_350)]
    [InlineData(STATE_PAY, 10_350)]
    public void Who_quits_gets_open_bets_back_and_closed_ones_played(RouletteServerState stage, int balance)
    {
        var ann = Sit(room.Enter("Ann"));
        ann.Ask("SET_BET|z12_4|10");
        room.Reception.Operator.Run("number 17");
        room.Until(() => table.Stage == stage);
        ann.Ask("QUIT_GAME");
        room.Until(() => !room.Casino.Games.ContainsKey(table.Instance));
        Assert.Equal(balance, ann.Account.Balance);
        Assert.True(room.Casino.Ledger.AddsUp);
    }

    /// <summary>
    /// Number 1 is red. 100 on Ered returns 200, which is 100 beyond the bet; with 100 on Eblack as
    /// well, 200 come back for 200 and nothing counts.
    /// </summary>
    [Theory]
    [InlineData(100, "Ered")]
    [InlineData(0, "Ered", "Eblack")]
    public void In_a_cup_only_what_is_won_beyond_the_bets_counts(int points, params string[] bets)
    {
        var cup = new CasinoTournamentSeries(room.Casino, CasinoTournamentPlan.Roulette).Open;
        var ann = Sit(room.Enter("Ann"));
        cup.Register(ann.Account);
        foreach (var bet in bets) ann.Ask($"SET_BET|{bet}|100");
        room.Reception.Operator.Run("number 1");
        // The table is still in the betting stage here, so waiting for STATE_BET alone would
        // return at once, before the round is played.
        room.Until(() => table.Stage == STATE_PAY);
        room.Until(() => table.Stage == STATE_BET);
        Assert.Equal(points, cup.Ranking.Find(entry => entry.Player == ann.Account).Points);
    }

    [Fact]
    public void Two_regulars_play_through_a_long_evening_and_go_with_the_last_person()
    {
        room.Casino.Start(bots: 6);
        var ann = Sit(room.Enter("Ann"), manager: "roulette00");
        var won = 0;
        room.Casino.RoundPlayed += round => won += round.Won > 0 ? 1 : 0;
        for (var round = 0; round < 400; round++)
        {
            // Ann and the two regulars.
            Assert.Equal(3, table.Seats.Count());
            room.Until(() => table.Stage != STATE_BET);
            Answer(ann, "SET_ANIM_DONE");
            Answer(ann, "SET_DONE");
        }
        var numbers = ann.Heard.Where(message => message.command == "CA_MSG_WINNER_NUM").Select(message => int.Parse(message.Fields[^1]));
        // The wheel of roulette00 has 38 pockets, numbered 0 to 37, and within 400 rounds each of
        // them must have come up.
        Assert.Equal(Enumerable.Range(0, 38), numbers.Distinct().Order());
        Assert.InRange(won, 200, 700);
        room.Wait(5);
        ann.Ask("QUIT_GAME");
        // The regulars do not play on by themselves: when Ann quits, their seats are empty too.
        Assert.Empty(table.Seats);
        Assert.True(room.Casino.Ledger.AddsUp, room.Log.ToString());
    }

    /// <summary>
    /// The order matters: choose a table, watch it, take a chair, bring chips, sit in. Each step
    /// after the first must not be refused, and the table field ends up with the table of whoever
    /// sat down last.
    /// </summary>
    private Room.Person Sit(Room.Person person, int chips = 1000, string manager = "roulette")
    {
        person.Ask(manager, "CHOOSE_GAME_RANDOM_EXACT_MINBET|10");
        foreach (var request in new[] { "ATTACH_VIEW", "CHOOSE_CHAIR|-1", $"BUY_IN|{chips}", "SIT_IN" })
            Assert.DoesNotContain("_REJ", person.Ask(request));
        table = (RouletteTable)person.Game;
        return person;
    }

    /// <summary>
    /// The sequence number is read at the moment of the call, so the answer belongs to what the
    /// table is asking just then.
    /// </summary>
    private void Answer(Room.Person person, string command) =>
        person.Ask($"{command}|{table.Audience.Sequence}");
}
