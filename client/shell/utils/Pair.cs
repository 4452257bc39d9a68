namespace client.shell.utils;

/// <summary>Two values that travel together.</summary>
[Given]
public sealed record Pair<T1, T2>(T1 Value1, T2 Value2);
