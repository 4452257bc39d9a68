namespace core.models.lobby;

/// <summary>One value of a row, read once and kept in the form its sort key compares.</summary>
internal readonly struct SortValue
{
    private readonly Kind kind;
    private readonly double number;
    private readonly string? text;

    private SortValue(Kind kind, double number, string? text = null)
    {
        this.kind = kind;
        this.number = number;
        this.text = text;
    }

    private enum Kind : byte
    {
        Nothing,
        Number,
        Flag,
        Text,
    }

    public static SortValue Of(object? value, FilterType type) => type switch
    {
        FilterType.NUMERIC => new(Kind.Number, RowFilter.Whole(value) ?? 0),
        FilterType.DATE => new(Kind.Number, CoreClock.Ms(DateOf(value))),
        FilterType.BOOL => new(Kind.Flag, value is true ? 1 : 0),
        FilterType.REGEXP => throw new InvalidOperationException("sorting by regexp is unavailable"),
        _ => value switch
        {
            null => default,
            string text => new(Kind.Text, 0, text),
            bool flag => new(Kind.Flag, flag ? 1 : 0),
            _ => new(Kind.Number, Values.Number(value)),
        },
    };

    public static DateTime DateOf(object? value) =>
        value is DateTime date ? date : throw new InvalidOperationException("Not a date: " + (Values.Text(value) ?? "nothing"));

    /// <summary>
    /// Nothing comes first; texts go by their code units. Texts and numbers have no order among them.
    /// </summary>
    public int CompareTo(in SortValue other)
    {
        if (kind == other.kind)
            return kind == Kind.Text
                ? string.CompareOrdinal(text, other.text)
                : number.CompareTo(other.number);
        if (kind == Kind.Nothing) return -1;
        if (other.kind == Kind.Nothing) return 1;
        throw new InvalidOperationException($"A {kind} and a {other.kind} have no order");
    }
}
