namespace client.ui.kit;

/// <summary>The sign for waiting: five petals that light up in turn.</summary>
public sealed class Throbber : Component
{
    private const int Count = 5;
    private const float PetalTime = 0.12f;

    private static readonly Color[] colours = [.. new[] { 1, 0.72f, 0.48f, 0.3f, 0.18f }.Select(alpha => Look.Brass.WithAlpha(alpha))];

    public Image[] Petals = [];
    private int lit = -1;

    protected override void Build()
    {
        Petals = [.. Enumerable.Range(0, Count).Select(i => new Image("petal") { TakesClicks = false }.Named("Petal").Stretch())];
        foreach (var petal in Petals) Compose(petal);
        for (var i = 0; i < Count; i++) Petals[i].Node.Euler = new Vector3(0, 0, -360f / Count * i);
    }

    protected override void OnFrame()
    {
        var now = (int)(Clock.RealNow / PetalTime % Count);
        if (now == lit) return;
        lit = now;
        for (var i = 0; i < Count; i++) Petals[i].Color = colours[(now - i + Count) % Count];
    }
}
