namespace core.models;

/// <summary>How a table's display name is formed.</summary>
public enum GameNameType
{
    /// <summary>The server's own name.</summary>
    Normal,

    /// <summary>The name of the kind of game, in the player's language.</summary>
    Localized,

    /// <summary>That name, then the server's.</summary>
    PrependLocale,
}
