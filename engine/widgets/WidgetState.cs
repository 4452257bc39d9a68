namespace engine.widgets;

/// <summary>How a widget looks at the moment.</summary>
public enum WidgetState { Rest, Hover, Pressed, Disabled }
