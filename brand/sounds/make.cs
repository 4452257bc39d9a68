// Makes every sound of the card room from sines and noise; the same files come out each time.
//     dotnet run brand/sounds/make.cs [names]      (needs vorbis-tools)
// Add a sound by giving it a name in the list below; a slot machine's loop and win figure come from its row in `machines`.

// The roulette ball is heard where the game shows it.
#:project ../../client/Client.csproj
#:property PublishAot=false

using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using client.games.casino.roulette.wheel;

// These are recipes, not finished tapes: each call builds a new Tape, so the loop further down can
// set Tape.Take first and get another tuning and other noise from the same recipe. The first
// argument of a sound is the second at which it begins.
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
};

// What is heard many times in a row is recorded three times.
string[] often = ["deal", "flip", "fold", "check", "bet", "stop"];
// Harp plays these notes in the order written. HarpMoments reads them too, without their octaves,
// so a changed note can also change lobby.txt.
var harps = new Dictionary<string, string> { ["harp1"] = "F4 C5 E5 A5", ["harp2"] = "A5 G5 D5", ["harp3"] = "D4 A4 F5 C6 A5" };
// Level is the peak the finished loop is brought to, where 1 is full loudness.
var loops = new Dictionary<string, (Func<Tape> Make, double Level)>
{
    // The lobby gets its reflections here, before its level is set; the other two loops stay dry.
    ["lobby"] = (() => Lobby().Room(0.16), 0.32),
    ["night"] = (Night, 0.09),
    ["reel"] = (Reel, 0.2),
};

// The three strings of a row are chords, tune and win figure, parted by single spaces. A tune
// needs a chord for each of its words, and its words must be equally long, because the first one
// sets the length of all bars. A figure needs at least three steps, since Win cuts three from its
// beginning or its end.
Machine[] machines =
[
    new("night-garden", "F4", Scale.Lydian, 56, Voice.Harp, Voice.Harp, Place.Crickets,
        "1 2 1 2 6 5 2 5", "5-8 6-4 3-5 4-- 3-6 7-5 4-2 2--", "1 3 5 7 9 8"),
    new("paper-lanterns", "D4", Scale.Major, 70, Voice.Flute, Voice.Zither, Place.River,
        "1 6 4 5 1 6 5 1", "5-65 3--. 6-86 5--. 3532 1-3- 2-52 1--.", "1 2 3 5 6 8"),
    new("midnight-bakery", "A#3", Scale.Major, 76, Voice.Piano, Voice.Bar, Place.Fire,
        "1 6 2 5 3 6 5 1", "3.53 6--. 4.64 2--. 3578 6-3- 5-42 1--.", "3 5 6 5 8"),
    new("clockwork-orchard", "G4", Scale.Major, 84, Voice.MusicBox, Voice.Marimba, Place.Clock,
        "1 5 6 3 4 1 5 5", "1358 7-5. 6316 5-3. 4686 5-31 2572 5--.", "1 5 3 8 5 10"),
    new("harbour-fog", "D4", Scale.Dorian, 54, Voice.Reed, Voice.Harp, Place.Waves,
        "1 7 1 4 3 7 4 1", "5-3 2-4 5-8 6-- 7-5 4-2 4-6 5--", "1 5 4 5 8"),
    new("opera-mice", "C4", Scale.Major, 72, Voice.Fiddle, Voice.Harp, Place.Hush,
        "1 1 5 5 4 1 5 1", "358 8-5 7-9 7-5 6-8 543 257 8--", "5 6 7 8 10 8"),
    new("snowed-in", "D#4", Scale.Major, 58, Voice.MusicBox, Voice.Piano, Place.Wind,
        "1 4 1 5 6 4 5 1", "3-5 6-4 531 2-- 3-8 6-4 5-2 1--", "5 3 5 8 10"),
    new("beekeeper", "G4", Scale.Major, 74, Voice.Flute, Voice.Harp, Place.Bees,
        "1 4 1 5 4 1 2 5", "1235 6-4. 5-31 2--. 4568 5-3. 4-26 5--.", "1 2 3 5 8"),
    new("copper-kettle", "G#3", Scale.Major, 72, Voice.Bar, Voice.Piano, Place.Simmer,
        "1 3 4 5 1 6 2 5", "8-5. 7-5. 6-86 5--. 8-98 6-3. 4-69 7--.", "5 8 7 9 10"),
    new("kite-maker", "E4", Scale.Lydian, 66, Voice.Flute, Voice.Bar, Place.Wind,
        "1 2 1 2 3 6 2 1", "158 9-6 8-5 6-- 357 8-6 4-2 3--", "1 3 5 8 9 12"),
    new("tide-pool", "C#4", Scale.Lydian, 68, Voice.Marimba, Voice.Glass, Place.Waves,
        "1 2 3 2 1 6 2 1", "5.35 6.4. 7.53 4--. 5.89 8.6. 4.64 5--.", "1 5 4 7 8 10"),
    new("hilltop-railway", "F4", Scale.Major, 88, Voice.Reed, Voice.Marimba, Place.Rails,
        "1 1 4 1 5 5 4 1", "1-35 8-5. 6-86 5--. 2-57 9-7. 8-64 3--.", "1 3 5 3 5 8"),
    new("glassblower", "A4", Scale.Minor, 52, Voice.Glass, Voice.MusicBox, Place.Fire,
        "1 6 3 7 1 4 6 7", "5-8 6-- 5-3 4-- 3-5 6-4 3-1 2--", "3 5 7 9 10"),
    new("mushroom-hour", "E4", Scale.Dorian, 72, Voice.Marimba, Voice.Harp, Place.Drips,
        "1 4 1 7 3 4 7 1", "1.35 6.4. 5.31 2--. 3.57 8.6. 7.42 1--.", "1 3 4 5 7 8"),
    new("desert-post", "D4", Scale.Hijaz, 70, Voice.Zither, Voice.Flute, Place.Wind,
        "1 1 2 1 4 7 2 1", "1-23 5-43 4-2- 1--. 4-56 7-54 2-42 1--.", "1 2 3 4 5 8"),
    new("winter-market", "A4", Scale.Major, 78, Voice.MusicBox, Voice.Reed, Place.Sleigh,
        "1 1 4 1 2 5 5 1", "5-3 5-8 686 5-- 4-6 5-2 572 1--", "1 3 5 8 5 8"),
    new("salt-and-stars", "B3", Scale.Minor, 66, Voice.Glass, Voice.Harp, Place.Waves,
        "1 6 3 7 4 6 7 1", "5--8 8-6- 7--5 4--. 6--8 8-6- 9-7- 8--.", "3 5 7 10 12"),
    new("old-attic", "G4", Scale.Minor, 62, Voice.Piano, Voice.MusicBox, Place.Crackle,
        "1 4 7 3 6 4 5 1", "5-3 468 7-4 5-- 6-8 6-4 5-2 1--", "3 5 7 6 10"),
    new("summer-orchestra", "D4", Scale.Major, 68, Voice.Fiddle, Voice.Horn, Place.Crickets,
        "1 6 4 5 1 4 5 1", "3-5 8-6 654 5-- 358 8-6 5-7 8--", "1 3 5 6 7 8"),
    new("goose-parade", "A#3", Scale.Major, 92, Voice.Horn, Voice.Marimba, Place.March,
        "1 1 5 5 4 1 5 1", "1.35 8.5. 7.52 5--. 4.68 5.3. 2.57 8--.", "1 1 3 5 3 8"),
    new("river-ferry", "G3", Scale.Mixolydian, 70, Voice.Reed, Voice.Zither, Place.River,
        "1 7 4 1 1 7 4 1", "5-8- 9-7. 8-64 5--. 3-58 7-4. 6-46 5--.", "5 6 8 9 10"),
    new("fox-and-fiddle", "A4", Scale.Dorian, 84, Voice.Fiddle, Voice.Zither, Place.Fire,
        "1 7 1 5 3 7 4 1", "135 4-2 358 7-5 753 427 654 1--", "1 3 5 4 5 7 8"),
    new("puppet-theatre", "C4", Scale.Major, 80, Voice.Marimba, Voice.Reed, Place.Hush,
        "1 5 5 1 4 1 5 1", "853 2.5 975 3.8 468 5.3 427 8..", "8 5 3 5 8 10"),
    new("stone-soup", "F4", Scale.Mixolydian, 78, Voice.Zither, Voice.Bar, Place.Simmer,
        "1 4 1 7 1 4 7 1", "1135 6-4. 5531 2--. 3358 6-4. 4427 8--.", "1 3 5 6 5 8"),
    new("weather-office", "D#4", Scale.Major, 70, Voice.Bar, Voice.Marimba, Place.Rain,
        "2 5 1 6 2 5 4 1", "6.42 7-5. 5.38 6--. 4.69 7-5. 6.43 3--.", "2 4 6 7 8"),
];

