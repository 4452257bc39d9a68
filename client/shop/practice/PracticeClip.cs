/*
 * Fills the screen for 7.5 seconds while three cards turn, then reports through ended whether it
 * was watched. OnStarted sets two things going side by side: the tween that moves the progress bar
 * and calls End(true) when done, and Tell, which turns the cards and changes the line. The skip
 * button calls End(false), and whichever end comes first removes the clip.
 */
using client.shop.chips;

namespace client.shop.practice;

/// <summary>
/// A few seconds of the house's own over the whole screen: three cards turn, each
/// with a line. It can be skipped.
/// </summary>
public sealed class PracticeClip(Action<bool> ended) : Component
{
    public const float Seconds = 7.5f;
    private const float TurnSeconds = 0.3f;

    // The queen, king and ace of spades.
    private static readonly int[] faces = [0x2c, 0x2d, 0x2e];

    public Label Line = null!;
    public Slider Progress = null!;
    public Button SkipClip = null!;

    private PlayingCard[] cards = [];
    private Node heap = null!;

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Loading });
        cards = [.. faces.Select(_ => Kit.Card(PlayingCard.Hidden, 150))];
        SkipClip = Button("…", () => End(false)).Key("payment", "BTN_CLIP_SKIP").At(Edge.BottomRight, 32, 32);
        SkipClip.Node.Add(new CancelButton());
        Compose(
            Picture("").In(Look.Night950).Stretch(),
            Celebration.Glow().Size(1200, 700).At(Edge.Centre, 0, 20),
            Kit.Note("", 16).Key("payment", "CLIP_TITLE").At(Edge.Top, 0, 40),
            Row(20, [.. cards.Select(card => card.Node)]).Loose().At(Edge.Centre, -150, 70),
            heap = Box().Size(300, 230).At(Edge.Centre, 290, 70),
            Line = Kit.Title("", 46).At(Edge.Centre, 0, -130),
            Progress = Bar().Size(460, 14).At(Edge.Bottom, 0, 130),
            SkipClip);
    }

    protected override void OnStarted()
    {
        foreach (var stack in StackDisplay.Heap())
            stack.BuildAnimated(heap, this, Seconds, StackDisplay.ShopChips, false);
        Tween.Run(this, Seconds, part => Progress.Part = part, Ease.Linear, () => End(true));
        Run(Tell());
    }

    private Steps Tell()
    {
        for (var i = 0; i < cards.Length; i++)
        {
            // The tween's callback keeps these two; the loop's own i is shared by all rounds.
            var card = cards[i];
            var face = faces[i];
            Line.Text = Localized.Get("payment", "CLIP_" + (i + 1));
            Line.FitInto(Screen.Units.X - 64, 46);
            yield return Tween.Run(card, TurnSeconds, part =>
            {
                // The width runs from 1 to 0 and back: 0.5 at a quarter, 0 at half, 0.5 at three
                // quarters. The face changes at half, when the card is too thin to be seen.
                card.Node.Scale = new Vector3(MathF.Abs(1 - 2 * part), 1, 1);
                if (part >= 0.5f) card.Card = face;
            });
            // Each card has 7.5 / 3 = 2.5 seconds; the turn takes 0.3 of them and 2.2 remain, so
            // the cards keep pace with the bar.
            yield return Wait.Seconds(Seconds / cards.Length - TurnSeconds);
        }
    }

    private void End(bool watched)
    {
        // Skip and the tween's end can both arrive here; only the first finds the clip, so ended
        // is called once.
        if (!this.Exists()) return;
        Node.Destroy();
        ended(watched);
    }
}
