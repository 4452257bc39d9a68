using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>
/// Where everything lies on the two cloths, in the table's x and z. The print and
/// the places to tap are both made from it.
/// </summary>
public static class ClothLayout
{
    /// <summary>The near left corner of number 1, the size of a number, and the depth of an outside field.</summary>
    public const float Left = 0.95f, Near = -3.03f, Wide = 0.2f, Deep = 0.235f, Outside = 0.175f;

    public const float Far = Near + 3 * Deep, ZeroLeft = Left - Wide;

    private const float SeriesNear = Far + 0.075f, SeriesFar = SeriesNear + 0.166f;

    // How far to each side of a line a tap still means the line.
    private const float AlongLine = 0.034f, AcrossLine = 0.04f;

    private static readonly string[] dozens = ["E1st12", "E2nd12", "E3rd12"];
    private static readonly string[] evenMoney = ["E1to18", "Eeven", "Ered", "Eblack", "Eodd", "E19to36"];

    /// <summary>The fields around the numbers as they are printed, alike on both cloths.</summary>
    public static IEnumerable<BetSpot> OutsideFields =>
    [
        .. Strip(dozens, Near - Outside, Near),
        .. Strip(evenMoney, Near - 2 * Outside, Near - Outside),
        .. Enumerable.Range(0, 3).Select(i => Field($"O2to1_{i + 1}", Left + 12 * Wide, Near + i * Deep, Left + 13 * Wide, Near + (i + 1) * Deep)),
    ];

    /// <summary>The places that both cloths have.</summary>
    public static IEnumerable<BetSpot> Shared =>
    [
        .. Enumerable.Range(2, 23).SelectMany(Row),
        .. OutsideFields.Select(spot => dozens.Contains(spot.Position) ? spot with { To = spot.To with { Y = Near - AcrossLine } } : spot),
    ];

    /// <summary>The places at the zeros, and the announced bets.</summary>
    public static IEnumerable<BetSpot> Own(RouletteVariant variant) =>
        [.. variant == RouletteVariant.US ? DoubleZero() : SingleZero(), .. Series(variant)];

    public static IEnumerable<BetSpot> Series(RouletteVariant variant) =>
        Strip([.. (variant == RouletteVariant.US ? Roulette.series_US : Roulette.series_EU).Keys], SeriesNear, SeriesFar);

    /// <summary>The corners of a number's field.</summary>
    public static Vector2[] Outline(RouletteVariant variant, int number)
    {
        const float blunt = Left - 0.12f, middle = (Near + Far) / 2;
        if (number is >= 1 and <= 36)
        {
            var corner = new Vector2(Left + (number - 1) / 3 * Wide, Near + (number - 1) % 3 * Deep);
            return Corners(corner, corner + new Vector2(Wide, Deep));
        }
        Vector2[] nearHalf = [new(Left, Near), new(blunt, Near), new(ZeroLeft, Near + 0.9f * Deep)];
        Vector2[] farHalf = [new(ZeroLeft, Far - 0.9f * Deep), new(blunt, Far), new(Left, Far)];
        if (variant == RouletteVariant.EU) return [.. nearHalf, .. farHalf];
        return number == 0
            ? [.. nearHalf, new(ZeroLeft, middle), new(Left, middle)]
            : [new(Left, middle), new(ZeroLeft, middle), .. farHalf];
    }

    /// <summary>Where a number is written.</summary>
    public static Vector2 Middle(RouletteVariant variant, int number) => number is >= 1 and <= 36
        ? Outline(variant, number)[0] + new Vector2(Wide, Deep) / 2
        : new Vector2(Left - 0.092f, Near + Deep * (variant == RouletteVariant.EU ? 1.5f : number == 0 ? 0.82f : 2.18f));

    public static Vector2[] Corners(Vector2 from, Vector2 to) =>
        [from, new(from.X, to.Y), to, new(to.X, from.Y)];

    private static IEnumerable<BetSpot> SingleZero() =>
        [Zero("z000", Middle(RouletteVariant.EU, 0), Near, Far), .. Row(1)];

    // Along the 2 the zeros meet, so five places share the room of three there.
    private static IEnumerable<BetSpot> DoubleZero()
    {
        const float middle = (Near + Far) / 2, narrow = Deep / 8;
        int[] crowded = [3, 8, 4, 9, 5];
        var ordinary = Row(1).ToArray();
        return
        [
            Zero("z000", Middle(RouletteVariant.US, 0), Near, middle - AcrossLine),
            Zero("z1_7", new Vector2(Left - 0.115f, middle), middle - AcrossLine, middle + AcrossLine),
            Zero("z0000", Middle(RouletteVariant.US, RouletteNumbers.DoubleZero), middle + AcrossLine, Far),
            ordinary[0], ordinary[1], ordinary[5],
            .. crowded.Select((column, i) =>
            {
                var z = middle + (i - 2) * 2 * narrow;
                return new BetSpot($"z1_{column}", new(Left, z),
                    new(Left - AlongLine, z - (i == 0 ? AcrossLine : narrow)), new(Left + AlongLine, z + (i == 4 ? AcrossLine : narrow)));
            }),
        ];
    }

    private static BetSpot Zero(string position, Vector2 chips, float near, float far) =>
        new(position, chips, new(ZeroLeft, near), new(Left - AlongLine, far));

    // Odd rows and columns are lines, even ones lie between them. The last of each has no line behind it.
    private static IEnumerable<BetSpot> Row(int row) => Enumerable.Range(1, 6).Select(column =>
    {
        var middle = new Vector2(Left + (row - 1) * Wide / 2, Near + (column - 1) * Deep / 2);
        var half = new Vector2(row % 2 == 1 ? AlongLine : Wide / 2 - AlongLine, column % 2 == 1 ? AcrossLine : Deep / 2 - AcrossLine);
        var toEdge = new Vector2(row == 24 ? AlongLine : 0, column == 6 ? AcrossLine : 0);
        return new BetSpot($"z{row}_{column}", middle, middle - half, middle + half + toEdge);
    });

    // Fields side by side, together as wide as the numbers.
    private static IEnumerable<BetSpot> Strip(string[] positions, float near, float far)
    {
        var width = 12 * Wide / positions.Length;
        return positions.Select((position, i) => Field(position, Left + i * width, near, Left + (i + 1) * width, far));
    }

    private static BetSpot Field(string position, float left, float near, float right, float far) =>
        new(position, new Vector2(left + right, near + far) / 2, new(left, near), new(right, far));
}
