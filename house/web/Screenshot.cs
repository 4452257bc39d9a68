namespace house.web;

/// <summary>A picture of the game that a player has shared.</summary>
public sealed record Screenshot(string Player, string Comment, byte[] Jpeg)
{
    /// <summary>Whoever knows it may look, so it can't be guessed.</summary>
    public string Id { get; } = Identifiers.Player();
}
