using client.games.poker.board;
using client.games.poker.seats;
using client.social;
using core.models.poker;

namespace client.games.poker;

// The cards in front of the players, and how each of them flies.
public sealed partial class PokerGameWindow
{
    private const float ShownScale = 1.2f, OwnShownScale = 0.55f, ShowTime = 0.3f, DimAlpha = 0.5f;

    // As dim as a faint card on the felt, but the face behind it doesn't shine through.
    private static readonly Color losing = new(0.54f, 0.68f, 0.68f);

    private readonly Dictionary<Node, Routine> cardAnimations = [];

    // Cards and chips of running motions, which a redraw clears away.
    private readonly List<Node> tempObjects = [];

    // The board, when the window has dealt it itself.
    private readonly List<Node> tableCards = [];

    /// <summary>Where the dealer's cards come from.</summary>
    public Node DealerHand => GetPlayerObject(Math.Max(game.dealer_idx, 0)).GetCardDisplay(0, game.iname!);

    /// <summary>White for a card of the winning hand, faint for any other.</summary>
    public static Color Lit(TexasHoldem table, int card) => Color.White.WithAlpha(table.winning_cards.Contains(card) ? 1 : DimAlpha);

    /// <summary>Lays the cards before every player who holds some, as they lie when nothing moves.</summary>
    public void CreateMissingObjects()
    {
        foreach (var seat in Players)
        {
            DropCards(seat);
            if (seat is not { state: PokerPlayerState.SEATED, PlayerObject: { folded: false, cards.Count: > 0 } player }) continue;
            var isOwn = PlayerProfile.CheckCurrentUser(seat.id);
            var isShown = !isOwn && player.cards_shown;
            seat.LiftCards(isShown);
            for (var i = 0; i < player.cards.Count; i++)
            {
                var card = NewCard(isShown ? seat.GetShownPosition(i, game.iname!) : seat.GetCardDisplay(i, game.iname!));
                card.Get<PlayingCard>()!.Card = player.cards[i];
                card.Position = Vector3.Zero;
                seat.CardObjects.Add(card);
            }
        }
        if (game.self_sitting_here) ShowBestHand();
        PutDealerButton();
    }

    /// <summary>The window's own way to deal the board, with cards that last for one hand. The table uses the <see cref="CardHandler"/>.</summary>
    public Steps AnimDealFlop() => AnimDealBoard(0, 3);

    /// <inheritdoc cref="AnimDealFlop"/>
    public Steps AnimDealTurn() => AnimDealBoard(3, 1);

    /// <inheritdoc cref="AnimDealFlop"/>
    public Steps AnimDealRiver() => AnimDealBoard(4, 1);

    /// <summary>Sends a card on its way. It has one way at a time: the latest.</summary>
    public void AnimateCard(Node card, Node from, Node to, float scaleFrom, float scaleTo, float duration, int flipTo, bool fade, bool z180)
    {
        if (cardAnimations.Remove(card, out var running)) Stop(running);
        var flight = Run(AnimateCardIterator(card, from, to, scaleFrom, scaleTo, duration, flipTo, fade, z180));
        if (flight.IsRunning) cardAnimations[card] = flight;
    }

    /// <summary>How far a card looks towards the eye. The sign changes when it turns past the line of sight.</summary>
    public float Facing(Node card) => Vector3.Dot(card.Forward, Vector3.Normalize(Screen.Eye - card.WorldPosition));

    /// <summary>Whether a card has turned past the line of sight since it began to turn.</summary>
    public bool ShouldFlip(Node card, float dotStart) => (dotStart < 0 && Facing(card) >= 0) || (dotStart > 0 && Facing(card) <= 0);

