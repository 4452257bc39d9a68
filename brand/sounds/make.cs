// Makes every sound of the card room from sines and noise; the same files come out each time.
//     dotnet run brand/sounds/make.cs        (needs oggenc, from vorbis-tools)
// Add a sound by giving it a name in the list below.

using System.Diagnostics;
using System.Runtime.CompilerServices;

var effects = new Dictionary<string, Func<Tape>>
{
    ["button"] = () => new Tape(0.16).Wood(0, 430, 1).Felt(0, 0.02, 900, 500, 0.5),
    ["tick"] = () => new Tape(0.08).Mode(0, 1900, 0.5, 0.006).Mode(0, 1130, 0.5, 0.009),
    ["deal"] = () => new Tape(0.24).Paper(0, 0.11, 1800, 4200, 0.6).Felt(0.1, 0.05, 420, 260, 1),
    ["flip"] = () => new Tape(0.22).Paper(0, 0.03, 3000, 5200, 0.7).Paper(0.045, 0.05, 2400, 1500, 0.35).Felt(0.085, 0.05, 520, 300, 1),
    ["fold"] = () => new Tape(0.42).Paper(0, 0.28, 3200, 1100, 0.6).Felt(0.24, 0.08, 300, 200, 0.6),
    ["check"] = () => new Tape(0.4).Knock(0, 1).Knock(0.14, 0.8),
    ["bet"] = () => new Tape(0.4).Clay(0, 1).Clay(0.07, 0.7).Clay(0.12, 0.85).Felt(0, 0.05, 400, 250, 0.4),
    ["chips"] = () => Pile(new Tape(0.9), 11, 0.5),
    ["turn"] = () => new Tape(2.4).Bell(0, 262, 1),
    ["message"] = () => new Tape(0.9).Bar(0, "E5", 0.6).Bar(0.11, "A5", 0.5),
    ["win1"] = () => Figure(0.13, "F4 A4 C5"),
    ["win2"] = () => Figure(0.13, "F4 A4 C5 E5 G5"),
    ["win3"] = () => Figure(0.13, "F4 A4 C5 E5 G5 C5 E5 G5 A5 C6"),
    ["jackpot"] = () => Figure(0.16, "F4 C5 A4 E5 C5 G5 E5 A5 G5 C6 A5 E6 C6 F6"),
    ["open"] = () => new Tape(0.4).Paper(0, 0.3, 900, 3400, 0.5).Felt(0.26, 0.06, 420, 260, 0.6),
    ["refuse"] = () => new Tape(0.3).Knock(0, 0.8).Mode(0.09, 98, 0.7, 0.05),
    ["stop"] = () => new Tape(0.22).Wood(0, 190, 1).Felt(0, 0.05, 500, 260, 0.7),
    ["harp1"] = () => Harp("F4 C5 E5 A5"),
    ["harp2"] = () => Harp("A5 G5 D5"),
    ["harp3"] = () => Harp("D4 A4 F5 C6 A5"),
};
var loops = new Dictionary<string, (Func<Tape> Make, double Level)>
{
    ["lobby"] = (() => Lobby().Room(0.16), 0.32),
    ["night"] = (Night, 0.09),
    ["reel"] = (Reel, 0.2),
};

foreach (var (name, make) in effects)
    Write(name, make().Room(0.05).Level(name is "button" or "tick" ? 0.28 : 0.45));
foreach (var (name, (make, level)) in loops)
    Write(name, make().Level(level), quality: 1);

static Tape Pile(Tape tape, int chips, double seconds)
{
    for (var i = 0; i < chips; i++)
        tape.Clay(seconds * Math.Pow((double)i / chips, 1.3) + 0.02 * tape.Chance(), 0.5 + 0.5 * tape.Chance());
    return tape.Paper(0, seconds, 900, 600, 0.12).Felt(seconds, 0.07, 300, 200, 0.5);
}

// A rising figure; its last note is held with the first one below it.
static Tape Figure(double step, string notes)
{
    var names = notes.Split(' ');
    var tape = new Tape(step * names.Length + 1.9);
    for (var i = 0; i < names.Length; i++)
        tape.Bar(step * i, names[i], 0.6 + 0.4 * i / names.Length);
    return tape.Bar(step * (names.Length - 1), names[0], 0.5);
}

static Tape Harp(string notes)
{
    var tape = new Tape(3.2);
    var at = 0.0;
    foreach (var note in notes.Split(' '))
    {
        tape.Harp(at, note, 0.7);
        at += 0.17 + 0.05 * tape.Chance();
    }
    return tape.Room(0.2);
}

