namespace house.games.poker;

/// <summary>What a poker table is set up with.</summary>
public sealed record TableRules
{
    public const string Holdem = "tpoker_holdem_nl_jp", Omaha = "tpoker_omaha_nl_jp";

    public string Manager { get; init; } = Holdem;

    /// <summary>How many cards each player gets.</summary>
    public int HandCards => Manager == Omaha ? 4 : 2;

    public required string Name { get; init; }

    public int Seats { get; init; } = 6;

    public decimal SmallBlind { get; init; } = 5;

    public decimal BigBlind => SmallBlind * 2;

    /// <summary>What everybody pays before the blinds.</summary>
    public decimal Ante { get; init; }

    public decimal LeastBuyIn => BigBlind * 20;

    public decimal GreatestBuyIn => BigBlind * 100;

    /// <summary>What a player brings who has no wish of his own.</summary>
    public decimal UsualBuyIn => (LeastBuyIn + GreatestBuyIn) / 2;

    /// <summary>The smallest chip on the table.</summary>
    public decimal Unit => SmallBlind % 1 == 0 ? 1 : 0.5m;

    /// <summary>Seconds for a turn.</summary>
    public int NormalTime { get; init; } = 16;

    /// <summary>Seconds in the time bank.</summary>
    public int PoolTime { get; init; } = 30;

    /// <summary>public, friends_only, subscribers_only or private.</summary>
    public string Privacy { get; init; } = "public";

    public string Password { get; init; } = "";

    /// <summary>The id of the player who opened the table; empty for the house's own.</summary>
    public string Creator { get; init; } = "";

    /// <summary>The efficiency that the host asks of guests, in percent.</summary>
    public int? LeastEfficiency { get; init; }

    /// <summary>How many hands the host wants guests to have played.</summary>
    public int? LeastRounds { get; init; }

    /// <summary>No two people from one network address sit here together.</summary>
    public bool OnePerAddress { get; init; }
}
