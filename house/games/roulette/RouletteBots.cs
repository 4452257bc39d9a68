using core.models.casino;
using house.web;

namespace house.games.roulette;

/// <summary>
/// The two regulars who keep a roulette table company. The careful ones stay on the
/// outside fields, the bold ones cover numbers.
/// </summary>
public sealed class RouletteBots
{
    private const int Company = 2, BetsBrought = 300;

    private readonly RouletteTable table;
    private readonly Random random;
    private readonly ILookup<bool, string> positionsByInside;

    // What they mean to bet in this round, and haven't got round to yet.
    private readonly List<Intent> intents = [];

    private RouletteBots(RouletteTable table)
    {
        this.table = table;
        random = table.Casino.RandomSource.For(table.Instance + " bots");
        positionsByInside = RouletteNumbers.Of(table.Rules.Variant).ToLookup(position => position.Value.Length <= 6, position => position.Key);
    }

    private IEnumerable<RouletteSeat> Seats => table.Seats.Where(seat => seat.Player.IsBot);

    public static void Join(RouletteTable table)
    {
        var bots = new RouletteBots(table);
        table.BetsOpened += bots.ChangeChairs;
        table.BetsOpened += bots.Plan;
        table.BetsClosing += () => bots.intents.ToList().ForEach(bots.Bet);
        bots.ChangeChairs();
    }

    // Who has lost nearly all gets up, and another takes the chair.
    private void ChangeChairs()
    {
        var broke = Seats.Where(seat => seat.Chips < table.LeastBuyIn).Select(seat => seat.Player).ToList();
        foreach (var bot in broke) table.LeaveChair(bot);
        var wanted = Math.Min(Company - Seats.Count(), table.Chairs - table.Seats.Count());
        var casino = table.Casino;
        var willing = casino.Regulars.All.Except(broke).Where(bot => table.SeatOf(bot) == null && table.Objection(bot) == null);
        var order = willing.OrderBy(bot => casino.Ledger.AtTables(bot) > 0).ThenBy(_ => random.Next());
        foreach (var bot in order.ExceptBy(table.Seats.Select(seat => Faces.Of(seat.Player)), Faces.Of).Take(wanted).ToList())
        {
            table.TakeChair(bot, -1);
            table.BuyIn(bot, Math.Min(bot.Balance, BetsBrought * table.LeastBet));
            table.SitIn(bot);
        }
    }

    private void Plan()
    {
        intents.Clear();
        foreach (var seat in Seats)
        {
            var temper = table.Casino.Regulars.TemperOf(seat.Player);
            var seconds = 1 + 2 * random.NextDouble();
            for (var bets = 1 + random.Next(2 + (int)(4 * temper.Loose)); bets > 0; bets--, seconds += 0.8 + 2.5 * random.NextDouble())
            {
                var inside = random.NextDouble() < 0.15 + 0.6 * temper.Bold;
                var positions = positionsByInside[inside].ToList();
                var chips = inside ? random.Next(1, 4) : random.Next(2, 11);
                var intent = new Intent(seat, positions[random.Next(positions.Count)], chips * table.LeastBet);
                intents.Add(intent);
                table.Casino.Scheduler.After(seconds, () => Bet(intent));
            }
        }
    }

    private void Bet(Intent intent)
    {
        var canStill = table.Stage == RouletteServerState.STATE_BET
            && table.SeatOf(intent.Seat.Player) == intent.Seat;
        if (intents.Remove(intent) && canStill && intent.Amount <= intent.Seat.Chips)
            table.SetBet(intent.Seat.Player, intent.Position, intent.Amount);
    }

    private sealed record Intent(RouletteSeat Seat, string Position, decimal Amount);
}
