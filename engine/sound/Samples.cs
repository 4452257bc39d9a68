using Raylib_cs;

namespace engine.sound;

/// <summary>A sound as it goes to the loudspeakers: one or two channels, which take turns.</summary>
internal sealed record Samples(short[] Data, int Channels)
{
    // A whole number of frames at every usual rate.
    private const int MarginsInSecond = 25;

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
        Raylib.WaveFormat(ref wave, (int)wave.SampleRate, 8 * sizeof(short), channels);
        var data = new Span<short>(wave.Data, (int)wave.SampleCount * channels).ToArray();
        if (wave.SampleRate != VoiceMix.Rate && data.Length > 0) data = AtOwnRate(data, (int)wave.SampleRate, channels);
        Raylib.UnloadWave(wave);
        return new Samples(data, channels);
    }

    // The conversion begins with silence, which would be a tick wherever a loop begins again. So it gets the sound with its end before
    // the beginning and its beginning behind the end, and both are cut off afterwards.
    private static unsafe short[] AtOwnRate(short[] data, int rate, int channels)
    {
        var margin = rate / MarginsInSecond * channels;
        var length = data.Length + 2 * margin;
        var wave = new Wave
        {
            SampleCount = (uint)(length / channels),
            SampleRate = (uint)rate,
            SampleSize = 8 * sizeof(short),
            Channels = (uint)channels,
            Data = Raylib.MemAlloc((uint)length * sizeof(short)),
        };
        var padded = new Span<short>(wave.Data, length);
        for (var i = 0; i < length; i++) padded[i] = data[(i - margin % data.Length + data.Length) % data.Length];
        Raylib.WaveFormat(ref wave, VoiceMix.Rate, 8 * sizeof(short), channels);
        var frames = (int)Math.Round((double)data.Length / channels * VoiceMix.Rate / rate);
        var converted = new Span<short>(wave.Data, (int)wave.SampleCount * channels)
            .Slice(VoiceMix.Rate / MarginsInSecond * channels, frames * channels).ToArray();
        Raylib.UnloadWave(wave);
        return converted;
    }
}