// Two crickets in the garden, each with a beat of its own that fits the loop.
static Tape Night()
{
    var tape = new Tape(16, rate: 32000, loops: true);
    foreach (var (pitch, every, gain) in new[] { (4180.0, 0.8, 1.0), (4630.0, 1.0, 0.5) })
        for (var at = 0.0; at < 16; at += every)
            for (var pulse = 0; pulse < 5; pulse++)
                tape.Mode(at + 0.034 * pulse, pitch, gain * (0.5 + 0.1 * pulse), 0.012, 0.006);
    return tape;
}

static Tape Reel()
{
    var tape = new Tape(0.8, rate: 32000, loops: true);
    for (var i = 0; i < 10; i++)
        tape.Felt(0.08 * i, 0.06, 700, 500, i % 5 == 0 ? 1 : 0.7).Mode(0.08 * i, 310, 0.25, 0.012);
    return tape;
}

// Twenty-four slow bars that lead back into the first. A line holds the bass, the chord and the melody as beat:note.
static Tape Lobby()
{
    const double beat = 60 / 64.0;
    string[] bars =
    [
        "F2 C3 | A3 C4 E4 G4 | 1:C5 3:A4 3.67:G4", "D2 A2 | F3 A3 C4 E4 | 1:A4", "G2 D3 | F3 A3 A#3 D4 | 1:A#4 2:D5 2.67:F5 4:D5", "C2 G2 | E3 A#3 D4 | 1:A4 3.67:G4",
        "A2 E2 | G3 C4 E4 | 1:E5 3:C5 3.67:B4", "D2 F#2 | F#3 C4 D#4 | 1:D#5 2:D5 2.67:C5 3.67:A4", "G2 D2 | F3 A3 A#3 D4 | 1:A#4 3:A4", "C2 C3 | F3 A#3 D4 | 1:G4",
        "A#2 F2 | A3 C4 D4 F4 | 1:D5 2:F5 3:A5", "A#2 F2 | G3 C4 C#4 F4 | 1:G5 2:F5 3:C#5", "A2 E2 | G3 C4 E4 | 1:E5 3.67:C5", "G#2 D2 | F3 B3 D4 | 1:D5 2:B4 3:F4",
        "G2 D2 | F3 A3 A#3 D4 | 1:D5 3:C5 3.67:A#4", "C2 G2 | E3 A#3 D4 | 1:A4 3:D5", "F2 C3 | E3 A3 C4 G4 | 1:C5", "D2 F#2 | F#3 C4 D#4 | 3:A4 3.67:C5",
        "G2 D2 | F3 A3 A#3 D4 | 1:A#4 3:D5", "C2 G2 | E3 A#3 D4 | 1:E5 2.67:D5 4:A4", "A2 E2 | G3 C4 E4 | 1:G4 3:C5", "D2 A2 | F3 A3 C4 E4 | 1:F4 2:A4 3:C5 3.67:E5",
        "G2 D2 | F3 A3 A#3 D4 | 1:D5", "C2 G2 | F3 A#3 D4 | 1:C5 3:A#4", "F2 C2 | A3 C4 E4 G4 | 1:A4", "C2 E2 | E3 A#3 D4 | 4:A4",
    ];
    var tape = new Tape(bars.Length * 4 * beat, rate: 32000, loops: true);
    for (var bar = 0; bar < bars.Length; bar++)
    {
        var start = bar * 4 * beat;
        var parts = bars[bar].Split(" | ");
        var bass = parts[0].Split(' ');
        tape.Bass(start, bass[0], 2.1 * beat, 1).Bass(start + 2 * beat, bass[1], 1.7 * beat, 0.7);

        var chord = parts[1].Split(' ');
        for (var i = 0; i < chord.Length; i++)
        {
            tape.Piano(start + 0.02 * i + 0.01 * tape.Chance(), chord[i], 2.4 * beat, 0.3);
            if (bar % 2 == 1)
                tape.Piano(start + 2.67 * beat + 0.015 * i, chord[i], 1.1 * beat, 0.2);
        }
        foreach (var note in parts[2].Split(' '))
        {
            var at = double.Parse(note.Split(':')[0], System.Globalization.CultureInfo.InvariantCulture) - 1;
            tape.Piano(start + at * beat + 0.02 * tape.Chance(), note.Split(':')[1], 2.2 * beat, 0.5 + 0.12 * tape.Chance());
        }
        for (var i = 0; i < 4; i++)
        {
            tape.Paper(start + i * beat, 0.8 * beat, 1500, 2600, i % 2 == 0 ? 0.035 : 0.02);
            if (i % 2 == 1)
                tape.Paper(start + i * beat, 0.07, 3400, 2600, 0.09);
        }
    }
    return tape;
}

