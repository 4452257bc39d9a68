namespace core.tours;

/// <summary>The colour of a tournament in its list.</summary>
public enum HoldemTourColor { YELLOW, RED, GREEN, BLUE, GREY, DEFAULT }
