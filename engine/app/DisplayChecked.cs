namespace engine.app;

/// <summary>
/// No window either, but a watch on what one would show: the picture that the renderer keeps from frame to
/// frame is compared with one made from scratch. A change that forgets to announce itself ends the frame with
/// an exception. For tests.
/// </summary>
public sealed class DisplayChecked : DisplayNone
{
    private ScratchDrawing? scratch;

    public DisplayChecked(int width = 1366, int height = 768) : base(width, height) =>
        AtlasPages.AreBlank = true;

    public override void Draw(App app)
    {
        // Tests run frames without length by the thousand, while they wait for the network.
        if (Clock.RealDelta == 0) return;
        var renderer = app.Part<Renderer>();
        renderer.Prepare();
        scratch ??= new ScratchDrawing(renderer);
        if (scratch.FirstDifference() is { } difference)
            throw new InvalidOperationException($"The screen is out of date: {difference}.");
    }

    public override void Dispose() => AtlasPages.AreBlank = false;
}
