namespace house.people.history;

/// <summary>From a login until the player was last seen. The balances count the chips on tables, too.</summary>
public sealed record Visit(string Id, DateTimeOffset Start, DateTimeOffset End, decimal StartBalance,
    decimal EndBalance, string Address);
