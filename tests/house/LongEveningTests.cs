/*
 * Plays three hours of house time with 70 bots and 12 restless people and checks after each minute
 * that the chips add up and that no table stands still. The handlers on Opened and HandOver keep
 * the time of each table's last sign of life in a dictionary, which the loop compares with the
 * scheduler's time.
 */
using house.games.poker;
using house.web;

namespace tests.house;

public sealed class LongEveningTests
{
    [Fact]
    public void Whatever_people_do_no_chip_is_lost_and_no_table_stops()
    {
        const int Hours = 3;
        var room = new Room();
        var (casino, reception, scheduler, log) = (room.Casino, room.Reception, room.Casino.Scheduler, room.Log);
        var start = casino.Uptime;
        var last = new Dictionary<PokerTable, DateTimeOffset>();
        var hands = 0;
        // Subscribed before Start, so that the tables opened there are watched too. Tournament
        // tables are passed over.
        casino.Opened += game =>
        {
            if (game is not PokerTable { Tournament: null } table) return;
            last[table] = scheduler.Now;
            table.HandOver += _ =>
            {
                hands++;
                last[table] = scheduler.Now;
            };
        };
        casino.Start(bots: 70);
        var random = new Random(7);
        List<RestlessPlayer> people = [.. Enumerable.Range(0, 12).Select(i => new RestlessPlayer(casino, reception, random, $"Person{i}"))];

        for (var minute = 0; minute < Hours * 60; minute++)
        {
            // People listen after every single step, so they can act before the next event.
            while (scheduler.Step(start + TimeSpan.FromMinutes(minute)))
                foreach (var person in people) person.Listen();
            Assert.Equal(casino.Ledger.GivenOut, casino.Ledger.Counted);
            foreach (var table in casino.Games.Values.OfType<PokerTable>().Where(last.ContainsKey))
            {
                // With no watcher, or fewer than two seats able to play, a table may rest, so its
                // ten minutes start anew.
                if (table.Audience.Watchers.Count == 0
                    || table.Seats.Count(seat => seat.Chips > 0 && seat.State != SeatState.SatOut) < 2)
                    last[table] = scheduler.Now;
                Assert.True(last[table] > scheduler.Now.AddMinutes(-10), $"{table.Instance} stands still in {table.State}");
                Assert.Distinct(table.Seats.Where(seat => seat.Player.IsBot).Select(seat => Faces.Of(seat.Player)));
            }
            // Topped up through the ledger, so the sum given out grows with the chips counted.
            foreach (var person in people.Where(person => person.Account.Balance < 10_000))
                casino.Ledger.Give(person.Account, 50_000, Reason.Operator);
        }

        Assert.DoesNotContain("failed", log.ToString());
        Assert.DoesNotContain("stopped", log.ToString());
        Assert.True(hands > 100 * Hours, $"only {hands} hands");
    }
}
