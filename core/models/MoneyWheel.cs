namespace core.models;

/// <summary>A game that other builds know by name, and that nobody can play here.</summary>
[Given]
public sealed class MoneyWheel;
