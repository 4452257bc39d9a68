/*
 * Checks how VoiceMix adds voices, loops, pauses and glides between volumes. Each Read mixes the
 * next four stereo frames and scales them back to 16-bit values, so results can be compared with
 * the samples put in. Every Read moves the voices on, so the order and number of calls matter,
 * even where the result is dropped.
 */
namespace tests.engine.sound;

public sealed class VoiceMixTests
{
    private const int Moment = 4;
    private const float Full = -short.MinValue;

    private readonly VoiceMix mix = new();

    [Fact]
    public void Voices_add_up_and_each_goes_on_where_it_was()
    {
        mix.Start(Mono(1, 2, 3, 4, 5, 6), 1, loop: false);
        mix.Start(Task.FromResult(new Samples([10, 20, 30, 40], 2)), 1, loop: false);
        // A mono sample goes to both sides: 1 + 10 and 1 + 20, then 2 + 30 and 2 + 40. After that
        // the stereo voice is over.
        Assert.Equal([11, 21, 32, 42, 3, 3, 4, 4], Read());
        Assert.Equal([5, 5, 6, 6, 0, 0, 0, 0], Read());
        Assert.Equal(new float[8], Read());
    }

    [Fact]
    public void A_loop_has_no_seam_and_a_pause_keeps_its_place()
    {
        var voice = mix.Start(Mono(1, 2, 3), 1, loop: true);
        Assert.Equal([1, 1, 2, 2, 3, 3, 1, 1], Read());
        voice.Paused = true;
        // Fading out and fading in take one Read each and move the loop on. With the first Read
        // that makes 12 frames, four whole rounds of three, so the last Read starts at 1 again;
        // the silent ones must not count.
        Read();
        for (var i = 0; i < 5; i++) Assert.Equal(new float[8], Read());
        voice.Paused = false;
        Read();
        Assert.Equal([1, 1, 2, 2, 3, 3, 1, 1], Read());
    }

    [Fact]
    public void Every_change_of_volume_glides()
    {
        var voice = mix.Start(Mono(100), 1, loop: true);
        Assert.Equal(100, Read()[^1]);
        voice.Volume = 0.5f;
        Assert.Equal([87.5f, 75, 62.5f, 50], Left());
        mix.Volume = 0;
        // The left side gets 50 times 7/8, 5/8, 3/8 and 1/8, so complete silence begins only with
        // the next Read.
        Assert.Equal([43.75f, 31.25f, 18.75f, 6.25f], Left());
        Assert.Equal(new float[4], Left());
        mix.Volume = 1;
        Read();
        voice.Stop();
        Assert.Equal([37.5f, 25, 12.5f, 0], Left());
    }

    [Fact]
    public void What_is_not_there_yet_begins_late_and_what_can_t_be_read_is_silence()
    {
        var samples = new TaskCompletionSource<Samples>();
        mix.Start(samples.Task, 1, loop: false);
        // An empty loop has no frame to return to, and must give silence instead of going round
        // for ever.
        mix.Start(Mono(), 1, loop: true);
        mix.Start(Task.FromException<Samples>(new IOException()), 1, loop: true);
        Assert.Equal(new float[8], Read());
        samples.SetResult(new Samples([7], 1));
        Assert.Equal([7, 7, 0, 0, 0, 0, 0, 0], Read());
    }

    private static Task<Samples> Mono(params short[] data) => Task.FromResult(new Samples(data, 1));

    private float[] Read()
    {
        var moment = new float[Moment * VoiceMix.Channels];
        mix.Read(moment);
        return [.. moment.Select(sample => MathF.Round(sample * Full, 3))];
    }

    private float[] Left() => [.. Read().Where((_, i) => i % VoiceMix.Channels == 0)];
}
