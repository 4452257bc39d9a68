using client.diagnostics.panels;

namespace client.diagnostics;

/// <summary>All that <c>./play --scene NAME</c> can open. A new scene needs a line here, and nothing else.</summary>
public static class NamedScenes
{
    public static IReadOnlyList<NamedScene> All { get; } =
    [
        // For developers.
        new("frame-rate", "The frame rate and the number of objects, over the game.", FPSCounter.Open),

        // Switched off for the player.
        new("background-chooser", "Chooses the cloth of a poker table.", TableScenes.OpenBackgroundChooser),
        new("poker-sidebar", "A table's chat and log beside it.", TableScenes.OpenSidebar),
        new("unified-chat", "Private messages, table chat and log in one side panel.", TableScenes.OpenUnifiedChat),
        new("floating-chat", "Private messages in a panel to move and resize.", TableScenes.OpenFloatingChat),
        new("segmented-chat", "A chat panel with folding parts and emoticons; it sends nothing.", TableScenes.OpenSegmentedChat),
        new("skin", "The brand's skin colour and logo, in a grid that stretches with its panel.", SkinScene.Open),
    ];

    /// <summary>One line for each: its name, and what it shows.</summary>
    public static string List => string.Join('\n', All.Select(scene => $"  {scene.Name,-20} {scene.About}"));

    public static NamedScene? Find(string name) => All.FirstOrDefault(scene => scene.Name == name);
}
