namespace core.state.catalogue;

/// <summary>A game the lobby offers.</summary>
public sealed class CatalogueGame : CoreObject
{
    public string manager_iname = "";
    public string category = "";
    public string icon = "";
    public string name = "";
}
