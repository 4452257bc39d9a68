namespace client.games.poker;

/// <summary>
/// The cloths that a poker table can have, each with its floor: our own, and those that a brand brings.
/// </summary>
public static class TableBackgrounds
{
    private const string Standard = "table";

    // The felt of our drawing: its centre, middle and edge, its shadow, and the two lines on it.
    private static readonly string[] felt = ["#1F7A74", "#15605E", "#0A3A3D", "#061E20", "#7FC2B4", "#7FD0C0"];

    private static readonly (string Name, string[] Colours)[] StandardBackgrounds =
    [
        ("table-wine", ["#8A2C3A", "#6C1F2C", "#40111B", "#22080E", "#D99AA0", "#E6A3AA"]),
        ("table-navy", ["#2A5C94", "#1E4675", "#112947", "#081526", "#93B6DE", "#9BC1EC"]),
        ("table-moss", ["#3F7A3E", "#2D5F31", "#17391E", "#0B1E10", "#A4CB97", "#ACD89E"]),
        ("table-slate", ["#55626B", "#414C55", "#262E35", "#13181C", "#B2BFC7", "#BCCAD3"]),
    ];

    /// <summary>What a table looks like as long as nobody has chosen anything.</summary>
    public static string Default =>
        ClientConfig.clientData?.PokerBackground is { Length: > 0 } brand ? brand : Standard;

    /// <summary>All there are: a brand numbers its own, beginning with "PokerBackgrounds/partnerbg00".</summary>
    public static IEnumerable<Sprite> All
    {
        get
        {
            yield return Assets.Picture(Standard)!;
            foreach (var (name, colours) in StandardBackgrounds) yield return Assets.Picture(name) ?? Dye(name, colours);
            for (var n = 0; Assets.Picture($"PokerBackgrounds/partnerbg{n:00}") is { } picture; n++)
                yield return picture;
        }
    }

    /// <summary>
    /// The picture of a chosen background; the brand's own where none was chosen, or one that is gone.
    /// </summary>
    public static Sprite? GetSprite(string? name) =>
        Find(name) ?? Assets.Picture(Default) ?? Find(Default) ?? Assets.Picture(Standard);

    private static Sprite? Find(string? name) => string.IsNullOrEmpty(name) ? null : All.FirstOrDefault(picture => picture.Name == name);

    private static Sprite Dye(string name, string[] colours)
    {
        var drawing = Assets.Text(Standard + ".svg")!;
        foreach (var (from, to) in felt.Zip(colours)) drawing = drawing.Replace(from, to, StringComparison.Ordinal);
        return Assets.Draw(name, drawing);
    }
}
