namespace house.people.history;

/// <summary>
/// Shows VIPs their own history, the running visit included. A client asks for each list only once, so it is
/// sent those again that grow afterwards.
/// </summary>
public sealed class HistoryDesk
{
    private const string Manager = "history", AllVisits = "";

    private readonly Casino casino;
    private readonly HistoryBook book;

    // The lists that each client holds, by the id they were asked for with. A client
    // keeps them through a lost connection.
    private readonly HashSet<(Account Player, string Id)> held = [];

    private HistoryDesk(Casino casino)
    {
        this.casino = casino;
        book = new HistoryBook(casino);
        book.Grown += SendAgain;
        casino.LoggedOut += player => held.RemoveWhere(list => list.Player == player);
    }

    public static void Open(Casino casino, Reception reception)
    {
        var desk = new HistoryDesk(casino);
        reception.On(Manager, "LIST_LOGIN_SESSIONS", desk.ListVisits);
        reception.On(Manager, "LIST_GAME_SESSIONS", request => desk.List(request, desk.SendSittings));
        reception.On(Manager, "LIST_GAME_ROUNDS", request => desk.List(request, desk.SendRounds));
        reception.On(Manager, "GET_GAME_ROUND", desk.ShowRound);
    }

    private void ListVisits(Request request)
    {
        // The client waits for no refusal here, but understands one.
        if (!request.Player.IsVip(casino.Now))
        {
            request.Guest.Send(Wire.Pipe(Manager, "LIST_LOGIN_SESSIONS_REJ", "SUBSCRIPTION_EXPIRED"));
            return;
        }
        book.Update(request.Player);
        held.Add((request.Player, AllVisits));
        SendVisits(request.Guest);
    }

    private void List(Request request, Action<Guest, string> send)
    {
        RequireVip(request);
        // What never was can't grow.
        if (book.Of(request.Player).Has(request[0])) held.Add((request.Player, request[0]));
        send(request.Guest, request[0]);
    }

    private void ShowRound(Request request)
    {
        RequireVip(request);
        var round = book.Of(request.Player).Round(request[0]) ?? throw new Refusal("ID");
        request.Acknowledge(round.Id, Convert.ToBase64String(round.Document));
    }

    private void RequireVip(Request request)
    {
        if (!request.Player.IsVip(casino.Now)) throw new Refusal("SUBSCRIPTION_EXPIRED");
    }

    private void SendAgain(Account player, Sitting? sitting)
    {
        if (casino.GuestOf(player) is not { } guest || !player.IsVip(casino.Now)) return;
        if (held.Contains((player, AllVisits))) SendVisits(guest);
        if (sitting == null) return;
        if (held.Contains((player, sitting.VisitId))) SendSittings(guest, sitting.VisitId);
        if (held.Contains((player, sitting.Id))) SendRounds(guest, sitting.Id);
    }

    private void SendVisits(Guest guest) => guest.Send(Wire.Json(Manager, "LIST_LOGIN_SESSIONS_ACK", new Record
    {
        ["login_sessions"] = book.Of(guest.Account).Visits.Select(visit => new Record
        {
            ["id"] = visit.Id,
            ["start_date"] = Wire.Text(visit.Start),
            ["end_date"] = Wire.Text(visit.End),
            ["start_main_balance"] = Wire.Text(visit.StartBalance),
            ["end_main_balance"] = Wire.Text(visit.EndBalance),
            // Only this computer can reach the house.
            ["platform"] = "desktop",
            ["ip_address"] = visit.Address,
        }),
    }));

    private void SendSittings(Guest guest, string visitId) => guest.Send(Wire.Json(Manager, "LIST_GAME_SESSIONS_ACK", new Record
    {
        ["login_session_id"] = visitId,
        ["game_sessions"] = book.Of(guest.Account).SittingsOf(visitId).Select(sitting => new Record
        {
            ["id"] = sitting.Id,
            ["start_date"] = Wire.Text(sitting.Start),
            ["end_date"] = Wire.Text(sitting.End),
            ["ename"] = sitting.Name,
            ["gname"] = sitting.Manager,
            ["privacy_level"] = sitting.Privacy,
            ["seats_n"] = Wire.Text(sitting.Seats),
        }),
    }));

    private void SendRounds(Guest guest, string sittingId) => guest.Send(Wire.Json(Manager, "LIST_GAME_ROUNDS_ACK", new Record
    {
        ["game_session_id"] = sittingId,
        ["game_rounds"] = book.Of(guest.Account).RoundsOf(sittingId).Select(round => new Record
        {
            ["id"] = round.Id,
            ["round_id"] = Wire.Text(round.Number),
            ["start_date"] = Wire.Text(round.Start),
            ["end_date"] = Wire.Text(round.End),
            ["start_chips"] = Wire.Text(round.StartChips),
            ["bet"] = Wire.Text(round.Bet),
            ["won"] = Wire.Text(round.Won),
        }),
    }));
}
