/*
 * Records the order of lifecycle hooks in diary, which the probes built by Make share. A probe can
 * also act from within a hook: In names the hook and Then is what it does there, which lets tests
 * hide, show, destroy or throw at a chosen moment. Build, created and enabled come as soon as an
 * object enters the scene shown, while started and frame wait for the next Step.
 */
namespace tests.engine.scene;

public sealed class LifecycleTests : SceneTest
{
    private readonly List<string> diary = [];

    private Probe Make(string name, params ReadOnlySpan<Node> children)
    {
        var probe = new Probe { Diary = diary }.Named(name);
        probe.Compose(children);
        return probe;
    }

    /// <summary>
    /// Each phase goes through the whole tree, parents first, before the next begins, so an enabled
    /// hook can rely on all the shown objects of the tree being created.
    /// </summary>
    [Fact]
    public void A_subtree_is_created_as_a_whole_before_it_is_enabled()
    {
        Put(Make("a", Make("b"), Make("c")));
        Assert.Equal(["a build", "b build", "c build", "a created", "b created", "c created", "a enabled", "b enabled", "c enabled"], diary);
        diary.Clear();
        Step();
        Assert.Equal(["a started", "b started", "c started", "a frame", "b frame", "c frame"], diary);
    }

    /// <summary>
    /// Creation happens within the first Show, not at the next frame. Later shows only enable
    /// again, and started comes once although the object was enabled twice before its first frame.
    /// </summary>
    [Fact]
    public void Hidden_objects_are_created_when_they_are_first_shown()
    {
        var hidden = Make("b").Show(false);
        Put(Make("a", hidden));
        Step();
        Assert.DoesNotContain("b created", diary);
        diary.Clear();
        hidden.Show();
        Assert.Equal(["b created", "b enabled"], diary);
        hidden.Show(false).Show();
        Assert.Equal(["b created", "b enabled", "b disabled", "b enabled"], diary);
        Step();
        Assert.Equal(1, diary.Count(entry => entry == "b started"));
    }

    /// <summary>
    /// The parent goes in its own created hook, before the child's turn. The child then gets no
    /// created hook and so no destroyed hook either, while the parent, which was created, is told
    /// of its destruction.
    /// </summary>
    [Theory]
    [InlineData("hide")]
    [InlineData("destroy")]
    public void An_object_that_goes_while_it_is_created_gets_no_further_hooks(string way)
    {
        var child = Make("b");
        var parent = Make("a", child);
        (parent.In, parent.Then) = ("created", () =>
        {
            if (way == "hide") parent.Show(false);
            else parent.Node.Destroy();
        }
        );
        Put(parent);
        Step();
        Assert.DoesNotContain("a enabled", diary);
        Assert.DoesNotContain("b created", diary);
        Assert.Equal(way == "destroy", diary.Contains("a destroyed"));
        Assert.DoesNotContain("b destroyed", diary);
    }

    /// <summary>
    /// A routine shows b after the frame hooks have had their turn, and b shows c from its own
    /// frame hook. Both must still be started and have a frame in the same Step, and the next Step
    /// adds just one more frame for b.
    /// </summary>
    [Fact]
    public void What_is_switched_on_late_in_a_frame_is_laid_out_and_has_a_frame_before_it_is_drawn()
    {
        var later = Make("c").Show(false);
        var late = Make("b", later).Size(50, 50).Show(false);
        var row = Put(Canvas(Row(0, Box().Size(100, 50), late).Align(Edge.Left).Size(200, 50)));
        var x = 0f;
        (late.In, late.Then) = ("frame", () =>
        {
            x = late.Rect.AnchoredPosition.X;
            later.Show();
        }
        );
        row.Run(ShowLate());
        Step();
        // The box before it takes 100, and half of its own 50 leads to its centre at 125.
        Assert.Equal(125, x);
        Assert.Equal(["b started", "b frame", "c created", "c enabled", "c started", "c frame"], diary.SkipWhile(entry => entry != "b started"));

        Step();
        Assert.Equal(2, diary.Count(entry => entry == "b frame"));

        Steps ShowLate()
        {
            // The first step runs inside Run, so this wait is what moves Show into the middle of a
            // frame.
            yield return Wait.Frame;
            late.Show();
        }
    }

    /// <summary>
    /// From within its own frame hook the object is already gone for Exists, Children and Find, but
    /// its destroyed hook has not run. The routine took its first step in Run and gets no second
    /// one, so steps stays at 1.
    /// </summary>
    [Fact]
    public void Destroying_takes_effect_at_once_but_the_last_hooks_wait_for_the_end_of_the_frame()
    {
        var tile = Make("tile");
        var list = Put(Box(tile, Make("other")));
        var steps = 0;
        tile.Run(Forever());
        (tile.In, tile.Then) = ("frame", () =>
        {
            tile.Node.Destroy();
            Assert.False(tile.Exists());
            Assert.Single(list.Children);
            Assert.Null(Scenes.Find("tile"));
            Assert.DoesNotContain("tile destroyed", diary);
        }
        );
        Step();
        Assert.Equal(1, steps);
        Assert.Equal(["tile disabled", "tile destroyed"], diary.Where(entry => entry.StartsWith("tile d", StringComparison.Ordinal)));

        Steps Forever()
        {
            while (true)
            {
                steps++;
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>
    /// The list of a frame's hooks is already being worked through when b is destroyed, so b has to
    /// be skipped at its turn.
    /// </summary>
    [Fact]
    public void What_another_one_destroyed_has_no_frame_any_more()
    {
        var (first, second) = (Make("a"), Make("b"));
        Put(Box(first, second));
        (first.In, first.Then) = ("frame", () => second.Node.Destroy());
        Step(2);
        Assert.DoesNotContain("b frame", diary);
    }

    /// <summary>
    /// Hooks tell of changes in the combined state only. Switching the component off while its
    /// object is hidden changes nothing, and showing the object then does not enable it.
    /// </summary>
    [Fact]
    public void A_component_is_on_only_with_its_object()
    {
        var probe = Put(Make("a"));
        probe.Enabled = false;
        probe.Enabled = true;
        probe.Show(false);
        probe.Enabled = false;
        probe.Show();
        Assert.Equal(["a build", "a created", "a enabled", "a disabled", "a enabled", "a disabled"], diary);
    }

    /// <summary>
    /// The same error in five frames is logged once, and the child's frame hook keeps running.
    /// </summary>
    [Fact]
    public void An_error_in_a_hook_is_told_with_the_path_and_stays_inside()
    {
        var good = Make("good");
        var bad = Make("bad", good);
        (bad.In, bad.Then) = ("frame", () => throw new InvalidOperationException("ouch"));
        Put(bad);
        Step(5);
        Assert.Equal(5, diary.Count(entry => entry == "good frame"));
        Assert.Contains("/bad", Assert.Single(Logged));

        // Well once, it may complain again.
        bad.In = null;
        Step();
        bad.In = "frame";
        Step(3);
        Assert.Equal(2, Logged.Count);
    }

    /// <summary>
    /// The blur and focus pair leaves no entry. The four entries belong to minimising and
    /// restoring, each with the pause told before the focus.
    /// </summary>
    [Fact]
    public void Minimising_pauses_and_a_window_switch_does_not()
    {
        var life = Put(new Pauses());
        App.Input.Window(InputKind.Blur);
        App.Input.Window(InputKind.Focus);
        App.Input.Window(InputKind.Minimise);
        App.Input.Window(InputKind.Restore);
        Step();
        Assert.Equal(["pause True", "focus False", "pause False", "focus True"], life.Diary);
    }

    private sealed class Pauses : Component
    {
        public List<string> Diary = [];

        protected override void OnPause(bool paused) => Diary.Add($"pause {paused}");
        protected override void OnFocus(bool gained) => Diary.Add($"focus {gained}");
    }
}
