using house.games.poker;
using house.shop;

namespace house.bots;

/// <summary>
/// The regulars give small gifts where a person sits: to welcome, to thank, and for a large pot. Never often.
/// </summary>
public sealed class GiftGiving
{
    private const int DearestGift = 300, SecondsBetweenGifts = 150;

    private static readonly Gift[] Modest = [.. Gift.All.Where(gift => !gift.IsForVips && gift.Price <= DearestGift)];

    private readonly Casino casino;
    private readonly Random random;
    private readonly Dictionary<GameInstance, TimeSpan> nextGift = [];

    // Who is about to answer a gift at a table: of a whole round of drinks only one does.
    private readonly HashSet<GameInstance> thanking = [];

    private GiftGiving(Casino casino)
    {
        this.casino = casino;
        random = casino.RandomSource.For("gifts");
        casino.SatDown += Welcome;
        casino.RoundPlayed += Congratulate;
        casino.Shop.Gifts.Given += Thank;
        casino.Closed += game => nextGift.Remove(game);
    }

    public static void Begin(Casino casino) => _ = new GiftGiving(casino);

    private void Welcome(GameInstance table, Account player)
    {
        if (table is PokerTable && !player.IsBot && random.Next(3) > 0)
            Later(25, 70, () => GiveIfDue(table, player));
    }

    private void Congratulate(PlayedRound round)
    {
        var large = round.Won - round.Bet >= round.StartChips / 3;
        if (round.Game is PokerTable && large && round.Game.Seats.Any(seat => !seat.Player.IsBot)
            && random.Next(2) == 0)
            Later(3, 8, () => GiveIfDue(round.Game, round.Player));
    }

    private void Thank(GameInstance table, Account giver, Account recipient)
    {
        if (giver.IsBot || !recipient.IsBot || random.Next(3) == 0 || !thanking.Add(table)) return;
        Later(8, 25, () =>
        {
            thanking.Remove(table);
            Give(table, recipient, giver);
        });
    }

    private void Later(int leastSeconds, int mostSeconds, Action act) =>
        casino.Scheduler.After(random.Next(leastSeconds, mostSeconds), act);

    private void GiveIfDue(GameInstance table, Account recipient)
    {
        var givers = table.Seats.Select(seat => seat.Player).Where(player => player.IsBot && player != recipient).ToList();
        if (givers.Count == 0 || nextGift.GetValueOrDefault(table) > casino.Uptime)
            return;
        Give(table, givers[random.Next(givers.Count)], recipient);
    }

    private void Give(GameInstance table, Account giver, Account recipient)
    {
        var gift = Modest[random.Next(Modest.Length)];
        if (table.SeatOf(giver) == null || table.SeatOf(recipient) is not { } seat
            || giver.Balance < gift.Price)
            return;
        nextGift[table] = casino.UptimeIn(SecondsBetweenGifts);
        casino.Shop.Gifts.Buy(table, giver, gift.Name, [seat.Chair]);
    }
}
