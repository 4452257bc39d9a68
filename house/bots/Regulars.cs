using house.accounts;
using house.table;
using house.web;

namespace house.bots;

/// <summary>The bots of the house: who they are, where they sit, how long they stay and what they say.</summary>
public sealed class Regulars
{
    private const int SecondsBetweenMoves = 7, HandsADay = 300;

    // By the language they speak. None has a plain first name: a person who comes with it would find it taken.
    private static readonly string[] English =
    [
        "Wren", "Old Pilot", "Mistral", "Cobalt", "Tamarind", "Pebble", "Otter", "Saffron", "Captain Fern", "Quill",
        "Lantern", "Bramble", "Nutmeg", "Mrs Finch", "Domino", "Badger", "Half Moon", "Kestrel", "Teaspoon", "Aunt Clementine",
        "Inkwell", "Sorrel", "Sixpence", "Hazelnut", "Velvet", "Thimble", "Rook", "Barley", "Cinder", "Magpie",
        "Tinker", "Plum", "Lady Juno", "Thistle", "Figaro",
    ];

    private static readonly string[] Hungarian =
    [
        "Bodza", "Harkály", "Moha", "Szarka", "Kökény", "Rigó", "Galagonya", "Hiúz", "Fecske", "Sün Samu",
        "Cinege", "Pitypang", "Zsálya", "Vadkacsa", "Győző bácsi", "Mogyoró", "Bagoly", "Ilka néni", "Kakukk", "Nyest",
        "Béla bátyám", "Csuka", "Árvalány", "Kormorán", "Pipitér", "Fülemüle", "Vadrózsa", "Sárika néni", "Mókus", "Kavics",
        "Gesztenye", "Bogáncs", "Holdfény", "Pipacska", "Vándor",
    ];

    private readonly Casino casino;
    private readonly Random random;
    private readonly Dictionary<Account, Brain> brains = [];
    private readonly Dictionary<Account, DateTimeOffset> leaves = [];
    private readonly Dictionary<PokerTable, DateTimeOffset> lastWords = [];

    public Regulars(Casino casino, int count)
    {
        this.casino = casino;
        random = casino.RandomSource.Seeded("bots", 0) ?? new Random();
        foreach (var name in English.Zip(Hungarian, (one, other) => new[] { one, other }).SelectMany(pair => pair).Take(count))
        {
            // A name that a person has taken is left to that person.
            if (casino.Accounts.Find(name) != null) continue;
            var bot = new Account
            {
                Id = Tickets.Player(),
                Name = name,
                IsBot = true,
                Arrived = casino.Now,
                // Some are rich and most are not, as in any casino: from a hundred thousand to five million.
                Balance = Math.Round((decimal)(10_000 * Math.Pow(50, random.NextDouble()))) * 10,
                Points = random.Next(20_000),
                VipUntil = casino.Now.AddDays(random.Next(3) == 0 ? 365 : 0),
                Registered = casino.Now.AddDays(-random.Next(20, 2000)),
            };
            var temper = new Temper(random.NextDouble(), random.NextDouble());
            // They have been here every evening, and whoever plays more hands takes more pots: from one in ten to three.
            bot.HandsPlayed = (casino.Now - bot.Registered).Days * HandsADay;
            bot.HandsWon = (int)(bot.HandsPlayed * (0.1 + 0.2 * temper.Loose));
            casino.Accounts.Add(bot);
            brains.Add(bot, new Brain(temper, random));
        }
        foreach (var table in casino.Tables.Values) Visit(table);
        casino.Opened += Visit;
        casino.Closed += table => lastWords.Remove(table);
        // The evening is well under way when the first guest arrives.
        for (var i = 0; i < brains.Count; i++) SitDown();
        casino.Scheduler.Every(SecondsBetweenMoves, Move);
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
        // A person who waits for the next hand does not wait long: among themselves bots play briskly.
        var pace = table.Hand!.Players.Any(seat => !seat.Player.IsBot && !seat.Folded) ? 2 : 0.4;
        var seconds = question.Kind switch
        {
            QuestionKind.Turn => 1 + pace * random.NextDouble() + (table.Hand.ChoiceOf(question.Seat).Call > table.Hand.PotSum / 2 ? 1 : 0),
            QuestionKind.Show => 0.8,
            _ => 0.3,
        };
        casino.Scheduler.After(seconds, () => BotPlay.Answer(table, question, brain));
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
        // A table that would take none of them must not keep them from the others.
        var rooms = Tables.Where(room => HasRoom(room) && brains.Keys.Any(bot => IsWelcome(bot, room))).ToList();
        if (rooms.Count == 0) return;
        // Where a person looks on, at least half the chairs are taken. Otherwise a bot looks at two tables and takes the emptier one, so that none stays deserted.
        var lonely = rooms.Where(room => room.Voice.Watchers.Count > 0 && room.Seats.Count() <= room.Rules.Seats / 2).MinBy(room => room.Seats.Count());
        var table = lonely ?? Enumerable.Range(0, 2).Select(_ => rooms[random.Next(rooms.Count)]).MinBy(room => (double)room.Seats.Count() / room.Rules.Seats)!;

        var welcome = brains.Keys.Where(bot => IsWelcome(bot, table)).ToList();
        var free = welcome.Where(bot => Tables.All(room => room.SeatOf(bot) == null)).ToList();
        // If need be, someone comes over from a table that nobody sees.
        if (free.Count == 0 && lonely != null) free = [.. welcome.Where(bot => Tables.Any(room => room.Voice.Watchers.Count == 0 && room.Hand == null && room.SeatOf(bot) != null))];
        if (free.Count == 0) return;
        // Two people with one face at a table look odd.
        var faces = table.Seats.Select(seat => Faces.Of(seat.Player.Name)).ToHashSet();
        var bot = free.OrderBy(player => faces.Contains(Faces.Of(player.Name))).ThenBy(_ => random.Next()).First();
        GetUp(bot);
        Sit(bot, table);
    }

