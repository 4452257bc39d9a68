namespace core.tours;

/// <summary>The events of <see cref="HoldemTourList"/>.</summary>
public enum HoldemTourListCallbacks { ADD, ADD_MUL, UPDATE, DELETE, CLEAR }
