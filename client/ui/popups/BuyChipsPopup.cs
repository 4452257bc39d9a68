namespace client.ui.popups;

/// <summary>A message that offers the chip shop.</summary>
public sealed class BuyChipsPopup() : MessagePopup(panels => panels.AlertChipsObject);
