using core.state;
using house.games.tournaments.casino;

namespace tests.house.games;

public sealed class MachineTests
{
    private const string Slot = "slot_vantor_jp_night_garden", Jacks = "vpoker_jacks";

    private readonly Room room = new();
    private readonly Room.Person ann;

    public MachineTests() => ann = room.Enter("Ann");

    private decimal Chips => ann.Game.SeatOf(ann.Account)!.Chips;

    private List<string> Heard => [.. ann.Heard.Select(message => message.command![Wire.Prefix.Length..])];

    [Fact]
    public void A_spin_is_paid_when_it_has_been_shown_or_after_ten_seconds()
    {
        Sit(Slot);
        Do("reels b w b b k");
        Ask("SLOT_SET_LINEBET_IDX|3", "SLOT_SET_BETLINES_N|1", "SLOT_SPIN");
        Assert.Equal("SLOT_SPIN_REJ|STATE", ann.Ask("SLOT_SPIN"));
        Assert.Equal("SLOT_SET_LINEBET_IDX_REJ|STATE", ann.Ask("SLOT_SET_LINEBET_IDX|6"));
        room.Wait(9);
        Assert.DoesNotContain("WINNINGS", Heard);

        room.Wait(2);
        Assert.Equal(["WINNINGS", "SET_CHIPS", "START_ROUND"], Heard.Where(command => command is "WINNINGS" or "SET_CHIPS" or "START_ROUND"));
        var line = ann.Heard.Single(message => message.command!.EndsWith("WINNINGS")).Json.Records("winning_betlines").Single();
        Assert.Equal(["1", "1", "1", "1", "0"], line.List("match_flags"));
        Assert.Equal(1000 - 10 + 1500, Chips);
        Assert.True(room.Casino.Ledger.AddsUp);
    }

    [Fact]
    public void A_spin_that_began_before_the_end_of_a_cup_counts()
    {
        var cup = new CasinoTournamentSeries(room.Casino, CasinoTournamentPlan.Slots).Open;
        cup.Register(ann.Account);
        room.Wait((cup.End - room.Casino.Now).TotalSeconds - 1);
        Sit(Slot);
        Do("reels b w b b k");
        Ask("SLOT_SET_LINEBET_IDX|3", "SLOT_SET_BETLINES_N|1", "SLOT_SPIN");
        room.Wait(2);
        Assert.Equal((false, true), (cup.IsClosed, cup.HasEnded));
        Ask("SET_ANIM_DONE", "SET_DONE");

        // What begins after the end is nothing to the cup, and doesn't keep it open.
        Do("reels b w b b k");
        Ask("SLOT_SPIN");
        room.Wait(30);
        Assert.Equal((true, 1490), (cup.IsClosed, cup.Ranking.Find(entry => entry.Player == ann.Account).Points));
    }

