/*
 * Checks where and how the roulette ball comes to rest. One test plays spins through the game's
 * view and reads the ball's place from the wheel's scene; the other samples the spin paths
 * themselves in small time steps. The second also vouches for the 9 s that the first lets pass
 * before it looks.
 */
using client.games.casino.roulette.wheel;
using core.models.casino;
using static tests.client.games.casino.roulette.RoulettePlayer;

namespace tests.client.games.casino.roulette;

public class WheelTests
{
    [Theory]
    [InlineData("roulette")]
    [InlineData("roulette00")]
    public void The_ball_lies_in_the_named_pocket_for_every_number_and_every_spin(string manager)
    {
        using var player = new RoulettePlayer();
        player.Sit(manager);
        var kind = WheelKind.Of(Table.variant);
        var wheel = (kind == WheelKind.American ? View.AmericanWheel : View.EuropeanWheel).Spinning;
        // The view picks the spin itself, so a number is started again until all spins have come
        // up. Repeats are skipped before any time passes.
        foreach (var number in kind.Numbers)
            for (var played = new HashSet<int>(); played.Count < kind.Spins.Length;)
            {
                var before = wheel.Machine.Get(SpinningWheel.SpinIndex);
                View.StartSpin(number);
                var spin = wheel.Machine.Get(SpinningWheel.SpinIndex);
                Assert.NotEqual(before, spin);
                if (!played.Add(spin)) continue;

                // Without waiting for the house, whose connection would be given up over all these minutes.
                ConnectionManager.Instance.Enabled = false;
                App.Current.Step(0);
                for (var end = Clock.Now + 9; Clock.Now < end;) App.Current.Step(3);
                Matrix4x4.Invert(wheel.Rotor.World, out var toRotor);
                var ball = Vector3.Transform(wheel.Ball.WorldPosition, toRotor);
                // Seen from the rotor, the angle is -0.5 to 0.5 of a turn; adding 1 keeps it
                // positive for the remainder below. With 37 numbers, one pocket below zero gives
                // 36/37 * 37 = 36, and zero gives 37, which wraps to index 0.
                var pocket = (1 + MathF.Atan2(ball.X, ball.Z) / MathF.Tau) * kind.Numbers.Length;
                Assert.Equal(number, kind.Numbers[(int)MathF.Round(pocket) % kind.Numbers.Length]);
                Assert.Equal(MathF.Round(pocket), pocket, 0.02);
                Assert.Equal(WheelShape.PocketFloor + WheelShape.Ball, ball.Y, 0.001);
            }
        // A skipped repeat must not reach the winnings, so five played spins for each of 37
        // numbers give exactly 185 such lines.
        Assert.Equal(kind.Numbers.Length * 5, player.Game.Lines.Count(line => line.EndsWith("calling showwinnings")));
    }

    [Theory]
    [InlineData(RouletteVariant.EU)]
    [InlineData(RouletteVariant.US)]
    public void A_ball_runs_against_the_rotor_never_jumps_and_rests_within_seven_to_nine_seconds(RouletteVariant variant)
    {
        const float step = 0.002f;
        foreach (var spin in WheelKind.Of(variant).Spins)
        {
            Assert.InRange(spin.Rests, 7, 9);
            for (var time = 0f; time < SpinPath.Length; time += step)
            {
                var now = spin.BallAt(time);
                var next = spin.BallAt(time + step);
                var where = $"{spin.Name} at {time} s";
                // Until the ball strikes, its turn must grow while the rotor's falls; from then on
                // the direction is free.
                Assert.True(time + step > spin.Strikes || next.Turn > now.Turn && spin.RotorAt(time + step) < spin.RotorAt(time), where);
                Assert.True(Math.Abs(next.Turn - now.Turn) < 1.2f && Math.Abs(next.Radius - now.Radius) < 0.003f, where);
                Assert.True(Math.Abs(next.Height - now.Height) < 0.008f, where);
                // The 1e-5 allows for rounding where the ball touches the surface.
                Assert.True(now.Height >= WheelShape.HeightAt(now.Radius) + WheelShape.Ball - 1e-5f, where);
            }

            // The sound is made from the same way, and has to be made anew when that changes.
            Assert.Equal(spin.Rests + 0.6, Sound.Load(Path.Combine(AppContext.BaseDirectory, "brand", "sounds", spin.Name + ".ogg")).Length, 0.01);
        }
    }
}
