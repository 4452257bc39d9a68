using core.models.casino;

namespace client.games.casino.roulette.wheel;

/// <summary>The European or the American wheel: its pockets, and the spins that it can show.</summary>
public sealed class WheelKind
{
    /// <summary>The pockets of each wheel, clockwise from above.</summary>
    public static readonly int[] EUNumbers =
        [0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14, 31, 9, 22, 18, 29, 7, 28, 12, 35, 3, 26];

    public static readonly int[] USNumbers =
    [
        0, 28, 9, 26, 30, 11, 7, 20, 32, 17, 5, 22, 34, 15, 3, 24, 36, 13, 1,
        37, 27, 10, 25, 29, 12, 8, 19, 31, 18, 6, 21, 33, 16, 4, 23, 35, 14, 2,
    ];

    /// <summary>Where each spin drops the ball, unless the rotor is given another start.</summary>
    public static readonly int[] EUAnimWinnings = [19, 35, 17, 34, 24], USAnimWinnings = [16, 35, 27, 4, 30];

    public static readonly WheelKind European = new("eu", EUNumbers, EUAnimWinnings,
        [(4.5f, Fall.Skipping), (4.2f, Fall.UpTheCone), (4.9f, Fall.Plunge), (4.1f, Fall.AlongTheNumbers), (4.4f, Fall.Teeter)]);

    public static readonly WheelKind American = new("us", USNumbers, USAnimWinnings,
        [(4.1f, Fall.Teeter), (4.7f, Fall.Skipping), (4.3f, Fall.AlongTheNumbers), (5.1f, Fall.Plunge), (4.5f, Fall.UpTheCone)]);

    private WheelKind(string name, int[] numbers, int[] landings, (float Run, Hop[] Fall)[] spins)
    {
        Numbers = numbers;
        Landings = landings;
        Spins =
            [.. spins.Select((spin, i) => new SpinPath($"spin-{name}{i + 1}", numbers.Length, numbers.IndexOf(landings[i]), spin.Run, spin.Fall))];
    }

    /// <summary>The pockets, clockwise from above; 37 stands for "00".</summary>
    public int[] Numbers { get; }

    public SpinPath[] Spins { get; }

    /// <summary>The number that each spin finds as long as the rotor isn't turned.</summary>
    public int[] Landings { get; }

    /// <summary>From pocket to pocket, in degrees.</summary>
    public float Step => 360f / Numbers.Length;

    public static WheelKind Of(RouletteVariant variant) =>
        variant == RouletteVariant.US ? American : European;
}