static void Write(string name, Tape tape, int quality = 3, [CallerFilePath] string here = "")
{
    var target = Path.Combine(Path.GetDirectoryName(here)!, name + ".ogg");
    var encoder = Process.Start(new ProcessStartInfo("oggenc", ["-Q", "-q", $"{quality}", "--serial", "1", "-o", target, "-"]) { RedirectStandardInput = true })!;
    using (var wav = new BinaryWriter(encoder.StandardInput.BaseStream))
        tape.WriteWav(wav);
    encoder.WaitForExit();
    Console.WriteLine($"{name,-8} {tape.Seconds,6:0.00} s {new FileInfo(target).Length,8} bytes");
}

/// <summary>Samples that sounds are added to. What rings past the end of a loop goes on at its start.</summary>
sealed class Tape(double seconds, int rate = 44100, bool loops = false)
{
    private readonly Random random = new(7);
    private float[] samples = new float[(int)Math.Round(seconds * rate)];

    public double Seconds => (double)samples.Length / rate;
    public double Chance() => random.NextDouble();

    /// <summary>A sine that rings out; everything struck or plucked is made of these.</summary>
    public Tape Mode(double at, double pitch, double gain, double decay, double attack = 0.0008, double length = 60, double tremolo = 0)
    {
        var count = (int)(Math.Min(length + 0.12, decay * 7) * rate);
        for (var i = 0; i < count; i++)
        {
            var t = (double)i / rate;
            var damped = t > length ? Math.Exp((length - t) / 0.03) : 1;
            var wave = Math.Sin(2 * Math.PI * pitch * t) * Math.Exp(-t / decay) * Math.Min(1, t / attack);
            Add(at, i, gain * wave * damped * (1 - tremolo * (0.5 - 0.5 * Math.Cos(2 * Math.PI * 4.2 * t))));
        }
        return this;
    }

    /// <summary>Noise in a band that glides from one pitch to another: paper and brushes.</summary>
    public Tape Paper(double at, double length, double from, double to, double gain) => Noise(at, length, from, to, gain, 0.9, 0.3);

    /// <summary>A dull bump on cloth.</summary>
    public Tape Felt(double at, double length, double from, double to, double gain) => Noise(at, length, from, to, gain * 1.6, 0.7, 0.04);

    public Tape Wood(double at, double pitch, double gain) =>
        Mode(at, pitch, gain, 0.022).Mode(at, pitch * 2.42, gain * 0.4, 0.012).Mode(at, pitch * 4.1, gain * 0.15, 0.006);

    /// <summary>Knuckles on the padded rail.</summary>
    public Tape Knock(double at, double gain) =>
        Mode(at, 128, gain, 0.045).Mode(at, 236, gain * 0.7, 0.03).Mode(at, 517, gain * 0.3, 0.014).Felt(at, 0.03, 700, 400, gain * 0.5);

    /// <summary>One clay chip on another.</summary>
    public Tape Clay(double at, double gain)
    {
        var pitch = 2050 * (0.92 + 0.16 * Chance());
        return Mode(at, pitch, gain * 0.5, 0.011).Mode(at, pitch * 1.58, gain * 0.4, 0.008)
            .Mode(at, pitch * 2.31, gain * 0.2, 0.005).Mode(at, pitch * 0.41, gain * 0.3, 0.012).Paper(at, 0.012, 5000, 3500, gain * 0.3);
    }

    public Tape Bell(double at, double pitch, double gain)
    {
        foreach (var (ratio, level, decay) in new[] { (0.5, 0.5, 0.9), (1, 1, 0.75), (1.19, 0.45, 0.6), (1.5, 0.2, 0.4), (2, 0.5, 0.42), (2.67, 0.15, 0.25), (3.02, 0.12, 0.18), (4.2, 0.06, 0.1) })
            Mode(at, pitch * ratio, gain * level, decay, 0.004).Mode(at, pitch * ratio * 1.0016, gain * level * 0.4, decay, 0.004);
        return this;
    }

    /// <summary>A vibraphone's bar, struck softly.</summary>
    public Tape Bar(double at, string note, double gain)
    {
        var pitch = Pitch(note);
        return Mode(at, pitch, gain, 0.55, 0.003, tremolo: 0.35).Mode(at, pitch * 3.98, gain * 0.12, 0.12, 0.002).Mode(at, pitch * 10.3, gain * 0.03, 0.02);
    }

