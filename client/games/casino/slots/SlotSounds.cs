namespace client.games.casino.slots;

/// <summary>
/// The sounds of the slot machines. They stand apart from the window, so that they
/// can fade after it has closed.
/// </summary>
public sealed class SlotSounds : Singleton<SlotSounds>
{
    public const string SpinSound = "sounds/bet", ReelStopSound = "sounds/stop";
    public const string LinesLeftSound = "sounds/tick", LinesRightSound = "sounds/tick", LinesMaxSound = "sounds/check";
    public const string BetLeftSound = "sounds/tick", BetRightSound = "sounds/tick", BetMaxSound = "sounds/check";
    public const string HelpLeftSound = "sounds/flip", HelpRightSound = "sounds/flip", HelpEnterSound = "sounds/deal", HelpExitSound = "sounds/fold";

    private const float FadeSeconds = 0.6f;

    // A fade that breaks into the other one goes on from that one's volume.
    private static readonly StateMachine fades = new StateMachine()
        .State("Silent")
        .State("In", new Clip("in").Set<AudioSource>("", Fade(0, 1), (source, volume) => source.Volume = MathF.Max(source.Volume, volume)))
        .State("Out", new Clip("out").Set<AudioSource>("", Fade(1, 0), (source, volume) => source.Volume = MathF.Min(source.Volume, volume)))
        .Rule("Silent", "In", When.Trigger("FadeIn"))
        .Rule("In", "Out", When.Trigger("FadeOut"))
        .Rule("Out", "In", When.Trigger("FadeIn"))
        .Rule("Out", "Silent", When.Ended);

    private readonly List<Animator> faders = [];

    public AudioSource AmbientAudio = null!, EffectAudio = null!, ReelAudio = null!;

    /// <summary>Brings up a machine's own loop, and all other sounds with it.</summary>
    public void FadeIn(Sound? ambient)
    {
        Trigger("FadeIn", "FadeOut");
        if (AmbientAudio.Sound == ambient && AmbientAudio.IsPlaying) return;
        AmbientAudio.Sound = ambient;
        AmbientAudio.Play();
    }

    public void FadeOut()
    {
        Trigger("FadeOut", "FadeIn");
        ReelAudio.Stop();
    }

    public void StartReels()
    {
        ReelAudio.Sound ??= Mixer.Main.Find("sounds/reel");
        ReelAudio.Play();
    }

    protected override void Build()
    {
        AmbientAudio = NewSource(loop: true);
        EffectAudio = NewSource(loop: false);
        ReelAudio = NewSource(loop: true);
    }

    private static Curve Fade(float from, float to) => Curve.Straight((0, from), (FadeSeconds, to));

    private AudioSource NewSource(bool loop)
    {
        var source = new AudioSource { Loop = loop, Volume = 0 };
        var fader = source.Node.Add(new Animator(fades));
        fader.Entered.Add(state =>
        {
            if (state == "Silent") source.Stop();
        });
        faders.Add(fader);
        Compose(source);
        return source;
    }

    private void Trigger(string fade, string other)
    {
        foreach (var fader in faders)
        {
            fader.Reset(other);
            fader.Trigger(fade);
        }
    }
}
