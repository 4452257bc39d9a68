using core.api;
using core.models.poker;
using core.net;
using core.state;

namespace core.messages.poker;

/// <summary>Follows what the server says about poker: cash and tournament tables, and the lobby's list of tables.</summary>
public static class MsgTexasHoldem
{
    private const string Registered = "CA_MSG_REGISTER_ACK";

    private static readonly PokerCommands Commands = new(
        Joining.Commands, Seating.Commands, BuyIn.Commands, Snapshot.Commands, HandStart.Commands, Dealing.Commands, Turn.Commands, Betting.Commands,
        Pots.Commands, Showdown.Commands, Winnings.Commands, TableTalk.Commands, LobbyList.Commands, TournamentClock.Commands,
        TournamentPlayers.Commands, PlayerExtras.Commands);

    /// <param name="mgr">The manager behind the message's sender; another name than the sender's own means that a table speaks.</param>
    public static void process(API api, InboundMessage msg, string mgr)
    {
        // A registration is confirmed by the tournament itself, but belongs to the list of tournaments.
        if (msg.command == Registered)
        {
            MsgTexasHoldemTour.process(api, msg);
            return;
        }
        var message = new PokerMessage(api, msg);
        TexasHoldem? table = null;
        if (mgr != message.Sender)
        {
            table = GameManager.getGameCoreByIname(message.Sender) as TexasHoldem;
            if (table == null)
            {
                message.Dropped("is for a table that isn't open");
                return;
            }
        }
        Commands.Run(message, table);
    }
}
