/*
 * Ties the names given on the command line to the actions that open test tools and switched-off
 * features. All is the one table behind the rest: List turns it into help text, and Find looks a
 * name up in it. Finding an entry opens nothing; whoever gets it has to call its Open.
 */
using client.diagnostics.panels;
using client.diagnostics.scenes;

namespace client.diagnostics;

/// <summary>All that <c>./play --scene NAME</c> can open. A new scene needs a line here, and nothing else.</summary>
public static class NamedScenes
{
    /// <summary>
    /// Built once, when the class is first used, and it holds only references to the methods, so no
    /// scene is opened by reading it. The order here is the order of the lines in List, which pads
    /// names to 20 characters: "skin" gets 16 spaces to line up with the others, while a name above
    /// 20 would push its description to the right.
    /// </summary>
    public static IReadOnlyList<NamedScene> All { get; } =
    [
        // For developers.
        new("frame-rate", "The frame rate and the number of objects, over the game.", FPSCounter.Open),
        new("window-frame-rates", "Notes the frame rates of each window that you visit, for profile.txt.", WindowFPSCollector.Open),
        new("event-bus", "Times the event bus against a plain table of delegates.", CallbackPerformanceTest.Open),
        new("picture-cache", "Asks the picture cache for a file that is no picture.", FileCacheTest.Open),
        new("name-resolution", "The IPv4 and IPv6 addresses of three hosts.", IPv6Test.Open),
        new("text-lookup", "Times the three ways to fill values into a text.", LocalizationTest.Open),
        new("text-load", "A hundred texts that are set in every frame.", TextUpdateTest.Open),
        new("text-escapes", "Decodes the escapes in the archive of texts.", ZipMemoryTest.Open),
        new("archive-names", "Shows and changes the names of the archive of texts.", ZipAssetHandlerTest.Open),
        new("money-count-up", "Whether an amount ends on its value at 20 frames a second.", MoneyIterTest.Open),
        new("mip-maps", "A large picture shown small, sharper and softer.", MipMapTest.Open),
        new("textures", "Scales, mirrors, turns and crops a picture.", TextureUtilsTest.Open),
        new("multi-table", "The overview of all games, with a tile that has none.", MultiTableTest.Open),
        new("visibility", "Logs when an object is shown and hidden.", VisibilityTest.Open),
        new("facing", "Logs how far a card faces the camera.", FacingTest.Open),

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

    /// <summary>
    /// Compares the whole name, case included: "skin" is found, "Skin" gives null, as does an
    /// unknown or empty name. If two entries shared a name, the earlier would win, so names need to
    /// be unique.
    /// </summary>
    public static NamedScene? Find(string name) => All.FirstOrDefault(scene => scene.Name == name);
}
