namespace house.runtime;

/// <summary>A request that the house turns down, with the reason and what else the player is told.</summary>
public sealed class Refusal(params object?[] fields) : Exception("Refused: " + string.Join(", ", fields))
{
    public object?[] Fields => fields;
}
