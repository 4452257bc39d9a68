using client.games.poker.motion;

namespace client.games.poker.board;

// The deals: cards fly face down from the dealer to their places, and then hop and turn.
public sealed partial class PokerCardHandler
{
    private const float HopHeight = 50;

    private Routine? currentAnim;
    private Action? currentAnimEnded;

    /// <summary>Cards are on their way to the board, or aren't turned up yet.</summary>
    public bool IsDealing => currentAnim is { IsRunning: true };

    public void DealFlop(Action? onAnimationEnded) => StartAnim(DealFlopRoutine(), onAnimationEnded);

    public void DealTurn(Action? onAnimationEnded) => StartAnim(DealTurnRoutine(), onAnimationEnded);

    public void DealRiver(Action? onAnimationEnded) => StartAnim(DealRiverRoutine(), onAnimationEnded);

    /// <summary>Ends the running deal; it is not acknowledged. Cards that are on their way arrive.</summary>
    public void KillCurrentAnim()
    {
        if (currentAnim == null) return;
        var (running, ended) = (currentAnim, currentAnimEnded);
        (currentAnim, currentAnimEnded) = (null, null);
        Stop(running);
        ended?.Invoke();
    }

    private void StartAnim(Steps routine, Action? onAnimEnded)
    {
        KillCurrentAnim();
        var running = Run(PlayAnimRoutine(routine, onAnimEnded));
        currentAnim = running.IsRunning ? running : null;
    }

    private Steps PlayAnimRoutine(Steps deal, Action? onAnimEnded)
    {
        currentAnimEnded = onAnimEnded;
        yield return Wait.For(deal);
        currentAnim = null;
        var ended = currentAnimEnded;
        currentAnimEnded = null;
        ended?.Invoke();
    }

    private Steps DealFlopRoutine() => DealRoutine("flop", 0);

    private Steps DealTurnRoutine() => DealRoutine("turn", 3);

    private Steps DealRiverRoutine() => DealRoutine("river", 4);

    private Steps DealRoutine(string street, int first)
    {
        var seq = game.state_seq;
        int[] cards = [.. game.cards];
        var last = Math.Min(first == 0 ? 3 : first + 1, cards.Length);
        var pause = first == 0 ? waitBetweenCards : 0;

        for (var i = first; i < last; i++)
        {
            var c = tableCards[i];
            c.Set(true, CARD_BACK, "create " + street);
            c.Animate(AnimateCardIterator(c.tr, wnd.Hands.Source, tableCardPositions[i]), this, "deal " + street);
            audioSource.PlayOnce(dealSound);
            if (pause > 0) yield return Wait.Seconds(pause);
        }
        yield return Wait.For(WaitForAnimations());

        // A deal that was cut short by this one may have left its cards face down.
        for (var i = 0; i < first && i < cards.Length; i++) Lay(i, cards[i]);
        for (var i = first; i < last; i++)
        {
            tableCards[i].Animate(AnimateTableFlip(tableCards[i].Picture, cards[i], cardAnimDuration), this, street + " reveal");
            if (pause > 0) yield return Wait.Seconds(pause);
        }
        yield return Wait.For(WaitForAnimations());
        PokerGameWindow.SendAnimDone(game, seq);
    }

    // All five cards have to lie still, not only those of this deal.
    private Steps WaitForAnimations()
    {
        do yield return Wait.Frame;
        while (Array.Exists(tableCards, card => card.HasAnimation()));
    }

    private Steps AnimateCardIterator(Node card, Node from, Node to)
    {
        for (var start = Clock.Now; Clock.Now - start < cardAnimDuration;)
        {
            var way = MathF.Sqrt((float)(Clock.Now - start) / cardAnimDuration);
            card.WorldPosition = Vector3.Lerp(from.WorldPosition, to.WorldPosition, way);
            card.WorldRotation = Quaternion.Slerp(from.WorldRotation, to.WorldRotation, way);
            card.Scale = new Vector3(float.Lerp(1, BoardScale, way));
            yield return Wait.Frame;
        }
        card.WorldPosition = to.WorldPosition;
        card.WorldRotation = to.WorldRotation;
        card.Scale = new Vector3(BoardScale);
    }

    // The card lies upside down while its back is seen, so that its face comes up the right way round.
    internal Steps AnimateTableFlip(PlayingCard picture, int face, float duration)
    {
        var card = picture.Node;
        card.WorldRotation *= HalfTurn.Z;
        Vector3 place = card.Position;
        Quaternion before = card.Rotation, after = before * HalfTurn.X;
        var facing = Flights.Facing(card);
        var flipped = false;
        for (var start = Clock.Now; Clock.Now - start < duration;)
        {
            var way = MathF.Sqrt((float)(Clock.Now - start) / duration);
            if (!flipped && Flights.HasTurned(card, facing)) Flip();
            card.Position = place + new Vector3(0, HopHeight * MathF.Sin(MathF.PI * way), 0);
            card.Rotation = Quaternion.Slerp(before, after, way);
            yield return Wait.Frame;
        }
        if (!flipped) Flip();
        card.Position = place;
        card.Rotation = after;

        void Flip()
        {
            flipped = true;
            picture.Card = face;
            card.Scale *= new Vector3(-1, 1, 1);
        }
    }
}
