namespace core.models.lobby;

/// <summary>
/// One row of a lobby's list: one table or machine. Its fields can be read by name,
/// to filter and sort by them.
/// </summary>
public interface IGameListItem
{
    /// <summary>The row's key.</summary>
    string? iname { get; set; }

    /// <summary>Fills the row from values in the order of the list's columns.</summary>
    void setData(IReadOnlyList<object?> values, IReadOnlyList<string> keys,
        IReadOnlyDictionary<string, int> keys_h, IReadOnlyDictionary<string, string>? locales);

    /// <summary>Fills the row from a record whose fields are named like the list's columns.</summary>
    void setDataObj(Record values, IReadOnlyList<string> keys, IReadOnlyDictionary<string, int> keys_h,
        IReadOnlyDictionary<string, string>? locales);

    /// <summary>Builds the localized display name anew.</summary>
    [Given] void setEnameL(IReadOnlyDictionary<string, string>? locales);

    /// <summary>Takes the details of the row's table.</summary>
    void setInfoData(Record data);

    /// <summary>A field by name; null when there is none.</summary>
    object? Get(string name);
}
