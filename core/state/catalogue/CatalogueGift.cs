namespace core.state.catalogue;

/// <summary>A gift players can send each other at a table.</summary>
public sealed class CatalogueGift : CoreObject
{
    public string name = "";
    public string category = "";
    public string? image;
    public double price;
    public int count;
    public int priority;
    public int lifetime;
    public bool for_subscribers;
    public bool is_animated;
    public bool is_anim_looped;
}
