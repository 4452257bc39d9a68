using core.models;

namespace client.diagnostics.scenes;

/// <summary>
/// A tile without a game behind it, whose child "Test" jumps about for as long as
/// the overview keeps it up to date.
/// </summary>
public sealed class TestMultitableEntry(GameCore game, Node display) : MultiTableEntry(game, display)
{
    private const float RestSeconds = 0.6f, Radius = 150;

    private double lastMove;

    public override void Update()
    {
        if (Clock.Now - lastMove <= RestSeconds) return;
        var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        Display.Find("Test")!.Rect.AnchoredPosition = new Vector2(cos, sin) * Radius * MathF.Sqrt(Random.Shared.NextSingle());
        lastMove = Clock.Now;
    }

    public override void CloseGame() => throw new NotImplementedException("There is no game to close.");
}
