using house.shop;

namespace house.games.tournaments;

/// <summary>What a poker tournament is set up with. When one run of it starts, the next one is announced.</summary>
public sealed record TournamentPlan(Words Name, Words About)
{
    /// <summary>The part of the fee that goes into the prizes.</summary>
    public decimal Stake { get; init; }

    /// <summary>The part that the house keeps.</summary>
    public decimal HouseFee { get; init; }

    public decimal Fee => Stake + HouseFee;

    /// <summary>The fee is paid in bonus points; the prizes are then what is guaranteed.</summary>
    public bool InPoints { get; init; }

    /// <summary>The prizes add up to at least so many chips.</summary>
    public decimal Guaranteed { get; init; }

    /// <summary>Chairs at one table.</summary>
    public int Seats { get; init; } = 6;

    /// <summary>It starts with exactly so many players: the regulars take the places that are left.</summary>
    public int Field { get; init; } = 6;

    public decimal PrizePool => Math.Max(Guaranteed, InPoints ? 0 : Stake * Field);

    /// <summary>Minutes between two starts; 0 for a sit-and-go.</summary>
    public int Every { get; init; }

    public bool IsScheduled => Every > 0;

    /// <summary>The starts lie so many minutes after the round times.</summary>
    public int Offset { get; init; }

    /// <summary>Registration opens so many minutes before the start; without it, at once.</summary>
    public int? Opens { get; init; }

    public decimal StartChips { get; init; } = 1500;

    public int LevelSeconds { get; init; } = 120;

    /// <summary>Only those with several tables have breaks.</summary>
    public IReadOnlyList<BlindLevel> Levels => BlindLevel.Structure(Field > Seats ? BreakSeconds : 0);

    public int BreakSeconds { get; init; } = 60;

    /// <summary>Seconds for a turn.</summary>
    public int NormalTime { get; init; } = 16;

    /// <summary>Seconds in the time bank.</summary>
    public int PoolTime { get; init; } = 20;

    public string Password { get; init; } = "";

    public bool ForVips { get; init; }

    /// <summary>1 to 4 give its name a colour in the lobby.</summary>
    public int Priority { get; init; }

    /// <summary>The winner also gets a seat in the next run of this one.</summary>
    public TournamentPlan? Satellite { get; init; }

    /// <summary>Something that is sent to the winner's home.</summary>
    public Article? SpecialPrize { get; init; }
}