    /// <summary>
    /// One flight, fast at first and slow at its end. A card that turns begins with half a turn, which is dropped as soon as
    /// its other side is seen.
    /// </summary>
    private Steps AnimateCardIterator(Node card, Node from, Node to, float scaleFrom, float scaleTo, float duration, int flipTo, bool fade, bool z180)
    {
        if (!card.Exists()) yield break;
        var picture = card.Get<PlayingCard>()!;
        var end = to.WorldRotation;
        if (flipTo >= 0) end *= HalfTurn.Y;
        if (z180) end *= HalfTurn.X;
        var facing = Facing(card);
        var size = card.Scale / scaleFrom;
        var flipped = flipTo < 0;

        for (var start = Clock.Now; Clock.Now - start < duration;)
        {
            var part = (float)(Clock.Now - start) / duration;
            var way = MathF.Sqrt(part);
            if (fade) picture.Color = Color.White.WithAlpha(1 - part);
            card.WorldPosition = Vector3.Lerp(from.WorldPosition, to.WorldPosition, way);
            card.WorldRotation = Quaternion.Slerp(from.WorldRotation, end, way);
            card.Scale = size * float.Lerp(scaleFrom, scaleTo, way);
            Flip();
            yield return Wait.Frame;
            if (!card.Exists()) yield break;
        }

        card.WorldPosition = to.WorldPosition;
        card.WorldRotation = end;
        card.Scale = size * scaleTo;
        Flip();
        card.WorldRotation = end;
        if (fade) picture.Color = Color.White.WithAlpha(0);
        cardAnimations.Remove(card);

        void Flip()
        {
            if (flipped || !ShouldFlip(card, facing)) return;
            flipped = true;
            picture.Card = flipTo;
            end = to.WorldRotation;
        }
    }

    /// <summary>Turns a player's cards up before everybody: the own ones in the middle, others over the player's face.</summary>
    private void ShowCards(PokerPlayerComponent seat)
    {
        var cards = seat.PlayerObject!.cards;
        var isOwn = PlayerProfile.CheckCurrentUser(seat.id);
        if (!isOwn) seat.LiftCards(true);
        for (var i = 0; i < cards.Count && i < seat.CardObjects.Count; i++)
        {
            var from = seat.GetCardDisplay(i, game.iname!);
            if (isOwn)
                AnimateCard(seat.CardObjects[i], from, seat.GetTablePositionInverse(i, game.iname!), 1, OwnShownScale, ShowTime,
                    cards[i], false, true);
            else AnimateCard(seat.CardObjects[i], from, seat.GetShownPosition(i, game.iname!), 1, ShownScale, ShowTime, cards[i], false, false);
        }
    }

    private Steps AnimDealBoard(int first, int count)
    {
        var (table, seq) = (game, game.state_seq);
        int[] faces = [.. game.cards.Skip(first).Take(count)];
        var cards = new Node[faces.Length];
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i] = NewCard(TableCardsContainer3D);
            cards[i].Scale *= CardHandler.cardPrefab.Rect.Width / CardPrefab.Rect.Width;
            tableCards.Add(cards[i]);
            AnimateCard(cards[i], DealerHand, TableCardPositions[first + i], 1, PokerCardHandler.BoardScale, cardAnimDuration, -1, false, false);
            Audio.PlayOnce(DealSound);
            yield return Wait.Seconds(waitBetweenCards);
        }
        while (Array.Exists(cards, cardAnimations.ContainsKey)) yield return Wait.Frame;
        ShowBestHand();
        for (var i = 0; i < cards.Length && cards[i].Exists(); i++)
        {
            cardAnimations[cards[i]] = Run(CardHandler.AnimateTableFlip(cards[i].Get<PlayingCard>()!, faces[i], cardAnimDuration));
            yield return Wait.Seconds(waitBetweenCards);
        }
        yield return Wait.Seconds(cardAnimDuration);
        SendAnimDone(table, seq);
    }

    private Node NewCard(Node at)
    {
        var card = CardPrefab.Node.Clone(at);
        card.Active = true;
        return card;
    }

    private void DropCards(PokerPlayerComponent seat)
    {
        foreach (var card in seat.CardObjects) Drop(card);
        seat.CardObjects.Clear();
    }

    private void DropTempObjects()
    {
        foreach (var thing in tempObjects) Drop(thing);
        tempObjects.Clear();
        foreach (var card in tableCards) Drop(card);
        tableCards.Clear();
        KickMark.Hide();
    }

    private void Drop(Node thing)
    {
        if (cardAnimations.Remove(thing, out var flight)) Stop(flight);
        thing.Destroy();
    }

    private void PutDealerButton()
    {
        DealerButton.Active = game.dealer_idx >= 0 && !IsResting;
        if (DealerButton.Active) DealerButton.WorldPosition = GetPlayerObject(game.dealer_idx).DealerImage.WorldPosition;
    }
}