    /// <summary>An upright piano with the felt down: few overtones, two strings a little apart.</summary>
    public Tape Piano(double at, string note, double length, double gain)
    {
        var pitch = Pitch(note);
        for (var k = 1; k <= 9 && pitch * k < 6000; k++)
        {
            var tone = pitch * k * Math.Sqrt(1 + 0.0004 * k * k);
            var level = gain * Math.Exp(-tone / (900 + 1500 * gain)) / Math.Pow(k, 0.6);
            var decay = 1.5 * Math.Pow(262 / pitch, 0.5) / (1 + 0.45 * (k - 1));
            Mode(at, tone, level * 0.6, decay, 0.004, length).Mode(at, tone * 1.0005, level * 0.4, decay * 1.5, 0.006, length);
        }
        return Felt(at, 0.03, 260, 200, gain * 0.12);
    }

    public Tape Harp(double at, string note, double gain)
    {
        var pitch = Pitch(note);
        for (var k = 1; k <= 6; k++)
            Mode(at, pitch * k, gain / Math.Pow(k, 1.7), 0.9 / Math.Pow(k, 0.8), 0.0015);
        return this;
    }

    public Tape Bass(double at, string note, double length, double gain)
    {
        var pitch = Pitch(note);
        for (var k = 1; k <= 7; k++)
            Mode(at, pitch * k, gain * 0.8 / Math.Pow(k, 1.25), 0.95 / Math.Pow(k, 0.7), 0.012, length);
        return Felt(at, 0.03, 500, 250, gain * 0.1);
    }

    /// <summary>A few early reflections from carpet and curtains, and hardly a tail.</summary>
    public Tape Room(double amount)
    {
        var dry = samples;
        samples = (float[])dry.Clone();
        var dull = 0f;
        foreach (var (delay, gain) in new[] { (0.011, 1.0), (0.019, 0.8), (0.031, 0.6), (0.047, 0.45), (0.071, 0.3), (0.103, 0.2) })
            for (var i = 0; i < dry.Length; i++)
            {
                dull += 0.25f * (dry[i] - dull);
                Add(delay, i, amount * gain * dull);
            }
        return this;
    }

    /// <summary>Brings the loudest moment to a level, and lets what doesn't loop end in silence.</summary>
    public Tape Level(double peak)
    {
        var factor = (float)(peak / samples.Max(Math.Abs));
        var fade = loops ? 0 : Math.Min(samples.Length / 4, rate / 20);
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= factor * Math.Min(1, (samples.Length - i) / (fade + 1f));
        return this;
    }

    public void WriteWav(BinaryWriter to)
    {
        to.Write("RIFF"u8);
        to.Write(36 + samples.Length * 2);
        to.Write("WAVEfmt "u8);
        to.Write(16);
        to.Write((short)1);
        to.Write((short)1);
        to.Write(rate);
        to.Write(rate * 2);
        to.Write((short)2);
        to.Write((short)16);
        to.Write("data"u8);
        to.Write(samples.Length * 2);
        foreach (var sample in samples)
            to.Write((short)Math.Round(sample * short.MaxValue));
    }

    private Tape Noise(double at, double length, double from, double to, double gain, double width, double attack)
    {
        var count = (int)(length * rate);
        double low = 0, band = 0;
        for (var i = 0; i < count; i++)
        {
            var t = (double)i / count;
            var tuned = 2 * Math.Sin(Math.PI * (from + (to - from) * t) / rate);
            low += tuned * band;
            band += tuned * (random.NextDouble() * 2 - 1 - low - width * band);
            var shape = t < attack ? t / attack : Math.Pow((1 - t) / (1 - attack), 1.6);
            Add(at, i, gain * band * shape);
        }
        return this;
    }

    private void Add(double at, int i, double value)
    {
        var place = (int)(at * rate) + i;
        if (loops)
            samples[place % samples.Length] += (float)value;
        else if (place < samples.Length)
            samples[place] += (float)value;
    }

    /// <summary>A4 is 440 Hz.</summary>
    private static double Pitch(string note)
    {
        var half = "C C#D D#E F F#G G#A A#B ".IndexOf(note[..^1].PadRight(2), StringComparison.Ordinal) / 2;
        return 440 * Math.Pow(2, (half - 9) / 12.0 + (note[^1] - '4'));
    }
}
