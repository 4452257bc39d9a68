namespace client.shell.records.shop;

/// <summary>A gift that can be sent across a table.</summary>
public sealed class GiftObj : QuorraObj
{
    public string category = "";
    public int count;
    public bool for_subscribers;
    public string name = "";
    public bool is_anim_looped;
    public double price;
    public int priority;
    public int lifetime;
    public string image = "";
    public bool is_animated;
}
