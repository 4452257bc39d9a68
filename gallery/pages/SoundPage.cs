/*
 * Plays short effects, loops and a volume slider through the mixer. All effect buttons share the
 * one source in Effects, while each loop gets a source of its own and keeps its own place. Build
 * sets the fields, and OnCreated then gives the slider its first value.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>The sounds of the card room, the music, and the player's volume.</summary>
public sealed class SoundPage : Component
{
    private static readonly string[] effects =
        ["button", "tick", "deal", "flip", "fold", "check", "bet", "chips", "turn", "message", "win1", "win2", "win3", "jackpot", "open", "refuse",
            "stop", "harp1", "harp2", "harp3"];

    private static readonly string[] loops = ["lobby", "night", "reel"];

    public AudioSource Effects = null!;
    public Label Now = null!;

    protected override void Build() => Compose(
        Column(30,
            Section("Effects may overlap",
                Grid(5, 150, 48, 10, [.. effects.Select(name => (Node)Button(name, () => Effects.PlayOnce("sounds/" + name)))]).Loosely()).Loosely(),
            Section("Loops stop and go on where they were",
                Row(10, [.. loops.Select(Loop)]).Loosely()).Loosely(),
            Section("The player's volume",
                Row(16, Slider(0, 1, SetVolume).Named("Volume"), Now = Line("")).Loosely()).Loosely(),
            Effects = new AudioSource())
            .Align(Edge.TopLeft).Stretch(28, 12, 28, 20));

    /// <summary>
    /// This waits until Build is done, because SetVolume writes to Now, which is assigned only
    /// after the slider has been made.
    /// </summary>
    protected override void OnCreated() => Node.Below<Slider>()!.Value = 0.8f;

    private static Node Loop(string name)
    {
        var source = new AudioSource { Loop = true };
        source.Compose(Button(name, () =>
        {
            // A paused source must be resumed, not played anew, to go on from its place; the sound
            // is looked up only when the source is neither playing nor paused.
            if (source.IsPlaying) source.Pause();
            else if (source.IsPaused) source.Resume();
            else
            {
                source.Sound = Mixer.Main.Find("sounds/" + name);
                source.Play();
            }
        }).Stretch());
        return source.Size(150, 48);
    }

    private void SetVolume(float volume)
    {
        // Turns the slider's share into decibels: 1 gives 0, 0.5 about -6, 0.1 gives -20. Zero has
        // no finite logarithm, so it gets -80.
        Mixer.Main["SoundVolume"] = volume > 0 ? 20 * MathF.Log10(volume) : -80;
        Now.Text = $"{volume * 100:0}%";
    }
}
