using core.models.poker;

namespace tests.client.restless.presses;

/// <summary>What a control offers whoever presses it, as it can be read there.</summary>
/// <param name="Deeds">What may come of it.</param>
/// <param name="Chips">For no more than this.</param>
/// <param name="Place">Where; at poker also in which hand, and at which stage of it.</param>
internal sealed record Offer(Deed Deeds, string Says, decimal Chips = 0, string Place = "", string? Hand = null, TableState? Stage = null)
{
    public const decimal Anything = decimal.MaxValue;

    // In seconds: a press may wait for a lost connection, a round at a machine for the player, and a tournament for its password.
    private const double LongestWay = 120, LongestRound = 7200;

    /// <summary>It is for the turn that comes.</summary>
    public bool IsAhead { get; init; }

    /// <summary>It has been chosen, and pressing it takes that back.</summary>
    public bool IsLit { get; init; }

    /// <summary>The press may change nothing, or nothing that the house keeps books of.</summary>
    public bool MayComeToNothing { get; init; }

    /// <summary>Chips on the cloth and articles of a cart may go one by one, or together. Otherwise one press allows one deed.</summary>
    public bool IsPurse => (Deeds & (Deed.Lays | Deed.SpendsPoints)) != 0;

    public double At { get; init; }

    /// <summary>It was taken back then.</summary>
    public double EndsAt { get; set; } = double.PositiveInfinity;

    /// <summary>What hasn't been done yet.</summary>
    public decimal Left { get; set; } = Chips;

    public bool IsOver(double now) => now > EndsAt || now - At > ((Deeds & (Deed.Plays | Deed.Enters)) != 0 ? LongestRound : LongestWay);

    public bool Covers(Done done) => (Deeds & done.Deed) != 0 && Place == done.Place && Hand == done.Hand
        && (done.Stage == TableState.IDLE || Stage == done.Stage) && (IsPurse ? Left > 0 : Chips >= done.Chips);

    public override string ToString() => $"'{Says}' at {At:0.0} s in {Place} {Hand} {Stage}";
}
