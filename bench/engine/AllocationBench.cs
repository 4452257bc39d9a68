namespace bench.engine;

/// <summary>What the frames of a lively screen leave to the garbage collector.</summary>
internal static class AllocationBench
{
    private const int Frames = 600;

    public static IEnumerable<Row> Run()
    {
        var canvas = new Canvas();
        for (var i = 0; i < 40; i++)
        {
            var tile = new Image("icons/chips").Size(48, 48).At(Edge.BottomLeft, i * 30, 100);
            tile.Node.SetParent(canvas);
            tile.Node.Add(new Animator(new StateMachine()
                .State("Up", new Clip("up").MoveY("", Curve.Smooth((0, 100), (1, 400))))
                .State("Down", new Clip("down").MoveY("", Curve.Smooth((0, 400), (1, 100))))
                .Rule("Up", "Down", When.Ended)
                .Rule("Down", "Up", When.Ended)));
            tile.Node.Add(new Spinner());
        }
        Scenes.Add(canvas);
        Step(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(Frames);
        var spent = GC.GetAllocatedBytesForCurrentThread() - before;
        canvas.Node.Destroy();
        yield return Row.Count("bytes allocated per frame, animations running", spent / (double)Frames, 0);
    }

    private static void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            App.Current.Step(1 / 30f);
    }

    /// <summary>Something that moves by a routine.</summary>
    private sealed class Spinner : Component
    {
        protected override void OnEnabled() => Run(Turn());

        private Steps Turn()
        {
            while (true)
            {
                Node.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (float)Clock.Now);
                yield return Wait.Frame;
            }
        }
    }
}
