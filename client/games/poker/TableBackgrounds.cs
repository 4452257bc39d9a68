namespace client.games.poker;

/// <summary>The cloths and floors that a poker table can stand on: our own, and those that a brand brings.</summary>
public static class TableBackgrounds
{
    private const string Standard = "table";

    /// <summary>What a table looks like as long as nobody has chosen anything.</summary>
    public static string Default => ClientConfig.clientData?.PokerBackground is { Length: > 0 } brand ? brand : Standard;

    /// <summary>All there are: a brand numbers its own, beginning with "PokerBackgrounds/partnerbg00".</summary>
    public static IEnumerable<Sprite> All
    {
        get
        {
            yield return Assets.Picture(Standard)!;
            for (var n = 0; Assets.Picture($"PokerBackgrounds/partnerbg{n:00}") is { } picture; n++) yield return picture;
        }
    }

    /// <summary>The picture of a chosen background; the brand's own where none was chosen, or one that is gone.</summary>
    public static Sprite? GetSprite(string? name) =>
        (string.IsNullOrEmpty(name) ? null : All.FirstOrDefault(picture => picture.Name == name)) ?? Assets.Picture(Default);
}
