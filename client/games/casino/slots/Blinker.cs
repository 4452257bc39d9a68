namespace client.games.casino.slots;

/// <summary>Lets what has won blink, all in step, and brings it back softly afterwards.</summary>
public sealed class Blinker : Component
{
    private const float CycleSeconds = 0.5f, RestoreSeconds = 0.1f;

    // What has won never quite vanishes, or the reels would look empty just there.
    private const float Faintest = 0.5f;

    private readonly List<Graphic> blinkingObjects = [], restoreFromBlinking = [];
    private float time;

    public void BlinkObject(Graphic graphic)
    {
        restoreFromBlinking.Remove(graphic);
        blinkingObjects.Add(graphic);
    }

    public void StopBlinking()
    {
        restoreFromBlinking.AddRange(blinkingObjects);
        blinkingObjects.Clear();
        time = 0;
    }

    protected override void OnFrame()
    {
        time = (time + Clock.Delta) % CycleSeconds;
        var light = 1 - 2 * time / CycleSeconds;
        foreach (var graphic in blinkingObjects) graphic.Color = Color.White.WithAlpha(float.Lerp(Faintest, 1, light * light));
        foreach (var graphic in restoreFromBlinking)
            graphic.Color = graphic.Color.WithAlpha(MathF.Min(1, graphic.Color.A + Clock.Delta / RestoreSeconds));
        restoreFromBlinking.RemoveAll(static graphic => graphic.Color.A >= 1);
    }
}
