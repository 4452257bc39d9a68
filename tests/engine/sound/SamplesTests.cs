/*
 * Checks that Samples.Read converts a wave file to the mixer's rate without a jump where a loop
 * starts over. It writes a cosine of exactly 12 periods, reads it back and compares neighbouring
 * frames, the last with the first included.
 */
namespace tests.engine.sound;

public class SamplesTests
{
    [Theory]
    [InlineData(24000, 1)]
    [InlineData(32000, 2)]
    [InlineData(11025, 1)]
    [InlineData(44100, 2)]
    public void A_wave_that_fits_its_file_goes_on_smoothly_where_the_file_begins_again(int rate, int channels)
    {
        // 0.04 seconds is a whole number of frames at each rate, such as 441 at 11,025, so the
        // wave closes on itself.
        const double periods = 12, seconds = 0.04;
        var path = Path.ChangeExtension(Path.GetTempFileName(), ".wav");
        var frames = (int)(rate * seconds);
        var wave = Enumerable.Range(0, frames * channels)
            .SelectMany(i => BitConverter.GetBytes((short)(9000 * Math.Cos(2 * Math.PI * periods * (i / channels) / frames))));
        File.WriteAllBytes(path,
        [
            .. "RIFF"u8, .. BitConverter.GetBytes(2 * frames * channels + 36), .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, (byte)channels, 0,
            .. BitConverter.GetBytes(rate), .. BitConverter.GetBytes(2 * rate * channels), (byte)(2 * channels), 0, 16, 0,
            .. "data"u8, .. BitConverter.GetBytes(2 * frames * channels), .. wave,
        ]);

        var (data, count) = Samples.Read(path);
        File.Delete(path);

        Assert.Equal((channels, VoiceMix.Rate * seconds), (count, data.Length / channels));
        // The steepest step of a cosine between frames is amplitude × 2π × periods / frames. The
        // check below allows a tenth more, plus 2 for rounding.
        var steepest = 9000 * 2 * Math.PI * periods / data.Length * channels;
        for (var i = 0; i < data.Length; i++) Assert.InRange(Math.Abs(data[(i + channels) % data.Length] - data[i]), 0, 1.1 * steepest + 2);
    }
}
