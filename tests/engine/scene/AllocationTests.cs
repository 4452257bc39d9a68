/*
 * Guards the frame loop against garbage: a canvas full of widgets, moving parts and waiting
 * routines is built and warmed up, and then further frames must not allocate on this thread.
 * Turner moves its object each frame and goes through three kinds of wait, so layout and routines
 * have work to do while the measurement runs.
 */
namespace tests.engine.scene;

public sealed class AllocationTests : SceneTest
{
    private sealed class Turner : Component
    {
        private int frame;

        protected override void OnCreated() => Run(Forever());
        protected override void OnFrame() => Rect.AnchoredPosition = new Vector2(++frame % 100, 0);

        private static Steps Forever()
        {
            while (true)
            {
                yield return Wait.Frame;
                yield return Wait.Seconds(0.05f);
                yield return Wait.EndOfFrame;
            }
        }
    }

    [Fact]
    public void Frames_without_news_allocate_nothing()
    {
        var rows = Enumerable.Range(0, 50).Select(i => (Node)Row(4, Button($"{i}"), Toggle(), Slider(), new Turner(), Text("x")).Grow()).ToArray();
        var canvas = Put(Canvas(Scroll(Column(2, rows)).Stretch(), Input("x").At(Edge.Left)));
        App.Input.Move(600, 300);
        // First uses fill caches and buffers, so these frames must come before the measurement.
        Step(20);
        var grown = canvas.Node.Below<Slider>()!;
        // Now and then the runtime takes memory of its own, when it compiles once more what runs here. A frame would take some every time.
        Assert.Contains(0, Enumerable.Range(0, 5).Select(_ => Grow()));

        long Grow()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 200; i++)
            {
                // A new value each time, from 0 to 0.995, keeps the slider changing during the
                // measured frames too.
                grown.Value = i / 200f;
                App.Step(0.03f);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
