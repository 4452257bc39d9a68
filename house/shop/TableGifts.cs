using house.games.poker;

namespace house.shop;

/// <summary>
/// Gifts at the poker tables. One of a player's gifts stands at all their seats,
/// and wears out with the hands played.
/// </summary>
public sealed class TableGifts
{
    /// <summary>
    /// How many gifts a player keeps: anybody at the table can add to the list,
    /// which is sent whole at each login.
    /// </summary>
    public const int MostKept = 100;

    private const string Manager = "gifts";

    private readonly Casino casino;

    public TableGifts(Casino casino)
    {
        this.casino = casino;
        casino.RoundPlayed += Wear;
        casino.Opened += game =>
        {
            if (game is PokerTable) game.Attached += watcher => SendShown(game, watcher);
        };
        // People ask for their own when they sit down. A regular may bring one along from another table.
        casino.SatDown += (game, player) => casino.Scheduler.After(0, () =>
        {
            if (player.IsBot && game is PokerTable && game.SeatOf(player) is { } seat && ShownBy(player) != null) Announce(game, seat);
        });
        // The regulars leave theirs on the table, the last one if they sit at several.
        casino.GotUp += (_, player) =>
        {
            if (player.IsBot && !casino.Games.Values.Any(game => game.SeatOf(player) != null)) player.Belongings.Gifts.Clear();
        };
    }

    /// <summary>Somebody has given a gift at a table: the giver, and one who got it.</summary>
    public event Action<GameInstance, Account, Account>? Given;

    public static OwnGift? ShownBy(Account player) =>
        player.Belongings.Gifts.Find(gift => gift.Id == player.Belongings.ShownGift);

    /// <summary>Tells a table what stands at a seat.</summary>
    public static void Announce(GameInstance table, Seat seat) =>
        table.Audience.Broadcast(ShownMessage(table, seat));

    /// <summary>Buys one gift for each of these chairs: for all of them, or for none.</summary>
    public void Buy(GameInstance? table, Account giver, string name, IEnumerable<int> chairs)
    {
        var gift = Array.Find(Gift.All, gift => gift.Name == name);
        if (gift == null || table is not PokerTable || table.SeatOf(giver) is not { } from)
            throw new Refusal("NOT_AVAILABLE", name);
        if (gift.IsForVips && !giver.IsVip(casino.Now)) throw new Refusal("SUBSCRIPTION_EXPIRED", name);
        // Whoever has got up meanwhile gets nothing, and costs nothing.
        var recipients = table.Seats.Where(seat => chairs.Contains(seat.Chair)).ToList();
        if (recipients.Count == 0) throw new Refusal("NOT_AVAILABLE", name);
        var price = gift.Price * recipients.Count;
        if (price > giver.Balance) throw new Refusal("NOT_ENOUGH_BALANCE", name);
        casino.Ledger.Take(giver, price, Reason.Gift);
        foreach (var to in recipients) Hand(table, from, to, gift);
    }

    /// <summary>
    /// Puts one of the player's gifts at their seats, or with 0 none; false for a gift that isn't theirs.
    /// </summary>
    public bool Show(Account player, int id)
    {
        if (id != 0 && !player.Belongings.Gifts.Exists(gift => gift.Id == id)) return false;
        player.Belongings.ShownGift = id;
        casino.Accounts.MarkChanged();
        AnnounceEverywhere(player);
        return true;
    }

    /// <summary>Takes one of the player's gifts away and tells them; false for a gift that isn't theirs.</summary>
    public bool Remove(Account player, int id)
    {
        if (player.Belongings.Gifts.RemoveAll(gift => gift.Id == id) == 0) return false;
        casino.Accounts.MarkChanged();
        casino.Send(player, Wire.Pipe(Manager, "DELETE_GIFT_ACK", 0, id));
        if (player.Belongings.ShownGift == id) Show(player, 0);
        return true;
    }

    private static string ShownMessage(GameInstance table, Seat seat) => Wire.Json(Manager, "SET_ACTIVE_GIFT_ACK", new Record
    {
        ["iname"] = table.Instance,
        ["chair"] = seat.Chair,
        ["my_gift"] = ShownBy(seat.Player)?.Describe() ?? new Record { ["id"] = 0 },
    });

    // A snapshot has no gifts.
    private static void SendShown(GameInstance table, IWatcher watcher)
    {
        foreach (var seat in table.Seats.Where(seat => ShownBy(seat.Player) != null))
            watcher.Send(ShownMessage(table, seat));
    }

    private void Hand(GameInstance table, Seat from, Seat to, Gift gift)
    {
        var player = to.Player;
        var own = new OwnGift(casino.Shop.NextId(), gift.Name, from.Player.Name, casino.Now, gift.Hands);
        player.Belongings.Gifts.Add(own);
        table.Audience.Broadcast(Wire.Json(Manager, "BUY_GIFT_ACK", new Record
        {
            ["iname"] = table.Instance,
            ["from"] = from.Chair,
            ["to"] = to.Chair,
            ["auto_show"] = Wire.Text(player.ShowsGifts),
            ["my_gift"] = own.Describe(),
        }));
        if (player.ShowsGifts) player.Belongings.ShownGift = own.Id;
        // Here clients have put the new gift at the seat by themselves, which is
        // right only if the player wants that.
        AnnounceEverywhere(player, except: player.ShowsGifts ? table : null);
        if (player.Belongings.Gifts.Count > MostKept)
            Remove(player, player.Belongings.Gifts.First(old => old != ShownBy(player)).Id);
        Given?.Invoke(table, from.Player, player);
    }

    private void AnnounceEverywhere(Account player, GameInstance? except = null)
    {
        foreach (var table in casino.Games.Values.OfType<PokerTable>())
            if (table != except && table.SeatOf(player) is { } seat) Announce(table, seat);
    }

    private void Wear(PlayedRound round)
    {
        if (round.Game is not PokerTable || ShownBy(round.Player) is not { } gift) return;
        if (++gift.HandsShown >= gift.Hands) Remove(round.Player, gift.Id);
        else AnnounceEverywhere(round.Player);
    }
}
