namespace client.games.casino.slots;

// What has won blinks, all in step, and never leaves the screen.
public sealed partial class SlotGameWindow
{
    private const float BlinkSeconds = 0.5f, Faintest = 0.75f, Lit = 0.9f;

    private readonly List<Graphic> blinkingObjects = [];
    private Routine? blinkingRoutine;

    public override bool IsLit => blinkingObjects.TrueForAll(static graphic => graphic.Color.A > Lit);

    /// <param name="value">Whether it blinks from now on.</param>
    /// <param name="restore">One that stops is fully lit again, and doesn't stay as it is.</param>
    public void BlinkObject(Graphic graphic, bool value, bool restore)
    {
        graphic.Node.Get<Animator>()?.Enabled = false;
        if (value == blinkingObjects.Contains(graphic)) return;
        if (value) blinkingObjects.Add(graphic);
        else blinkingObjects.Remove(graphic);
        if (restore) graphic.Color = Color.White;
    }

    /// <summary>Also takes the lines away.</summary>
    public void StopBlinking()
    {
        foreach (var image in Columns.SelectMany(column => column.Images)) BlinkObject(image, false, true);
        foreach (var drawing in Lines.WinLines) BlinkObject(drawing, false, false);
        Lines.ShowFirst(0);
    }

    private Steps BlinkObjects()
    {
        for (var time = 0f; ; time = (time + Clock.Delta) % BlinkSeconds)
        {
            // Bright for most of the time, and briefly darker.
            var shade = 1 - MathF.Abs(1 - 2 * time / BlinkSeconds);
            foreach (var graphic in blinkingObjects) graphic.Color = Color.White.WithAlpha(float.Lerp(1, Faintest, shade * shade));
            yield return Wait.Frame;
        }
    }
}
