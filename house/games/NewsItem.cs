namespace house.games;

/// <summary>Something that a player has yet to hear: a message as clients know it, under a number that comes only once.</summary>
public sealed record NewsItem(int Number, string To, DateTimeOffset Date, string Text)
{
    public string Message => Wire.Json("core", "NEWS", new Record { ["number"] = Number, ["text"] = Text });
}
