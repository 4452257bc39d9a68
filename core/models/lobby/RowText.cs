namespace core.models.lobby;

/// <summary>How the kinds of lobby rows read their columns.</summary>
internal static class RowText
{
    /// <summary>The text of a column; null where the row is too short or says nothing.</summary>
    public static string? At(IReadOnlyList<object?> values, int column) =>
        column < values.Count ? Values.Text(values[column]) : null;

    /// <summary>A record's fields in the order of the columns.</summary>
    public static object?[] InColumns(Record values, IReadOnlyList<string> keys)
    {
        var row = new object?[keys.Count];
        for (var i = 0; i < row.Length; i++) row[i] = values[keys[i]];
        return row;
    }

    /// <summary>The limit on a player's efficiency, as shown and as a number.</summary>
    public static (string Shown, int Number) Efficiency(string? text)
    {
        var percent = Values.Integer(text);
        return (percent is >= 0 ? Values.Text(percent) + "%" : "-", text == null ? -1 : percent ?? 0);
    }

    /// <summary>The limit on a player's rounds, as shown and as a number.</summary>
    public static (string Shown, double Number) Rounds(string? text) =>
        (text is null or "-" or "0" ? "-" : text, text == null ? -1 : Values.Number(text));

    /// <summary>A row's fields for logs.</summary>
    public static string Describe(CoreObject row, IEnumerable<string> fields) =>
        "{" + string.Join(", ", fields.Select(field => field + " => " + (Values.Text(row.Get(field)) ?? "null"))) + "}";
}