foreach (var (name, make) in effects)
    for (var take = often.Contains(name) ? 3 : 1; take > 0; take--)
    {
        // Take must be set before the recipe runs, for a Tape draws its random seed from it.
        // Counting down leaves it at 1, the plain tuning, for all that is made after this loop.
        Tape.Take = take;
        Write(take == 1 ? name : $"{name}-{take}", () => make().Room(0.05).Level(name is "button" or "tick" ? 0.28 : 0.45));
    }
foreach (var (name, notes) in harps)
    Write(name, () => Harp(notes).Room(0.05).Level(0.45));
// The name of a spin is its file name, so names have to differ across both wheels, or the later
// spin would overwrite the earlier.
foreach (var spin in WheelKind.European.Spins.Concat(WheelKind.American.Spins))
    Write(spin.Name, () => Spin(spin).Room(0.07).Level(0.5), quality: 2);
foreach (var (name, (make, level)) in loops)
    Write(name, () => make().Level(level), quality: 1);
foreach (var machine in machines)
{
    // The ambient loops are set by mean power and the wins by peak, because the ambient
    // instruments differ so much in how long they sound.
    Write($"slots/{machine.Folder}-ambient", () => machine.Ambient().Room(0.2).Loudness(0.045), quality: 0, mayTurn: true);
    for (var size = 1; size <= 3; size++)
        Write($"slots/{machine.Folder}-win{size}", () => machine.Win(size).Room(0.12).Level(0.45), quality: 1);
}
// This list is written on each run, even when the arguments pick just a few sounds.
File.WriteAllLines(Path.Combine(Here(), "lobby.txt"), HarpMoments());

static Tape Pile(Tape tape, int chips, double seconds)
{
    // The power of 1.3 lets the chips begin close together and thin out: with 11 chips in 0.5 s
    // the first gap is about 0.02 s and the last about 0.06 s, before chance adds up to 0.02 s to
    // each moment.
    for (var i = 0; i < chips; i++)
        tape.Clay(seconds * Math.Pow((double)i / chips, 1.3) + 0.02 * tape.Chance(), 0.5 + 0.5 * tape.Chance());
    return tape.Paper(0, seconds, 900, 600, 0.12).Felt(seconds, 0.07, 300, 200, 0.5);
}

// A rising figure; its last note is held with the first one below it.
static Tape Figure(double step, string notes)
{
    var names = notes.Split(' ');
    // The extra 1.9 s are for the last notes to ring out in.
    var tape = new Tape(step * names.Length + 1.9);
    // The gain climbs from 0.6 and stays below 1: three notes get 0.6, 0.73 and 0.87.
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
        // Notes follow each other after 0.17 to 0.22 s, uneven as under a hand.
        at += 0.17 + 0.05 * tape.Chance();
    }
    return tape.Room(0.2);
}

