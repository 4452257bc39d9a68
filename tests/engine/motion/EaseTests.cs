/*
 * Checks the pure functions for damping, arcs and hues by their numbers, without a scene. Damping
 * is called in a loop, where the caller keeps both the position and the speed from one call to the
 * next.
 */
namespace tests.engine.motion;

public class EaseTests
{
    [Fact]
    public void Damped_motion_arrives_without_swinging_past_at_any_frame_rate()
    {
        foreach (var delta in new[] { 0.001f, 0.033f, 0.5f })
        {
            float at = 0, speed = 0, before = 0;
            for (var time = 0f; time < 3; time += delta, before = at)
            {
                at = Ease.Damp(at, 1, ref speed, 0.2f, 5, delta);
                // The lower bound is the last position, so the motion may neither turn back nor
                // pass 1, even when a step of 0.5 s is longer than the 0.2 s of smoothing.
                Assert.InRange(at, before, 1);
            }
            Assert.Equal(1, at, 3);
        }
    }

    /// <summary>
    /// At 5 units a second a step of 0.01 s covers at most 0.05, and 100 steps at most 5. The lower
    /// bound of 3 makes sure that it gets up to speed.
    /// </summary>
    [Fact]
    public void Damped_motion_keeps_to_its_greatest_speed()
    {
        float at = 0, speed = 0;
        for (var i = 0; i < 100; i++)
        {
            var next = Ease.Damp(at, 100, ref speed, 0.2f, 5, 0.01f);
            Assert.True(next - at <= 0.0501f);
            at = next;
        }
        Assert.InRange(at, 3, 5);
    }

    [Fact]
    public void An_arc_turns_the_direction_while_the_length_changes_evenly()
    {
        var half = Ease.Arc(new(2, 0, 0), new(0, 4, 0), 0.5f);
        Assert.Equal(3, half.Length(), 4);
        Assert.Equal(half.X, half.Y, 4);
        Assert.Equal(new Vector3(0, 4, 0), Ease.Arc(new(2, 0, 0), new(0, 4, 0), 1), Near);
        // Opposite directions leave open which way to turn, so only the length is checked.
        Assert.Equal(1, Ease.Arc(new(1, 0, 0), new(-1, 0, 0), 0.5f).Length(), 4);
        Assert.Equal(new Vector3(2, 0, 0), Ease.Arc(new(1, 0, 0), new(3, 0, 0), 0.5f), Near);

        static bool Near(Vector3 a, Vector3 b) => (a - b).Length() < 1e-4f;
    }

    [Fact]
    public void Hues_go_round()
    {
        Assert.Equal(new Color(1, 0, 0), Gradient.Hsv(1, 1, 1));
        Assert.Equal(new Color(0, 0, 1), Gradient.Hsv(2 / 3f, 1, 1), (a, b) =>
            Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) < 1e-5f);
    }
}