    [Theory]
    [InlineData(Slot, "SLOT_SET_LINEBET_IDX|7", "PARAM")]
    [InlineData(Slot, "SLOT_SET_LINEBET_IDX|-1", "PARAM")]
    [InlineData(Slot, "SLOT_SET_BETLINES_N|16", "PARAM")]
    [InlineData(Slot, "SLOT_SET_BETLINES_N|0", "PARAM")]
    [InlineData(Slot, "SLOT_SET_BETLINES_N|-3", "PARAM")]
    [InlineData(Slot, "SLOT_SET_LINEBET_IDX|6 SLOT_SPIN", "BALANCE")]
    [InlineData(Slot, "SIT_OUT SLOT_SPIN", "STATE")]
    [InlineData(Slot, "SLOT_SPIN BUY_IN|100", "IN_GAME")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|6", "PARAM")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|-1", "PARAM")]
    [InlineData(Jacks, "HOLD_CARDS|0", "STATE")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|0 SET_DONE SET_ANIM_DONE HOLD_CARDS|1|5", "PARAM")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|0 SET_DONE SET_ANIM_DONE HOLD_CARDS|2|1|1", "PARAM")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|0 SET_DONE SET_ANIM_DONE HOLD_CARDS|0 HOLD_CARDS|0", "STATE")]
    [InlineData(Jacks, "SET_ROUND_BET_IDX|0 SET_DONE SET_ROUND_BET_IDX|5", "STATE")]
    public void What_makes_no_sense_is_refused(string manager, string requests, string reason)
    {
        Sit(manager);
        var all = requests.Split(' ');
        Ask(all[..^1]);
        Assert.EndsWith("_REJ|" + reason, ann.Ask(all[^1]));
        Assert.Equal(1000, ann.Game.ChipsOf(ann.Account));
    }

    [Fact]
    public void Nobody_plays_with_the_chips_of_another()
    {
        Sit(Jacks);
        Ask("SET_ROUND_BET_IDX|0");
        var bob = room.Enter("Bob");
        bob.Ask(ann.Game.Instance, "SET_DONE");
        Assert.False(ann.Game.InRound);
        Ask("SET_DONE", "SET_ANIM_DONE");
        Assert.Equal("HOLD_CARDS_REJ|CHAIR", bob.Ask(ann.Game.Instance, "HOLD_CARDS|0"));
    }

    [Fact]
    public void Kept_cards_stay_the_others_are_drawn_and_a_late_word_deals_no_new_hand()
    {
        Sit("vpoker_jwild");
        Do("next cards 0b 22 3b 19 4f 1b 05");
        Ask("SET_ROUND_BET_IDX|2", "SET_DONE", "SET_ANIM_DONE");
        room.Wait(600);
        Ask("HOLD_CARDS|3|0|2|4", "SET_ANIM_DONE", "SET_DONE", "SET_ANIM_DONE", "SET_DONE");

        Assert.Equal(["0b", "1b", "3b", "05", "4f"], ann.Heard.Last(message => message.command!.EndsWith("SET_PLAYER_HAND")).Json.List("hand"));
        Assert.False(ann.Game.InRound);
        Assert.Equal(1000 - 5 + 5 * 20, Chips);
    }

    [Fact]
    public void Who_quits_in_a_hand_is_paid_for_the_five_cards_as_they_lie()
    {
        Sit(Jacks);
        Do("next cards 0b 1b 2b 19 05");
        Ask("SET_ROUND_BET_IDX|5", "SET_DONE", "QUIT_GAME");
        Assert.Equal(10_000 - 100 + 300, ann.Account.Balance);
        Assert.Empty(room.Casino.Games.Values.OfType<Machine>());
        Assert.True(room.Casino.Ledger.AddsUp);
    }

    [Theory]
    [InlineData(Slot, "reels wwwww", "SLOT_SET_LINEBET_IDX|5 SLOT_SET_BETLINES_N|3 SLOT_SPIN SET_ANIM_DONE", 0.1)]
    [InlineData(Slot, "reels wwwwa", "SLOT_SPIN SET_ANIM_DONE", 0)]
    [InlineData(Jacks, "next cards 0a 0b 0c 0d 0e", "SET_ROUND_BET_IDX|4 SET_DONE SET_ANIM_DONE HOLD_CARDS|5|0|1|2|3|4 SET_ANIM_DONE", 0.25)]
    [InlineData("vpoker_dwild", "next cards 02 0b 0c 0d 0e", "SET_ROUND_BET_IDX|5 SET_DONE SET_ANIM_DONE HOLD_CARDS|5|0|1|2|3|4 SET_ANIM_DONE", 0)]
    public void Five_wilds_and_a_natural_royal_flush_win_their_share_of_the_jackpot(string manager, string luck, string requests, double share)
    {
        Sit(manager);
        var jackpot = room.Casino.Jackpots[manager == Slot ? GameManager.JACKPOT_GROUP_SLOT : GameManager.JACKPOT_GROUP_VIDEOPOKER];
        Do(luck);
        Ask(requests.Split(' '));
        // The bet itself may have added a little.
        Assert.InRange(ann.Account.Balance - 9000 - Math.Floor(jackpot * (decimal)share), 0, 10);
        Assert.Equal(share > 0, Heard.Contains("JACKPOT_HIT"));
    }

    [Fact]
    public void A_player_gets_one_machine_of_a_title_and_none_without_chips()
    {
        Assert.Equal(ann.Ask(Slot, "CHOOSE_GAME_RANDOM"), ann.Ask(Slot, "CHOOSE_GAME_RANDOM"));
        Do("balance 9");
        Assert.StartsWith("CHOOSE_GAME_RANDOM_REJ|BALANCE", ann.Ask(Jacks, "CHOOSE_GAME_RANDOM"));
        Assert.Single(room.Casino.Games.Values.OfType<Machine>());
    }

    private void Sit(string manager)
    {
        ann.Ask(manager, "CHOOSE_GAME_RANDOM");
        Ask("GET_PARAMS", "ATTACH_VIEW", "CHOOSE_CHAIR|0", "BUY_IN|1000", "SIT_IN");
    }

    private void Ask(params string[] requests)
    {
        foreach (var request in requests) Assert.DoesNotContain("_REJ", ann.Ask(request));
    }

    private void Do(string command)
    {
        Assert.Equal("", room.Reception.Operator.Run(command));
        room.Casino.Ledger.Announce();
    }
}
