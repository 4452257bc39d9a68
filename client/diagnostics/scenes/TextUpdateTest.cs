namespace client.diagnostics.scenes;

/// <summary>
/// Sets many texts in every frame, to the same as before or to something new, to see what that costs.
/// </summary>
public sealed class TextUpdateTest : Component
{
    public int Count = 100;
    public bool SameText = true;

    private readonly List<Label> texts = [];

    public static void Open()
    {
        var test = new TextUpdateTest();
        var change = Button("Same or new texts", () => test.SameText = !test.SameText).At(Edge.BottomRight, 8, 8);
        Scenes.Add(Canvas(CanvasOrder.Popups, Picture("").In(Look.Night900).Stretch(), test.Stretch(), change));
        FPSCounter.Open();
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Count; i++)
        {
            var place = new Vector2(Random.Shared.NextSingle(), Random.Shared.NextSingle()) * Screen.Units;
            texts.Add(Kit.Line("", 18).At(Edge.BottomLeft, place.X, place.Y));
            Compose(texts[^1]);
        }
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < texts.Count; i++)
            texts[i].Text = SameText ? "Text" + i : $"{Random.Shared.Next(10_000):0000}";
    }
}
