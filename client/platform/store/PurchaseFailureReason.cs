/*
 * Passed with the product to IStoreListener.OnPurchaseFailed.
 */
namespace client.platform.store;

/// <summary>Why nothing was bought.</summary>
public enum PurchaseFailureReason
{
    /// <summary>
    /// Value zero, so an unset reason reads as this, not as Unknown.
    /// </summary>
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
}
