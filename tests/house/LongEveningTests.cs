using house;
using house.accounts;
using house.bots;
using house.desks;
using house.runtime;
using house.table;

namespace tests.house;

public sealed class LongEveningTests
{
    [Fact]
    public void Whatever_people_do_no_chip_is_lost_and_no_table_stops()
    {
        const int Hours = 3;
        var scheduler = new Scheduler(DateTimeOffset.UnixEpoch);
        var log = new StringWriter();
        var casino = new Casino(scheduler, new AccountBook(null, scheduler.Now), new RandomSource(7), new HouseLog(log));
        var reception = new Reception(casino);
        var last = new Dictionary<PokerTable, DateTimeOffset>();
        var hands = 0;
        casino.Opened += table =>
        {
            last[table] = scheduler.Now;
            table.HandOver += _ =>
            {
                hands++;
                last[table] = scheduler.Now;
            };
        };
        foreach (var table in TableList.Holdem) casino.Open(table);
        _ = new Regulars(casino, 70);
        var random = new Random(7);
        List<RestlessPlayer> people = [.. Enumerable.Range(0, 12).Select(i => new RestlessPlayer(casino, reception, random, $"Person{i}"))];
        var given = 0m;
        var total = Total();

        for (var minute = 0; minute < Hours * 60; minute++)
        {
            while (scheduler.Step(DateTimeOffset.UnixEpoch.AddMinutes(minute)))
                foreach (var person in people) person.Listen();
            Assert.Equal(total + given, Total());
            foreach (var table in casino.Tables.Values)
            {
                if (table.Voice.Watchers.Count == 0 || table.Seats.Count(seat => seat.Chips > 0 && seat.State != SeatState.SatOut) < 2) last[table] = scheduler.Now;
                Assert.True(last[table] > scheduler.Now.AddMinutes(-10), $"{table.Rules.Instance} stands still in {table.Voice.State}");
            }
            foreach (var person in people.Where(person => person.Account.Balance < 10_000))
            {
                person.Account.Balance += 50_000;
                given += 50_000;
            }
        }

        Assert.DoesNotContain("failed", log.ToString());
        Assert.DoesNotContain("stopped", log.ToString());
        Assert.True(hands > 100 * Hours, $"only {hands} hands");

        decimal Total() => casino.Accounts.All.Sum(account => account.Balance)
            + casino.Tables.Values.Sum(table => table.Seats.Sum(seat => seat.Chips) + (table.Hand?.PotSum ?? 0));
    }
}
