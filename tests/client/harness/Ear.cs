namespace tests.client.harness;

/// <summary>A sound device that only remembers what it was given to play.</summary>
internal sealed class Ear : ISoundDevice
{
    public List<string> Heard { get; } = [];

    public float Volume { set { } }

    public int Count(string sound) => Heard.Count(heard => heard == sound);

    public IVoice Start(Sound sound, float volume, bool loop)
    {
        Heard.Add(sound.Name);
        return new Voice(sound);
    }

    public void Dispose() { }

    private sealed class Voice(Sound sound) : IVoice
    {
        private readonly double begun = Clock.RealNow;

        public double Position => (Clock.RealNow - begun) % sound.Length;
        public float Volume { set { } }
        public bool Paused { set { } }
        public void Stop() { }
    }
}
