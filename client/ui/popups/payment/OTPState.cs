namespace client.ui.popups.payment;

/// <summary>How far a payment with a one-time password is.</summary>
public enum OTPState { LOADING, SUCCESS, UNSUCCESS }