    private void Sit(Account bot, PokerTable table)
    {
        var rules = table.Rules;
        var chairs = Enumerable.Range(0, rules.Seats).Where(chair => table.Seats.All(seat => seat.Chair != chair)).ToList();
        table.TakeChair(bot, chairs[random.Next(chairs.Count)]);
        // Nobody brings exactly the same sum as the next one.
        var chips = rules.LeastBuyIn + (Math.Min(bot.Balance, rules.GreatestBuyIn) - rules.LeastBuyIn) * (decimal)random.NextDouble();
        table.BuyIn(bot, Math.Max(rules.LeastBuyIn, Math.Floor(chips / rules.BigBlind) * rules.BigBlind));
        table.SitIn(bot);
        leaves[bot] = casino.Now.AddMinutes(random.Next(10, 41));
    }

    private static bool IsWelcome(Account bot, PokerTable table) => table.SeatOf(bot) == null && table.Objection(bot) == null;

    // One chair stays free for a person. To a table that a player has closed to others, no bot comes.
    private static bool HasRoom(PokerTable table) =>
        (table.Rules.Creator == "" || table.Rules.Privacy == "public")
        && table.Seats.Count() < table.Rules.Seats && table.Seats.Count(seat => seat.Player.IsBot) < table.Rules.Seats - 1;

    // After a hand, bots get up that are tired, broke or far ahead, and someone may have a word to say.
    private void Settle(PokerTable table, Hand hand)
    {
        var ahead = table.Rules.GreatestBuyIn * 3;
        foreach (var seat in table.Seats.Where(seat => seat.Player.IsBot && (seat.Chips == 0 || seat.Chips > ahead || IsTired(seat.Player))).ToList())
            GetUp(seat.Player);
        if (hand.Pots.Sum(pot => pot.Amount) < table.Rules.BigBlind * 40 || random.Next(3) > 0) return;
        var (lines, speakers) = hand.Players.Count(seat => seat.Shown) > 1
            ? ((Func<bool, string[]>)SmallTalk.AfterShowdown, hand.Players.Where(seat => !seat.Shown))
            : (SmallTalk.AfterFolds, hand.Players.Where(seat => seat.Folded));
        Say(table, [.. speakers.Where(seat => seat.Player.IsBot && table.SeatOf(seat.Player) != null)], lines, 1.5);
    }

    private void Greet(PokerTable table, Account writer, string line)
    {
        if (!writer.IsBot && SmallTalk.IsGreeting(line)) Say(table, [.. table.Seats.Where(seat => seat.Player.IsBot)], _ => SmallTalk.Greetings(line), 2.5, always: true);
    }

    private void Say(PokerTable table, List<Seat> speakers, Func<bool, string[]> lines, double after, bool always = false)
    {
        if (speakers.Count == 0 || !always && lastWords.GetValueOrDefault(table) > casino.Now.AddMinutes(-2)) return;
        lastWords[table] = casino.Now;
        var speaker = speakers[random.Next(speakers.Count)].Player;
        var choice = lines(Hungarian.Contains(speaker.Name));
        var line = choice[random.Next(choice.Length)];
        casino.Scheduler.After(after, () => table.Chat(speaker, line));
    }
}
