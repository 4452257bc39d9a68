namespace engine.sound;

/// <summary>
/// A place that sounds come from. What is playing follows the game's real time,
/// with or without a sound device.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<Playing> playing = [];
    private float volume = 1;
    private double pausedAt;

    public AudioSource() { }

    public AudioSource(Sound? sound) => Sound = sound;

    /// <summary>The source's own sound, which <see cref="Play"/> plays.</summary>
    public Sound? Sound { get; set; }

    public bool Loop { get; set; }

    /// <summary>0 to 1, for all it plays.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            foreach (var one in playing)
                if (one.Voice is { } voice)
                    voice.Volume = value * one.Volume;
        }
    }

    public bool IsPaused { get; private set; }

    /// <summary>Anything of it sounds; a paused source doesn't.</summary>
    public bool IsPlaying => !IsPaused && playing.Exists(static one => one.End > Clock.RealNow);

    /// <summary>How far into its own sound it has come, in seconds; 0 while nobody can hear it.</summary>
    public double Position => playing.Find(static one => one.IsOwn)?.Voice?.Position ?? 0;

    /// <summary>Plays its own sound from the start.</summary>
    public void Play()
    {
        playing.RemoveAll(static one => one.IsOwn && one.Silence());
        IsPaused = false;
        Start(Sound, 1, Loop, isOwn: true);
    }

    /// <summary>Plays a sound over all others. A paused source stays silent.</summary>
    public void PlayOnce(Sound? sound, float volume = 1)
    {
        if (!IsPaused)
            Start(sound, volume, loop: false, isOwn: false);
    }

    /// <summary>The same by the sound's name, such as "sounds/deal".</summary>
    public void PlayOnce(string name, float volume = 1) => PlayOnce(Mixer.Main.Find(name), volume);

    public void Stop()
    {
        foreach (var one in playing)
            one.Silence();
        playing.Clear();
        IsPaused = false;
    }

    public void Pause()
    {
        if (IsPaused)
            return;
        IsPaused = true;
        pausedAt = Clock.RealNow;
        foreach (var one in playing)
            if (one.Voice is { } voice)
                voice.Paused = true;
    }

    /// <summary>Goes on where it was paused.</summary>
    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        foreach (var one in playing)
        {
            one.End += Clock.RealNow - pausedAt;
            if (one.Voice is { } voice)
                voice.Paused = false;
        }
    }

    protected override void OnDisabled() => Stop();

    private void Start(Sound? sound, float volume, bool loop, bool isOwn)
    {
        playing.RemoveAll(static one => one.End <= Clock.RealNow && one.Silence());
        if (sound is null || !IsLive)
            return;
        playing.Add(new Playing
        {
            IsOwn = isOwn,
            Volume = volume,
            End = loop ? double.PositiveInfinity : Clock.RealNow + sound.Length,
            Voice = Mixer.Main.Start(sound, Volume * volume, loop),
        });
    }

    private sealed class Playing
    {
        public bool IsOwn { get; init; }
        public float Volume { get; init; }
        public double End { get; set; }
        public IVoice? Voice { get; init; }

        public bool Silence()
        {
            Voice?.Stop();
            return true;
        }
    }
}
