namespace core.tours;

/// <summary>How fast a tournament is played: by its bet levels and its thinking time.</summary>
public enum TableSpeedType { NORMAL, SUPER, TURBO }
