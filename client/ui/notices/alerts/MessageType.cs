namespace client.ui.notices.alerts;

/// <summary>The box that an alert is shown in.</summary>
public enum MessageType { Normal, Extended, BuyChips, BuyVIP, Cashier }
