namespace core.tours;

/// <summary>
/// The two lists of poker tournaments: those with a starting time, and those that
/// start when the seats are taken.
/// </summary>
public enum HoldemTourViewState { SCHEDULED, SITNGO }
