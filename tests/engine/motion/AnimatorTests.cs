/*
 * Drives one Animator on the node sign through a small state machine and checks its path by the
 * list entered, to which the constructor adds each state name as it begins. Tests set flags or
 * triggers, and the rules take effect in the steps that follow, at 0.1 s a frame. The looping
 * Blink clip counts its events, which shows whether it still runs.
 */
namespace tests.engine.motion;

public class AnimatorTests : SceneTest
{
    private readonly Node sign = new("Sign");
    private readonly Animator animator;
    private readonly List<string> entered = [];
    private int events;

    public AnimatorTests()
    {
        animator = sign.Add(new Animator(new StateMachine()
            .State("Idle")
            .State("Blink", new Clip("blink", 0.3f) { Loops = true }.Event(0, _ => events++))
            .State("Spin", new Clip("spin").Scale("", Curve.Straight((0, 1), (0.5f, 2))))
            .Rule("Idle", "Blink", When.Flag("IsActive"), When.Flag("IsBlinking"))
            .Rule("Blink", "Idle", When.Flag("IsBlinking", false))
            .Rule("Spin", "Idle", When.Ended)
            .RuleFromAny("Spin", When.Trigger("Restart"))));
        animator.Entered.Add(entered.Add);
    }

    /// <summary>
    /// Blink's own rule goes before the rule from any state, and the trigger is kept meanwhile, so
    /// Idle is entered between Blink and Spin. Spin ends after 0.5 s and leaves the scale at its
    /// last key, 2, as Idle has no clip to change it.
    /// </summary>
    [Fact]
    public void Rules_follow_flags_triggers_and_ends()
    {
        Put(sign);
        animator.Set("IsActive", true);
        Step();
        Assert.Equal("Idle", animator.State);
        animator.Set("IsBlinking", true);
        Step();
        animator.Set("IsBlinking", false);
        animator.Trigger("Restart");
        Step(20);
        Assert.Equal(["Idle", "Blink", "Idle", "Spin", "Idle"], entered);
        Assert.Equal(2, sign.Scale.X);
    }

    [Fact]
    public void A_trigger_waits_for_its_rule_is_used_once_and_can_be_taken_back()
    {
        Put(sign);
        animator.Trigger("Restart");
        animator.Reset("Restart");
        Step(2);
        Assert.Equal(["Idle"], entered);
        animator.Trigger("Restart");
        Step(2);
        animator.Trigger("Restart"); // from itself, to begin anew
        Step(20);
        Assert.Equal(["Idle", "Spin", "Spin", "Idle"], entered);
    }

    /// <summary>
    /// Hiding drops the flags too: shown again, the animator stays in Idle although both flags for
    /// Blink were true before. A trigger set after hiding is kept and leads to Spin.
    /// </summary>
    [Fact]
    public void Hiding_puts_it_back_to_the_start_and_what_is_set_while_hidden_counts()
    {
        Put(sign);
        animator.Set("IsActive", true);
        animator.Set("IsBlinking", true);
        Step(2);
        sign.Active = false;
        var raised = events;
        Step(10);
        Assert.Equal(raised, events);
        Assert.Equal("", animator.State);

        sign.Active = true;
        Step(3);
        Assert.Equal("Idle", animator.State);

        sign.Active = false;
        animator.Trigger("Restart");
        sign.Active = true;
        Step();
        Assert.Equal("Spin", animator.State);
    }

    [Fact]
    public void Switching_the_component_off_only_freezes_it()
    {
        Put(sign);
        animator.Play("Spin");
        Step(2);
        animator.Enabled = false;
        Step(10);
        animator.Enabled = true;
        Step(1);
        Assert.Equal("Spin", animator.State);
        // Two frames before and one after the pause make 0.3 s of the 0.5 s curve: 1 + 0.3 / 0.5 =
        // 1.6.
        Assert.Equal(1.6f, sign.Scale.X, 3);
    }

    [Fact]
    public void A_state_can_be_chosen_before_the_object_is_first_shown()
    {
        animator.Play("Spin");
        Put(sign);
        Assert.Equal(["Spin"], entered);
    }
}
