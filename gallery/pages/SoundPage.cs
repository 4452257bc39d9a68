namespace gallery.pages;

/// <summary>The sounds of the card room, the music, and the player's volume.</summary>
public sealed class SoundPage : Component
{
    private static readonly string[] effects =
        ["button", "tick", "deal", "flip", "fold", "check", "bet", "chips", "turn", "message", "win1", "win2", "win3", "jackpot", "open", "refuse", "stop", "harp1", "harp2", "harp3"];

    private static readonly string[] loops = ["lobby", "night", "reel"];

    public AudioSource Effects = null!;
    public Label Now = null!;

    protected override void Build() => Compose(
        Column(24,
            Text("Effects overlap", 22),
            Grid(5, 130, 48, 10, [.. effects.Select(name => (Node)Button(name, () => Effects.PlayOnce(Assets.Sound("sounds/" + name))))]).Size(690, 222),
            Text("Loops pause and go on", 22),
            Row(16, [.. loops.Select(Loop)]).Size(690, 48),
            Row(16, Text("Volume", 18), Slider(0, 1, SetVolume).Named("Volume"), Now = Text(size: 18)).Size(690, 48),
            Effects = new AudioSource()));

    protected override void OnCreated() => Below<Slider>().Value = 0.8f;

    private T Below<T>() where T : class => Node.Below<T>()!;

    private static Node Loop(string name)
    {
        var source = new AudioSource { Loop = true };
        source.Compose(Button(name, () =>
        {
            if (source.IsPlaying) source.Pause();
            else if (source.IsPaused) source.Resume();
            else
            {
                source.Sound = Assets.Sound("sounds/" + name);
                source.Play();
            }
        }));
        return source.Size(120, 48);
    }

    private void SetVolume(float volume)
    {
        Mixer.Main["SoundVolume"] = volume > 0 ? 20 * MathF.Log10(volume) : -80;
        Now.Text = $"{volume * 100:0}%";
    }
}
