namespace client.ui.windows;

/// <summary>How far in front a window lies. One in the menu layer always offers the way back.</summary>
public enum WindowLayer { Base, Overlay, Menu }
