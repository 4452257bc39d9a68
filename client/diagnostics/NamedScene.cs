namespace client.diagnostics;

/// <summary>
/// Something that no window of the game leads to, with the name under which the command line opens it.
/// </summary>
/// <param name="Open">Called once, in the lobby.</param>
public sealed record NamedScene(string Name, string About, Action Open);
