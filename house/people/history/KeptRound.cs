namespace house.people.history;

/// <summary>A round as one player took part in it.</summary>
/// <param name="Number">What the table called it.</param>
/// <param name="Document">Its course as this player saw it, packed; it is sent as Base64.</param>
public sealed record KeptRound(
    string Id, string SittingId, long Number, DateTimeOffset Start, DateTimeOffset End,
    decimal StartChips, decimal Bet, decimal Won, byte[] Document);
