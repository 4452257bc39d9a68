using core.messages.poker.tournaments;
using core.models.poker;

namespace core.messages.poker;

/// <summary>
/// Follows what the server says about poker: cash and tournament tables, and the lobby's list of tables.
/// </summary>
public static class MsgTexasHoldem
{
    private const string Registered = "CA_MSG_REGISTER_ACK";

    private static readonly CommandTable Commands = new(
        Joining.Commands.Table, Seating.Commands.Table, BuyIn.Commands.Table, Snapshot.Commands.Table, HandStart.Commands.Table,
        Dealing.Commands.Table,
        Turn.Commands.Table, Betting.Commands.Table, Pots.Commands.Table, Showdown.Commands.Table, Winnings.Commands.Table, TableTalk.Commands.Table,
        LobbyList.Commands.Table, TournamentClock.Commands.Table, TournamentPlayers.Commands.Table, PlayerExtras.Commands.Table);

    /// <param name="mgr">The manager behind the message's sender; another name than
    /// the sender's own means that a table speaks.</param>
    public static void process(API api, InboundMessage msg, string mgr)
    {
        // A registration is confirmed by the tournament itself, but belongs to the list of tournaments.
        if (msg.command == Registered) MsgTexasHoldemTour.process(api, msg);
        // A table may answer by itself that it is open again, where the server thinks that it has been all the time.
        else if (mgr != msg.manager && GameManager.getGameCoreByIname(msg.manager) is not TexasHoldem && !Joining.Commands.Contains(msg.command))
            msg.Dropped("is for a table that isn't open");
        else Commands.Run(api, msg);
    }
}
