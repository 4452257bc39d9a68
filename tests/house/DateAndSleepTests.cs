/*
 * Checks that a house keeps its timers right when the date is set or the machine sleeps. The tests
 * move the DrivenClock that HouseTest shares with the house, either by a jump with SetDate and
 * Advance or step by step with Pass, and compare what the visitor and the casino then report.
 */
using core.api;
using core.models.players;
using core.state;
using house.games.tournaments;

namespace tests.house;

public sealed class DateAndSleepTests : HouseTest
{
    private const int Hour = 3600;

    private double SecondsToCup => House.Ask(casino =>
        (casino.Tournaments.NextOf(TournamentList.Evening)!.Start!.Value - casino.Now).TotalSeconds);

    [Theory]
    [InlineData(0)]
    [InlineData(8 * Hour)]
    public void The_end_of_the_VIP_days_is_told_at_any_moment_and_after_a_sleep(int asleep)
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        var random = new Random(7);
        // Without a sleep 50 random moments are tried; with one, a single end is enough.
        for (var end = 0; end < (asleep == 0 ? 50 : 1); end++)
        {
            House.Ask(casino =>
            {
                var player = casino.Accounts.Find("player")!;
                casino.Ledger.EndVip(player);
                // The days are a fraction that comes to between 5 and 10 seconds, so the twelve
                // steps of one second below outlast them.
                casino.Ledger.GiveVipDays(player, (5 + 5 * random.NextDouble()) / (24 * Hour), Reason.Operator);
                return true;
            });
            visitor.Until(() => Player.self.subs_active);
            Clock.Advance(asleep);
            for (var second = 0; second < 12; second++) Pass(1);
            visitor.Until(() => true);
            Assert.False(Player.self.subs_active, $"the end {end} was not told");
        }
    }

    [Theory]
    [InlineData(-Hour, 0)]
    [InlineData(8 * Hour, 0)]
    [InlineData(0, 8 * Hour)]
    [InlineData(0, 7 * 24 * Hour)]
    public void A_set_date_and_a_sleep_neither_stop_nor_hurry_the_house(int set, int asleep)
    {
        using var visitor = new Visitor(House, Clock);
        visitor.LogIn();
        visitor.Api.callM(MethodName.ChooseGame, [Room.Lobby + "-1"], Room.Lobby);
        visitor.Until(() => GameManager.open_games.Count == 1 && visitor.Table.game_state_received);
        visitor.Until("ACTING_PLAYER");
        var (ticks, hands) = (0, 0);
        var toCup = House.Ask(casino =>
        {
            casino.Scheduler.Every(5, () => ticks++);
            casino.RoundPlayed += _ => hands++;
            return SecondsToCup;
        });

        Clock.SetDate(TimeSpan.FromSeconds(set));
        Clock.Advance(asleep);
        // The empty command makes the house catch up with the jump before anything is counted.
        House.Do("");

        // Eight hours hold 5760 periods of 5 seconds, yet at most five ticks may be made up for.
        Assert.InRange(ticks, 0, 5);
        Assert.InRange(hands, 0, 20);
        Assert.Equal(Clock.GetUtcNow(), House.Ask(casino => casino.Now), TimeSpan.FromSeconds(1));
        // The house's time follows the clock, but the cup stays about as far off as before, give
        // or take the 30 seconds allowed.
        Assert.InRange(toCup - SecondsToCup, 0, 30);

        (ticks, hands) = (0, 0);
        visitor.Until(() => hands > 0);
        Pass(60);
        // 60 seconds hold 12 ticks; the wait for a hand before them may add more.
        Assert.InRange(ticks, 12, 60);
        Assert.Equal([], Complaints);
    }
}
