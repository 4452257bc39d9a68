namespace core.tours;

/// <summary>The events of <see cref="CasinoTourList"/>.</summary>
public enum CasinoTourListCallbacks { ADD, ADD_MUL, UPDATE, DELETE, CLEAR }
