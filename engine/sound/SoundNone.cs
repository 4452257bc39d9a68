namespace engine.sound;

/// <summary>No sound device: everything plays as usual, and nothing is heard.</summary>
public sealed class SoundNone : ISoundDevice
{
    public float Volume { set { } }
    public IVoice? Start(Sound sound, float volume, bool loop) => null;
    public void Dispose() { }
}
