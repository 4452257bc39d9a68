namespace core.tours;

/// <summary>The kind of value that a filter or an order of the tournament lists looks at.</summary>
public enum TourFilterType { NUMERIC, DATE, BOOL, STRING, REGEXP, DYNAMIC }
