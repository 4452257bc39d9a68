/*
 * Steps an app without display and checks the frame length its idle logic asks for: longer when
 * nothing happens, usual after any event, and cut short when a waiting routine is due.
 */
namespace tests.engine.app;

/// <summary>While nothing happens there are fewer frames, and nobody waits for one.</summary>
public sealed class IdleTests : SceneTest
{
    private static readonly TimeSpan usual = TimeSpan.FromMilliseconds(33);

    private TimeSpan Length => App.Idle.FrameLength(App, usual);

    [Fact]
    public void Whatever_happens_ends_the_rest_at_once()
    {
        var node = Put(new Node());
        Action[] happenings =
        [
            App.Wake, () => App.Post(() => { }), () => App.Input.Press(), App.KeepPicture,
            () =>
            {
                Tween.Run(node, 1, _ => { });
                Step();
            },
        ];
        foreach (var happen in happenings)
        {
            // About 0.3 seconds of quiet stretch the frame again before each happening.
            Step(9, 0.033f);
            Assert.True(Length > 2 * usual);
            happen();
            Assert.Equal(usual, Length);
        }
    }

    [Fact]
    public void A_routine_goes_on_when_it_has_waited_enough()
    {
        Put(new Label("")).After(1, () => { });
        Step(6, 0.16f);
        // Six steps of 0.16 make 0.96 seconds, so 0.04 of the routine's second remain.
        Assert.Equal(0.04, Length.TotalSeconds, 0.001);
    }
}
