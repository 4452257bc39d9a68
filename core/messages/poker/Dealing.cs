using core.models.players;
using core.models.poker;
using core.runtime.utils;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The cards in the players' hands and on the board.</summary>
internal static class Dealing
{
    private const int FirstCard = 3;

    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_PLAYERS_CARDS", JSON, PlayersCards },
        { "CA_MSG_DEAL_FLOP", DELIMITED, Flop },
        { "CA_MSG_DEAL_TURN", DELIMITED, (message, table) => Street(message, table, "DEAL_TURN", table.onDealTurn) },
        { "CA_MSG_DEAL_RIVER", DELIMITED, (message, table) => Street(message, table, "DEAL_RIVER", table.onDealRiver) },
    };

    private static void PlayersCards(InboundMessage message, TexasHoldem table)
    {
        foreach (var (record, player) in message.Seats("players", table))
        {
            player.cards.Clear();
            player.cards.AddRange(record.Cards("cards"));
            if (player.id == Player.self.id) table.onSelfCardsChange();
        }
        table.onDeal();
    }

    private static void Flop(InboundMessage message, TexasHoldem table)
    {
        for (var item = FirstCard; item < FirstCard + 3; item++)
            table.cards.Add(Reading.Hex(message.Text(item)));
        table.Log("", "DEAL_FLOP", ("cards", StringUtils.cardsToStr(table.cards)));
        Dealt(table, table.onDealFlop);
    }

    private static void Street(InboundMessage message, TexasHoldem table, string name, Action announce)
    {
        var card = Reading.Hex(message.Text(FirstCard));
        table.cards.Add(card);
        table.Log("", name, ("cards", HandRank.getColorValue(card)));
        Dealt(table, announce);
    }

    private static void Dealt(TexasHoldem table, Action announce)
    {
        table.EmptyPanel();
        announce();
        table.onNewBidRound();
    }
}
