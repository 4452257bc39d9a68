/*
 * Runs a house with bots and four restless people until a hundred tournaments are completed, and
 * checks the books all the while. Time moves in slices of thirty seconds. After each slice the
 * ledger must agree, the running tournaments must hold all their chips, and the newly completed
 * ones must have ranked and paid everybody correctly.
 */
using house.games.tournaments;
using Xunit.Abstractions;

namespace tests.house.games.tournaments;

public sealed class ManyTournamentsTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_people_do_every_tournament_ends_and_no_chip_is_lost(int seed)
    {
        const int Wanted = 100;
        var room = new Room(seed);
        var casino = room.Casino;
        var random = new Random(seed);
        List<RestlessEntrant> people = [.. Enumerable.Range(0, 4).Select(i => new RestlessEntrant(room, random, $"Person{i}"))];
        casino.Start(bots: 24);
        var ended = new HashSet<Tournament>();
        while (ended.Count < Wanted)
        {
            // Runs what falls due in the next thirty seconds one event at a time, and lets the
            // ledger announce after each.
            for (var next = casino.UptimeIn(30); casino.Scheduler.Step(next);) casino.Ledger.Announce();
            Assert.Equal(casino.Ledger.GivenOut, casino.Ledger.Counted);
            foreach (var running in casino.Tournaments.All.Where(tournament => tournament.IsRunning))
            {
                // Chips bet in a running hand are in Paid, so both parts are needed to reach the
                // sum handed out at the start.
                Assert.Equal(running.Players.Count * running.Plan.StartChips, running.Seating.Seats.Sum(seat => seat.Chips + seat.Paid));
                Assert.Equal(running.Remaining, running.Seating.Seats.Count());
                // No tournament may still be running two hours after its start, which catches one
                // that hangs while others go on.
                Assert.True(running.Start > casino.Now.AddHours(-2), $"{running.Name} stands still in {running.Phase}");
            }
            // Add is reached for completed tournaments and returns true the first time, so each
            // one is checked once.
            foreach (var over in casino.Tournaments.All.Where(tournament => tournament.Phase == Phase.Completed && ended.Add(tournament)))
            {
                // Placings begin with the first to fall out: with 18 players they run from 18 down
                // to 1, and the winner is last.
                Assert.Equal(Enumerable.Range(1, over.Players.Count).Reverse(), over.Placings.Select(placing => placing.Place));
                // Who has won a seat and had one already has its fee.
                var seat = over.Plan.Satellite is { } final && over.Placings[^1].Prize!.Seat == null ? final.Fee : 0;
                Assert.Equal(over.Plan.PrizePool + seat, over.Placings.Sum(placing => placing.Prize?.Chips ?? 0));
            }
        }

        Assert.DoesNotContain("failed", room.Log.ToString());
        Assert.DoesNotContain("stopped", room.Log.ToString());
        // Guards against a run in which somebody never got into a completed tournament, which
        // would prove little.
        Assert.All(people, person => Assert.Contains(ended, tournament => tournament.Players.Contains(person.Account)));
        foreach (var runs in ended.GroupBy(tournament => tournament.Plan.Name.English))
            output.WriteLine($"{runs.Key}: {runs.Count()} runs of {runs.Average(run => (run.End - run.Start)!.Value.TotalMinutes):0} minutes");
    }
}