// Two crickets in the garden, each with a beat of its own that fits the loop.
static Tape Night()
{
    // Sixteen seconds hold 20 beats of 0.8 s and 16 beats of 1 s, so both crickets come round
    // together. A new beat has to divide the length as well, or the joint will be heard.
    var tape = new Tape(16, rate: 32000, loops: true);
    foreach (var (pitch, every, gain) in new[] { (4180.0, 0.8, 1.0), (4630.0, 1.0, 0.5) })
        for (var at = 0.0; at < 16; at += every)
            for (var pulse = 0; pulse < 5; pulse++)
                tape.Mode(at + 0.034 * pulse, pitch, gain * (0.5 + 0.1 * pulse), 0.012, 0.006);
    return tape;
}

// The ball hums on its track, lower as it slows and louder each time it comes by; then it knocks on brass and wood.
static Tape Spin(SpinPath spin)
{
    var tape = new Tape(spin.Rests + 0.6, rate: 32000).Wood(0, 760, 0.25);
    // A grain of noise starts each 0.02 s and lasts 0.09 s, so the grains overlap into one steady
    // hiss.
    for (var at = 0f; at < spin.Strikes; at += 0.02f)
    {
        // Pace is the share of the starting speed that is left. The upper band of noise therefore
        // lies at 2200 Hz when the ball sets off and sinks towards 500 Hz as it slows.
        var pace = spin.SpeedAt(at) / spin.SpeedAt(0);
        // This is 0.7 when the ball's angle equals FarSide, and 1.3 half a turn away from it.
        var near = 1 - 0.3 * Math.Cos(double.DegreesToRadians(spin.BallAt(at).Turn - SpinPath.FarSide));
        var gain = near * (0.9 + 1.3 * pace);
        tape.Paper(at, 0.09, 500 + 1700 * pace, 500 + 1700 * pace, 0.075 * gain).Paper(at, 0.09, 170 + 260 * pace, 170 + 260 * pace, 0.16 * gain);
        // The bowl rings at its own pitch wherever the ball meets the grain.
        tape.Mode(at + 0.02 * tape.Chance(), 610 + 60 * tape.Chance(), 0.03 * gain * tape.Chance(), 0.02);
    }
    // After it strikes, the ball is heard rolling only while it is within 0.002 of the surface
    // beneath it; during a bounce this noise pauses.
    for (var at = spin.Strikes; at < spin.Rests - 0.5; at += 0.02f)
        if (spin.BallAt(at) is var ball && ball.Height < WheelShape.BallHeight(ball.Radius, 1) + 0.002) tape.Paper(at, 0.06, 620, 560, 0.12);
    foreach (var (at, radius, force) in spin.Knocks())
    {
        // A knock counts as brass beyond DiamondsAt, or between Pockets and Numbers; at any other
        // radius it gets the lower, wooden pitch and no ringing.
        var onBrass = radius is > WheelShape.DiamondsAt or (> WheelShape.Pockets and < WheelShape.Numbers);
        tape.Wood(at, (onBrass ? 980 : 640) * (0.94 + 0.12 * tape.Chance()), 0.55 * force).Clay(at, (onBrass ? 0.8 : 0.3) * force);
        if (!onBrass) continue;
        tape.Mode(at, 3300 + 900 * tape.Chance(), 0.22 * force, 0.028);
        // A hard knock on a fret is followed by a lighter one on the pocket's floor.
        if (force > 0.5) tape.Clay(at + 0.028 + 0.02 * tape.Chance(), 0.3 * force);
    }
    return tape;
}

static Tape Reel()
{
    var tape = new Tape(0.8, rate: 32000, loops: true);
    // Ten ticks of 0.08 s fill the 0.8 s exactly, so the beat goes on evenly over the joint. The
    // first and the sixth are the loud ones.
    for (var i = 0; i < 10; i++)
        tape.Felt(0.08 * i, 0.06, 700, 500, i % 5 == 0 ? 1 : 0.7).Mode(0.08 * i, 310, 0.25, 0.012);
    return tape;
}

// The bars of the lobby's music in which a harp has only notes of the chord, each as its seconds and the harps.
IEnumerable<string> HarpMoments()
{
    foreach (var (bar, parts) in LobbyMusic.Bars.Index())
    {
        // Cutting at the last stroke leaves bass and chord and drops the melody. The second bar
        // gives D, A, F, C and E, which hold all of harp1 and harp3 but not the G of harp2, so its
        // line reads "3.75 harp1 harp3".
        var chord = Notes(parts[..parts.LastIndexOf('|')]);
        var fitting = harps.Where(harp => Notes(harp.Value).IsSubsetOf(chord)).Select(harp => harp.Key);
        if (fitting.Any()) yield return FormattableString.Invariant($"{4 * LobbyMusic.Beat * bar} {string.Join(' ', fitting)}");
    }

    // Whatever the octave.
    static HashSet<string> Notes(string text) => [.. text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries).Select(note => note[..^1])];
}

static Tape Lobby()
{
    const double beat = LobbyMusic.Beat;
    var bars = LobbyMusic.Bars;
    // With 24 bars of four beats this comes to 90 seconds. Notes that ring past the end are
    // carried to the beginning by Tape.Add.
    var tape = new Tape(bars.Length * 4 * beat, rate: 32000, loops: true);
    for (var bar = 0; bar < bars.Length; bar++)
    {
        var start = bar * 4 * beat;
        var parts = bars[bar].Split(" | ");
        var bass = parts[0].Split(' ');
        // A bar needs two bass notes: the first falls on beat one, the second, shorter and softer,
        // on beat three.
        tape.Bass(start, bass[0], 2.1 * beat, 1).Bass(start + 2 * beat, bass[1], 1.7 * beat, 0.7);

        var chord = parts[1].Split(' ');
        for (var i = 0; i < chord.Length; i++)
        {
            // The notes of the chord come 0.02 s apart, with up to 0.01 s of chance, so that it is
            // rolled and not struck as a block.
            tape.Piano(start + 0.02 * i + 0.01 * tape.Chance(), chord[i], 2.4 * beat, 0.3);
            // In every second bar the chord is touched again 2.67 beats in, the place the melody
            // writes as 3.67.
            if (bar % 2 == 1)
                tape.Piano(start + 2.67 * beat + 0.015 * i, chord[i], 1.1 * beat, 0.2);
        }
        foreach (var note in parts[2].Split(' '))
        {
            // Beats are written from 1, so "3.67:G4" starts 2.67 beats, or 2.5 s, after the bar
            // does. The invariant culture keeps the point a decimal sign on any machine.
            var at = double.Parse(note.Split(':')[0], System.Globalization.CultureInfo.InvariantCulture) - 1;
            tape.Piano(start + at * beat + 0.02 * tape.Chance(), note.Split(':')[1], 2.2 * beat, 0.5 + 0.12 * tape.Chance());
        }
        for (var i = 0; i < 4; i++)
        {
            // A soft brush runs through each beat, a little stronger on one and three; two and
            // four get a short, higher stroke on top.
            tape.Paper(start + i * beat, 0.8 * beat, 1500, 2600, i % 2 == 0 ? 0.035 : 0.02);
            if (i % 2 == 1)
                tape.Paper(start + i * beat, 0.07, 3400, 2600, 0.09);
        }
    }
    return tape;
}

