namespace client.shop.purchases;

/// <summary>Marks the objects of a scene that belong to buying with real money; it does nothing with them.</summary>
[Given]
public sealed class RealPurchaseModifier : Component
{
    public Node[] Objects = [];
}
