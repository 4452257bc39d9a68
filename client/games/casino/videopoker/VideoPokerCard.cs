using core.runtime.utils;

namespace client.games.casino.videopoker;

/// <summary>One of the five places: a card that turns over, and its hold button. A click on either holds it.</summary>
public sealed class VideoPokerCard : Component
{
    public const float CardAnimTime = 0.6f;

    private const float ButtonGap = 40, GlowWidth = 5, Dimmed = 0.5f;

    public Image Face = null!, Glow = null!;
    public Button HoldButton = null!;

    /// <summary>The picture of a card in a variant's pack; 0 is the back.</summary>
    public static Sprite PictureOf(int card, string manager) =>
        card == 0 ? CardImages.GetCardSpriteByInt(-1) : CardImages.GetCardSpriteByName(StringUtils.cardToHex(card), manager);

    /// <summary>Shows a card at once.</summary>
    public void Put(int card, string manager)
    {
        Face.Sprite = PictureOf(card, manager);
        Turn(0);
    }

    /// <summary>Turns from its back to this card.</summary>
    public Steps AnimateSingleCard(int card, string manager)
    {
        var front = PictureOf(card, manager);
        for (var time = 0f; time < CardAnimTime; time += Clock.Delta)
        {
            var angle = 180 * Ease.InOut(time / CardAnimTime);
            if (angle >= 90) Face.Sprite = front;
            Turn(angle >= 90 ? angle - 180 : angle);
            yield return Wait.Frame;
        }
        Put(card, manager);
    }

    /// <param name="held">The player keeps it.</param>
    /// <param name="choosing">That can be changed now.</param>
    /// <param name="over">No hand is being played.</param>
    public void ShowState(bool held, bool choosing, bool over)
    {
        Glow.Show(held);
        HoldButton.Look(held ? "brass" : "slate").Key("videopoker", held ? "HELD" : "HOLD").Interactable = choosing;
        Face.Fade(over ? Dimmed : 1, over ? 0.8f : 0);
    }

    public void SetWidth(float width)
    {
        var height = width * 1.4f;
        this.Size(width, height + ButtonGap + CasinoKit.Side);
        Face.Size(width, height).At(Edge.Top);
        Glow.Size(width + 2 * GlowWidth, height + 2 * GlowWidth).At(Edge.Top, 0, -GlowWidth).Corners = width * 0.08f + GlowWidth;
        HoldButton.Size(width, CasinoKit.Side).At(Edge.Bottom);
        HoldButton.Text!.Size = Math.Clamp(width / 6.4f, 14, 20);
    }

    protected override void Build()
    {
        Compose(
            Glow = new Image { Color = Look.Brass, TakesClicks = false }.Show(false),
            Face = new Image().Named("Image"),
            HoldButton = Button("…").Pad(0).Named("Button"));
        Face.Node.Add(new PointerTriggers()).Add(PointerKind.Click, HoldButton.OnPointerClick);
    }

    private void Turn(float degrees) => Face.Node.Euler = new Vector3(0, degrees, 0);
}
