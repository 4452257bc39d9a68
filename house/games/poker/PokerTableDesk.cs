using house.games.poker.hands;

namespace house.games.poker;

/// <summary>What players do at a poker table.</summary>
public static class PokerTableDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("ATTACH_VIEW", Attach);
        On("SIT_OUT_NEXT_ROUND", (request, table) => table.SitOutNext(request.Player, request[0] == "Y"));
        On("SIT_IN_NEXT_BIG_BLIND", (request, table) => table.WaitForBigBlind(request.Player, request[0] == "Y"));
        On("IM_BACK", (request, table) => table.ImBack(request.Player));
        On("OWNER_KICK_PLAYER", (request, table) => table.Kick(request.Player, request.Integer(0), request.Integer(1)));
        On("BET", (request, table) => Act(request, table, () => table.Bet(request.Player, request.Amount(0))));
        On("FOLD", (request, table) => Act(request, table, () => table.Fold(request.Player)));
        On("SMALL_BLIND_A", Answer(QuestionKind.SmallBlind));
        On("BIG_BLIND_A", Answer(QuestionKind.BigBlind));
        On("MISSED_AND_NEW_PLAYER_BLIND_A", Answer(QuestionKind.MissedBlind));
        On("SHOW_A", Answer(QuestionKind.Show));
        casino.Ledger.VipChanged += player =>
        {
            foreach (var table in casino.Games.Values.OfType<PokerTable>())
                if (table.SeatOf(player) is { } seat) table.Audience.Broadcast(Snapshot.Subscriptions(table, [seat]));
        };

        void On(string command, Action<Request, PokerTable> answer) => reception.OnGame(command, answer);
    }

    private static Action<Request, PokerTable> Answer(QuestionKind kind) =>
        (request, table) => table.Reply(request.Player, kind, request[0] == "Y");

    private static void Act(Request request, PokerTable table, Action act)
    {
        try
        {
            act();
        }
        catch (Refusal refusal)
        {
            request.Reject(refusal.Fields);
            table.AskAgain(request.Player);
        }
    }

    private static void Attach(Request request, PokerTable table)
    {
        var guest = request.Guest;
        GameDesk.Joined(request, table).Attach(guest);
        if (guest.SeatAt != table) return;
        // Who asked for any seat gets one as soon as the client can show it.
        guest.SeatAt = null;
        try
        {
            table.TakeChair(guest.Account, -1);
            table.BuyIn(guest.Account, Math.Min(table.Rules.UsualBuyIn, guest.Account.Balance));
        }
        catch (Refusal refusal)
        {
            // Somebody was quicker; the player watches instead, and hears why.
            guest.Send(Wire.Pipe(table.Instance, "CHOOSE_CHAIR_REJ", refusal.Fields));
        }
    }
}
