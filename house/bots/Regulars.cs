using house.accounts;
using house.table;
using house.web;

namespace house.bots;

/// <summary>The bots of the house: who they are, where they sit, how long they stay and what they say.</summary>
public sealed class Regulars
{
    private const decimal Purse = 5_000_000;
    private const int SecondsBetweenMoves = 7;

    private static readonly string[] Names =
    [
        "Wren", "Old Pilot", "Bodza", "Harkály", "Mistral", "Cobalt", "Tamarind", "Moha", "Pebble", "Szarka",
        "Marlow", "Kökény", "Otter", "Rigó", "Saffron", "Captain Fern", "Galagonya", "Quill", "Hiúz", "Lantern",
        "Fecske", "Bramble", "Sün Samu", "Nutmeg", "Mrs Finch", "Cinege", "Domino", "Pitypang", "Badger", "Half Moon",
        "Zsálya", "Kestrel", "Vadkacsa", "Teaspoon", "Győző", "Clementine", "Mogyoró", "Inkwell", "Bagoly", "Sorrel",
        "Aunt Ilka", "Kakukk", "Sixpence", "Nyest", "Hazel", "Béla bátyám", "Velvet", "Csuka", "Thimble", "Árvalány",
        "Rook", "Kormorán", "Barley", "Pipitér", "Ember", "Fülemüle", "Magpie", "Vadrózsa", "Tinker", "Sárika",
        "Plum", "Mókus", "Juno", "Kavics", "Thistle", "Gesztenye", "Figaro", "Bogáncs", "Poppy", "Holdfény",
    ];

    private readonly Casino casino;
    private readonly Random random;
    private readonly Dictionary<Account, Brain> brains = [];
    private readonly Dictionary<Account, DateTimeOffset> leaves = [];
    private readonly Dictionary<PokerTable, DateTimeOffset> lastWords = [];

    public Regulars(Casino casino, int count)
    {
        this.casino = casino;
        random = casino.Chance.Seeded("bots", 0) ?? new Random();
        foreach (var name in Names.Take(count))
        {
            // A name that a person has taken is left to that person.
            if (casino.Accounts.Find(name) != null) continue;
            var bot = new Account
            {
                Id = Tickets.Player(),
                Name = name,
                IsBot = true,
                Balance = Purse,
                Points = random.Next(20_000),
                VipUntil = casino.Now.AddDays(random.Next(3) == 0 ? 365 : 0),
                Registered = casino.Now.AddDays(-random.Next(20, 2000)),
            };
            casino.Accounts.Add(bot);
            brains.Add(bot, new Brain(new Temper(random.NextDouble(), random.NextDouble()), random));
        }
        foreach (var table in casino.Tables.Values) Visit(table);
        casino.Opened += Visit;
        // The evening is well under way when the first guest arrives.
        for (var i = 0; i < brains.Count; i++) SitDown();
        casino.Agenda.Every(SecondsBetweenMoves, Move);
    }

    private IEnumerable<PokerTable> Tables => casino.Tables.Values;

    private void Visit(PokerTable table)
    {
        table.Asked += question => Think(table, question);
        table.HandOver += hand => Settle(table, hand);
        table.Chatted += (writer, line) => Greet(table, writer, line);
    }

    private void Think(PokerTable table, Question question)
    {
        if (!brains.TryGetValue(question.Seat.Player, out var brain)) return;
        var seconds = question.Kind switch
        {
            QuestionKind.Turn => 1 + 2 * random.NextDouble() + (table.Hand!.ChoiceOf(question.Seat).Call > table.Hand.PotSum / 2 ? 1 : 0),
            QuestionKind.Show => 0.8,
            _ => 0.3,
        };
        casino.Agenda.After(seconds, () => BotPlay.Answer(table, question, brain));
    }

    // Every few seconds somebody gets up, or looks for a chair. Nobody leaves in the middle of a hand.
    private void Move()
    {
        if (casino.Closing) return;
        foreach (var bot in leaves.Keys.Where(bot => IsTired(bot) && Tables.All(table => table.Hand == null || table.SeatOf(bot) == null)).Take(1).ToList()) GetUp(bot);
        SitDown();
    }

