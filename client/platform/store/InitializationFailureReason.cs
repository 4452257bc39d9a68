namespace client.platform.store;

/// <summary>Why the store stays closed.</summary>
public enum InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown }
