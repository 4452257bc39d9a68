/*
 * Checks when routines go on, what ends them and in which order. Most tests start iterator methods
 * on the component actor and compare diary, where Note puts the frame number before each entry.
 * Run takes the first step at once, in frame 0, and each Step then advances the clock by frames of
 * 0.1 s. A routine that ends early must still run its finally blocks, which the tests see as
 * "freed" entries.
 */
namespace tests.engine.routines;

public sealed class RoutineTests : SceneTest
{
    private sealed class Actor : Component;

    private readonly List<string> diary = [];
    private readonly Actor actor;

    public RoutineTests() => actor = Put(new Actor());

    private void Note(string what) => diary.Add($"{Clock.Frame} {what}");

    /// <summary>
    /// A wait of 0 s still costs one frame, from 1 to 2. The 0.25 s counted from frame 2 need three
    /// frames, which gives 5, and the condition holds one frame later.
    /// </summary>
    [Fact]
    public void The_first_step_is_taken_at_once_and_waits_are_rounded_up_to_frames()
    {
        actor.Run(Steps());
        Assert.Equal(["0 start"], diary);
        Step(10);
        Assert.Equal(["0 start", "1 frame", "2 nothing", "5 quarter", "6 ready"], diary);

        Steps Steps()
        {
            Note("start");
            yield return Wait.Frame;
            Note("frame");
            yield return Wait.Seconds(0);
            Note("nothing");
            yield return Wait.Seconds(0.25f);
            Note("quarter");
            yield return Wait.Until(() => Clock.Frame >= 6);
            Note("ready");
        }
    }

    /// <summary>
    /// Wait.For runs Inner as part of the caller, so "outer" follows in the same frame as "inner
    /// end". The separate routine began at frame 0 and ends after 0.3 s, in frame 3, and its waiter
    /// goes on in that same frame.
    /// </summary>
    [Fact]
    public void Inner_steps_lose_no_frame_and_separate_routines_are_waited_for()
    {
        var other = actor.Run(Other());
        actor.Run(Outer());
        Step(6);
        Assert.Equal(["0 inner", "1 inner end", "1 outer", "3 other ended"], diary);

        Steps Outer()
        {
            yield return Wait.For(Inner());
            Note("outer");
            yield return other;
            Note("other ended");
        }

        Steps Inner()
        {
            Note("inner");
            yield return Wait.Frame;
            Note("inner end");
        }

        Steps Other()
        {
            yield return Wait.Seconds(0.3f);
        }
    }

    /// <summary>
    /// The error passes from Inner to Outer, whose finally blocks run from the inside out. A
    /// routine that waits for the failed one is not failed by it but goes on, all within frame 1,
    /// and the error is logged once.
    /// </summary>
    [Fact]
    public void A_failure_inside_ends_the_caller_too_and_the_finally_blocks_run()
    {
        var outer = actor.Run(Outer());
        var waiting = actor.Run(Waiting());
        Step(3);
        Assert.False(outer.IsRunning);
        Assert.False(waiting.IsRunning);
        Assert.Equal(["1 inner freed", "1 outer freed", "1 went on"], diary);
        Assert.Contains("/Actor", Assert.Single(Logged));

        Steps Outer()
        {
            try
            {
                yield return Wait.For(Inner());
                Note("never");
            }
            finally
            {
                Note("outer freed");
            }
        }

        Steps Inner()
        {
            try
            {
                yield return Wait.Frame;
                throw new InvalidOperationException("ouch");
            }
            finally
            {
                Note("inner freed");
            }
        }

        Steps Waiting()
        {
            yield return outer;
            Note("went on");
        }
    }

    /// <summary>
    /// Each way but the last brings the component down, and two of them bring it up again at once,
    /// so the routine must end right at the change and not at the next frame.
    /// </summary>
    [Theory]
    [InlineData("hide")]
    [InlineData("switch off")]
    [InlineData("destroy")]
    [InlineData("stop")]
    public void A_routine_dies_with_its_component_and_does_not_come_back(string way)
    {
        var routine = actor.Run(Steps());
        Step(2);
        switch (way)
        {
            case "hide": actor.Show(false).Show(); break;
            // The parts of a tuple are assigned from left to right, so this switches off and then
            // on.
            case "switch off": (actor.Enabled, actor.Enabled) = (false, true); break;
            case "destroy": actor.Node.Destroy(); break;
            default: actor.Stop(routine); break;
        }
        Assert.False(routine.IsRunning);
        Assert.Equal("2 freed", diary[^1]);
        Step(2);
        Assert.Equal("2 freed", diary[^1]);
        // Stopping a routine that has ended, or null, must do nothing and not throw.
        actor.Stop(routine);
        actor.Stop(null);

        Steps Steps()
        {
            try
            {
                while (true)
                {
                    yield return Wait.Frame;
                    Note("step");
                }
            }
            finally
            {
                Note("freed");
            }
        }
    }

