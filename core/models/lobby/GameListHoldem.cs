namespace core.models.lobby;

/// <summary>The lobby of poker cash tables, whose rows are named in the player's language.</summary>
public sealed class GameListHoldem : GameList<GameListItemHoldem>
{
    /// <summary>The keys of the texts that a row's display name may hold.</summary>
    public static readonly IReadOnlyList<string> locale_keys =
    [
        "FAST", "ELITE", "YELLOW_TABLE", "ORANGE_TABLE", "GREEN_TABLE", "BLUE_TABLE", "PURPLE_TABLE", "BROWN_TABLE", "RED_TABLE", "GRAY_TABLE",
        "BLACK_TABLE", "BRONZE_TABLE", "SILVER_TABLE", "GOLD_TABLE", "PLATINUM_TABLE", "DIAMOND_TABLE",
    ];

    public IReadOnlyDictionary<string, string> locales { get; private set; } = new Dictionary<string, string>();

    protected override IReadOnlyDictionary<string, string> Texts => locales;

    /// <summary>Names every row anew in the current language.</summary>
    public void setLocales()
    {
        locales = locale_keys.ToDictionary(key => key, key => Localization.getString("lobby", key));
        foreach (var row in items) row.setEnameL(locales);
        RowsChanged();
    }
}
