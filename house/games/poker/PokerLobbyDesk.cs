using System.Globalization;
using System.Text;
using house.bots;

namespace house.games.poker;

/// <summary>The poker lobby: the list of tables and its changes, joining a table and opening one.</summary>
public sealed class PokerLobbyDesk
{
    private const int SecondsBetweenUpdates = 3, LongestName = 40;

    public static readonly (string Name, string Manager)[] Games = [("Hold'em", TableRules.Holdem), ("Omaha", TableRules.Omaha)];

    private readonly Casino casino;
    private readonly HashSet<PokerTable> changed = [];
    private readonly PasswordTries tries;

    private PokerLobbyDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        tries = new PasswordTries(casino);
        On("SUBSCRIBE_GAME_LIST", SubscribeList);
        On("SUBSCRIBE_GAME_INFO", SubscribeDetails);
        On("CHOOSE_GAME", request => Join(request, Table(request[0]), request[1]));
        On("CHOOSE_GAME_RANDOM", request =>
            Join(request, AnyTable(request, table => request.Arguments.Count == 0 || table.Rules.BigBlind >= request.Amount(0))));
        On("CHOOSE_GAME_RANDOM_EXACT_MINBET", request => Join(request, AnyTable(request, table => table.Rules.BigBlind == request.Amount(0))));
        On("CHOOSE_GAME_RANDOM_BUY_IN", request =>
        {
            var table = AnyTable(request, _ => true);
            request.Guest.SeatAt = table;
            Join(request, table);
        });
        On("CREATE_GAME", Create);
        casino.Opened += game =>
        {
            if (game is not PokerTable { Tournament: null } table) return;
            SendToFollowers(table, new Record { ["action"] = "NEW", ["game_info"] = LobbyRows.Row(table) });
            table.Changed += () => changed.Add(table);
        };
        casino.Closed += game =>
        {
            if (game is PokerTable { Tournament: null } table)
                SendToFollowers(table, new Record { ["action"] = "DELETE", ["iname"] = table.Instance });
        };
        casino.Started += () =>
        {
            foreach (var rules in TableList.Holdem.Concat(TableList.Omaha))
                casino.Open(new PokerTable(casino, rules));
            _ = new PokerBots(casino);
        };
        casino.Scheduler.Every(SecondsBetweenUpdates, SendChanges);

