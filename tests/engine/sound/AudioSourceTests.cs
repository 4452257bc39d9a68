/*
 * Checks playback, volume, pausing and loading of sounds without real audio. The constructor puts
 * a Loudspeaker behind the main mixer, and whatever the source or a button starts, stops or pauses
 * lands in its Log as text, which the tests compare in order. The bell is a silent half-second
 * wave written to a temporary file, which Dispose deletes. Time passes only through Step, so the
 * lengths are exact.
 */
namespace tests.engine.sound;

public class AudioSourceTests : SceneTest
{
    private readonly Loudspeaker heard = new();
    private readonly Sound bell = Sound.Load(Wav(seconds: 0.5f));
    private readonly AudioSource source;

    public AudioSourceTests()
    {
        Mixer.Main.Use(heard);
        source = Put(new AudioSource(bell));
    }

    [Fact]
    public void The_clock_decides_how_long_a_sound_plays()
    {
        // The Loudspeaker never reports an end, so IsPlaying has to come from the clock: the half
        // second is still running after four steps and over after six.
        source.Play();
        Step(4);
        Assert.True(source.IsPlaying);
        Step(2);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        Step(100);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void One_shots_overlap_and_playing_anew_replaces_only_the_own_sound()
    {
        source.Volume = 0.5f;
        source.PlayOnce(bell, 0.5f);
        source.PlayOnce(bell);
        source.Play();
        source.Play();
        // A one-shot's volume is multiplied by the source's: 0.5 × 0.5 = 0.25, then 0.5 × 1 = 0.5.
        // The only stop comes from the second Play, which ends the first Play and leaves the
        // one-shots alone.
        Assert.Equal(["start 0.25", "start 0.5", "start 0.5", "stop", "start 0.5"], heard.Log);
    }

    [Fact]
    public void A_paused_source_keeps_its_place_and_stays_silent()
    {
        source.Play();
        Step(3);
        source.Pause();
        source.PlayOnce(bell);
        // Thirty paused steps don't count: three before the pause and one after make four, still
        // playing, and two more end it. The one-shot asked for during the pause leaves no start in
        // the log.
        Step(30);
        Assert.False(source.IsPlaying);
        source.Resume();
        Step(1);
        Assert.True(source.IsPlaying);
        Step(2);
        Assert.False(source.IsPlaying);
        Assert.Equal(["start 1", "pause True", "pause False"], heard.Log);
    }

    [Fact]
    public void Hiding_silences()
    {
        source.Node.Active = false;
        source.Play();
        Assert.Empty(heard.Log);
        source.Node.Active = true;
        source.Play();
        source.Node.Active = false;
        Assert.False(source.IsPlaying);
        Assert.Equal(["start 1", "stop"], heard.Log);
    }

    [Fact]
    public void A_button_taps_unless_its_work_is_heard()
    {
        Mixer.Main.ButtonSound = Sound.Load(bell.Path);
        Scenes.Add(Canvas(Row(0, Button("Quiet"), Button("Bell", () => source.PlayOnce(bell, 0.5f)))));
        var robot = new Robot(App);
        robot.Step().Click("Quiet").Click("Bell");
        // Quiet gives the mixer's button sound at 1. Bell plays a sound of its own, so only that
        // one is heard, at 0.5.
        Assert.Equal(["start 1", "start 0.5"], heard.Log);
    }

    [Fact]
    public void What_was_recorded_more_than_once_takes_turns()
    {
        // Makes copies with -2 and -4 before the extension. As -3 is missing, the takes end at -2
        // and the copy with -4 is left out.
        string[] others = [.. new[] { "-2.", "-4." }.Select(number => bell.Path.Replace(".", number))];
        foreach (var other in others) File.Copy(bell.Path, other);
        Assert.Equal([bell.Path, others[0]], Sound.Load(bell.Path).Takes);
        foreach (var other in others) File.Delete(other);
    }

    /// <summary>
    /// The factor is 10^(dB / 20), so -6.0206 gives 0.5. For -80 that would be 0.0001, which four
    /// decimals still tell from 0, so the lowest value has to mean full silence.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-6.0206f, 0.5f)]
    [InlineData(-80, 0)]
    public void The_mixer_takes_decibels(float decibels, float factor)
    {
        Mixer.Main["SoundVolume"] = decibels;
        Assert.Equal(factor, heard.Master, 4);
    }

    [Fact]
    public void A_missing_sound_is_silence_told_once()
    {
        source.Sound = null;
        source.Play();
        source.PlayOnce("sounds/nothing");
        source.PlayOnce("sounds/nothing");
        Assert.False(source.IsPlaying);
        Assert.Equal("Warning: There is no sound 'sounds/nothing'.", Assert.Single(Logged));
    }

    [Fact]
    public void The_length_of_an_ogg_file_is_known_and_other_files_are_refused()
    {
        var file = Path.GetTempFileName();
        // Just the two headers that tell it: 8,000 samples a second, 12,000 of them.
        File.WriteAllBytes(file, [.. "OggS"u8, .. new byte[24], .. "\x01vorbis"u8, 0, 0, 0, 0, 1, 0x40, 0x1F, 0, 0, .. "OggS"u8, 0, 4, 0xE0, 0x2E, 0,
            0, 0, 0, 0, 0, .. new byte[14]]);
        // 12,000 samples at 8,000 a second last 1.5 seconds. The file ends in .tmp, so its kind is
        // known from its content.
        Assert.Equal(1.5f, Sound.Load(file).Length);
        File.WriteAllText(file, "RIFF of a kind");
        Assert.Throws<InvalidDataException>(() => Sound.Load(file));
        File.Delete(file);
    }

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(bell.Path);
    }

    private static string Wav(float seconds)
    {
        var path = Path.GetTempFileName();
        using var file = new BinaryWriter(File.Create(path));
        // 8,000 mono samples a second of two bytes each make 16,000 bytes a second, so half a
        // second takes 8,000 bytes. The RIFF size adds the 36 header bytes that follow it.
        var size = (int)(seconds * 16000);
        file.Write([.. "RIFF"u8, .. BitConverter.GetBytes(size + 36), .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0]);
        file.Write([.. BitConverter.GetBytes(8000), .. BitConverter.GetBytes(16000), 2, 0, 16, 0, .. "data"u8, .. BitConverter.GetBytes(size)]);
        file.Write(new byte[size]);
        return path;
    }

    /// <summary>
    /// Plays both the device and every voice it starts, so that all calls end up in one Log in the
    /// order they came.
    /// </summary>
    private sealed class Loudspeaker : ISoundDevice, IVoice
    {
        public readonly List<string> Log = [];
        public float Master;

        /// <summary>
        /// Both interfaces have a Volume, so each is implemented explicitly: the device's is kept
        /// in Master, a voice's is logged.
        /// </summary>
        float ISoundDevice.Volume { set => Master = value; }
        float IVoice.Volume { set => Log.Add(FormattableString.Invariant($"volume {value}")); }
        public bool Paused { set => Log.Add($"pause {value}"); }
        public void Stop() => Log.Add("stop");
        public void Dispose() { }

        public IVoice Start(Sound sound, float volume, bool loop)
        {
            Log.Add(FormattableString.Invariant($"start {volume}"));
            return this;
        }
    }
}
