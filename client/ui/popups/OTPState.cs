namespace client.ui.popups;

/// <summary>How far a payment with a one-time password is.</summary>
public enum OTPState { LOADING, SUCCESS, UNSUCCESS }
