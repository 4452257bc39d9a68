namespace house.games.poker;

/// <summary>The tables that are always open.</summary>
public static class TableList
{
    public static IEnumerable<TableRules> Holdem =>
    [
        Table("Primrose", 6, 5),
        Table("Iris", 6, 1),
        Table("Cowslip", 6, 10),
        Table("Magnolia", 10, 2.5m),
        Table("Clover", 10, 25, privacy: "friends_only"),
        Table("Begonia", 6, 25, fast: true),
        Table("Foxglove", 6, 50, privacy: "subscribers_only"),
        Table("Viola", 2, 5),
        Table("Juniper", 6, 100, privacy: "private"),
        Table("Hollyhock", 6, 50),
        Table("Bluebell", 10, 200) with { LeastRounds = 50 },
        Table("Petunia", 10, 10),
        Table("Marigold", 6, 500) with { LeastRounds = 200, LeastEfficiency = 10 },
        Table("Azalea", 6, 2.5m, fast: true),
        Table("Sweet Pea", 2, 25),
        Table("Gerbera", 6, 100),
        Table("Larkspur", 10, 50, fast: true),
        Table("Mimosa", 6, 1, fast: true),
        Table("Snapdragon", 2, 100, fast: true),
        Table("Camellia", 10, 5),
    ];

    public static IEnumerable<TableRules> Omaha => new[]
    {
        Table("Rowan", 6, 5),
        Table("Acacia", 6, 1),
        Table("Willow", 10, 10),
        Table("Ginkgo", 2, 5),
        Table("Alder", 6, 25, fast: true),
        Table("Oleander", 6, 100),
    }.Select(rules => rules with { Manager = TableRules.Omaha });

    private static TableRules Table(string name, int seats, decimal smallBlind, bool fast = false, string privacy = "public") => new()
    {
        Name = name,
        Seats = seats,
        SmallBlind = smallBlind,
        NormalTime = fast ? 8 : 16,
        Privacy = privacy,
        // The private table's key is its own name: a secret to try the question with.
        Password = privacy == "private" ? name.ToLowerInvariant() : "",
    };
}
