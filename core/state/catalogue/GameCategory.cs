namespace core.state.catalogue;

/// <summary>A shelf of the lobby.</summary>
public sealed class GameCategory : CoreObject
{
    public string icon = "";
    public string name = "";
}
