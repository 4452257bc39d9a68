namespace core.models;

/// <summary>A place on a grid: column and row, both from 1.</summary>
public readonly record struct Point(int x, int y);
