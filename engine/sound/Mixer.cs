namespace engine.sound;

/// <summary>Stands between all sources and the sound device, and holds the volume that the player chose.</summary>
public sealed class Mixer : IDisposable
{
    private const float Silence = -80;
    private readonly HashSet<string> missing = [];
    private float decibels;

    /// <summary>The running program's mixer.</summary>
    public static Mixer Main => App.Current.Part<Mixer>();

    public ISoundDevice Device { get; private set; } = new SoundNone();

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

    void IDisposable.Dispose() => Device.Dispose();

    private static ArgumentException Unknown(string name) =>
        new($"The mixer has no '{name}'; it has: SoundVolume");
}
