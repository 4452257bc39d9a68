namespace core.tours;

/// <summary>How far a poker tournament has come, as the server says it.</summary>
public enum HoldemTourState { REGISTERING, ANNOUNCED, PLAYING, CANCELLED, ABORTED, CRASHED, COMPLETED }