    private bool IsTired(Account bot) => leaves.GetValueOrDefault(bot) < casino.Now;

    private void GetUp(Account bot)
    {
        leaves.Remove(bot);
        foreach (var table in Tables.Where(table => table.SeatOf(bot) != null)) table.LeaveChair(bot);
    }

    private void SitDown()
    {
        var free = brains.Keys.Where(bot => Tables.All(table => table.SeatOf(bot) == null)).ToList();
        var rooms = Tables.Where(HasRoom).ToList();
        if (rooms.Count == 0) return;
        // Whoever waits for company gets it. Otherwise a bot looks at two tables and takes the emptier one, so that none stays deserted.
        var table = rooms.Find(room => room.Voice.Watchers.Count > 0 && room.Seats.Count() < 3)
            ?? Enumerable.Range(0, 2).Select(_ => rooms[random.Next(rooms.Count)]).MinBy(room => (double)room.Seats.Count() / room.Rules.Seats)!;
        if (table.Rules.Privacy == "subscribers_only") free.RemoveAll(player => !player.IsVip(casino.Now));
        if (free.Count == 0) return;
        // Two people with one face at a table look odd.
        var faces = table.Seats.Select(seat => Faces.Of(seat.Player.Name)).ToHashSet();
        var bot = free.OrderBy(player => faces.Contains(Faces.Of(player.Name))).ThenBy(_ => random.Next()).First();
        var rules = table.Rules;
        var chairs = Enumerable.Range(0, rules.Seats).Where(chair => table.Seats.All(seat => seat.Chair != chair)).ToList();
        table.TakeChair(bot, chairs[random.Next(chairs.Count)]);
        // Nobody brings exactly the same sum as the next one.
        var chips = rules.LeastBuyIn + (rules.GreatestBuyIn - rules.LeastBuyIn) * (decimal)random.NextDouble();
        table.BuyIn(bot, Math.Max(rules.LeastBuyIn, Math.Floor(chips / rules.BigBlind) * rules.BigBlind));
        table.SitIn(bot);
        leaves[bot] = casino.Now.AddMinutes(random.Next(10, 41));
    }

    // One chair stays free for a person. To a table that a player has closed to others, no bot comes.
    private static bool HasRoom(PokerTable table) =>
        (table.Rules.Creator == "" || table.Rules.Privacy == "public") && !table.Closing
        && table.Seats.Count() < table.Rules.Seats && table.Seats.Count(seat => seat.Player.IsBot) < table.Rules.Seats - 1;

    // After a hand, bots get up that are tired, broke or far ahead, and someone may have a word to say.
    private void Settle(PokerTable table, Hand hand)
    {
        var ahead = table.Rules.GreatestBuyIn * 3;
        foreach (var seat in table.Seats.Where(seat => seat.Player.IsBot && (seat.Chips == 0 || seat.Chips > ahead || IsTired(seat.Player))).ToList())
            GetUp(seat.Player);
        if (hand.Pots.Sum(pot => pot.Amount) < table.Rules.BigBlind * 40 || random.Next(3) > 0) return;
        var (lines, speakers) = hand.Players.Count(seat => seat.Shown) > 1
            ? (SmallTalk.AfterShowdown, hand.Players)
            : (SmallTalk.AfterFolds, hand.Players.Where(seat => seat.Folded));
        Say(table, [.. speakers.Where(seat => seat.Player.IsBot && table.SeatOf(seat.Player) != null)], lines, 1.5);
    }

    private void Greet(PokerTable table, Account writer, string line)
    {
        if (!writer.IsBot && SmallTalk.IsGreeting(line)) Say(table, [.. table.Seats.Where(seat => seat.Player.IsBot)], SmallTalk.Greetings(line), 2.5, always: true);
    }

    private void Say(PokerTable table, List<Seat> speakers, string[] lines, double after, bool always = false)
    {
        if (speakers.Count == 0 || !always && lastWords.GetValueOrDefault(table) > casino.Now.AddMinutes(-2)) return;
        lastWords[table] = casino.Now;
        var speaker = speakers[random.Next(speakers.Count)].Player;
        var line = lines[random.Next(lines.Length)];
        casino.Agenda.After(after, () => table.Chat(speaker, line));
    }
}
