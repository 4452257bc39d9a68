namespace tests.client.doors;

/// <summary>A window in one of its states, and the way there from wherever the player is.</summary>
/// <param name="Back">Where Back and Escape lead; none for the first windows and
/// for the games, which have no back button.</param>
internal sealed record Door(string Name, WindowID Window, WindowID? Back, Action Open);
