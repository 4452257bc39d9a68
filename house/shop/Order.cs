namespace house.shop;

/// <summary>A purchase that has been credited.</summary>
/// <param name="Amount">Chips or days, without the bonus.</param>
public sealed record Order(string Number, string Kind, DateTimeOffset When, decimal Price,
    int Amount, int Bonus);
