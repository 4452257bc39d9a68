using client.games.poker.seats;
using client.social;
using core.models.poker;

namespace client.games.poker.motion;

/// <summary>The cards before the players: how they are dealt, taken up, shown and thrown away.</summary>
public sealed class HandCards(PokerGameWindow window) : Component
{
    private const float OwnScale = 2, ShownScale = 1.2f, OwnShownScale = 0.55f, ShowTime = 0.3f, FoldTime = 0.6f;

    // The cards that lie before the players during the deal. Those that a redraw has laid are in their hands already.
    private readonly HashSet<Node> dealt = [];

    /// <summary>Where the dealer's cards come from.</summary>
    public Node Source => window.Seats.Of(Math.Max(Table.dealer_idx, 0)).GetCardDisplay(0, Name);

    private static TexasHoldem Table => PokerGameWindow.game;

    private static string Name => Table.iname!;

    /// <summary>Lays the cards before every player who holds some, as they lie when nothing moves.</summary>
    public void Lay()
    {
        foreach (var seat in window.Players)
        {
            Drop(seat);
            if (!Table.IsOver() && IsDealtIn(seat)) Lay(seat);
        }
    }

    public void Drop(PokerPlayerComponent seat)
    {
        foreach (var card in seat.CardObjects) window.Flights.Drop(card);
        seat.CardObjects.Clear();
    }

    /// <summary>Card after card lands before the players, who then all take theirs up.</summary>
    public void Deal() => Run(DealRound(Table, Table.is_omaha ? 4 : 2));

    /// <summary>Throws a player's cards away: they slide to the middle and fade.</summary>
    public void Fold(PokerPlayerComponent seat) => Run(ThrowAway(seat));

    /// <summary>Turns a player's cards up before everybody: the own ones in the middle, others over the player's face.</summary>
    public void Show(PokerPlayerComponent seat)
    {
        var cards = seat.PlayerObject!.cards;
        var isOwn = IsOwn(seat);
        // Whoever is slow to show them has thrown them away by then.
        if (seat.CardObjects.Count == 0) Lay(seat);
        if (!isOwn) seat.LiftCards(true);
        for (var i = 0; i < cards.Count && i < seat.CardObjects.Count; i++)
        {
            var to = isOwn ? seat.GetTablePositionInverse(i, Name) : seat.GetShownPosition(i, Name);
            window.Flights.Send(seat.CardObjects[i], new CardFlight(seat.GetCardDisplay(i, Name), to, ShowTime)
            {
                ScaleTo = isOwn ? OwnShownScale : ShownScale,
                TurnTo = cards[i],
                IsUpended = isOwn,
            });
        }
    }

    private static bool IsOwn(PokerPlayerComponent seat) => PlayerProfile.CheckCurrentUser(seat.id);

    // Who folds while the cards are dealt gets no further one.
    private static bool IsDealtIn(PokerPlayerComponent seat) =>
        seat is { state: PokerPlayerState.SEATED, PlayerObject: { folded: false, cards.Count: > 0 } };

    private void Lay(PokerPlayerComponent seat)
    {
        var player = seat.PlayerObject!;
        var isShown = !IsOwn(seat) && player.cards_shown;
        seat.LiftCards(isShown);
        for (var i = 0; i < player.cards.Count; i++)
        {
            var card = window.Flights.NewCard(isShown ? seat.GetShownPosition(i, Name) : seat.GetCardDisplay(i, Name));
            card.Get<PlayingCard>()!.Card = player.cards[i];
            card.Position = Vector3.Zero;
            seat.CardObjects.Add(card);
        }
    }

    private Steps DealRound(TexasHoldem table, int count)
    {
        var (seq, from) = (table.state_seq, Source);
        dealt.Clear();
        window.UpdatePlayers();
        yield return Wait.For(window.DealerButton.Pass(table));

        var time = table.is_omaha ? PokerGameWindow.cardAnimDuration / 2 : PokerGameWindow.cardAnimDuration;
        for (var i = 0; i < count; i++)
        {
            foreach (var seat in window.Players)
            {
                if (!IsDealtIn(seat)) continue;
                DealTo(seat, i, from, time);
                yield return Wait.Seconds(PokerGameWindow.waitBetweenCards);
            }
        }
        yield return Wait.Seconds(time);
        foreach (var seat in window.Players)
            if (IsDealtIn(seat)) TakeUp(seat, time);
        yield return Wait.Seconds(time);
        PokerGameWindow.SendAnimDone(table, seq);
    }

    private void DealTo(PokerPlayerComponent seat, int i, Node from, float time)
    {
        // The table may have been drawn anew meanwhile, as after a lost connection, with all cards on it.
        if (seat.CardObjects.Count > i) return;
        seat.LiftCards(false);
        var place = seat.GetCardDisplay(i, Name);
        var card = window.Flights.NewCard(place);
        card.Scale = Vector3.One / place.Scale;
        seat.CardObjects.Add(card);
        dealt.Add(card);
        window.Flights.Send(card, new CardFlight(from, seat.GetTablePosition(i, Name), time));
        window.Audio.PlayOnce(window.DealSound);
    }

    private void TakeUp(PokerPlayerComponent seat, float time)
    {
        for (var i = 0; i < seat.CardObjects.Count; i++)
        {
            if (!dealt.Remove(seat.CardObjects[i])) continue;
            var way = new CardFlight(seat.GetTablePosition(i, Name), seat.GetCardDisplay(i, Name), time);
            if (IsOwn(seat)) way = way with { ScaleTo = OwnScale, TurnTo = seat.PlayerObject!.cards[i] };
            window.Flights.Send(seat.CardObjects[i], way);
        }
        if (IsOwn(seat)) window.ShowBestHand();
    }

    private Steps ThrowAway(PokerPlayerComponent seat)
    {
        if (IsOwn(seat)) window.ShowBestHand();
        if (seat.CardObjects.Count == 0) yield break;
        Node[] cards = [.. seat.CardObjects];
        window.Flights.Loosen(cards);
        seat.CardObjects.Clear();
        for (var i = 0; i < cards.Length; i++)
        {
            var way = new CardFlight(seat.GetCardDisplay(i, Name), seat.GetFoldPosition(i), FoldTime) { Fades = true };
            if (IsOwn(seat)) way = way with { ScaleFrom = OwnScale, TurnTo = CardFlight.Back };
            window.Flights.Send(cards[i], way);
        }
        yield return Wait.Seconds(FoldTime);
        foreach (var card in cards) window.Flights.Drop(card);
    }
}
