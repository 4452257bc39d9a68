namespace client.diagnostics;

/// <summary>All that <c>./play --scene NAME</c> can open. A new scene needs a line here, and nothing else.</summary>
public static class NamedScenes
{
    public static IReadOnlyList<NamedScene> All { get; } =
    [
        // For developers.
        new("frame-rate", "The frame rate and the number of objects, over the game.", FPSCounter.Open),

        // Switched off for the player.
    ];

    /// <summary>One line for each: its name, and what it shows.</summary>
    public static string List => string.Join('\n', All.Select(scene => $"  {scene.Name,-20} {scene.About}"));

    public static NamedScene? Find(string name) => All.FirstOrDefault(scene => scene.Name == name);
}