// The compiler fills in the path of this source, so the sounds land beside it from whatever folder
// the script is run.
static string Here([CallerFilePath] string here = "") => Path.GetDirectoryName(here)!;

// Coding bends both ends of a loop a little, each in its own way, and where they don't meet a tick is heard. A loop with which nothing
// keeps time may begin a moment before its first beat.
void Write(string name, Func<Tape> make, int quality = 3, bool mayTurn = false)
{
    // Arguments match the beginnings of names: "deal" also makes deal-2 and deal-3, while a
    // machine's sounds need "slots/" in front. The check comes before make, so sounds that aren't
    // wanted cost nothing.
    if (args.Length > 0 && !args.Any(name.StartsWith)) return;
    var tape = make();
    var target = Path.Combine(Here(), name + ".ogg");
    Encode(tape, target, quality);
    // The bytes are kept along with the step, because each further try overwrites the target. A
    // sound that doesn't loop has a step of 0 and is never tried again.
    var best = (Step: tape.Loops ? Step(target) : 0, File: File.ReadAllBytes(target));
    for (var tries = mayTurn ? 60 : 0; best.Step > 0.001 && tries > 0; tries--)
    {
        // Turn changes the tape itself, so the shifts add up: sixty tries move the beginning by
        // 0.3 s at most.
        Encode(tape.Turn(0.005), target, quality);
        if (Step(target) is var step && step < best.Step) best = (step, File.ReadAllBytes(target));
    }
    // The last try is not always the best one, so the kept bytes are put back.
    File.WriteAllBytes(target, best.File);
    Console.WriteLine($"{name,-32} {tape.Seconds,6:0.00} s {best.File.Length,8} bytes" + (tape.Loops ? $", a step of {best.Step:0.0000}" : ""));
}

static void Encode(Tape tape, string target, int quality)
{
    // The final "-" makes oggenc read from its input. The fixed serial takes the place of a random
    // one, without which the files would differ from run to run.
    var encoder = Process.Start(
        new ProcessStartInfo("oggenc", ["-Q", "-q", $"{quality}", "--serial", "1", "-o", target, "-"]) { RedirectStandardInput = true })!;
    // Disposing the writer closes the pipe, which tells oggenc that the sound has ended. It has to
    // happen before the wait below, or both programs would wait for each other.
    using (var wav = new BinaryWriter(encoder.StandardInput.BaseStream))
        tape.WriteWav(wav);
    encoder.WaitForExit();
}

// How far a loop's end and its beginning are from going on evenly, as a share of full loudness.
static double Step(string file)
{
    var decoder = Process.Start(new ProcessStartInfo("oggdec", ["-Q", "-R", "-o", "-", file]) { RedirectStandardOutput = true })!;
    using var raw = new MemoryStream();
    decoder.StandardOutput.BaseStream.CopyTo(raw);
    var samples = MemoryMarshal.Cast<byte, short>(raw.ToArray());
    int before = samples[^2], last = samples[^1], first = samples[0], next = samples[1];
    // The first value is the jump over the joint, the other two are the bends on either side of
    // it. For 90, 100 | 110, 120 they are 10, 0 and 0, so a straight slope is charged just for its
    // steepness.
    int[] steps = [first - last, first - 2 * last + before, next - 2 * first + last];
    return steps.Max(Math.Abs) / (double)short.MaxValue;
}

/// <summary>Twenty-four slow bars that lead back into the first. A line holds the bass, the chord and the melody as beat:note.</summary>
static class LobbyMusic
{
    /// <summary>
    /// Sixty-four beats a minute make 0.9375 s a beat and 3.75 s a bar.
    /// </summary>
    public const double Beat = 60 / 64.0;

