namespace client.games.casino.slots;

// What has won blinks, all in step, and comes back softly afterwards.
public sealed partial class SlotGameWindow
{
    private const float BlinkSeconds = 0.5f, RestoreSeconds = 0.1f;

    private readonly List<Graphic> blinkingObjects = [], restoreFromBlinking = [];
    private Routine? blinkingRoutine;

    protected override bool IsLit => PayPages == null && blinkingObjects.TrueForAll(static graphic => graphic.Color.A > 0.6f);

    /// <param name="value">Whether it blinks from now on.</param>
    /// <param name="restore">One that stops fades back to its full light, and doesn't stay as it is.</param>
    public void BlinkObject(Graphic graphic, bool value, bool restore)
    {
        graphic.Node.Get<Animator>()?.Enabled = false;
        if (value == blinkingObjects.Contains(graphic)) return;
        if (value)
        {
            blinkingObjects.Add(graphic);
            restoreFromBlinking.Remove(graphic);
            return;
        }
        blinkingObjects.Remove(graphic);
        if (restore) restoreFromBlinking.Add(graphic);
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
            var light = 1 - 2 * time / BlinkSeconds;
            foreach (var graphic in blinkingObjects) graphic.Color = Color.White.WithAlpha(light * light);
            foreach (var graphic in restoreFromBlinking)
                graphic.Color = graphic.Color.WithAlpha(MathF.Min(1, graphic.Color.A + Clock.Delta / RestoreSeconds));
            restoreFromBlinking.RemoveAll(static graphic => graphic.Color.A >= 1);
            yield return Wait.Frame;
        }
    }
}
