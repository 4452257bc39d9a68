namespace core.models.lobby;

/// <summary>The colour a poker row is marked with.</summary>
public enum HoldemListItemColor
{
    RED,
    YELLOW,
    GREEN,
    BLUE,
    DEFAULT,
}
