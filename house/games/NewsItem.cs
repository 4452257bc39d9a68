namespace house.games;

/// <summary>Something that a player has yet to hear: a message as clients know it, under a number that comes only once.</summary>
/// <param name="Chips">What has come into the account with it.</param>
public sealed record NewsItem(int Number, string To, DateTimeOffset Date, string Text, decimal Chips)
{
    public string Message => Wire.Json("core", "NEWS", new Record { ["number"] = Number, ["chips"] = Wire.Text(Chips), ["text"] = Text });
}
