namespace client.ui.popups;

/// <summary>Word from the cashier, shown in the lobby.</summary>
public sealed class CashierPopup() : MessagePopup(panels => panels.CashierPopupObject);
