/*
 * Serves the lobby of each manager in the catalogue: lists of tables, details of one table,
 * joining and creating. What a guest follows is kept on the guest, in ListOf (a manager) and
 * DetailsOf (a table's instance). Openings and closings are sent to the followers at once, whereas
 * changes gather in a set that SayChanges empties every three seconds. The CHOOSE commands find a
 * table, by name or through AnyTable, and end in Join, as CREATE_GAME does after opening one.
 */
using core.runtime;
using house.accounts;
using house.net;
using house.runtime;
using house.table;

namespace house.desks;

/// <summary>The poker lobby: the list of tables and its changes, joining a table and opening one.</summary>
public sealed class LobbyDesk
{
    private const int SecondsBetweenUpdates = 3, MostOpenTables = 10;

    private readonly Casino casino;
    /// <summary>
    /// Tables changed since the last round of updates. Being a set, it holds a table once however
    /// often it changed, so a follower gets one message for it per round.
    /// </summary>
    private readonly HashSet<PokerTable> changed = [];

    private LobbyDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        On("SUBSCRIBE_GAME_LIST", SubscribeList);
        On("SUBSCRIBE_GAME_INFO", SubscribeDetails);
        On("GET_GAME_LEVEL", request =>
            request.Acknowledge(Levels.Level(request.Guest.Account, request.Manager), Levels.Progress(request.Guest.Account, request.Manager)));
        On("CHOOSE_GAME", request => Join(request, Table(request[0]), request[1]));
        // Without an argument any stakes will do; otherwise the first argument is the smallest big
        // blind the player accepts.
        On("CHOOSE_GAME_RANDOM", request => Join(request, AnyTable(request, table => request.Arguments.Count == 0 || table.Rules.BigBlind >= request.Amount(0))));
        On("CHOOSE_GAME_RANDOM_EXACT_MINBET", request => Join(request, AnyTable(request, table => table.Rules.BigBlind == request.Amount(0))));
        // The chosen table is also remembered in SeatAt, before Join answers the client.
        On("CHOOSE_GAME_RANDOM_BUY_IN", request => Join(request, request.Guest.SeatAt = AnyTable(request, _ => true)));
        On("CREATE_GAME", Create);
        foreach (var group in casino.Jackpots.Groups)
            reception.On(Jackpots.ManagerOf(group), "GET_JACKPOT", request => request.Guest.Send(casino.Jackpots.Message(group)));

        // Changes are watched from the moment a table opens, so this desk must exist before the
        // first table is opened; an earlier one would never get into the set.
        casino.Opened += table =>
        {
            foreach (var guest in Followers(table)) guest.Send(Wire.Json(table.Rules.Manager, "UPDATE_GAME_LIST_ITEM", new Record { ["action"] = "NEW", ["game_info"] = LobbyRows.Row(table) }));
            table.Changed += () => changed.Add(table);
        };
        casino.Closed += table =>
        {
            foreach (var guest in Followers(table)) guest.Send(Wire.Json(table.Rules.Manager, "UPDATE_GAME_LIST_ITEM", new Record { ["action"] = "DELETE", ["iname"] = table.Rules.Instance }));
        };
        casino.Scheduler.Every(SecondsBetweenUpdates, SayChanges);
        casino.Scheduler.Every(SecondsBetweenUpdates, casino.Jackpots.Grow);

