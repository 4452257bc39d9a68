namespace house.games.tournaments;

/// <summary>A text in the house's two languages.</summary>
public readonly record struct Words(string English, string Hungarian)
{
    /// <summary>As the short form of a description, perhaps with a long one.</summary>
    public Record ToDescription(Words more = default) => new()
    {
        ["en_US"] = new Record { ["short"] = English, ["long"] = more.English ?? "" },
        ["hu_HU"] = new Record { ["short"] = Hungarian, ["long"] = more.Hungarian ?? "" },
    };
}
