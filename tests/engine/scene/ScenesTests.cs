/*
 * Checks scene loading, work posted to the next frame, and notices sent by name. The scene test
 * gives each Probe the shared diary list, so the order of hooks across several nodes can be read
 * from one place. Nothing queued by Load or Post shows its effect until Step runs a frame, so the
 * tests assert once before and once after it.
 */
namespace tests.engine.scene;

public sealed class ScenesTests : SceneTest
{
    private readonly List<string> diary = [];

    [Fact]
    public void Scenes_are_added_one_after_another_and_come_alive_as_a_whole()
    {
        // The second part throws, yet the parts around it must still be built, and the log must
        // count it from one, as part 2.
        Scenes.Define("menu", () => new Probe { Diary = diary }.Named("a"), () => throw new InvalidOperationException("ouch"), () =>
            new Probe { Diary = diary }.Named("b"));
        Scenes.Define("poker", () => new Node("table") { Tag = "DisableAfterLoad" });
        var loaded = new List<string>();
        Scenes.SceneLoaded.Add(scene => loaded.Add(scene.Name));
        var menu = Scenes.Load("menu");
        var poker = Scenes.Load("poker");
        Assert.Equal((0, false), (menu.Progress, menu.IsDone));
        Step();
        // One Step finishes one scene: menu is done while poker, queued behind it, still waits.
        Assert.Equal((1, true, false), (menu.Progress, menu.IsDone, poker.IsDone));
        Assert.Equal(["a build", "b build", "a created", "b created", "a enabled", "b enabled"], diary[..6]);
        Step();
        Assert.Equal(["menu", "poker"], loaded);
        Assert.Equal(["a", "b"], Scenes.Loaded[0].Roots.Select(root => root.Name));
        Assert.Equal("table", Assert.Single(Scenes.Tagged("DisableAfterLoad")).Name);
        Assert.Contains("part 2 of scene 'menu'", Assert.Single(Logged));
        Assert.Throws<ArgumentException>(() => Scenes.Load("moon"));
    }

    [Fact]
    public void Work_from_other_threads_runs_in_the_next_frame()
    {
        var thread = new Thread(() => App.Post(() => diary.Add($"frame {Clock.Frame}")));
        thread.Start();
        thread.Join();
        Assert.Empty(diary);
        Step();
        Assert.Equal(["frame 1"], diary);
    }

    [Fact]
    public void Work_that_posts_itself_lets_the_frame_end()
    {
        App.Post(Again);
        Step();
        // At least two runs show that work posted during a frame can still run in it; the upper
        // bound shows that the frame stops taking more.
        Assert.InRange(diary.Count, 2, 10);

        void Again()
        {
            diary.Add("again");
            App.Post(Again);
        }
    }

    [Fact]
    public void Notices_reach_those_who_observe_the_name()
    {
        void Hear(Notice notice) => diary.Add($"{notice.Name} {notice.Data}");
        Notices.Observe("ready", Hear);
        Notices.Post("ready", this, 5);
        Notices.Post("steady");
        Notices.Forget("ready", Hear);
        Notices.Post("ready");
        Assert.Equal(["ready 5"], diary);
    }
}
