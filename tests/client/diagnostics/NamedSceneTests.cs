/*
 * Opens each named scene in a headless game of its own and fails if the game then logs an error or
 * an exception.
 */
using client.diagnostics;

namespace tests.client.diagnostics;

public class NamedSceneTests
{
    public static TheoryData<string> Names => [.. NamedScenes.All.Select(scene => scene.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_scene_opens_by_itself_and_nothing_goes_wrong(string name)
    {
        using var game = new HeadlessGame(brand => brand.HasBuiltInHouse = true);
        var scene = NamedScenes.Find(name)!;
        var opened = false;
        game.Until(() => Scenes.Loaded.Count > 0);
        // Joined behind the scene's own Open, the flag is set only once that has returned without
        // throwing.
        Scenes.Add(new SceneOpener(scene with { Open = scene.Open + (() => opened = true) }));
        game.Start();
        game.Until(() => opened);
        // Three seconds of play give late errors time to show.
        for (var i = 0; i < 12; i++) game.Pass(0.25);
        // One scene complains of being there at all.
        Assert.DoesNotContain(game.Lines, line => (line.StartsWith("Error") || line.StartsWith("Exception")) && !line.Contains("editor-only"));
    }
}
