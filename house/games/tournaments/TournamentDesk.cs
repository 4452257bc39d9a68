/*
 * Answers the lobby's requests about poker tournaments and keeps the guests who look at them up to
 * date. The constructor ties handlers to the reception, the programme and the scheduler; from then
 * on everything runs through these. A tournament that changes is only noted in a set, which a
 * timer empties every two seconds by sending its present state. Who hears of it depends on two
 * marks on each guest, ListOf and DetailsOf, which the subscribing requests set and clear.
 */
using core.state;
using house.games.tournaments.casino;

namespace house.games.tournaments;

/// <summary>
/// The lobby of the poker tournaments: their list and details, registering, and the way to their tables.
/// </summary>
public sealed class TournamentDesk
{
    private const string Lobby = GameManager.TOURNAMENT;
    private const int SecondsBetweenUpdates = 2;

    public static readonly (string Name, string Manager)[] Games = [("Sit & Go", Lobby + "_sitngo"), ("Tournaments", Lobby + "_sched")];

    private readonly Casino casino;
    private readonly Programme programme;
    /// <summary>
    /// A set, so several changes between two rounds of sending go out as one update, built from the
    /// state at that moment.
    /// </summary>
    private readonly HashSet<Tournament> changed = [];
    private readonly PasswordTries tries;

    private TournamentDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        programme = casino.Tournaments;
        tries = new PasswordTries(casino);
        reception.On(Lobby, "SUBSCRIBE_TOURNAMENT_LIST", SubscribeList);
        reception.On(Lobby, "SUBSCRIBE_OR_GET_COMPLETED_TOURNAMENT_INFO", request => SubscribeDetails(request, request[0]));
        reception.On(Lobby, "SUBSCRIBE_TOURNAMENT_INFO", ChangeDetails);
        On("REGISTER", Register);
        // The guest who asked gets the new state at once instead of waiting up to two seconds for
        // the timer; registering does the same.
        On("UNREGISTER", (request, tournament) =>
        {
            tournament.Unregister(request.Player);
            request.Acknowledge();
            SendUpdate(request.Guest, tournament);
        });
        On("LIST_REGISTERED_PLAYERS", (request, tournament) =>
        {
            var players = tournament.Players.Select(player => TournamentRecords.Player(casino, player));
            request.Acknowledge(new Record { ["registered_players"] = players });
        });
        On("CHOOSE_GAME", Join);
        programme.Announced += OnAnnounced;
        programme.Dropped += OnDropped;
        // Comes after the handlers above are attached, so that tournaments announced while the
        // programme opens reach the lobby too.
        casino.Started += () =>
        {
            programme.Open(TournamentList.All);
            programme.CatchUp(TournamentList.Evening);
        };
        casino.Scheduler.Every(SecondsBetweenUpdates, SendChanges);
        // Until it begins, a tournament's start is worked out from the uptime and the computer's
        // date. Setting that date moves the start shown without raising Changed, so the waiting
        // ones are noted here by hand.
        casino.Scheduler.DateSet += () => changed.UnionWith(programme.All.Where(tournament => tournament.IsWaiting));

