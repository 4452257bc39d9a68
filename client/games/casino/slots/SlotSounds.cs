namespace client.games.casino.slots;

/// <summary>The sounds of the slot machines. They stand apart from the window, so that they can fade after it has closed.</summary>
public sealed class SlotSounds : Singleton<SlotSounds>
{
    public const string SpinSound = "sounds/bet", ReelStopSound = "sounds/stop";
    public const string LinesLeftSound = "sounds/tick", LinesRightSound = "sounds/tick", LinesMaxSound = "sounds/check";
    public const string BetLeftSound = "sounds/tick", BetRightSound = "sounds/tick", BetMaxSound = "sounds/check";
    public const string HelpLeftSound = "sounds/flip", HelpRightSound = "sounds/flip", HelpEnterSound = "sounds/deal", HelpExitSound = "sounds/fold";

    private const float FadeSeconds = 0.6f;

    private float volume, wanted;

    public AudioSource AmbientAudio = null!, EffectAudio = null!, ReelAudio = null!;

    /// <summary>Brings up a machine's own loop, and all other sounds with it.</summary>
    public void FadeIn(Sound? ambient)
    {
        wanted = 1;
        if (AmbientAudio.Sound == ambient && AmbientAudio.IsPlaying) return;
        AmbientAudio.Sound = ambient;
        AmbientAudio.Volume = volume = 0;
        AmbientAudio.Play();
    }

    public void FadeOut()
    {
        wanted = 0;
        ReelAudio.Stop();
    }

    public void StartReels()
    {
        ReelAudio.Sound ??= Mixer.Main.Find("sounds/reel");
        ReelAudio.Play();
    }

    protected override void Build()
    {
        AmbientAudio = Node.Add(new AudioSource { Loop = true });
        EffectAudio = Node.Add(new AudioSource());
        ReelAudio = Node.Add(new AudioSource { Loop = true });
    }

    protected override void OnFrame()
    {
        if (volume == wanted) return;
        volume = Ease.Towards(volume, wanted, Clock.RealDelta / FadeSeconds);
        AmbientAudio.Volume = EffectAudio.Volume = ReelAudio.Volume = volume;
        if (volume == 0 && wanted == 0) AmbientAudio.Stop();
    }
}
