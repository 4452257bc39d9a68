namespace core.state.shop;

/// <summary>A store product the player may be offered.</summary>
public sealed class PackageRestriction : CoreObject
{
    public string name = "";
    public bool is_consumable;
}