        // For commands addressed to one tournament: its name is the request's manager, and a name
        // the programme no longer finds is refused with STATE before the handler runs.
        void On(string command, Action<Request, Tournament> answer) =>
            reception.OnInstance(command, IsTournament,
            request => answer(request, programme.Find(request.Manager) ?? throw new Refusal("STATE")));
    }

    /// <summary>
    /// Nobody needs to hold the desk: the handlers it has registered keep it alive.
    /// </summary>
    public static void Open(Casino casino, Reception reception)
    {
        _ = new TournamentDesk(casino, reception);
        TournamentCommands.Add(casino, reception, new CasinoTournamentDesk(casino, reception));
    }

    /// <summary>
    /// Path ends with a slash and is 34 characters long, so in a tournament's name the last slash
    /// is at index 33. A table's name has a fifth part and thus a later slash, which rules it out.
    /// </summary>
    private static bool IsTournament(string name) =>
        name.StartsWith(Tournament.Path, StringComparison.Ordinal) && name.LastIndexOf('/') < Tournament.Path.Length;

    /// <summary>
    /// The order of the cases matters. A completed tournament moves to the other list even for a
    /// guest who has its details open; otherwise open details win over the list, as a guest can
    /// have both marks.
    /// </summary>
    private static void SendUpdate(Guest guest, Tournament tournament)
    {
        if (tournament.Phase == Phase.Completed)
            guest.Send(Wire.Json(Lobby, "NEW_COMPLETED_TOURNAMENT_LIST_ITEM", TournamentRecords.Details(tournament, guest.Account)));
        else if (guest.DetailsOf == tournament.Name)
            guest.Send(Wire.Json(Lobby, "UPDATE_TOURNAMENT_INFO", new Record { ["info"] = TournamentRecords.Details(tournament, guest.Account) }));
        else guest.Send(Wire.Json(Lobby, "UPDATE_TOURNAMENT_LIST_ITEM", Change("UPDATE", tournament, guest)));
    }

    private static Record Change(string action, Tournament tournament, Guest guest) =>
        new() { ["action"] = action, ["info"] = TournamentRecords.Row(tournament, guest.Account) };

    private void OnAnnounced(Tournament tournament)
    {
        SendToList(guest => Change("NEW", tournament, guest));
        tournament.Changed += () => changed.Add(tournament);
    }

    // Its last change goes first: an update that came later would put it back into a client's list.
    private void OnDropped(Tournament tournament)
    {
        SendChanges();
        SendToList(_ => new Record { ["action"] = "DELETE", ["iname"] = tournament.Name });
    }

    private void SendToList(Func<Guest, Record> change)
    {
        // The record is made anew for each guest, because a row depends on the account that sees
        // it.
        foreach (var guest in casino.Guests.Where(guest => guest.ListOf == Lobby))
            guest.Send(Wire.Json(Lobby, "UPDATE_TOURNAMENT_LIST_ITEM", change(guest)));
    }

    private void SendChanges()
    {
        foreach (var tournament in changed)
            foreach (var guest in casino.Guests.Where(guest => guest.ListOf == Lobby || guest.DetailsOf == tournament.Name))
                SendUpdate(guest, tournament);
        changed.Clear();
    }

    private void SubscribeList(Request request)
    {
        var guest = request.Guest;
        if (!request.Flag(0))
        {
            // Clears only this lobby's mark, so a late request can't end a subscription to another
            // list.
            if (guest.ListOf == Lobby) guest.ListOf = null;
            request.Acknowledge(new Record { ["subscribed"] = "0" });
            return;
        }
        guest.ListOf = Lobby;
        // Going back to the list closes the details; if the mark stayed, SendUpdate would go on
        // sending that tournament as details and not as a row.
        guest.DetailsOf = null;
        // A tournament that is over without having been completed is in neither list.
        request.Acknowledge(new Record
        {
            ["subscribed"] = "1",
            ["tournament_list"] = Rows(tournament => !tournament.IsOver),
            ["completed_tournament_list"] = Rows(tournament => tournament.Phase == Phase.Completed),
        });

        IEnumerable<Record> Rows(Func<Tournament, bool> listed) =>
            programme.All.Where(listed).Select(tournament => TournamentRecords.Row(tournament, guest.Account));
    }

    private void ChangeDetails(Request request)
    {
        if (request.Flag(0))
        {
            SubscribeDetails(request, request[1]);
            return;
        }
        // If the guest has opened another tournament meanwhile, its mark stays.
        if (request.Guest.DetailsOf == request[1]) request.Guest.DetailsOf = null;
        request.Acknowledge(new Record { ["subscribed"] = "0", ["iname"] = request[1] });
    }

    /// <summary>
    /// Serves two requests that carry the name in different places. An unknown name is rejected and
    /// leaves the guest's earlier mark as it was.
    /// </summary>
    private void SubscribeDetails(Request request, string name)
    {
        var guest = request.Guest;
        if (programme.Find(name) is not { } tournament)
        {
            guest.Send(Wire.Pipe(Lobby, "GET_TOURNAMENT_INFO_REJ", "INAME"));
            return;
        }
        guest.DetailsOf = name;
        var details = TournamentRecords.Details(tournament, guest.Account);
        // The phase decides which answer is sent, not the request that asked: a tournament may
        // have ended since the client last heard of it.
        guest.Send(tournament.Phase == Phase.Completed
            ? Wire.Json(Lobby, "GET_COMPLETED_TOURNAMENT_INFO_ACK", details)
            : Wire.Json(Lobby, "SUBSCRIBE_TOURNAMENT_INFO_ACK", new Record { ["subscribed"] = "1", ["iname"] = name, ["info"] = details }));
    }

    private void Register(Request request, Tournament tournament)
    {
        // Must come before Register, which collects the fee and doesn't look at the password.
        if (tournament.Plan.Password is not "" and var password) tries.Check(tournament.Name, request[0], password, "PASSWORD");
        tournament.Register(request.Player);
        request.Acknowledge();
        SendUpdate(request.Guest, tournament);
        // Last, so that whatever the programme does with a new entry follows the player's own
        // confirmation.
        programme.OnRegistered(tournament, request.Player);
    }

    private void Join(Request request, Tournament tournament)
    {
        // A table may have closed since the player was told of it, and the player have been moved.
        var table = tournament.Seating.Find(request[0]) ?? tournament.Seating.TableOf(request.Player) ?? throw new Refusal("INAME");
        // Whoever has the table open already or holds a seat there is not opening a new game, so
        // the casino's objection to one doesn't apply.
        var belongs = request.Guest.Games.Contains(table) || table.SeatOf(request.Player) != null;
        if (!belongs && casino.ObjectionToNewGame(request.Guest) is { } reason) throw new Refusal(reason);
        Casino.Join(request.Guest, table, tournament.Name);
    }
}
