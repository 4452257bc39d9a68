using core.models.casino;
using core.runtime.utils;

namespace client.games.casino.videopoker;

// The five cards in space. They are seen from the eye of the canvases, so they need
// no picture of their own to be drawn into.
public sealed partial class VideoPokerGameWindow
{
    private const float CardAnimTime = 0.6f;

    /// <summary>The root of the cards' scene; active only while the window is the current one.</summary>
    public Node Camera3D = null!;

    /// <summary>Where the cards are seen from.</summary>
    public Node Cam3D = new("Cam3D");

    /// <summary>Each hangs on a holder of its own.</summary>
    public Image[] CardSprites = [];

    // One under each card.
    private Image[] shades = [];

    private static Sprite card_back => CardImages.GetCardSpriteByName("tarvok_card_back", "");

    /// <summary>The five cards that a machine shows while nothing moves; whoever comes back between two hands finds the last one.</summary>
    public static IEnumerable<int> CardsOf(VideoPoker machine)
    {
        var isDealt = machine.cards.Exists(static card => card != 0);
        var shown = isDealt || machine.last_cards.Count == 0 ? machine.cards : machine.last_cards;
        return Enumerable.Range(0, VideoPoker.NUM_CARDS).Select(shown.ElementAtOrDefault);
    }

    private Node BuildCamera3D()
    {
        CardSprites = [.. Enumerable.Range(0, VideoPoker.NUM_CARDS).Select(_ => new Image { TakesClicks = false }.At(Edge.Centre))];
        shades = [.. CardSprites.Select(_ => Kit.CardShade())];
        var holders = CardSprites.Zip(shades, (card, shade) => Box(shade, card).Named("Holder"));
        return Box([Cam3D, .. holders]).Named("Camera3D").Show(false);
    }

    private Steps Place3DCards()
    {
        yield return Wait.Frame;
        AlignCards();
    }

    private void AlignCards()
    {
        Cam3D.WorldPosition = Screen.Eye;
        foreach (var (card, shade, control) in CardSprites.Zip(shades, Cards))
        {
            var room = control.Place.Rect;
            card.Size(room.Width, room.Height);
            shade.Size(room.Width, room.Height).Corners = room.Width * Kit.CardCorner;
            card.Node.Parent!.WorldPosition = control.Place.Node.WorldPosition + new Vector3(room.Min + room.Size / 2, 0);
        }
    }

    /// <summary>The picture of a card; 0 is the back.</summary>
    public static Sprite FaceOf(VideoPoker machine, int card) =>
        card == 0 ? card_back : CardImages.GetCardSpriteByName(StringUtils.cardToHex(card), machine.manager);

    // Shows a card at once.
    private void PutCard(Image picture, int card)
    {
        picture.Sprite = FaceOf(Machine, card);
        // A back would be muddy over what keeps a face ivory.
        shades[Array.IndexOf(CardSprites, picture)].In(card == 0 ? Look.Night900 : Look.CardShade);
        Turn(picture, 0);
    }

    private Steps AnimateSingleCard(Image tr, int idx)
    {
        const float half = CardAnimTime / 2;
        Audio.PlayOnce(CardSound);
        for (var start = Clock.Now; Clock.Now - start < half;)
        {
            Turn(tr, (float)(Clock.Now - start) / half);
            yield return Wait.Frame;
        }
        PutCard(tr, Machine.cards.ElementAtOrDefault(idx));
        for (var start = Clock.Now; Clock.Now - start < half;)
        {
            Turn(tr, (float)(Clock.Now - start) / half - 1);
            yield return Wait.Frame;
        }
        Turn(tr, 0);
    }

    // The holder turns to the camera as its card turns: at rest the card lies on the screen's pixels, and
    // after a quarter turn, when it changes its face, only its edge is seen.
    private void Turn(Image picture, float quarters)
    {
        var holder = picture.Node.Parent!;
        var sight = holder.WorldPosition - Cam3D.WorldPosition;
        holder.Euler = new Vector3(0, float.RadiansToDegrees(MathF.Atan2(sight.X, sight.Z)) * MathF.Abs(quarters), 0);
        picture.Node.Euler = new Vector3(0, 90 * quarters, 0);
    }
}
