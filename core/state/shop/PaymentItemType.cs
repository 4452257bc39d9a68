namespace core.state.shop;

/// <summary>What a package buys.</summary>
public enum PaymentItemType
{
    CHIP,
    SUBSCRIPTION,
}
