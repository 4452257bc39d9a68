using core.state;

namespace house.games.tournaments;

/// <summary>
/// The fees of those who are still in a tournament. Until a player's place is decided the fee is that
/// player's, and goes back if the house closes; from then on it is the house's, which pays the prizes.
/// </summary>
public sealed class EntryFees(Casino casino, decimal fee, bool inPoints = false) : IChipHolder
{
    private readonly HashSet<Account> paid = [];

    public decimal Chips => inPoints ? 0 : fee * paid.Count;

    public bool IsPrizePool => true;

    /// <summary>
    /// Gives back the points that lay in tournaments when the house closed, and tells the players that their places are gone. Chips
    /// are saved with the balance.
    /// </summary>
    public static void Return(Casino casino)
    {
        foreach (var player in casino.Accounts.All)
        {
            if (player.FreeTournaments > 0) Tell(casino, player, 0, 0);
            if (player.PointsInTournaments > 0 || player.ChipsInTournaments > 0)
                Tell(casino, player, player.ChipsInTournaments, player.PointsInTournaments);
            casino.Ledger.GivePoints(player, player.PointsInTournaments, Reason.Refund);
            player.PointsInTournaments = 0;
            player.ChipsInTournaments = 0;
            player.FreeTournaments = 0;
        }
    }

    public decimal ChipsOf(Account player) => !inPoints && paid.Contains(player) ? fee : 0;

    /// <summary>Why a player can't pay; null when the fee is there.</summary>
    public Refusal? Objection(Account player) => inPoints
        ? player.Points < fee ? new Refusal("XP", player.Points, fee) : null
        : player.Balance < fee ? new Refusal("BALANCE", player.Balance, fee) : null;

    public void Collect(Account player)
    {
        if (inPoints)
        {
            casino.Ledger.TakePoints(player, (long)fee, Reason.EntryFee);
            player.PointsInTournaments += (long)fee;
        }
        else
        {
            casino.Ledger.Withdraw(player, fee, Reason.EntryFee);
            player.ChipsInTournaments += fee;
        }
        if (fee == 0) player.FreeTournaments++;
        paid.Add(player);
        casino.Ledger.Add(this);
    }

    public void Refund(Account player)
    {
        if (!Release(player)) return;
        if (inPoints) casino.Ledger.GivePoints(player, (long)fee, Reason.Refund);
        else casino.Ledger.Deposit(player, fee, Reason.Refund);
    }

    public void RefundAll()
    {
        foreach (var player in paid.ToList())
        {
            if (casino.Closing) Tell(casino, player, inPoints ? 0 : fee, inPoints ? fee : 0);
            Refund(player);
        }
    }

    /// <summary>
    /// A player's place is decided: the fee goes to the house, and the prize, which may be 0, to the player.
    /// </summary>
    public void Settle(Account player, decimal prize)
    {
        if (Release(player) && !inPoints) casino.Ledger.Fund(-fee);
        casino.Ledger.Give(player, prize, Reason.Prize);
    }

    private static void Tell(Casino casino, Account player, decimal chips, decimal points) =>
        casino.News.Tell(player, Wire.Pipe(GameManager.TOURNAMENT, "ENTRY_FEE_BACK", chips, points));

    private bool Release(Account player)
    {
        if (!paid.Remove(player)) return false;
        if (inPoints) player.PointsInTournaments -= (long)fee;
        else player.ChipsInTournaments -= fee;
        if (fee == 0) player.FreeTournaments--;
        if (paid.Count == 0) casino.Ledger.Remove(this);
        return true;
    }
}
