/*
 * Checks the lobby's sounds and its moving background by letting time pass and then reading their
 * state. The sound tests put a GameChooserAudio into the scene and look at its sources or its last
 * clip, while the parallax test calls Follow directly with a tilt and a time step. IsHeard decides
 * for the sources whether a layer counts as audible.
 */
using client.lobby.ambience;
using tests.client.ui;

namespace tests.client.lobby;

public sealed class AmbienceTests : UiTest
{
    [Fact]
    public void Music_plays_away_from_the_games_and_the_night_only_in_the_lobby()
    {
        (WindowID Window, bool Music, bool Night)[] walk =
        [
            (WindowID.Login, false, false), (WindowID.GameChooser, true, true), (WindowID.PokerLobby, true, false),
            (WindowID.PokerGame, false, false), (WindowID.SlotGame, false, false), (WindowID.GameChooser, true, true),
        ];
        var audio = new GameChooserAudio();
        Scenes.Add(audio);
        // The walk comes to the lobby twice, but each window is opened once.
        Open([.. walk.Select(step => step.Window).Distinct().Select(id => new NotedWindow(id, []))]);
        foreach (var (window, music, night) in walk)
        {
            Windows.ShowWindow(window);
            Robot.Wait(2);
            // The window stands on both sides only so that a failure shows which step it was.
            Assert.Equal((window, music, night), (window, IsHeard(audio.MusicSource), IsHeard(audio.AtmoSource)));
            Assert.Equal(night, !audio.RandomSource.Source.IsPaused);
        }

        // It is faded, not cut.
        var full = audio.MusicSource.Source.Volume;
        Windows.ShowWindow(WindowID.PokerGame);
        // Short enough to catch the fade halfway; the walk above waits 2 for its end.
        Robot.Wait(0.3f);
        Assert.True(IsHeard(audio.MusicSource) && audio.MusicSource.Source.Volume < full);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(2, 5)]
    public void Random_sounds_take_turns_as_far_as_there_are_any(int clips, int changes)
    {
        var audio = new GameChooserAudio { RandomClips = new[] { "one", "two" }[..clips], MinInterval = 1, MaxInterval = 1 };
        Scenes.Add(audio);
        // Half an interval of delay puts each look midway between two changes.
        Robot.Wait(0.5f);
        // The tuple reads LastClip before it waits. Six looks make five neighbouring pairs, so two
        // clips in turn give 5 changes and a single clip 0.
        var heard = Enumerable.Range(0, 6).Select(_ => (audio.LastClip, Robot.Wait(1)).LastClip).ToList();
        Assert.Equal(changes, heard.Zip(heard.Skip(1)).Count(pair => pair.First != pair.Second));
        Assert.Equal(clips > 0, audio.LastClip != null);
    }

    [Fact]
    public void A_harp_is_heard_only_while_the_music_has_its_harmony()
    {
        Mixer.Main.Use(new Ear());
        var audio = new GameChooserAudio { MinInterval = 1, MaxInterval = 8 };
        Scenes.Add(audio);
        var fitting = File.ReadLines(Assets.File("sounds/lobby.txt")!).Select(line => line.Split(' ')).ToDictionary(bar => double.Parse(bar[0]));
        var harps = new HashSet<string>();
        for (var i = 0; i < 20; i++)
        {
            var before = audio.LastClip;
            while (audio.LastClip == before) Robot.Step();
            // Single also fails when no bar, or more than one, starts within 0.3 of the music's
            // position.
            var bar = fitting.Single(bar => Math.Abs(audio.MusicSource.Source.Position - bar.Key) < 0.3);
            Assert.Contains(Path.GetFileName(audio.LastClip), bar.Value);
            harps.Add(audio.LastClip!);
        }
        Assert.Equal(3, harps.Count);
    }

    /// <summary>
    /// The layers rest at a tilt of 45 degrees, the third case; lying flat moves the first one up
    /// by 5, standing upright down by 5.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -1, 0, 5)]
    [InlineData(0, -1, 0, 0, -5)]
    [InlineData(0, -0.7071f, -0.7071f, 0, 0)]
    [InlineData(1, 0, 0, -10, 0)]
    public void Nearer_layers_drift_further_against_the_tilt(float x, float y, float z, float right, float up)
    {
        var parallax = new BackgroundParallax(new ClientData());
        _ = parallax.Node.Children;
        parallax.Follow(new Vector3(x, y, z), 0.1f);
        // A short step may move the nearest case only about 1, so the layers glide and don't jump.
        Assert.True(parallax.Layers[0].Rect.AnchoredPosition.Length() < 1.01f);
        parallax.Follow(new Vector3(x, y, z), 2);
        // Layer i goes i + 1 times as far: 5, 10, 15 and 20 in the first case.
        for (var i = 0; i < 4; i++)
            Assert.True(Vector2.Distance(new Vector2(right, up) * (i + 1), parallax.Layers[i].Rect.AnchoredPosition) < 0.01f);
    }

    private static bool IsHeard(FadingSound layer) => layer.Source is { IsPlaying: true, Volume: > 0 };
}
