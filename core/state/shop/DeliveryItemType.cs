namespace core.state.shop;

/// <summary>Where a prize to deliver came from.</summary>
public enum DeliveryItemType
{
    RANDOM,
    BONUS,
    TOUR,
}