        void On(string command, Action<Request> answer)
        {
            foreach (var manager in GameCatalogue.Managers) reception.On(manager, command, answer);
        }
    }

    /// <summary>
    /// The new desk needs no variable: the handlers it registers with the casino and the reception
    /// refer to it and keep it alive.
    /// </summary>
    public static void Open(Casino casino, Reception reception) => _ = new LobbyDesk(casino, reception);

    /// <summary>
    /// Those whose current list is the one this table belongs to. The guests are looked through
    /// afresh at each call, so ending a subscription takes effect with the next message.
    /// </summary>
    private IEnumerable<Guest> Followers(PokerTable table) => casino.Guests.Where(guest => guest.ListOf == table.Rules.Manager);

    private void SubscribeList(Request request)
    {
        var guest = request.Guest;
        // A new list ends the old one, and the details with it: the client has no row to put them in any more.
        guest.ListOf = guest.DetailsOf = null;
        if (!request.Flag(0))
        {
            request.Acknowledge(new Record { ["subscribed"] = "0" });
            return;
        }
        guest.ListOf = request.Manager;
        // The column names are sent once and the rows carry bare values, so LobbyRows.Row must
        // give the same columns in the same order for each table. With no tables there is no first
        // row, and the header is empty.
        var rows = casino.Tables.Values.Where(table => table.Rules.Manager == request.Manager).Select(LobbyRows.Row).ToList();
        request.Acknowledge(new Record
        {
            ["subscribed"] = "1",
            ["game_list_header"] = rows.FirstOrDefault()?.Keys ?? [],
            ["game_list"] = rows.Select(row => row.Select(column => column.Value)),
        });
    }

    /// <summary>
    /// The old subscription is cleared first, so a request that names an unknown table leaves the
    /// guest with no details rather than with those of the former table.
    /// </summary>
    private void SubscribeDetails(Request request)
    {
        request.Guest.DetailsOf = null;
        if (!request.Flag(0) || !casino.Tables.TryGetValue(request[1], out var table))
        {
            request.Acknowledge(new Record { ["subscribed"] = "0" });
            return;
        }
        request.Guest.DetailsOf = table.Rules.Instance;
        request.Acknowledge(new Record { ["subscribed"] = "1", ["game_info"] = Details(table) });
    }

    private Record Details(PokerTable table) => LobbyRows.Details(table, seat => casino.Picture(seat.Player));

    /// <summary>
    /// A guest who has this table's details open gets the full details in place of the list row.
    /// Tables that closed since they changed are passed over, as their followers have had the
    /// DELETE. Nothing called in the loop may mark a further table as changed, for adding to the
    /// set while it is enumerated throws.
    /// </summary>
    private void SayChanges()
    {
        foreach (var table in changed.Where(table => casino.Tables.ContainsKey(table.Rules.Instance)))
        {
            foreach (var guest in Followers(table))
            {
                var detailed = guest.DetailsOf == table.Rules.Instance;
                guest.Send(Wire.Json(table.Rules.Manager, detailed ? "UPDATE_GAME_INFO" : "UPDATE_GAME_LIST_ITEM",
                    new Record { ["action"] = "UPDATE", ["game_info"] = detailed ? Details(table) : LobbyRows.Row(table) }));
            }
        }
        changed.Clear();
    }

    private PokerTable Table(string name) => casino.Tables.GetValueOrDefault(name) ?? throw new Refusal("INAME");

    /// <summary>
    /// Picks a table for a player who named none. Private and friends-only tables are left out, as
    /// are full ones, those where the player already sits and those that object to the player. When
    /// nothing remains the refusal is CREATE.
    /// </summary>
    private PokerTable AnyTable(Request request, Func<PokerTable, bool> suits)
    {
        var player = request.Guest.Account;
        if (casino.Closing) throw new Refusal("SHUTDOWN");
        MindLimit(request.Guest);
        var offered = casino.Tables.Values.Where(table => table.Rules.Manager == request.Manager && table.Rules.Privacy == "public" && suits(table)).ToList();
        // BALANCE is said only when there are suitable tables and the player can afford none of
        // them. All is true for an empty list, hence the count: with no tables the answer must be
        // CREATE.
        if (offered.Count > 0 && offered.All(table => table.Rules.LeastBuyIn > player.Balance)) throw new Refusal("BALANCE");
        // The largest stakes that leave nine tenths of the balance at home, and there the liveliest table.
        return offered.Where(table => table.SeatOf(player) == null && table.Seats.Count() < table.Rules.Seats && table.Objection(player) == null)
            .OrderBy(table => table.Rules.UsualBuyIn <= player.Balance / 10 ? -table.Rules.BigBlind : table.Rules.BigBlind)
            .ThenByDescending(table => table.Seats.Count()).FirstOrDefault() ?? throw new Refusal("CREATE");
    }

    private static void MindLimit(Guest guest)
    {
        if (guest.Tables.Count >= MostOpenTables) throw new Refusal("GAMES_N_LIMIT");
    }

    /// <summary>
    /// Whoever has the table open or holds a seat at it may return even while the house closes, and
    /// needs no password. The creator is also let in without one, but not during closing. A
    /// friends-only table admits nobody beyond these. The guest's Tables are touched only after all
    /// refusals.
    /// </summary>
    private void Join(Request request, PokerTable table, string password = "")
    {
        var (guest, rules) = (request.Guest, table.Rules);
        var isThere = guest.Tables.Contains(table) || table.SeatOf(guest.Account) != null;
        if (casino.Closing && !isThere) throw new Refusal("SHUTDOWN");
        var invited = isThere || rules.Creator == guest.Account.Id;
        if (rules.Privacy == "private" && rules.Password != password && !invited) throw new Refusal("PWD");
        if (rules.Privacy == "friends_only" && !invited) throw new Refusal("PLAYERS_NOT_FRIENDS");
        guest.Tables.Add(table);
        guest.Send(Wire.Pipe(request.Manager, "CHOOSE_GAME_ACK", [.. LobbyRows.Joined(rules).Select(field => $"{field.Key}={field.Value}")]));
    }

    /// <summary>
    /// The limit is checked before anything is read, so a guest with ten tables can't open another.
    /// </summary>
    private void Create(Request request)
    {
        MindLimit(request.Guest);
        // A missing or unreadable number of seats becomes 0 and is refused below.
        var seats = Values.Integer(request["seats"]) ?? 0;
        var small = decimal.Parse(request["sb"], System.Globalization.CultureInfo.InvariantCulture);
        // Twice the small blind must be a whole number: 1.5 passes, as it gives 3, while 1.25
        // gives 2.5 and is refused. The && binds tighter than the ||, so the last test concerns
        // only private tables, which need a password.
        if (casino.Closing || seats < 2 || small < 1 || small * 2 % 1 != 0 || request["privacy_level"] == "private" && request["pwd"] == "") throw new Refusal("CREATE");
        var table = casino.Open(new TableRules
        {
            Number = 0,
            Manager = request.Manager,
            Name = request["ename"],
            Seats = seats,
            SmallBlind = small,
            NormalTime = Values.Integer(request["normT"]) ?? 16,
            Privacy = request["privacy_level"],
            Password = request["pwd"],
            Creator = request.Guest.Account.Id,
            LeastEfficiency = Values.Integer(request["sl_ef"]),
            LeastRounds = Values.Integer(request["sl_rn"]),
            OnePerAddress = request["ip_restrict"] == "1",
        });
        Join(request, table, table.Rules.Password);
    }
}
