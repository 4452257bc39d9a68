namespace client.platform.store;

/// <summary>What the game wants to sell: something that is used up, or a subscription.</summary>
public sealed record ProductDefinition(string Id, bool IsConsumable);
