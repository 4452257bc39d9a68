/*
 * Plays ten thousand hands among six bots at one table and checks that the money is the same at
 * the end as at the start. The table's questions go through the scheduler to BotPlay, and the main
 * loop steps the scheduler until enough hands are over. After each hand the HandOver handler
 * replaces the broke and brings back whoever has left.
 */
using house.bots;
using house.games.poker;

namespace tests.house.games.poker;

public class TenThousandHandsTests
{
    [Fact]
    public void Bots_neither_make_nor_lose_a_chip()
    {
        const int Hands = 10_000;
        var room = new Room();
        var scheduler = room.Casino.Scheduler;
        var table = room.Open(new TableRules { Name = "Primrose", SmallBlind = 2.5m });
        var players = Enumerable.Range(0, 6)
            .Select(i => room.Casino.Accounts.Add(new Account { Id = $"{i}", Name = $"Bot {i}", IsBot = true })).ToList();
        foreach (var player in players) room.Casino.Ledger.Give(player, 1_000_000.5m, Reason.Opening);
        var total = players.Sum(player => player.Balance);

        var random = new Random(7);
        // The first temper value rises from 0 to 1 in steps of 0.2 while the second falls from 1
        // to 0, so no two bots play alike. All share one seeded Random.
        var brains = players.ToDictionary(player => player, player =>
            new Brain(new Temper(0.2 * players.IndexOf(player), 1 - 0.2 * players.IndexOf(player)), random, deals: 20));
        // The answer comes half a second later through the scheduler, not from within the event
        // that asks.
        table.Asked += question => scheduler.After(0.5, () => BotPlay.Answer(table, question, brains[question.Seat.Player]));

        var (played, lastHand) = (0, room.Casino.Uptime);
        var sidePots = 0;
        table.HandOver += hand =>
        {
            played++;
            lastHand = room.Casino.Uptime;
            if (hand.Pots.Count > 1) sidePots++;
            // People come and go: between hands here, in the middle of one below.
            foreach (var seat in table.Seats.Where(seat => seat.Chips == 0).ToList())
                table.LeaveChair(seat.Player);
            // This also brings back those whom the main loop took from their chairs during a hand.
            foreach (var player in players.Where(player => table.SeatOf(player) == null))
                Sit(table, player, random);
        };
        foreach (var player in players) Sit(table, player, random);
        table.Attach(new Onlooker());

        while (played < Hands && !table.Closing)
        {
            scheduler.Step(room.Casino.UptimeIn(3600));
            // Every finished hand sets lastHand anew, so a table that has stalled fails here
            // instead of looping for good.
            Assert.True(room.Casino.Uptime - lastHand < TimeSpan.FromHours(1), $"No hand in an hour after {played} of them. {room.Log}");
            // About once in two thousand steps the first player leaves, whatever the state of the
            // hand.
            if (random.Next(2000) == 0 && table.Seats.ToList() is [var first, ..])
                table.LeaveChair(first.Player);
            if (random.Next(2000) == 0 && table.Seats.LastOrDefault() is { } last) table.SitOut(last.Player);
        }

        Assert.Equal("", room.Log.ToString());
        Assert.Equal(Hands, played);
        Assert.True(sidePots > 25, $"only {sidePots} side pots");
        // Money lies in three places: the account, the chips at the chair and what is paid into a
        // hand that may have just begun. Leaving out Paid would miss blinds already posted.
        Assert.Equal(total, players.Sum(player => player.Balance + (table.SeatOf(player) is { } seat ? seat.Chips + seat.Paid : 0)));
    }

    /// <summary>
    /// A chair comes first, then chips, then play. The buy-in is 100 to 249, as the upper bound of
    /// Next is exclusive.
    /// </summary>
    private static void Sit(PokerTable table, Account player, Random random)
    {
        table.TakeChair(player, -1);
        table.BuyIn(player, random.Next(100, 250));
        table.SitIn(player);
    }

    /// <summary>
    /// Takes part in nothing and drops whatever the table sends.
    /// </summary>
    private sealed class Onlooker : IWatcher
    {
        public Account Account { get; } = new() { Id = "onlooker", Name = "Onlooker" };

        public void Send(string text)
        {
        }
    }
}