    /// <summary>
    /// Starts a routine and hides itself while still in OnCreated, before it was ever enabled, so
    /// the routine cannot depend on a later change from enabled to disabled to be ended.
    /// </summary>
    private sealed class Shy : Component
    {
        public Routine? Turning;

        protected override void OnCreated()
        {
            Turning = Run(Steps());
            this.Show(false);
        }

        private static Steps Steps()
        {
            while (true) yield return Wait.Frame;
        }
    }

    [Fact]
    public void What_was_started_while_created_ends_when_hidden_at_once() => Assert.False(Put(new Shy()).Turning!.IsRunning);

    /// <summary>
    /// Stopping does not cut the running step short: the code goes on to its next yield, where the
    /// routine ends and its finally block runs, still in frame 1.
    /// </summary>
    [Fact]
    public void A_routine_may_stop_itself()
    {
        Routine? routine = null;
        routine = actor.Run(Steps());
        Step(3);
        Assert.Equal(["1 stopped", "1 freed"], diary);

        Steps Steps()
        {
            try
            {
                // Run takes the first step before it returns, so without this wait routine would
                // still be null when it is handed to Stop.
                yield return Wait.Frame;
                actor.Stop(routine);
                Note("stopped");
                yield return Wait.Frame;
                Note("never");
            }
            finally
            {
                Note("freed");
            }
        }
    }

    /// <summary>
    /// Run still gives back a routine, one that has already ended, and logs a warning; not even the
    /// first step is taken.
    /// </summary>
    [Fact]
    public void On_a_hidden_object_nothing_starts()
    {
        actor.Show(false);
        var routine = actor.Run(Steps());
        Assert.False(routine.IsRunning);
        Assert.Empty(diary);
        Assert.Contains("Warning", Assert.Single(Logged));

        Steps Steps()
        {
            Note("never");
            yield return Wait.Frame;
        }
    }

    [Fact]
    public void Calls_can_be_delayed_and_repeated()
    {
        actor.After(0.25f, () => Note("after"));
        // Calls are due at 0.1, 0.35, 0.6 and 0.85 s, which round up to frames 1, 4, 6 and 9. The
        // error thrown in each call must not end the repetition.
        var ticks = actor.Every(0.1f, 0.25f, () =>
        {
            Note("tick");
            throw new InvalidOperationException("ouch");
        });
        Step(10);
        ticks.Stop();
        Step(10);
        // Every 0.25 s on frames of 0.1 s: the schedule is kept.
        Assert.Equal(["1 tick", "3 after", "4 tick", "6 tick", "9 tick"], diary);
    }

    /// <summary>
    /// End is started first and yet comes second in each frame, so the order follows the kind of
    /// wait and not the order of starting.
    /// </summary>
    [Fact]
    public void The_end_of_the_frame_comes_after_the_other_routines()
    {
        actor.Run(End());
        actor.Run(Plain());
        Step(2);
        Assert.Equal(["1 plain", "1 end", "2 plain", "2 end"], diary);

        Steps End()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;
                if (Clock.Frame > 0) Note("end");
            }
        }

        Steps Plain()
        {
            while (true)
            {
                yield return Wait.Frame;
                Note("plain");
            }
        }
    }

    /// <summary>
    /// Five frames pass at scale 0 without using up any of the 0.1 s. The entry carries frame 6, as
    /// the frame number went on counting.
    /// </summary>
    [Fact]
    public void Time_that_stands_still_holds_up_seconds_but_no_frames()
    {
        Clock.Scale = 0;
        actor.After(0.1f, () => Note("late"));
        Step(5);
        Assert.Empty(diary);
        Clock.Scale = 1;
        Step(2);
        Assert.Equal(["6 late"], diary);
    }
}
