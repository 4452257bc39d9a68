namespace engine.sound;

/// <summary>Stands between all sources and the sound device, and holds the volume that the player chose.</summary>
public sealed class Mixer : IDisposable
{
    private const float Silence = -80;
    private readonly HashSet<string> missing = [];
    private float decibels;
    private int started;

    /// <summary>The running program's mixer.</summary>
    public static Mixer Main => App.Current.Part<Mixer>();

    public ISoundDevice Device { get; private set; } = new SoundNone();

    /// <summary>What a button sounds like whose work makes no sound of its own.</summary>
    public Sound? ButtonSound { get; set; }

    /// <summary>Takes a device, and closes the one before.</summary>
    public void Use(ISoundDevice device)
    {
        Device.Dispose();
        Device = device;
        device.Volume = Gain;
    }

    /// <summary>"SoundVolume" in decibels: 0 is full volume, −80 silence.</summary>
    public float this[string name]
    {
        get => name == "SoundVolume" ? decibels : throw Unknown(name);
        set
        {
            decibels = name == "SoundVolume" ? value : throw Unknown(name);
            Device.Volume = Gain;
        }
    }

    /// <summary>The volume as a factor, 0 to 1 and above.</summary>
    public float Gain => decibels > Silence ? MathF.Pow(10, decibels / 20) : 0;

    /// <summary>A sound by name. A missing one is silence, told once.</summary>
    public Sound? Find(string name)
    {
        var sound = Assets.Sound(name);
        if (sound is null && missing.Add(name))
            Log.Warning($"There is no sound '{name}'.");
        return sound;
    }

    internal IVoice? Start(Sound sound, float volume, bool loop)
    {
        started++;
        return Device.Start(sound, volume, loop);
    }

    /// <summary>Does a button's work, and lets it be heard.</summary>
    internal void Press(Signal clicked)
    {
        var before = started;
        clicked.Invoke();
        if (started == before && ButtonSound is { } sound) Start(sound, 1, loop: false);
    }

    void IDisposable.Dispose() => Device.Dispose();

    private static ArgumentException Unknown(string name) =>
        new($"The mixer has no '{name}'; it has: SoundVolume");
}
