namespace house.games.poker;

/// <summary>A chair at a poker table, and its part in the running hand.</summary>
public sealed class PokerSeat(int chair, Account player) : Seat(chair, player)
{
    /// <summary>The bet of the running betting round.</summary>
    public decimal Bet { get; set; }

    /// <summary>The part of what was paid that was no bet: a missed small blind belongs to all who play.</summary>
    public decimal Dead { get; private set; }

    public bool Folded { get; set; }

    public bool Shown { get; set; }

    public Card[] Cards { get; set; } = [];

    /// <summary>Seconds left beyond the normal time of a turn.</summary>
    public double TimeBank { get; set; }

    /// <summary>Has to post a blind before being dealt in: a newcomer, someone who let one pass, or who waits for the big one.</summary>
    public bool OwesBlind => OwesBigBlind || OwesSmallBlind || WaitsForBigBlind;

    public bool OwesBigBlind { get; set; } = true;

    /// <summary>Beside an owed big blind, this one goes into the pot without counting as a bet.</summary>
    public bool OwesSmallBlind { get; set; }

    public bool WaitsForBigBlind { get; set; }

    public bool SitsOutNext { get; set; }

    /// <summary>Has brought chips, and has yet to ask to be dealt in.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>The table's host has sent this player away, and only the running hand is still played.</summary>
    public bool IsSentAway { get; set; }

    /// <summary>Let the time run out, and has not said to be back.</summary>
    public bool TimedOut { get; set; }

    /// <summary>Has been dealt in at this table. Only such a seat can miss blinds.</summary>
    public bool HasPlayed { get; set; }

    public void Pay(decimal amount)
    {
        Chips -= amount;
        Bet += amount;
        Paid += amount;
    }

    /// <summary>An ante is no bet either, but who pays less of it can win only as much from each.</summary>
    public void PayAnte(decimal amount)
    {
        Chips -= amount;
        Paid += amount;
    }

    /// <summary>Pays chips that count for the pot but not as a bet.</summary>
    public void PayDead(decimal amount)
    {
        Chips -= amount;
        Paid += amount;
        Dead += amount;
    }

    public void TakeBack(decimal amount)
    {
        Chips += amount;
        Bet -= amount;
        Paid -= amount;
    }

    /// <summary>What was put into the hand has found its winner.</summary>
    public void Settle() => Bet = Paid = Dead = 0;

    public void BeginHand()
    {
        State = SeatState.Playing;
        Settle();
        Folded = Shown = false;
        Cards = [];
    }

    public void EndHand()
    {
        Settle();
        Folded = false;
        Cards = [];
        if (State == SeatState.Playing) State = SeatState.Waiting;
    }
}
