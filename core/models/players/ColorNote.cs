namespace core.models.players;

/// <summary>The account's private note about another player.</summary>
public sealed class ColorNote : CoreObject
{
    public string note = "";

    /// <summary>One of the eight colours notes are marked with.</summary>
    public uint color;
    public bool muted;
}
