using System.Text.RegularExpressions;

namespace core.models.lobby;

/// <summary>One condition that a row must meet to be shown.</summary>
internal sealed class RowFilter(Record filter)
{
    private readonly string key = filter.Text("key") ?? "";
    private readonly FilterType type = (FilterType)filter["type"]!;
    private readonly object? match = filter["match"];
    private readonly int? matchNumber = Whole(filter["match"]);
    private readonly Regex? pattern = filter["match_re"] as Regex;

    public bool Passes(IGameListItem row)
    {
        var value = row.Get(key);
        return type switch
        {
            FilterType.NUMERIC => Whole(value) == matchNumber,
            FilterType.DATE => CoreClock.Ms(SortValue.DateOf(value)) == CoreClock.Ms(SortValue.DateOf(match)),
            FilterType.REGEXP => pattern!.IsMatch(Values.Text(value) ?? ""),
            _ => Same(value, match),
        };
    }

    /// <summary>The integer at the start of a value's text.</summary>
    public static int? Whole(object? value) =>
        Values.Integer(value is double number ? Values.Text(number) : value);

    // A text never equals a number; numbers are equal whatever holds them.
    private static bool Same(object? a, object? b) => (a, b) switch
    {
        (null, null) => true,
        (null, _) or (_, null) => false,
        (string or bool, _) or (_, string or bool) => a.Equals(b),
        _ => Values.Number(a) is var number && !double.IsNaN(number) ? number == Values.Number(b) : a.Equals(b),
    };
}
