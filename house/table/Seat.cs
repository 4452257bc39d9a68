using house.accounts;
using house.cards;

namespace house.table;

/// <summary>A taken chair: who sits there, the chips, and the part in the running hand.</summary>
public sealed class Seat(int chair, Account player)
{
    public int Chair => chair;

    public Account Player => player;

    public SeatState State { get; set; } = SeatState.SatOut;

    public decimal Chips { get; set; }

    /// <summary>The bet of the running betting round.</summary>
    public decimal Bet { get; set; }

    /// <summary>Everything put into the running hand.</summary>
    public decimal Paid { get; private set; }

    /// <summary>The part of it that was no bet: a missed small blind belongs to all who play.</summary>
    public decimal Dead { get; private set; }

    public bool Folded { get; set; }

    public bool Shown { get; set; }

    public Card[] Cards { get; set; } = [];

    /// <summary>Seconds left beyond the normal time of a turn.</summary>
    public double TimeBank { get; set; }

    /// <summary>Has to post a blind before being dealt in: a newcomer, or someone who let the blinds pass.</summary>
    public bool OwesBlind { get; set; } = true;

    /// <summary>Owes the small blind too: that one goes into the pot without counting as a bet.</summary>
    public bool OwesSmallBlind { get; set; }

    public bool WaitsForBigBlind { get; set; }

    public bool SitsOutNext { get; set; }

    /// <summary>Let the time run out, and has not said to be back.</summary>
    public bool TimedOut { get; set; }

    /// <summary>Wants out of the running hand as soon as the rules allow it.</summary>
    public bool GivesUp { get; set; }

    /// <summary>Wants to leave the chair as soon as the hand allows it.</summary>
    public bool Leaves { get; set; }

    /// <summary>What is due unless the player does something first: the chair is lost, for example.</summary>
    public IDisposable? Patience { get; set; }

    public void Pay(decimal amount)
    {
        Chips -= amount;
        Bet += amount;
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
        Cards = [];
        if (State == SeatState.Playing) State = SeatState.Waiting;
    }
}
