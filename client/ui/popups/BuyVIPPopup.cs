namespace client.ui.popups;

/// <summary>A message that offers the VIP shop.</summary>
public sealed class BuyVIPPopup() : MessagePopup(panels => panels.AlertVIPObject);
