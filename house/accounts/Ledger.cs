namespace house.accounts;

/// <summary>
/// Every chip, point and VIP day moves through here. The ledger refuses what isn't there, has the accounts
/// saved, tells the players what has changed, and knows how many chips there have to be.
/// </summary>
public sealed class Ledger
{
    public const int PointsForVipDay = 300;

    private readonly AccountBook accounts;
    private readonly Scheduler scheduler;
    private readonly Action<Account, string> send;
    private readonly HashSet<IChipHolder> holders = [];
    private readonly List<(Account Player, Holding What)> untold = [];
    private readonly Dictionary<Account, IDisposable> vipEnds = [];

    /// <param name="send">Takes a message to a player, who may be away.</param>
    public Ledger(AccountBook accounts, Scheduler scheduler, Action<Account, string> send)
    {
        this.accounts = accounts;
        this.scheduler = scheduler;
        this.send = send;
        GivenOut = accounts.All.Sum(player => player.Balance);
        MindVipEnds();
        scheduler.DateSet += MindVipEnds;
    }

    /// <summary>Chips have come into an account, or have left it when the amount is negative.</summary>
    public event Action<Account, decimal, Reason>? Booked;

    /// <summary>A player's VIP days have grown, or are over.</summary>
    public event Action<Account>? VipChanged;

    private enum Holding { Chips, Points, VipDays }

    /// <summary>The chips that the house has given out and not taken back.</summary>
    public decimal GivenOut { get; private set; }

    /// <summary>The chips that are found in accounts, on tables and in prize pools.</summary>
    public decimal Counted =>
        accounts.All.Sum(player => player.Balance) + holders.Sum(holder => holder.Chips);

    public bool AddsUp => Counted == GivenOut;

    /// <summary>From now on the chips that lie there are counted.</summary>
    public void Add(IChipHolder holder) => holders.Add(holder);

    public void Remove(IChipHolder holder) => holders.Remove(holder);

    public decimal AtTables(Account player) =>
        holders.Where(holder => !holder.IsPrizePool).Sum(holder => holder.ChipsOf(player));

    public decimal InPrizePools(Account player) =>
        holders.Where(holder => holder.IsPrizePool).Sum(holder => holder.ChipsOf(player));

    /// <summary>All chips of a player, wherever they lie.</summary>
    public decimal Total(Account player) => player.Balance + holders.Sum(holder => holder.ChipsOf(player));

    /// <summary>New chips from the house into an account.</summary>
    public void Give(Account player, decimal chips, Reason reason)
    {
        Deposit(player, chips, reason);
        GivenOut += chips;
    }

    /// <summary>Chips from an account back to the house; refused with BALANCE when they aren't there.</summary>
    public void Take(Account player, decimal chips, Reason reason)
    {
        Withdraw(player, chips, reason);
        GivenOut -= chips;
    }

    public void Transfer(Account from, Account to, decimal chips)
    {
        Withdraw(from, chips, Reason.Transfer);
        Deposit(to, chips, Reason.Transfer);
    }

    /// <summary>
    /// Chips from an account to a holder, which has to count them from now on;
    /// refused with BALANCE when they aren't there.
    /// </summary>
    public void Withdraw(Account player, decimal chips, Reason reason)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(chips, 0);
        if (chips > player.Balance) throw new Refusal("BALANCE");
        Book(player, -chips, reason);
    }

    /// <summary>Chips from a holder into an account.</summary>
    public void Deposit(Account player, decimal chips, Reason reason)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(chips, 0);
        Book(player, chips, reason);
    }

    /// <summary>
    /// The house has added chips to a holder, as a machine's win; a negative amount
    /// it has taken from there, as a bet or its fee.
    /// </summary>
    public void Fund(decimal chips) => GivenOut += chips;

    public void GivePoints(Account player, long points, Reason reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(points);
        if (points == 0) return;
        player.Points += points;
        Changed(player, Holding.Points, reason);
    }

    /// <summary>Refused with BALANCE when they aren't there.</summary>
    public void TakePoints(Account player, long points, Reason reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(points);
        if (points > player.Points) throw new Refusal("BALANCE");
        player.Points -= points;
        Changed(player, Holding.Points, reason);
    }

    /// <summary>The days follow those that the player still has.</summary>
    public void GiveVipDays(Account player, double days, Reason reason)
    {
        if (days <= 0) return;
        player.VipUntil = (player.IsVip(scheduler.Now) ? player.VipUntil : scheduler.Now).AddDays(days);
        MindVipEnd(player);
        Changed(player, Holding.VipDays, reason);
    }

    public void EndVip(Account player)
    {
        player.VipUntil = scheduler.Now;
        MindVipEnd(player);
    }

    /// <summary>
    /// Tells the players what has changed. It comes after the answer that caused it,
    /// when the chips have reached their place.
    /// </summary>
    public void Announce()
    {
        foreach (var (player, what) in untold)
            send(player, what switch
            {
                Holding.Chips => BalanceMessage(player),
                Holding.Points => PointsMessage(player),
                _ => VipMessage(player),
            });
        untold.Clear();
    }

    public string BalanceMessage(Account player) =>
        Wire.Pipe("cashier", "GET_BALANCE_ACK", player.Balance, AtTables(player), InPrizePools(player));

    public static string PointsMessage(Account player) =>
        Wire.Pipe("player", "GET_PLAYER_XP_ACK", player.Points, PointsForVipDay);

    public string VipMessage(Account player) => Wire.Json("player", "GET_SUBSCRIPTION_STATUS_ACK", new Record
    {
        ["active"] = Wire.Text(player.IsVip(scheduler.Now)),
        ["now"] = Wire.Text(scheduler.Now),
        ["end"] = Wire.Text(player.VipUntil > DateTimeOffset.UnixEpoch ? player.VipUntil : scheduler.Now),
    });

    private void MindVipEnds()
    {
        foreach (var player in accounts.All.Where(player => !player.IsBot)) MindVipEnd(player);
    }

    // The player hears of it when the days are over, too, even if they ended while the computer slept.
    private void MindVipEnd(Account player)
    {
        if (vipEnds.Remove(player, out var earlier)) earlier.Dispose();
        // In whole seconds: a moment too early the player would still be a VIP.
        if (player.IsVip(scheduler.Now))
            vipEnds[player] = scheduler.After(Math.Ceiling((player.VipUntil - scheduler.Now).TotalSeconds), () => MindVipEnd(player));
        else if (earlier != null) Changed(player, Holding.VipDays, Reason.Operator);
    }

    private void Book(Account player, decimal chips, Reason reason)
    {
        player.Balance += chips;
        Changed(player, Holding.Chips, reason);
        Booked?.Invoke(player, chips, reason);
    }

    private void Changed(Account player, Holding what, Reason reason)
    {
        if (player.IsBot) return;
        accounts.MarkChanged();
        if (what == Holding.VipDays) VipChanged?.Invoke(player);
        // Nobody is there yet at an opening, and the answer to a refill carries the balance itself.
        if (reason is not (Reason.Opening or Reason.Refill) && !untold.Contains((player, what)))
            untold.Add((player, what));
    }
}
