using client.games.poker.board;
using client.games.poker.seats;
using core.models.poker;

namespace client.games.poker.motion;

/// <summary>
/// The window's own way to deal the board, with cards that last for one hand. The table uses the
/// <see cref="PokerCardHandler"/>.
/// </summary>
internal static class LooseBoard
{
    public static Steps Deal(PokerGameWindow window, TexasHoldem table, int first, int count)
    {
        var (board, flights, seq) = (window.CardHandler, window.Flights, table.state_seq);
        int[] faces = [.. table.cards.Skip(first).Take(count)];
        var cards = new Node[faces.Length];
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i] = flights.NewCard(board.cardContainer);
            cards[i].Scale *= PokerCardHandler.CardWidth / PokerPlayerComponent.CardWidth;
            flights.Loosen(cards[i]);
            var place = board.tableCardPositions[first + i];
            flights.Send(cards[i], new CardFlight(window.Hands.Source, place, PokerGameWindow.cardAnimDuration)
            {
                ScaleTo = PokerCardHandler.BoardScale,
            });
            window.Audio.PlayOnce(window.DealSound);
            yield return Wait.Seconds(PokerGameWindow.waitBetweenCards);
        }
        while (Array.Exists(cards, flights.IsFlying)) yield return Wait.Frame;
        window.ShowBestHand();
        for (var i = 0; i < cards.Length && cards[i].Exists(); i++)
        {
            flights.Send(cards[i], board.AnimateTableFlip(cards[i].Get<PlayingCard>()!, faces[i], PokerGameWindow.cardAnimDuration));
            yield return Wait.Seconds(PokerGameWindow.waitBetweenCards);
        }
        yield return Wait.Seconds(PokerGameWindow.cardAnimDuration);
        PokerGameWindow.SendAnimDone(table, seq);
    }
}
