using client.games.poker;
using client.games.poker.seats;
using client.ui.kit;
using core.models.players;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>
/// Compares what the table window shows with the table's model. When nothing moves there is no difference.
/// </summary>
internal static class TableTruth
{
    private const float Near = 0.5f;

    public static List<string> Differences(PokerGameWindow window, TexasHoldem table)
    {
        var found = new List<string>();
        for (var chair = 0; chair < PokerGameWindow.SeatCount; chair++)
            CompareSeat(window, table, chair, found);
        if (table.state != TableState.WINNINGS)
        {
            Expect("pot seen", table.pot_sum != 0, window.Pot.Active);
            if (table.pot_sum != 0) Expect("pot", Short(table.pot_sum), window.PotText.Text);
        }
        if (table.dealer_idx >= 0)
        {
            var mark = window.GetPlayerObject(table.dealer_idx).DealerImage.WorldPosition;
            Expect("dealer button", true, Vector3.Distance(mark, window.DealerButton.Node.WorldPosition) < Near);
        }
        CompareBoard(window, table, found);
        return found;

        void Expect<T>(string what, T model, T shown) => Compare(found, what, model, shown);
    }

    private static void CompareSeat(PokerGameWindow window, TexasHoldem table, int chair, List<string> found)
    {
        var seat = window.GetPlayerObject(chair);
        var who = "chair " + chair;
        if (!table.players_chair_h.TryGetValue(chair, out var player))
        {
            Compare(found, who + " taken", false, seat.state is PokerPlayerState.SEATED or PokerPlayerState.SITOUT);
            Compare(found, who + " cards", 0, seat.CardObjects.Count);
            Compare(found, who + " time bar", false, seat.Timer.Node.Active);
            return;
        }
        who += " " + player.name;
        Compare(found, who + " look", player.state == PlayerState.SAT_OUT ? PokerPlayerState.SITOUT : PokerPlayerState.SEATED, seat.state);
        Compare(found, who + " name", player.name, seat.NameText.Text);
        Compare(found, who + " chips", player is { chips: 0, state: PlayerState.PLAYING }
            ? Localized.Get("game", "ALLIN")
            : Short(player.chips), seat.ChipsText.Text);
        if (player.state == PlayerState.PLAYING && player.chair != table.acting_idx)
            Compare(found, who + " time bar", false, seat.Timer.Node.Active);
        if (table.state == TableState.WINNINGS)
        {
            if (player.won > 0) Compare(found, who + " won", Short(player.won), seat.ActionImage.Active ? seat.ActionText.Text : "nothing");
            CompareCards(window, table, seat, player, who, found);
            return;
        }
        var paid = player.last_action is LastPlayerActionType.BET or LastPlayerActionType.CALL or LastPlayerActionType.RAISE
            or LastPlayerActionType.ALLIN;
        var acted = paid ? player.bet > 0 : player.last_action is not (null or LastPlayerActionType.NONE);
        Compare(found, who + " badge", acted, seat.ActionImage.Active);
        if (paid && acted)
            Compare(found, who + " bet", Short(player.bet), seat.ActionText.Text);
        CompareCards(window, table, seat, player, who, found);
    }

    private static void CompareCards(PokerGameWindow window, TexasHoldem table, PokerPlayerComponent seat,
        Player player, string who, List<string> found)
    {
        // At the end of a hand, whoever doesn't show throws the cards away.
        var isOver = table.state == TableState.WINNINGS
            && (!player.cards_shown || (player.mucked && player.id == Player.self.id));
        var held = player.folded || isOver || player.state == PlayerState.SAT_OUT ? 0 : player.cards.Count;
        Compare(found, who + " cards", held, seat.CardObjects.Count);
        for (var i = 0; i < held && i < seat.CardObjects.Count; i++)
        {
            var card = seat.CardObjects[i];
            Compare(found, $"{who} card {i}", Face(player.cards[i]), Face(card.Get<PlayingCard>()!.Card));
            var isOwn = player.id == Player.self.id;
            Node[] places = isOwn ? [seat.GetCardDisplay(i, table.iname!), seat.GetTablePositionInverse(i, table.iname!)]
                : [player.cards_shown ? seat.GetShownPosition(i, table.iname!) : seat.GetCardDisplay(i, table.iname!)];
            Compare(found, $"{who} card {i} in place", true, places.Any(place => Vector3.Distance(place.WorldPosition, card.WorldPosition) < Near));
            if (isOwn) Compare(found, $"{who} card {i} too large", false, card.Scale.X > 1.01f);
            Compare(found, $"{who} card {i} upright", true, Vector3.Transform(Vector3.UnitY, card.WorldRotation).Y > 0.9f);
        }
    }

    private static void CompareBoard(PokerGameWindow window, TexasHoldem table, List<string> found)
    {
        for (var i = 0; i < 5; i++)
        {
            var card = window.CardHandler.tableCards[i];
            Compare(found, $"board {i} seen", i < table.cards.Count, card.tr.Active);
            if (i >= table.cards.Count) continue;
            Compare(found, $"board {i}", table.cards[i], card.Picture.Card);
            Compare(found, $"board {i} in place", true,
                Vector3.Distance(window.CardHandler.tableCardPositions[i].WorldPosition, card.tr.WorldPosition) < Near);
            // A card that was turned over is drawn mirrored on its back, which reads the right way round.
            var across = Vector3.TransformNormal(Vector3.UnitX, card.tr.World).X;
            Compare(found, $"board {i} readable", true, across > 0 && Vector3.TransformNormal(Vector3.UnitY, card.tr.World).Y > 0);
        }
    }

    private static int Face(int card) => Math.Max(card, 0);

    private static string Short(double amount) => amount.MoneyFormat(true);

    private static void Compare<T>(List<string> found, string what, T model, T shown)
    {
        if (!Equals(model, shown)) found.Add($"{what}: {model} is shown as {shown}");
    }
}
