namespace client.games.poker.motion;

/// <summary>How one card gets from one place to another.</summary>
public readonly record struct CardFlight(Node From, Node To, float Seconds)
{
    /// <summary>What <see cref="TurnTo"/> can be besides a card.</summary>
    public const int NoTurn = -1, Back = 0;

    public float ScaleFrom { get; init; } = 1;
    public float ScaleTo { get; init; } = 1;

    /// <summary>What comes up on the way.</summary>
    public int TurnTo { get; init; } = NoTurn;

    public bool Fades { get; init; }

    /// <summary>It arrives turned by half a turn more, at places that lie upside down.</summary>
    public bool IsUpended { get; init; }
}
