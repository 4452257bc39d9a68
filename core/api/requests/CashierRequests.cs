using core.state.shop;
using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Balance, packages, payments and the receipts of the platform stores.</summary>
internal static class CashierRequests
{
    // Lower case by no country's rules: in Turkish the I of INAPP_IOS would lose its dot.
    private static readonly string[] Providers =
    [
        .. new[]
        {
            PaymentProvider.OTP, PaymentProvider.DIMOCO, PaymentProvider.FACEBOOK, PaymentProvider.PAYPAL, PaymentProvider.ZONG,
            PaymentProvider.MOBILPAY_CC, PaymentProvider.MOBILPAY_SMS, PaymentProvider.INAPP_IOS, PaymentProvider.INAPP_GOOGLE,
        }.Select(provider => provider.getTag().ToLowerInvariant()),
    ];

    public static readonly RequestDefinition[] All =
    [
        new(MethodName.GetBalance, "GET_BALANCE", "cashier", "GET_BALANCE_ACK", null),
        new(MethodName.GetBalaneRefillParams, "GET_BALANCE_REFILL_PARAMS", "cashier", "GET_BALANCE_REFILL_PARAMS_ACK", null),
        new(MethodName.RefillBalance, "REFILL_BALANCE", "cashier", "REFILL_BALANCE_ACK", "REFILL_BALANCE_REJ"),
        new(MethodName.ListChipPackages, "LIST_CHIP_PACKAGES", "cashier", "LIST_CHIP_PACKAGES_ACK", "LIST_CHIP_PACKAGES_REJ",
            TString("provider", min: 1, choices: Providers),
            TString("country", min: 0, max: 2)),
        new(MethodName.ListSubscriptionPackages, "LIST_SUBS_PACKAGES", "cashier", "LIST_SUBS_PACKAGES_ACK", "LIST_SUBS_PACKAGES_REJ",
            TString("provider", min: 1, choices: Providers),
            TString("country", min: 0, max: 2)),
        new(MethodName.OtpChargeChip, "OTP_CHARGE_CHIP", "cashier", "OTP_CHARGE_CHIP_ACK", "OTP_CHARGE_CHIP_REJ",
            TString("package_id", regexp: "[0-9]+"),
            TString("language", min: 2, max: 2),
            TString("currency", min: 2, max: 3)),
        new(MethodName.OtpChargeSubs, "OTP_CHARGE_SUBS", "cashier", "OTP_CHARGE_SUBS_ACK", "OTP_CHARGE_SUBS_REJ",
            TString("package_id", regexp: "[0-9]+"),
            TString("language", min: 2, max: 2),
            TString("currency", min: 2, max: 3)),
        new(MethodName.OtpCompleted, "OTP_TXN_COMPLETED", "cashier", "OTP_TXN_COMPLETED_ACK", "OTP_TXN_COMPLETED_REJ",
            TString("transaction_id", regexp: "[A-Z0-9]{30}")),
        new(MethodName.OtpStatusPoll, "GET_OTP_TXN_STATE", "cashier", "GET_OTP_TXN_STATE_ACK", "GET_OTP_TXN_STATE_REJ",
            TString("transaction_id", regexp: "[A-Z0-9]{30}")),
        new(MethodName.PayPalChargeChip, "PAYPAL_CHARGE_CHIP", "cashier", "PAYPAL_CHARGE_CHIP_ACK", "PAYPAL_CHARGE_CHIP_REJ",
            TString("package_id", regexp: "[0-9]+"),
            TString("country", min: 0, max: 2),
            TString("currency", optional: true, min: 2, max: 3)),
        new(MethodName.PayPalChargeSubs, "PAYPAL_CHARGE_SUBS", "cashier", "PAYPAL_CHARGE_SUBS_ACK", "PAYPAL_CHARGE_SUBS_REJ",
            TString("package_id", regexp: "[0-9]+"),
            TString("country", min: 0, max: 2),
            TString("currency", optional: true, min: 2, max: 3)),
        new(MethodName.DimocoComplete, "DIMOCO_COMPLETE_TXN", "cashier", "DIMOCO_COMPLETE_TXN_ACK", "DIMOCO_COMPLETE_TXN_REJ",
            TString("package_id", regexp: "[0-9]+"),
            TString("regcode", regexp: "[0-9]{8}")),
        new(MethodName.GetDepositBonus, "GET_DEPOSIT_BONUS", "cashier", "GET_DEPOSIT_BONUS_ACK", null),
        new(MethodName.ListPersonalDepositBonuses, "LIST_PERSONAL_DEPOSIT_BONUSES", "cashier", "LIST_PERSONAL_DEPOSIT_BONUSES_ACK", null),
        new(MethodName.ListCountries, "LIST_COUNTRIES", "cashier", "LIST_COUNTRIES_ACK", null),
        new(MethodName.ListCountriesZong, "LIST_COUNTRIES_ZONG", "cashier", "LIST_COUNTRIES_ZONG_ACK", null),
        new(MethodName.GoogleIapReceiptChip, "GOOGLE_IAP_RECEIPT_CHIP", "cashier", "GOOGLE_IAP_RECEIPT_CHIP_ACK", "GOOGLE_IAP_RECEIPT_CHIP_REJ",
            TString("data", min: 1, max: 20000, base64encode: true, secret: true)) { accept_both = true },
        new(MethodName.GoogleIapReceiptSubscription, "GOOGLE_IAP_RECEIPT_SUBS", "cashier", "GOOGLE_IAP_RECEIPT_SUBS_ACK",
            "GOOGLE_IAP_RECEIPT_SUBS_REJ",
            TString("data", min: 1, max: 20000, base64encode: true, secret: true)) { accept_both = true },
        new(MethodName.AppleIapReceiptChip, "APPLE_IAP_RECEIPT_CHIP", "cashier", "APPLE_IAP_RECEIPT_CHIP_ACK", "APPLE_IAP_RECEIPT_CHIP_REJ",
            TString("data", min: 1, max: 20000, base64encode: true, secret: true)) { accept_both = true },
        new(MethodName.AppleIapReceiptSubscription, "APPLE_IAP_RECEIPT_SUBS", "cashier", "APPLE_IAP_RECEIPT_SUBS_ACK", "APPLE_IAP_RECEIPT_SUBS_REJ",
            TString("data", min: 1, max: 20000, base64encode: true, secret: true)) { accept_both = true },
        new(MethodName.ListLastTransactions, "LIST_LAST_TXNS", "cashier", "LIST_LAST_TXNS_ACK", null),
    ];
}
