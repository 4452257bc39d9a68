using house.net;
using house.runtime;
using house.table;

namespace house.desks;

/// <summary>What players do at a poker table.</summary>
public static class TableDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("ATTACH_VIEW", Attach);
        On("CHAT_ENABLE", (request, _) => request.Acknowledge(request[0]));
        On("CHAT", (request, table) => Joined(request, table).Chat(request.Guest.Account, request[0]));
        On("CHOOSE_CHAIR", (request, table) => table.OfferBuyIn(Joined(request, table).TakeChair(request.Guest.Account, request.Integer(0))));
        On("BUY_IN", BuyIn);
        On("REBUY", (request, table) => table.Rebuy(request.Guest.Account, request.Amount(0)));
        On("SIT_IN", (request, table) => table.SitIn(request.Guest.Account));
        On("SIT_OUT", (request, table) => table.SitOut(request.Guest.Account));
        On("SIT_OUT_NEXT_ROUND", (request, table) => table.SitOutNext(request.Guest.Account, request[0] == "Y"));
        On("SIT_IN_NEXT_BIG_BLIND", (request, table) => table.WaitForBigBlind(request.Guest.Account, request[0] == "Y"));
        On("IM_BACK", (request, table) => table.ImBack(request.Guest.Account));
        On("LEAVE_CHAIR", (request, table) => table.LeaveChair(request.Guest.Account));
        On("QUIT_GAME", (request, table) =>
        {
            request.Acknowledge();
            casino.Quit(request.Guest, table);
        });
        On("OWNER_KICK_PLAYER", (request, table) => table.Kick(request.Guest.Account, request.Integer(0), request.Integer(1)));
        On("SET_ANIM_DONE", (request, table) => table.Seen(request.Guest.Account, request.Arguments.Count > 0 ? request.Integer(0) : null));
        On("SET_DONE", (request, table) => table.Done(request.Guest.Account));
        On("BET", (request, table) => Act(request, table, () => table.Bet(request.Guest.Account, request.Amount(0))));
        On("FOLD", (request, table) => Act(request, table, () => table.Fold(request.Guest.Account)));
        On("SMALL_BLIND_A", Answer(QuestionKind.SmallBlind));
        On("BIG_BLIND_A", Answer(QuestionKind.BigBlind));
        On("MISSED_AND_NEW_PLAYER_BLIND_A", Answer(QuestionKind.MissedBlind));
        On("SHOW_A", Answer(QuestionKind.Show));

        void On(string command, Action<Request, PokerTable> answer) =>
            reception.OnTable(command, request => answer(request, casino.Tables[request.Manager]));
    }

    private static Action<Request, PokerTable> Answer(QuestionKind kind) =>
        (request, table) => table.Reply(request.Guest.Account, kind, request[0] == "Y");

    private static void Act(Request request, PokerTable table, Action act)
    {
        try
        {
            act();
        }
        catch (Refusal refusal)
        {
            request.Reject(refusal.Fields);
            table.AskAgain(request.Guest.Account);
        }
    }

    // The way to a table leads through the lobby, which asks for the password.
    private static PokerTable Joined(Request request, PokerTable table) =>
        request.Guest.Tables.Contains(table) ? table : throw new Refusal("INAME");

    private static void Attach(Request request, PokerTable table)
    {
        var guest = request.Guest;
        Joined(request, table).Attach(guest);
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
            guest.Send(Wire.Pipe(table.Rules.Instance, "CHOOSE_CHAIR_REJ", refusal.Fields));
        }
    }

    private static void BuyIn(Request request, PokerTable table)
    {
        var player = request.Guest.Account;
        try
        {
            table.BuyIn(player, request.Amount(0));
        }
        catch (Refusal refusal)
        {
            request.Reject(refusal.Fields);
            if (table.SeatOf(player) is { State: SeatState.SatOut } seat) table.OfferBuyIn(seat);
        }
    }
}
