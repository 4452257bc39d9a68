namespace core.models.players;

/// <summary>One gift given to a player, at a table or kept in the account.</summary>
public sealed class Gift : CoreObject
{
    /// <summary>What the server writes for a chair when there is none.</summary>
    public const uint NoChair = uint.MaxValue;

    public int id;

    /// <summary>Its name in the catalogue.</summary>
    public string? name;

    /// <summary>The giver's name.</summary>
    public string? from;

    /// <summary>When it was given, as the server words it: later ones compare greater.</summary>
    public string? when;
    public uint from_chair = NoChair;
    public uint to_chair = NoChair;
    public int lifetime_total;
    public int lifetime_left;
}