        void On(string command, Action<Request> answer)
        {
            foreach (var (_, manager) in Games) reception.On(manager, command, answer);
        }
    }

    private IEnumerable<PokerTable> Tables =>
        casino.Games.Values.OfType<PokerTable>().Where(table => table.Tournament == null);

    public static void Open(Casino casino, Reception reception)
    {
        _ = new PokerLobbyDesk(casino, reception);
        PokerTableDesk.Open(casino, reception);
    }

    private void SendToFollowers(PokerTable table, Record change)
    {
        foreach (var guest in Followers(table))
            guest.Send(Wire.Json(table.Manager, "UPDATE_GAME_LIST_ITEM", change));
    }

    private IEnumerable<Guest> Followers(PokerTable table) =>
        casino.Guests.Where(guest => guest.ListOf == table.Rules.Manager);

    private void SubscribeList(Request request)
    {
        var guest = request.Guest;
        // A new list ends the old one, and the details with it: the client has no row
        // to put them in any more.
        guest.ListOf = guest.DetailsOf = null;
        if (!request.Flag(0))
        {
            request.Acknowledge(new Record { ["subscribed"] = "0" });
            return;
        }
        guest.ListOf = request.Manager;
        var rows = Tables.Where(table => table.Rules.Manager == request.Manager).Select(LobbyRows.Row).ToList();
        request.Acknowledge(new Record
        {
            ["subscribed"] = "1",
            ["game_list_header"] = rows.FirstOrDefault()?.Keys ?? [],
            ["game_list"] = rows.Select(row => row.Select(column => column.Value)),
        });
    }

    private void SubscribeDetails(Request request)
    {
        request.Guest.DetailsOf = null;
        if (!request.Flag(0) || Find(request[1]) is not { } table)
        {
            request.Acknowledge(new Record { ["subscribed"] = "0" });
            return;
        }
        request.Guest.DetailsOf = table.Instance;
        request.Acknowledge(new Record { ["subscribed"] = "1", ["game_info"] = LobbyRows.Details(table) });
    }

    private void SendChanges()
    {
        foreach (var table in changed.Where(table => casino.Games.ContainsKey(table.Instance)))
        {
            foreach (var guest in Followers(table))
            {
                var detailed = guest.DetailsOf == table.Instance;
                guest.Send(Wire.Json(table.Rules.Manager, detailed ? "UPDATE_GAME_INFO" : "UPDATE_GAME_LIST_ITEM",
                    new Record { ["action"] = "UPDATE", ["game_info"] = detailed ? LobbyRows.Details(table) : LobbyRows.Row(table) }));
            }
        }
        changed.Clear();
    }

    private PokerTable? Find(string name) => Tables.FirstOrDefault(table => table.Instance == name);

    private PokerTable Table(string name) => Find(name) ?? throw new Refusal("INAME");

    private PokerTable AnyTable(Request request, Func<PokerTable, bool> suits)
    {
        var player = request.Guest.Account;
        MindLimit(request.Guest);
        var offered = Tables.Where(table => table.Rules.Manager == request.Manager && table.Rules.Privacy == "public" && suits(table)).ToList();
        if (offered.Count > 0 && offered.All(table => table.Rules.LeastBuyIn > player.Balance))
            throw new Refusal("BALANCE");
        // The largest stakes of which the balance pays for a hundred visits, and there the liveliest table.
        // A table that the player looks at already would not open.
        return offered.Where(table => !request.Guest.Games.Contains(table) && table.SeatOf(player) == null
                && table.Seats.Count() < table.Rules.Seats && table.Objection(player) == null)
            .OrderBy(table => table.Rules.UsualBuyIn <= player.Balance / 100 ? -table.Rules.BigBlind : table.Rules.BigBlind)
            .ThenByDescending(table => table.Seats.Count()).FirstOrDefault() ?? throw new Refusal("CREATE");
    }

    private void MindLimit(Guest guest)
    {
        if (casino.ObjectionToNewGame(guest) is { } reason) throw new Refusal(reason);
    }

    private void Join(Request request, PokerTable table, string password = "")
    {
        var (guest, rules) = (request.Guest, table.Rules);
        var isThere = guest.Games.Contains(table) || table.SeatOf(guest.Account) != null;
        if (casino.Closing && !isThere) throw new Refusal("SHUTDOWN");
        var invited = isThere || rules.Creator == guest.Account.Id;
        if (rules.Privacy == "private" && !invited) tries.Check(table.Instance, password, rules.Password, "PWD");
        if (rules.Privacy == "friends_only" && !invited && !HasFriendAt(guest.Account, table))
            throw new Refusal("PLAYERS_NOT_FRIENDS");
        Casino.Join(guest, table, request.Manager);
    }

    // A player's table is for that player's friends, one of the house's for the
    // friends of whoever sits there.
    private bool HasFriendAt(Account player, PokerTable table) => casino.People.Friendships.FriendsOf(player)
        .Any(friend => table.Rules.Creator == "" ? table.SeatOf(friend) != null : friend.Id == table.Rules.Creator);

    private void Create(Request request)
    {
        if (casino.Closing) throw new Refusal("CREATE");
        MindLimit(request.Guest);
        var seats = Values.Integer(request["seats"]) ?? 0;
        var small = decimal.Parse(request["sb"], CultureInfo.InvariantCulture);
        if (seats < 2 || small < 1 || small * 2 % 1 != 0
            || request["privacy_level"] == "private" && request["pwd"] == "")
            throw new Refusal("CREATE");
        var table = casino.Open(new PokerTable(casino, new TableRules
        {
            Manager = request.Manager,
            Name = TableName(request["ename"], request.Player),
            Seats = seats,
            SmallBlind = small,
            NormalTime = Values.Integer(request["normT"]) ?? 16,
            Privacy = request["privacy_level"],
            Password = request["pwd"],
            Creator = request.Guest.Account.Id,
            LeastEfficiency = Values.Integer(request["sl_ef"]),
            LeastRounds = Values.Integer(request["sl_rn"]),
            OnePerAddress = request["ip_restrict"] == "1",
        }));
        Join(request, table, table.Rules.Password);
    }

    // Everybody reads it, in a lobby's row and in the log.
    private static string TableName(string wished, Account host)
    {
        var name = string.Concat(wished.EnumerateRunes().Where(IsPrintable).Take(LongestName)).Trim();
        return name == "" ? host.Name : name;

        static bool IsPrintable(Rune letter) => Rune.GetUnicodeCategory(letter)
            is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
    }
}
