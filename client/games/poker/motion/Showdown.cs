using client.games.poker.seats;
using client.social;
using core.models.players;
using core.models.poker;

namespace client.games.poker.motion;

/// <summary>The end of a hand: hands are shown, the winning one is named, and the chips go to the winners.</summary>
public sealed class Showdown(PokerGameWindow window) : Component
{
    // As dim as those on the board, but the face behind it doesn't shine through.
    private static readonly Color losing = Color.Lerp(Look.CardShade, Color.White, 0.5f);

    private Routine? stages;

    public bool IsPlaying => stages is { IsRunning: true };

    public void Play(TexasHoldem table) => stages = Run(Stages(table, [.. table.players.Where(player => player.chair >= 0)]));

    private Steps Stages(TexasHoldem table, Player[] players)
    {
        var seq = table.state_seq;
        window.Pot.Active = false;
        foreach (var player in players)
        {
            var seat = window.Seats.Of(player.chair);
            seat.actionState = PokerActionState.NONE;
            Reveal(seat, player);
        }
        window.HideBestHand();
        window.NameWinningHand();
        if (table.cards.Count > 0) Highlight(table, players);

        Routine? last = null;
        foreach (var player in players)
        {
            if (player is not { won: > 0, chair: >= 0 }) continue;
            last = window.PotChips.Pay(window.Seats.Of(player.chair), player.won);
            yield return Wait.Seconds(PokerGameWindow.waitBetweenCards);
        }
        window.Pot.Active = false;
        yield return last ?? Wait.Frame;
        window.WinningHand.Active = false;
        PokerGameWindow.SendAnimDone(table, seq);
    }

    private void Reveal(PokerPlayerComponent seat, Player player)
    {
        if (seat is not { CardObjects.Count: > 0, EarlyShow: false }) return;
        if (player.cards_shown && !(player.mucked && PlayerProfile.CheckCurrentUser(player.id!))) window.Hands.Show(seat);
        else window.Hands.Fold(seat);
    }

    private void Highlight(TexasHoldem table, Player[] players)
    {
        window.CardHandler.HighlightWinningCards();
        foreach (var player in players)
        {
            if (player is not { cards_shown: true, chair: >= 0 }) continue;
            var cards = window.Seats.Of(player.chair).CardObjects;
            for (var i = 0; i < player.cards.Count && i < cards.Count; i++)
                cards[i].Get<Image>()!.Color = table.winning_cards.Contains(player.cards[i]) ? Color.White : losing;
        }
    }
}
