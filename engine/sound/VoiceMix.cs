namespace engine.sound;

/// <summary>
/// Adds up all that sounds. The game starts and changes the voices, the sound
/// thread reads what they sum up to.
/// </summary>
internal sealed class VoiceMix
{
    public const int Rate = 44100, Channels = 2;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];
    private Level level = new(1);

    /// <summary>For everything, 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The voice begins as soon as its samples are there.</summary>
    public IVoice Start(Task<Samples> samples, float volume, bool loop)
    {
        var voice = new Voice(samples, volume, loop);
        lock (gate) voices.Add(voice);
        return voice;
    }

    /// <summary>Writes the next moment of all voices, left and right in turn.</summary>
    public void Read(Span<float> into)
    {
        into.Clear();
        lock (gate)
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].AddTo(into)) voices.RemoveAt(i);
        level.Aim(Volume, into.Length);
        var now = level;
        foreach (ref var sample in into) sample *= now.Next();
        level = now;
    }

    /// <summary>
    /// A volume that glides to a new value over the moment that is being written: a
    /// leap would be heard as a click.
    /// </summary>
    private struct Level(float first)
    {
        private float now = first, aim = first, step;

        public readonly bool IsSilent => now == 0 && aim == 0;

        public void Aim(float value, int samples)
        {
            now = aim;
            aim = value;
            step = (aim - now) / samples;
        }

        public float Next() => now += step;
    }

    private sealed class Voice(Task<Samples> samples, float volume, bool loop) : IVoice
    {
        private Level level = new(volume);
        private volatile bool paused, stopped;
        private int at;

        public float Volume { get; set; } = volume;
        public bool Paused { set => paused = value; }
        public double Position => samples.IsCompletedSuccessfully ? (double)at / samples.Result.Channels / Rate : 0;
        public void Stop() => stopped = true;

        /// <summary>False once it has ended.</summary>
        public bool AddTo(Span<float> into)
        {
            if (!samples.IsCompletedSuccessfully) return !samples.IsCompleted && !stopped;
            var (data, channels) = samples.Result;
            if (data.Length == 0) return false;
            level.Aim(paused || stopped ? 0 : Volume, into.Length / Channels);
            if (paused && level.IsSilent) return !stopped;
            // Copies, for what belongs to an object is written back for every sample.
            var (now, here) = (level, at);
            for (var i = 0; i < into.Length && (loop || here < data.Length); i += Channels)
            {
                if (here == data.Length) here = 0;
                var loudness = now.Next() / -short.MinValue;
                into[i] += loudness * data[here];
                into[i + 1] += loudness * data[here + channels - 1];
                here += channels;
            }
            (level, at) = (now, here);
            return !stopped && (loop || here < data.Length);
        }
    }
}