    /// <summary>
    /// Lobby splits a line at " | " and then at single spaces, so the spacing is part of the
    /// format. Notes are a letter, perhaps a sharp, and an octave of one digit, as Tape.Pitch reads
    /// them.
    /// </summary>
    public static readonly string[] Bars =
    [
        "F2 C3 | A3 C4 E4 G4 | 1:C5 3:A4 3.67:G4", "D2 A2 | F3 A3 C4 E4 | 1:A4", "G2 D3 | F3 A3 A#3 D4 | 1:A#4 2:D5 2.67:F5 4:D5",
        "C2 G2 | E3 A#3 D4 | 1:A4 3.67:G4",
        "A2 E2 | G3 C4 E4 | 1:E5 3:C5 3.67:B4", "D2 F#2 | F#3 C4 D#4 | 1:D#5 2:D5 2.67:C5 3.67:A4", "G2 D2 | F3 A3 A#3 D4 | 1:A#4 3:A4",
        "C2 C3 | F3 A#3 D4 | 1:G4",
        "A#2 F2 | A3 C4 D4 F4 | 1:D5 2:F5 3:A5", "A#2 F2 | G3 C4 C#4 F4 | 1:G5 2:F5 3:C#5", "A2 E2 | G3 C4 E4 | 1:E5 3.67:C5",
        "G#2 D2 | F3 B3 D4 | 1:D5 2:B4 3:F4",
        "G2 D2 | F3 A3 A#3 D4 | 1:D5 3:C5 3.67:A#4", "C2 G2 | E3 A#3 D4 | 1:A4 3:D5", "F2 C3 | E3 A3 C4 G4 | 1:C5",
        "D2 F#2 | F#3 C4 D#4 | 3:A4 3.67:C5",
        "G2 D2 | F3 A3 A#3 D4 | 1:A#4 3:D5", "C2 G2 | E3 A#3 D4 | 1:E5 2.67:D5 4:A4", "A2 E2 | G3 C4 E4 | 1:G4 3:C5",
        "D2 A2 | F3 A3 C4 E4 | 1:F4 2:A4 3:C5 3.67:E5",
        "G2 D2 | F3 A3 A#3 D4 | 1:D5", "C2 G2 | F3 A#3 D4 | 1:C5 3:A#4", "F2 C2 | A3 C4 E4 G4 | 1:A4", "C2 E2 | E3 A#3 D4 | 4:A4",
    ];
}

/// <summary>
/// A slot machine's music, written in steps of its scale (1 is the key note, 8 its octave). The chords are one a bar.
/// The tune has a word for each bar and a sign for each beat: a step, "-" to hold it, "." to rest.
/// </summary>
sealed record Machine(string Folder, string Key, int[] Steps, int Tempo, Instrument Lead, Instrument Backing, Action<Tape> Surroundings,
    string Chords, string Tune, string Figure)
{
    /// <summary>
    /// At this rate Tape.Mode leaves out overtones from 12,000 Hz up.
    /// </summary>
    private const int Rate = 24000;

    public Tape Ambient()
    {
        var bars = Tune.Split(' ');
        var chords = Numbers(Chords);
        var beat = 60.0 / Tempo;
        var barLength = bars[0].Length * beat;
        var tape = new Tape(bars.Length * barLength, Rate, loops: true);
        for (var bar = 0; bar < bars.Length; bar++)
        {
            var start = bar * barLength;
            // Chords above 4 are taken an octave down, which keeps the roots between -2 and 4: 5
            // becomes -2, 6 becomes -1. The harp then plays the root one octave lower still.
            var root = chords[bar] > 4 ? chords[bar] - 7 : chords[bar];
            Voice.Harp(tape, start, Pitch(root - 7), barLength, 0.45);
            for (var i = 0; i < bars[bar].Length; i++)
            {
                var at = start + i * beat + 0.015 * tape.Chance();
                // The backing rests on the first beat, then changes between the chord's third
                // (root + 2) and its fifth (root + 4). Where the root lies above 300 Hz it goes
                // down an octave: in F4 the root 1 is at 349 Hz, so the second beat plays step 1 +
                // 2 - 7 = -4.
                if (i > 0)
                    Backing(tape, at, Pitch(root + (i % 2 == 1 ? 2 : 4) - (Pitch(root) > 300 ? 7 : 0)), 0.9 * beat, 0.22);
                // A rest or a held beat starts no new note in the tune, but its backing has
                // already been played.
                if (!char.IsDigit(bars[bar][i])) continue;
                // For "5--." the 5 finds two holding signs and lasts three beats. The search ends
                // with the word, so no note is held into the next bar.
                var beats = 1 + bars[bar].Skip(i + 1).TakeWhile(sign => sign == '-').Count();
                Lead(tape, at, Pitch(bars[bar][i] - '0'), 0.92 * beats * beat, 0.45 + 0.1 * tape.Chance());
            }
        }
        Surroundings(tape);
        return tape;
    }

    /// <summary>
    /// The figure rises to its last note, under which that note's chord is spread.
    /// A small win has its beginning, a large one climbs on.
    /// </summary>
    public Tape Win(int size)
    {
        const double step = 0.14, held = 0.8;
        var all = Numbers(Figure);
        // From "1 3 5 7 9 8" a small win takes 1 3 5, a middle one takes it all, and a large one
        // goes on with 14 16 15, the last three steps an octave up.
        int[] figure = size switch { 1 => all[..3], 2 => all, _ => [.. all, .. all[^3..].Select(note => note + 7)] };
        var last = step * (figure.Length - 1);
        var tape = new Tape(last + 2, Rate);
        for (var i = 0; i < figure.Length; i++)
            Lead(tape, step * i, Pitch(figure[i]), i == figure.Length - 1 ? held : step, 0.6 + 0.4 * i / figure.Length);
        // A win sounds glad in a minor key too: there it ends on the major chord of the third step.
        var root = Steps == Scale.Minor ? 3 : 1;
        // The chord is made of the steps root, root + 2 and root + 4. In minor these are 3, 5 and
        // 7, which lie 3, 7 and 10 half tones above the key note. The test above compares
        // references, so a minor machine has to name Scale.Minor itself and not an equal array.
        for (var i = 0; i < 3; i++)
            Backing(tape, last + 0.04 * i, Pitch(root + 2 * i), held, 0.35);
        return tape;
    }

    private static int[] Numbers(string text) => [.. text.Split(' ').Select(int.Parse)];

    private double Pitch(int step)
    {
        // Rounding down makes steps below 1 work too: step 8 is octave 1 and entry 0, the key note
        // again, while step 0 is octave -1 and entry 6, the note just below the key.
        var octave = (int)Math.Floor((step - 1) / 7.0);
        return Tape.Pitch(Key) * Math.Pow(2, octave + Steps[step - 1 - 7 * octave] / 12.0);
    }
}

