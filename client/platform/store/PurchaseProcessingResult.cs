namespace client.platform.store;

/// <summary>Whether a purchase is delivered already, or will be confirmed later.</summary>
public enum PurchaseProcessingResult { Complete, Pending }
