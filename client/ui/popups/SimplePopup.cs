namespace client.ui.popups;

/// <summary>The plain message box.</summary>
public sealed class SimplePopup() : MessagePopup(panels => panels.MessageBoxObject);