/// <summary>Half tones above the key note.</summary>
static class Scale
{
    /// <summary>
    /// Each scale must have seven entries, because Machine.Pitch counts seven steps to an octave.
    /// </summary>
    public static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11];
    public static readonly int[] Minor = [0, 2, 3, 5, 7, 8, 10];
    public static readonly int[] Dorian = [0, 2, 3, 5, 7, 9, 10];
    public static readonly int[] Lydian = [0, 2, 4, 6, 7, 9, 11];
    public static readonly int[] Mixolydian = [0, 2, 4, 5, 7, 9, 10];
    public static readonly int[] Hijaz = [0, 1, 4, 5, 7, 8, 10];
}

/// <summary>
/// Times are in seconds and the pitch in hertz. What is struck takes no notice of the length and
/// rings as long as its decay lets it.
/// </summary>
delegate void Instrument(Tape tape, double at, double pitch, double length, double gain);

/// <summary>The machines' instruments, each told by its overtones.</summary>
static class Voice
{
    public static readonly Instrument Harp = Struck(0.9, 0.002, (1, 1), (2, 0.3), (3, 0.15), (4, 0.08));
    public static readonly Instrument Zither = Struck(0.6, 0.001, (1, 0.8), (2, 0.5), (3, 0.4), (4, 0.15), (5, 0.2), (6, 0.1), (7, 0.06));
    /// <summary>
    /// Two overtones that nearly agree beat against each other: at 440 Hz the pair 1 and 1.001 is
    /// 0.44 Hz apart and swells about once in 2.3 s.
    /// </summary>
    public static readonly Instrument Piano = Struck(1.0, 0.005, (1, 0.6), (1.001, 0.4), (2.002, 0.4), (3.006, 0.16), (4.014, 0.07));
    public static readonly Instrument Bar = Struck(0.8, 0.003, (1, 0.8), (1.008, 0.2), (3.98, 0.12));
    public static readonly Instrument Marimba = Struck(0.28, 0.002, (1, 1.3), (3.93, 0.3), (9.2, 0.05));
    public static readonly Instrument MusicBox = Struck(0.9, 0.001, (2, 0.9), (4.01, 0.12), (12.5, 0.05));
    public static readonly Instrument Glass = Struck(1.4, 0.04, (2, 0.55), (2.005, 0.3), (4.64, 0.08));
    /// <summary>
    /// In the held voices the first two numbers are attack and vibrato; the rest are the levels of
    /// the first, second, third overtone and so on.
    /// </summary>
    public static readonly Instrument Flute = Held(0.07, 0.004, 0.7, 0.14, 0.06);
    public static readonly Instrument Fiddle = Held(0.09, 0.006, 0.45, 0.28, 0.16, 0.14, 0.09, 0.05, 0.04, 0.02);
    public static readonly Instrument Reed = Held(0.05, 0.001, 0.5, 0.1, 0.26, 0.06, 0.12, 0.03, 0.04);
    public static readonly Instrument Horn = Held(0.05, 0.0015, 0.5, 0.36, 0.18, 0.08, 0.03);

    private static Instrument Struck(double decay, double attack, params (double Ratio, double Level)[] overtones) => (tape, at, pitch, _, gain) =>
    {
        // Higher overtones die sooner: with a ratio of 4 the harp's 0.9 s shrink to about 0.3 s.
        foreach (var (ratio, level) in overtones)
            tape.Mode(at, pitch * ratio, gain * level, decay / Math.Pow(ratio, 0.8), attack);
    };

    private static Instrument Held(double attack, double vibrato, params double[] levels) => (tape, at, pitch, length, gain) =>
    {
        for (var k = 0; k < levels.Length; k++)
            tape.Swell(at, pitch * (k + 1), gain * levels[k] * 0.8, length, attack, vibrato);
    };
}

/// <summary>What is heard behind a machine's tune.</summary>
static class Place
{
    /// <summary>
    /// Each breath lasts longer than the gap to the next one, so they overlap and the noise never
    /// stops.
    /// </summary>
    public static void Hush(Tape tape) => Every(tape, 2, at => tape.Paper(at, 5, 260, 320, 0.08));
    public static void Waves(Tape tape) => Every(tape, 6, at => tape.Paper(at, 7.5, 350, 1300, 0.28));
    public static void Wind(Tape tape) => Every(tape, 3.5, at => tape.Paper(at, 7, 250 + 300 * tape.Chance(), 300 + 500 * tape.Chance(), 0.25));
    /// <summary>
    /// The gap is a share of the loop and not a number of seconds, so that it keeps time with the
    /// tune. Eight bars of four beats make 32 beats: a tick falls on each and the softer tock
    /// halfway between. A tune with another count of beats would drift against it.
    /// </summary>
    public static void Clock(Tape tape) => Every(tape, tape.Seconds / 32, at => tape.Wood(at, 1150, 0.1).Wood(at + tape.Seconds / 64, 860, 0.08));
    public static void Rails(Tape tape) => Every(tape, tape.Seconds / 32, at => tape.Paper(at, 0.3, 900, 600, 0.25).Knock(at + 0.34, 0.1));
    public static void March(Tape tape) =>
        Every(tape, tape.Seconds / 16, at => tape.Knock(at, 0.25).Felt(at + tape.Seconds / 32, 0.12, 2400, 1800, 0.1));
    /// <summary>
    /// This one suits eight bars of three beats, which make 24.
    /// </summary>
    public static void Sleigh(Tape tape) => Every(tape, tape.Seconds / 24, at => Chirp(tape, at, 5200 + 500 * tape.Chance(), 0.03));
    public static void Crickets(Tape tape) => Every(tape, 0.9, at => Chirp(tape, at, tape.Chance() < 0.6 ? 4180 : 4630, 0.035));
    public static void Bees(Tape tape) => Every(tape, 4, at => Voice.Reed(tape, at, 190 + 12 * tape.Chance(), 3, 0.04));
    public static void Crackle(Tape tape) => Scatter(tape, 7, at => tape.Felt(at, 0.006, 2800, 2000, 0.1 * tape.Chance()));
    public static void Drips(Tape tape) => Scatter(tape, 0.8, at => tape.Mode(at, 900 + 900 * tape.Chance(), 0.1, 0.03, 0.004));
    public static void Simmer(Tape tape) => Scatter(tape, 6, at => tape.Mode(at, 280 + 420 * tape.Chance(), 0.06, 0.02, 0.008));

