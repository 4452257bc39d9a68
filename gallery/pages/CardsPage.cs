using static gallery.Parts;

namespace gallery.pages;

/// <summary>Cards that turn and fly in space, between flat widgets and in their order.</summary>
public sealed class CardsPage : Component
{
    private const string Ranks = "ae37d";

    public Node Fan = null!, Turning = null!;
    public Image Flyer = null!;

    protected override void Build() => Compose(
        Sheet(30, Section("Turned about each axis, seen from one point in front of the screen")),
        Turning = Box([.. Enumerable.Range(0, 5).Select(i => (Node)Card(i % 4, i).At(Edge.Centre, (i - 2) * 176, 160))]).Stretch(),
        Fan = Box([.. Enumerable.Range(0, 7).Select(Fanned)]).Size(10, 10).At(Edge.Centre, -250, -300),
        Picture("button-slate-rest", new Label("Below the flying card") { Size = 16, Bold = true, Color = Ivory, Align = Edge.Centre }.Stretch())
            .Size(260, 72).At(Edge.Centre, 250, -90),
        Flyer = Card(0, 0).At(Edge.Centre),
        Picture("button-brass-rest", new Label("Above the flying card") { Size = 16, Bold = true, Color = Ink, Align = Edge.Centre }.Stretch())
            .Size(260, 72).At(Edge.Centre, 250, -210));

    protected override void OnCreated() => ShowSide(Flyer);

    protected override void OnFrame()
    {
        var time = (float)Clock.Now;
        for (var i = 0; i < Turning.Children.Count; i++)
        {
            var turn = time * 40 + i * 25 + 35;
            var card = Turning.Children[i];
            card.Rotation = Pose.FromEuler(i is 1 or 4 ? turn : 0, i is 0 or 2 or 4 ? turn : 0, i == 3 ? turn : 0);
            ShowSide(card);
        }
        var part = 0.5f - MathF.Cos(time * 1.2f) / 2;
        Flyer.Rect.AnchoredPosition = new Vector2(90 + 330 * part, -150);
        Flyer.Node.Position = Flyer.Node.Position with { Z = -260 * MathF.Sin(part * MathF.PI) };
        Flyer.Node.Rotation = Pose.FromEuler(-25 * MathF.Sin(part * MathF.PI), 0, 30 * part);
    }

    private static Image Card(int suit, int rank) =>
        Picture("", new Image($"cards/two-colour/{suit}{Ranks[rank % 5]}").Named("Front").Stretch(), new Image("cards/back").Named("Back").Stretch())
            .Size(120, 168).Clear();

    private static Node Fanned(int i)
    {
        var card = new Image($"cards/four-colour/{i % 4}{"789abcd"[i]}").Size(100, 140).At(Edge.Bottom);
        card.Rect.Pivot = new Vector2(0.5f, -0.9f);
        card.Node.Rotation = Pose.FromEuler(0, 0, (3 - i) * 11);
        return card;
    }

    /// <summary>The side that looks at the eye: the back, too, is drawn the right way round.</summary>
    private static void ShowSide(Node card)
    {
        var front = Vector3.Dot(card.Forward, card.WorldPosition - Screen.Eye) > 0;
        card.Find("Front")!.Active = front;
        card.Find("Back")!.Active = !front;
    }
}
