namespace engine.widgets;

/// <summary>How a toggle goes from one value to the other.</summary>
public enum ToggleWay { None, Fade }