    public static void Fire(Tape tape)
    {
        Hush(tape);
        Crackle(tape);
    }

    public static void River(Tape tape)
    {
        Every(tape, 1.2, at => tape.Paper(at, 2.6, 600 + 400 * tape.Chance(), 700, 0.1));
        Drips(tape);
    }

    public static void Rain(Tape tape)
    {
        Every(tape, 1, at => tape.Paper(at, 4, 2400, 2600, 0.035));
        Scatter(tape, 12, at => tape.Mode(at, 1800 + 1600 * tape.Chance(), 0.04 * tape.Chance(), 0.005));
    }

    private static void Chirp(Tape tape, double at, double pitch, double gain)
    {
        for (var pulse = 0; pulse < 4; pulse++)
            tape.Mode(at + 0.034 * pulse, pitch, gain, 0.012, 0.006);
    }

    // The gap is stretched a little so that a whole number of them fills the loop.
    private static void Every(Tape tape, double gap, Action<double> sound)
    {
        // In a loop of 30 s a gap of 3.5 s gives 8.57, rounded to 9 sounds 3.33 s apart. A loop
        // shorter than half a gap gets none.
        var count = (int)Math.Round(tape.Seconds / gap);
        for (var i = 0; i < count; i++)
            sound(tape.Seconds * i / count);
    }

    /// <summary>
    /// Here Every only settles how many sounds there are; the moment it offers is dropped for one
    /// drawn by chance. Seven a second in 10 s make 70.
    /// </summary>
    private static void Scatter(Tape tape, double perSecond, Action<double> sound) =>
        Every(tape, 1 / perSecond, _ => sound(tape.Seconds * tape.Chance()));
}

/// <summary>Samples that sounds are added to. What rings past the end of a loop goes on at its start.</summary>
sealed class Tape(double seconds, int rate = 44100, bool loops = false)
{
    /// <summary>
    /// Each tape starts its own sequence from a fixed seed, which is why a sound comes out the same
    /// each time. Chance and Noise both draw from it, so one more draw early in a recipe changes
    /// all that follow.
    /// </summary>
    private readonly Random random = new(6 + Take);
    private float[] samples = new float[(int)Math.Round(seconds * rate)];

    /// <summary>Which recording of a sound is made. No hand hits a thing twice at quite the same pitch.</summary>
    public static int Take { get; set; } = 1;

    /// <summary>
    /// The second take is 4 percent higher and later ones 4 percent lower. Mode and Noise heed
    /// this; Swell does not.
    /// </summary>
    private static double Tuning => Take switch { 1 => 1, 2 => 1.04, _ => 0.96 };

    public bool Loops => loops;
    public double Seconds => (double)samples.Length / rate;
    public double Chance() => random.NextDouble();

    /// <summary>A sine that rings out; everything struck or plucked is made of these.</summary>
    public Tape Mode(double at, double pitch, double gain, double decay, double attack = 0.0008, double length = 60, double tremolo = 0)
    {
        pitch *= Tuning;
        // A tone at or above half the rate can't be held in the samples and would fold back as a
        // wrong, lower one, so it is left out.
        if (pitch >= rate / 2.0) return this;
        // After seven decay times less than a thousandth is left, and 0.12 s after its length a
        // damped tone has faded as well; whichever comes first ends the work.
        var count = (int)(Math.Min(length + 0.12, decay * 7) * rate);
        for (var i = 0; i < count; i++)
        {
            var t = (double)i / rate;
            // Past its length a tone isn't cut but damped within a few hundredths of a second,
            // since a sudden end would click.
            var damped = t > length ? Math.Exp((length - t) / 0.03) : 1;
            var wave = Math.Sin(2 * Math.PI * pitch * t) * Math.Exp(-t / decay) * Math.Min(1, t / attack);
            Add(at, i, gain * wave * damped * (1 - tremolo * (0.5 - 0.5 * Math.Cos(2 * Math.PI * 4.2 * t))));
        }
        return this;
    }

