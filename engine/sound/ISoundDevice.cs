namespace engine.sound;

/// <summary>Makes sounds heard. What is playing, and for how long, the engine's clock decides.</summary>
public interface ISoundDevice : IDisposable
{
    /// <summary>0 is silence, 1 full volume, for everything that sounds.</summary>
    float Volume { set; }

    /// <summary>Starts a sound; none when it can't be heard.</summary>
    IVoice? Start(Sound sound, float volume, bool loop);

    /// <summary>Lets go of what it has kept of a sound.</summary>
    void Free(Sound sound) { }
}

/// <summary>One sound that is being heard.</summary>
public interface IVoice
{
    float Volume { set; }
    bool Paused { set; }

    /// <summary>How far into the sound it has come, in seconds.</summary>
    double Position => 0;

    void Stop();
}
