/*
 * Opens the client's developer scenes by name, clicks their buttons as a player would, and checks
 * what they log, show or write. Open closes the scene before it, so a test walks through many
 * scenes in one running client. Log lines and errors add up along the way, so the expected counts
 * hold for the whole test so far and depend on the order of the scenes.
 */
using client.diagnostics;
using client.diagnostics.scenes;
using client.ui.account;
using client.ui.kit;
using tests.client.shop;

namespace tests.client.diagnostics;

/// <summary>
/// xUnit makes a new instance for each test, so each has a client of its own, which Dispose closes.
/// </summary>
public sealed class DeveloperSceneTests : IDisposable
{
    private readonly Shopper developer = new();

    private Robot Eyes => developer.Client.Eyes;

    public void Dispose() => developer.Dispose();

    [Fact]
    public void The_scenes_that_answer_in_the_log_do()
    {
        Open("event-bus", "Start");
        Assert.Equal(2, Logged(line => line.StartsWith("Proof: ") && line.EndsWith(" = 1000")));
        // Single demands that this is the only error so far, so the scene must come before the
        // picture cache, which adds another.
        Assert.StartsWith("Error: Test result: ", Assert.Single(developer.Errors));

        Open("picture-cache", "Through the cache", "Plain request");
        // The pictures are answered later, so this waits for both signs: a second error and one
        // line about the missing texture.
        developer.Await(() => developer.Errors.Count() > 1 && Logged(line => line == " -> NO TEXTURE") == 1);

        Open("text-lookup", "Start");
        Assert.Equal((3, 3), (Logged(line => line == "Teststring1 one"), Logged(line => line.StartsWith("Test: 30000 entries in "))));

        Open("visibility", "Show or hide", "Show or hide");
        // Two clicks but three lines: opening the scene already writes the first.
        Assert.Equal("roulette GUI enabled\nroulette GUI disabled\nroulette GUI enabled", Eyes.Find("Log").Get<Label>()!.Text);

        Open("text-escapes");
        developer.Await(() => Logged(line => line.StartsWith("Converted ")) == 1);
        Assert.Equal((1, 1), (Logged(line => line == "Értesítések"), Logged(line => line.Contains("TICKET_SENT"))));
        Assert.Equal(@"Aé \x0041 \u00e", ZipMemoryTest.ResolveUnicodeEscapeCodes(@"\U0041\u00E9 \x0041 \u00e"));

        Open("facing");
        // The scene logs its value on opening and after each turn, as the last line. Six turns
        // take it from 1 to -1.
        Assert.Equal(1, float.Parse(developer.Client.Lines[^1]), 0.0001f);
        for (var i = 0; i < 6; i++) developer.Click("Turn");
        Assert.Equal(-1, float.Parse(developer.Client.Lines[^1]), 0.0001f);
    }

    [Fact]
    public void The_scenes_that_answer_on_the_screen_do()
    {
        Open("name-resolution");
        // An IPv4 address has no IPv6 answer, so the second line must say so. Only the beginning
        // is compared, as more lines may follow.
        Assert.StartsWith("127.0.0.1 IPv4: 127.0.0.1\n127.0.0.1 IPv6: <color=#ff0000>NOT FOUND</color>\n", Eyes.Find<IPv6Test>().TestLines.Text);

        Open("mip-maps", "Bias 3");
        Assert.Equal(3, Eyes.Find<MipMapTest>().Target.Texture!.MipMapBias);

        Open("money-count-up", "Start");
        // The amount counts up over time, and the colour is checked only after that.
        developer.Wait(1.5);
        Assert.Equal(Look.Good, Eyes.Find<MoneyIterTest>().Text.Color);

        Open("textures", "Point × 2", "Turn right", "Bilinear ÷ 2");
        var textures = Eyes.Find<TextureUtilsTest>();
        // Doubling and halving cancel each other, so this is the size that the turn leaves.
        Assert.Equal((140, 100), (textures.Display.Texture!.Width, textures.Display.Texture.Height));
        // Half a turn and both mirrorings undo each other.
        textures.Reset();
        textures.Rotate2.IsOn = textures.ToggleMirrorH.IsOn = textures.ToggleMirrorV.IsOn = true;
        // Taken after the switches are set but before Process, which is what applies them.
        var before = textures.Display.Texture.ToPng();
        developer.Click("Process");
        Assert.Equal(before, textures.Display.Texture.ToPng());

        const string stored = "before.zip";
        // Must be stored before the scenes open, as the check of the text scene below expects to
        // find it unchanged.
        Preferences.Set(ZipAssetHandler.PREF_LASTZIP, stored);
        Open("archive-names", "Ask the service", "New stored name", "New built-in name");
        var names = Eyes.Find<ZipAssetHandlerTest>();
        Assert.Equal("house-1.zip", names.zipNameText.Text);
        Assert.Matches(@"^PREF: \w{8}\.zip\.tmp\nBUILTIN: \w{8}\.zip\.tmp$", names.infoText.Text);

        Open("text-load", "Same or new texts");
        // The text scene takes over the service's archive name for itself and leaves the stored
        // one alone.
        Assert.Equal((stored, "house-1.zip"), (Preferences.GetText(ZipAssetHandler.PREF_LASTZIP), names.current.ZIPName));
        Assert.Equal(100, Eyes.Find<TextUpdateTest>().Node.AllBelow<Label>().Count(label => label.Text.Length == 4 && label.Text.All(char.IsDigit)));
    }

    [Fact]
    public void Frame_rates_are_noted_for_each_window_and_the_test_tile_moves()
    {
        Open("window-frame-rates");
        developer.Open<SettingsWindow>(WindowID.Settings);
        Open("multi-table");
        var place = Eyes.Find("Test").Rect.AnchoredPosition;
        developer.Wait(1);
        Assert.NotEqual(place, Eyes.Find("Test").Rect.AnchoredPosition);

        developer.Click("Write profile.txt");
        // The file ends with a line break, so the last piece of the split is empty and is left
        // off.
        var rings = Files.Persistent.ReadText("profile.txt").Split('\n')[..^1].Select(line => line.Split(';')).ToList();
        // One line for each window, in the order of opening: its name, a number and 99 more fields
        // make 101.
        Assert.Equal([("Settings", "4", 101), ("MultiTable", "4", 101)], rings.Select(ring => (ring[0], ring[1], ring.Length)));
    }

    /// <summary>
    /// Counts over all lines since the client started, not just those of the open scene. The list
    /// itself is the lock.
    /// </summary>
    private int Logged(Func<string, bool> matches)
    {
        lock (developer.Client.Lines) return developer.Client.Lines.Count(matches);
    }

    // Closes the scene before, opens this one and clicks these buttons.
    private void Open(string name, params string[] buttons)
    {
        // The first scene of a test finds no sheet to close. Buttons are clicked in the order
        // given, and a name given twice is clicked twice.
        if (Eyes.TryFind("SceneSheet") is { } sheet)
            developer.Click(sheet.AllBelow<Button>().First(button => button.Node.Name == "CloseButton"));
        NamedScenes.Find(name)!.Open();
        developer.Client.Pass(0);
        foreach (var button in buttons) developer.Click(button);
    }
}
