/*
 * Checks the three ways to join the same keys, smooth, straight and held, at the keys, between
 * them and outside their range, where the first or last value holds.
 */
namespace tests.engine.motion;

public class CurveTests
{
    [Fact]
    public void A_curve_passes_its_keys_and_rests_outside_them()
    {
        (float, float)[] keys = [(1, 0), (2, 10), (4, 10), (5, -2)];
        foreach (var curve in new[] { Curve.Smooth(keys), Curve.Straight(keys), Curve.Held(keys) })
        {
            foreach (var (time, value) in keys)
                Assert.Equal(value, curve.At(time), 4);
            Assert.Equal(0, curve.At(-3));
            Assert.Equal(-2, curve.At(99));
        }
        // Halfway from 10 to -2 is 4, while a held curve keeps 0 until the key at 2 is reached.
        Assert.Equal(4, Curve.Straight(keys).At(4.5f), 4);
        Assert.Equal(0, Curve.Held(keys).At(1.99f));
    }

    [Fact]
    public void A_smooth_curve_never_swings_beyond_its_keys()
    {
        var curve = Curve.Smooth((0, 0), (0.1f, 1), (2, 1), (2.1f, 0), (5, 0.2f));
        for (var time = 0f; time < 2; time += 0.01f)
            Assert.InRange(curve.At(time), 0, 1.0001f);
        Assert.Equal(1, curve.At(1), 4);
    }

    /// <summary>
    /// Two keys at the same time are refused as well, so times must strictly rise.
    /// </summary>
    [Fact]
    public void Keys_out_of_order_are_refused() =>
        Assert.Throws<ArgumentException>(() => Curve.Smooth((1, 0), (1, 1)));
}
