using core.models.players;

namespace core.models.casino;

/// <summary>What roulette tables, slot machines and video-poker machines have in common.</summary>
public abstract class CasinoGame : GameCore
{
    public double minbet;
    public uint spectators_n;

    /// <summary>The player's standing in the tournament that runs over the game.</summary>
    public int tour_place;
    public double tour_points;
    public double tour_points_needed;
    public int tour_secs_left;

    /// <summary>The most the player can add: up to the table's maximum, and no more than the balance.</summary>
    public double buyin_max_possible => Math.Min(self_chips > 0 ? buyin_max - self_chips : buyin_max, Player.self.balance);

    /// <summary>Half-way between the smallest bet and the most that is possible, in whole bets.</summary>
    public double buyin_suggested
    {
        get
        {
            var max = buyin_max_possible;
            return Amounts.Suggested(self_chips > 0 ? Math.Min(SmallestBet, max) : SmallestBet, max, SmallestBet);
        }
    }

    /// <summary>0 while the game has told none.</summary>
    public abstract double SmallestBet { get; }

    public abstract void newRound();

    public void onRoundId(string? round_id) => NextRound(round_id);

    public abstract void onViewStateChange();

    public abstract void onTourRankChange();
}
