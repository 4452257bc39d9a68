namespace client.games.casino.roulette.wheel;

/// <summary>
/// One spin, second by second: the ball runs clockwise against the rotor, sinks from its track, strikes a
/// diamond, bounces and comes to rest. The picture and the sound are both made from it. Turns are in degrees,
/// lengths in wheel radii.
/// </summary>
public sealed class SpinPath
{
    /// <summary>When the rotor stands still again.</summary>
    public const float Length = 13.5f;

    /// <summary>
    /// The side that lies opposite the player's eye. The ball rests there when it is
    /// looked for, below an upright number.
    /// </summary>
    public const float FarSide = 115;

    private const float RotorSpeed = 125, RotorBrake = 2.3f, ThrowSpeed = 560, StrikeSpeed = 190;
    private const float TrackRadius = 0.861f, RestRadius = 0.535f;
    private const float Sinking = 0.85f, Rocking = 0.55f, RocksASecond = 4.5f;

    // The ball touches a diamond this much before their middles meet.
    private const float Touch = 2.6f;

    private readonly Hop[] hops;
    private readonly float step, pocketTurn, strikeTurn, rotorStart, slowing;

    /// <param name="run">How long the ball stays on its track.</param>
    internal SpinPath(string name, int pockets, int pocket, float run, Hop[] hops)
    {
        Name = name;
        this.hops = hops;
        step = 360f / pockets;
        pocketTurn = pocket * step;
        Strikes = run + Sinking;
        Rests = Strikes + hops.Sum(hop => hop.Seconds) + Rocking;
        slowing = MathF.Log(ThrowSpeed / StrikeSpeed) / Strikes;

        // The diamond is chosen for where the ball ends, and the rotor's start for the pocket to be there.
        const float apart = 360f / WheelShape.Diamonds;
        var afterStrike = hops[0].Left * step + Turned(Rests + 1.2f) - Turned(Strikes);
        strikeTurn = MathF.Round((FarSide - afterStrike) / apart) * apart - Touch;
        rotorStart = strikeTurn + hops[0].Left * step - pocketTurn - Turned(Strikes);
    }

    /// <summary>Also the name of its sound.</summary>
    public string Name { get; }

    /// <summary>When the ball meets the diamond, and when it lies still in its pocket.</summary>
    public float Strikes { get; }
    public float Rests { get; }

    public float RotorAt(float time) => rotorStart + Turned(time);

    /// <summary>How fast the ball rolls around the bowl, in degrees a second.</summary>
    public float SpeedAt(float time) => time < Strikes ? ThrowSpeed * MathF.Exp(-slowing * time) : 0;

    public (float Turn, float Radius, float Height) BallAt(float time)
    {
        if (time < Strikes)
        {
            var sunk = MathF.Pow(Math.Max(0, 1 - (Strikes - time) / Sinking), 2.5f);
            var circle = float.Lerp(TrackRadius, hops[0].Radius, sunk);
            return (strikeTurn - (SpeedAt(time) - StrikeSpeed) / slowing, circle, Lying(0, circle));
        }
        var (left, radius, height) = Bouncing(time - Strikes);
        return (RotorAt(time) + pocketTurn - left * step, radius, Math.Max(height, Lying(left, radius)));
    }

    /// <summary>Every touch from the diamond on: when, where, and how hard from 0 to 1. `brand/sounds/make.cs` makes them heard.</summary>
    [Given]
    public IEnumerable<(float Time, float Radius, float Force)> Knocks()
    {
        var time = Strikes;
        yield return (time, hops[0].Radius, 1);
        foreach (var hop in hops[1..])
        {
            time += hop.Seconds;
            if (hop.Height > 0 || hop.Radius is > WheelShape.Pockets and < WheelShape.Numbers)
                yield return (time, hop.Radius, Math.Min(1, 0.15f + 2.6f * MathF.Sqrt(hop.Height)));
        }
        for (var rock = 1; rock <= 4; rock++)
            yield return (time + rock / (2 * RocksASecond), RestRadius, 0.26f / rock);
    }

    private static float Turned(float time) =>
        -RotorSpeed * Length / RotorBrake * (1 - MathF.Pow(Math.Max(0, 1 - time / Length), RotorBrake));

    private (float Left, float Radius, float Height) Bouncing(float time)
    {
        for (var i = 1; i < hops.Length; time -= hops[i++].Seconds)
        {
            var from = hops[i - 1];
            var to = hops[i];
            if (time >= to.Seconds) continue;
            var part = time / to.Seconds;
            var flight = float.Lerp(Lying(from.Left, from.Radius), Lying(to.Left, to.Radius), part) + 4 * to.Height * part * (1 - part);
            return (float.Lerp(from.Left, to.Left, part), float.Lerp(from.Radius, to.Radius, part), to.Height > 0 ? flight : 0);
        }
        var swing = 1 - Ease.Out(Math.Min(1, time / Rocking));
        return (hops[^1].Left * swing * MathF.Cos(MathF.Tau * RocksASecond * time), float.Lerp(RestRadius, hops[^1].Radius, swing), 0);
    }

    private float Lying(float left, float radius) =>
        WheelShape.BallHeight(radius, Math.Abs(left - MathF.Floor(left) - 0.5f) * float.DegreesToRadians(step) * radius);
}
