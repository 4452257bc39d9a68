namespace client.shell.records.shop;

/// <summary>What the bonus points have brought.</summary>
public sealed class GiftsBoughtObj : QuorraObj
{
    public double chips;
    public double subs;
}
