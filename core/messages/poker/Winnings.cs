/*
 * Handles the three messages that settle a poker round's money. The two winning messages log the
 * round's end, empty the panel and hand over to PayOut, which credits each seated winner and
 * gathers the winning cards and the rake on the table. Only afterwards is onWinnings raised, so
 * its listeners find the totals in place. A returned bet takes its own short path and touches no
 * pot.
 */
using System.Globalization;
using core.models.players;
using core.models.poker;
using core.runtime.utils;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Who gets what from the pots.</summary>
internal static class Winnings
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_WINNINGS", JSON, SeveralPlayers },
        { "CA_MSG_ONE_WINS_ALL", JSON, LastPlayer },
        { "CA_MSG_MONEY_BACK", DELIMITED, MoneyBack },
    };

    private static void SeveralPlayers(InboundMessage message, TexasHoldem table)
    {
        table.Log("", "END_ROUND", ("round_id", table.round_id ?? ""));
        table.EmptyPanel();
        // A player who wins from two pots is in the list twice, which does no harm here, as the
        // same value is set again.
        foreach (var winner in PayOut(message, table)) winner.last_action = LastPlayerActionType.WIN;
        table.onWinnings(false);
    }

    private static void LastPlayer(InboundMessage message, TexasHoldem table)
    {
        table.Log(table.round_id ?? "", "END_ROUND", ("round_id", table.round_id ?? ""));
        table.EmptyPanel(whenFolded: true);
        PayOut(message, table);
        table.onWinnings(true);
    }

    private static List<Player> PayOut(InboundMessage message, TexasHoldem table)
    {
        var winners = new List<Player>();
        var rakes = 0.0;
        foreach (var pot in message.Json.Records("pots"))
        {
            rakes += pot.Number("rake", 0);
            var place = 0;
            foreach (var share in pot.Records("winners"))
            {
                place++;
                // A winner who has left must not keep the others from theirs.
                if (table.PlayerAt(share["chair"], message) is not { } player) continue;
                var amount = share.Number("amount", 0);
                player.won += amount;
                // The list is still empty only for the first winner found at the table, so that
                // player's hand gives the name for the whole round, however many pots follow.
                if (winners.Count == 0) NameWinningHand(table, player);
                winners.Add(player);
                Log(table, player, amount, place);
                foreach (var card in player.best_hand)
                    if (table.winning_cards_indexOf(card) < 0) table.winning_cards.Add(card);
            }
        }
        // Replaces the former sum with that of this message's pots: rakes of 1.5 and 0.5 give 2.
        table.rake_sum = rakes;
        return winners;
    }

    private static void NameWinningHand(TexasHoldem table, Player winner)
    {
        // With no cards on the table there is no hand to name, and onSummary isn't raised either.
        if (table.cards.Count == 0) return;
        // Cards that were not shown come with rank 0, which would read as a high card.
        if (winner.best_hand_rank != 0) table.winning_hand = winner.HandName();
        table.onSummary();
    }

    private static void Log(TexasHoldem table, Player player, double amount, int place)
    {
        string money = Money.format(amount), position = place.ToString(CultureInfo.InvariantCulture);
        if (player.best_hand.Count > 0 && table.cards.Count > 0)
            table.Log(player.name, "WINS_WITH", ("name", player.name), ("value", money), ("pot_n", position),
                ("hand", player.HandName()), ("cards", StringUtils.cardsToStr(player.best_hand)));
        else
            table.Log(player.name, "WINS", ("name", player.name), ("value", money), ("pot_n", position));
    }

    private static void MoneyBack(InboundMessage message, TexasHoldem table, Player player)
    {
        // Field 4 is the sum returned, field 5 the player's new stack. The stack is therefore set,
        // not added to, while the bet is lowered by the sum and stops at 0: a bet of 50 with 30
        // returned leaves 20.
        var (amount, chips) = (message.Amount(4), message.Amount(5));
        player.chips = chips;
        player.bet = Math.Max(0, player.bet - amount);
        table.Log(message.Text(3), "MONEY_BACK", ("name", message.Text(3)), ("value", Money.formatStr(message.Text(4))));
        table.onMoneyBack(player.chair, amount);
    }
}
