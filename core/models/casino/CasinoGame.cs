using core.models.players;

namespace core.models.casino;

/// <summary>What roulette tables, slot machines and video-poker machines have in common.</summary>
/// <typeparam name="TServer">The server's states; the first two are idle and betting.</typeparam>
/// <typeparam name="TClient">What the view shows.</typeparam>
public abstract class CasinoGame<TServer, TClient>(TClient view_state) : GameCore
    where TServer : struct, Enum
    where TClient : struct, Enum
{
    private const int FirstAtStake = 2;

    private (long Since, int Seconds)? chairKept;

    /// <summary>None until the game's first state arrives.</summary>
    public TServer? state;
    public TClient view_state = view_state;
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

    /// <summary>How long the own chair waits for chips; 0 is for as long as one likes.</summary>
    public double chair_seconds_left =>
        chairKept is { } kept ? Math.Max(1, kept.Seconds - CoreClock.Provider.GetElapsedTime(kept.Since).TotalSeconds) : 0;

    /// <summary>Nothing is at stake.</summary>
    public bool is_between_rounds => state is not { } now || stateToInt(now) < FirstAtStake;

    /// <summary>The wire number of a state.</summary>
    public int stateToInt(TServer st) => Convert.ToInt32(st);

    /// <summary>The state of a wire number; null when there is no such state.</summary>
    public TServer? intToState(int i) => Enums.FromIndex<TServer>(i);

    public abstract void newRound();

    /// <summary>The server keeps the own chair for so long without chips; 0 is for ever.</summary>
    public void keepChair(int seconds) => chairKept = seconds > 0 ? (CoreClock.Provider.GetTimestamp(), seconds) : null;

    public void onRoundId(string? round_id) => NextRound(round_id);

    public abstract void onViewStateChange();

    public abstract void onTourRankChange();
}