    /// <summary>A sine that is held and wavers a little; everything blown or bowed is made of these.</summary>
    public Tape Swell(double at, double pitch, double gain, double length, double attack, double vibrato)
    {
        const double release = 0.15;
        var phase = 0.0;
        for (var i = 0; i < (length + release) * rate; i++)
        {
            var t = (double)i / rate;
            // The phase is summed sample by sample because the pitch keeps changing; taking it
            // from the time alone would make the wave jump. The wavering grows in over the first
            // 0.4 s.
            phase += 2 * Math.PI * pitch / rate * (1 + vibrato * Math.Min(1, t / 0.4) * Math.Sin(2 * Math.PI * 5.2 * t));
            // The factors are attack, release and a slow fading in between. The release reaches
            // zero where the loop ends, so nothing clicks.
            Add(at, i, gain * Math.Sin(phase) * Math.Min(1, t / attack) * Math.Min(1, (length + release - t) / release) * Math.Exp(-t / 3));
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
        // Chance puts each chip between about 1886 and 2214 Hz, so a pile doesn't sound like one
        // chip repeated.
        var pitch = 2050 * (0.92 + 0.16 * Chance());
        return Mode(at, pitch, gain * 0.5, 0.011).Mode(at, pitch * 1.58, gain * 0.4, 0.008)
            .Mode(at, pitch * 2.31, gain * 0.2, 0.005).Mode(at, pitch * 0.41, gain * 0.3, 0.012).Paper(at, 0.012, 5000, 3500, gain * 0.3);
    }

    public Tape Bell(double at, double pitch, double gain)
    {
        // Each partial is doubled by a weaker one 0.16 percent higher. At 262 Hz they are about
        // 0.42 Hz apart, which gives the bell its slow beating.
        foreach (var (ratio, level, decay) in new[] { (0.5, 0.5, 0.9), (1, 1, 0.75), (1.19, 0.45, 0.6), (1.5, 0.2, 0.4), (2, 0.5, 0.42),
            (2.67, 0.15, 0.25), (3.02, 0.12, 0.18), (4.2, 0.06, 0.1) })
            Mode(at, pitch * ratio, gain * level, decay, 0.004).Mode(at, pitch * ratio * 1.0016, gain * level * 0.4, decay, 0.004);
        return this;
    }

    /// <summary>A vibraphone's bar, struck softly.</summary>
    public Tape Bar(double at, string note, double gain)
    {
        var pitch = Pitch(note);
        return Mode(at, pitch, gain, 0.55, 0.003, tremolo: 0.35).Mode(at, pitch * 3.98, gain * 0.12, 0.12, 0.002)
            .Mode(at, pitch * 10.3, gain * 0.03, 0.02);
    }

    /// <summary>An upright piano with the felt down: few overtones, two strings a little apart.</summary>
    public Tape Piano(double at, string note, double length, double gain)
    {
        var pitch = Pitch(note);
        // Both bounds limit the overtones: A4 gets all nine, A5 just six, as its seventh would lie
        // at 6160 Hz.
        for (var k = 1; k <= 9 && pitch * k < 6000; k++)
        {
            // Stiff strings have overtones that are a little too high; the ninth lies 1.6 percent
            // above its plain multiple.
            var tone = pitch * k * Math.Sqrt(1 + 0.0004 * k * k);
            // A greater gain also widens the divisor, so a loud note is brighter and not merely
            // louder.
            var level = gain * Math.Exp(-tone / (900 + 1500 * gain)) / Math.Pow(k, 0.6);
            // Low strings ring longer: the first overtone takes 1.5 s at 262 Hz and about 2.1 s an
            // octave below.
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
        // The reflections are read from the dry sound and added to a copy. Working in one array
        // would make reflections of reflections.
        var dry = samples;
        samples = (float[])dry.Clone();
        var dull = 0f;
        // A loop's beginning has heard its end.
        if (loops) foreach (var sample in dry.AsSpan()[^100..]) dull += 0.25f * (sample - dull);
        foreach (var (delay, gain) in new[] { (0.011, 1.0), (0.019, 0.8), (0.031, 0.6), (0.047, 0.45), (0.071, 0.3), (0.103, 0.2) })
            for (var i = 0; i < dry.Length; i++)
            {
                // Moving a quarter of the way to each new sample smooths the sound, so the
                // reflections lose their brightness as they would in a furnished room.
                dull += 0.25f * (dry[i] - dull);
                Add(delay, i, amount * gain * dull);
            }
        return this;
    }

    /// <summary>Brings the loudest moment to a level, and lets what doesn't loop end in silence.</summary>
    public Tape Level(double peak)
    {
        // The tape must hold some sound, for its loudest sample is the divisor.
        var factor = (float)(peak / samples.Max(Math.Abs));
        // What doesn't loop fades over its last twentieth of a second, or over a quarter of the
        // tape if that is shorter. For a loop the fade is 0 and the factor below stays 1 up to the
        // last sample, which leaves the joint as it was.
        var fade = loops ? 0 : Math.Min(samples.Length / 4, rate / 20);
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= factor * Math.Min(1, (samples.Length - i) / (fade + 1f));
        return this;
    }

    /// <summary>Lets a loop begin so much earlier.</summary>
    public Tape Turn(double seconds)
    {
        var count = (int)(seconds * rate);
        // The last samples move to the front and nothing is lost, so a loop sounds the same but
        // has its joint elsewhere.
        samples = [.. samples[^count..], .. samples[..^count]];
        return this;
    }

    /// <summary>Brings the mean power to a level, so that a bowed tune is no louder than a plucked one.</summary>
    public Tape Loudness(double level) => Level(level * samples.Max(Math.Abs) / Math.Sqrt(samples.Average(sample => sample * sample)));

    public void WriteWav(BinaryWriter to)
    {
        // The u8 texts are written as bare bytes; an ordinary string would get its length in front
        // and spoil the header.
        to.Write("RIFF"u8);
        // The RIFF size leaves out its own first 8 bytes: 36 for the rest of the header, then two
        // bytes a sample.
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
        // A sample has to lie between -1 and 1 to fit a short, so the level is set before a tape
        // is written.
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
            // This turns the gliding pitch into the step of a small two-stage filter, whose state
            // lives in low and band. A smaller width lets the band ring more sharply at its pitch.
            var tuned = 2 * Math.Sin(Math.PI * (from + (to - from) * t) * Tuning / rate);
            low += tuned * band;
            band += tuned * (random.NextDouble() * 2 - 1 - low - width * band);
            // The attack is a share of the length: Paper swells over its first 0.3, Felt over
            // 0.04. From there the noise falls to nothing at the end.
            var shape = t < attack ? t / attack : Math.Pow((1 - t) / (1 - attack), 1.6);
            Add(at, i, gain * band * shape);
        }
        return this;
    }

    private void Add(double at, int i, double value)
    {
        // The start must not be negative. In a loop the remainder brings a late sample back to the
        // beginning, as often as needed; otherwise what lies past the end is dropped.
        var place = (int)(at * rate) + i;
        if (loops)
            samples[place % samples.Length] += (float)value;
        else if (place < samples.Length)
            samples[place] += (float)value;
    }

    /// <summary>A4 is 440 Hz.</summary>
    public static double Pitch(string note)
    {
        // Each half tone takes two characters in the text, so the place found is halved: "A#4" is
        // found at 20, which makes 10, one above A's 9, and gives 466 Hz. Only sharps are known,
        // and the octave is a single digit.
        var half = "C C#D D#E F F#G G#A A#B ".IndexOf(note[..^1].PadRight(2), StringComparison.Ordinal) / 2;
        return 440 * Math.Pow(2, (half - 9) / 12.0 + (note[^1] - '4'));
    }
}
