using Raylib_cs;

namespace engine.sound;

/// <summary>A sound as it goes to the loudspeakers: one or two channels, which take turns.</summary>
internal sealed record Samples(short[] Data, int Channels)
{
    /// <summary>Decodes a file. One that is damaged is silence, and an error in the log.</summary>
    public static unsafe Samples Read(string path)
    {
        var wave = Raylib.LoadWave(path);
        if (!Raylib.IsWaveValid(wave))
        {
            Log.Error($"The sound '{path}' can't be played.");
            return new Samples([], 1);
        }
        var channels = Math.Min((int)wave.Channels, VoiceMix.Channels);
        Raylib.WaveFormat(ref wave, VoiceMix.Rate, 8 * sizeof(short), channels);
        var data = new Span<short>(wave.Data, (int)wave.SampleCount * channels).ToArray();
        Raylib.UnloadWave(wave);
        return new Samples(data, channels);
    }
}
