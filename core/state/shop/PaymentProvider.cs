namespace core.state.shop;

/// <summary>The channels a player can pay through; requests carry the name in lower case.</summary>
public enum PaymentProvider
{
    ALL,
    OTP,
    PAYPAL,
    DIMOCO,
    ZONG,
    FACEBOOK,
    MOBILPAY_SMS,
    MOBILPAY_CC,
    HIPAY,
    INAPP_IOS,
    INAPP_GOOGLE,
}
