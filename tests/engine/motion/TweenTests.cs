/*
 * Runs tweens on the node owner, which the constructor puts into the scene, and records in shown
 * the progress from 0 to 1 that they report. Tween.Run shows 0 at once and each later frame adds a
 * value, so a tween of 1 s has four values after three frames.
 */
namespace tests.engine.motion;

public class TweenTests : SceneTest
{
    private readonly Node owner = new("Arrow");
    private readonly List<float> shown = [];

    public TweenTests() => Put(owner);

    [Fact]
    public void A_tween_shows_start_and_end_and_then_runs_its_end_action()
    {
        var ended = 0;
        var tween = Tween.Run(owner, 0.3f, shown.Add, then: () => ended++);
        Step(5);
        Assert.Equal([0, 1 / 3f, 2 / 3f, 1], shown, (a, b) => Math.Abs(a - b) < 1e-4f);
        Assert.Equal(1, ended);
        Assert.False(tween.IsRunning);
    }

    [Fact]
    public void A_tween_outlives_hiding_but_not_its_owner()
    {
        var ended = false;
        Tween.Run(owner, 1, shown.Add, then: () => ended = true);
        owner.Active = false;
        Step(3);
        Assert.Equal(4, shown.Count);
        owner.Destroy();
        Step(20);
        Assert.Equal(4, shown.Count);
        Assert.False(ended);
    }

    /// <summary>
    /// Pulse starts the next tween from the end action of the last. At 0.1 s each they end once a
    /// frame, six in six frames, until StopAll breaks the chain.
    /// </summary>
    [Fact]
    public void A_tween_can_be_stopped_and_can_start_itself_anew()
    {
        Tween.Run(owner, 1, shown.Add).Stop();
        Step();
        Assert.Single(shown);

        var rounds = 0;
        void Pulse() => Tween.Run(owner, 0.1f, _ => { }, then: () => { rounds++; Pulse(); });
        Pulse();
        Step(6);
        Assert.Equal(6, rounds);
        Tween.StopAll(owner);
        Step(6);
        Assert.Equal(6, rounds);
    }

    /// <summary>
    /// The first call, with 0, comes from within Run and must pass; the error is thrown in the
    /// first frame. One log line after three frames shows that the failed tween is not called
    /// again.
    /// </summary>
    [Fact]
    public void A_tween_that_fails_is_logged_once_and_the_others_go_on()
    {
        Tween.Run(owner, 1, t => { if (t > 0) throw new InvalidOperationException("torn"); });
        Tween.Run(owner, 1, shown.Add);
        Step(3);
        Assert.Single(Logged, line => line.Contains("torn") && line.Contains("Arrow"));
        Assert.Equal(4, shown.Count);
    }
}
