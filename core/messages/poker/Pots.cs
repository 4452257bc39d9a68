using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The chips in the middle of the table.</summary>
internal static class Pots
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_POTS", JSON, Gathered },
        { "CA_MSG_POTS_SUM", DELIMITED, Sum },
    };

    public static void Read(TexasHoldem table, Record data)
    {
        table.pots.Clear();
        table.rakes.Clear();
        foreach (var pot in data.Records("pots"))
        {
            table.pots.Add(pot.Number("amount", 0));
            table.rakes.Add(pot.Number("rake", 0));
        }
    }

    // A betting round is over: its bets go into the pots.
    private static void Gathered(InboundMessage message, TexasHoldem table)
    {
        Read(table, message.Json);
        table.controlpanel.pot_sum = table.pot_sum;
        table.clearBets();
        table.onPotsChange();
        table.onSummary();
    }

    private static void Sum(InboundMessage message, TexasHoldem table)
    {
        (table.controlpanel.pot_sum, table.rake_sum) = (message.Amount(2), message.Amount(3));
        if (table.IsSelfInHand()) table.onPotsChange();
        table.onSummary();
    }
}
