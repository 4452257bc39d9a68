using house.games.poker;
using house.games.poker.hands;
using house.web;

namespace house.bots;

/// <summary>
/// The regulars at poker: how they play and talk at any table, and at which cash
/// tables they sit for how long.
/// </summary>
public sealed class PokerBots
{
    private const int SecondsBetweenMoves = 7, SecondsBetweenWords = 120, SecondsForFriends = 120, MinutesAway = 10, DealsWhenUnwatched = 12;

    private readonly Casino casino;
    private readonly Random random, inTournaments;
    private readonly Dictionary<Account, Brain> brains;
    private readonly Dictionary<Account, TimeSpan> leaves = [];
    private readonly Dictionary<Account, (string Table, TimeSpan Until)> lastLeft = [];
    private readonly Dictionary<GameInstance, TimeSpan> quietUntil = [];
    private readonly HashSet<GameInstance> justOpened = [];
    private readonly HashSet<(GameInstance, Account)> justCome = [];

    public PokerBots(Casino casino)
    {
        this.casino = casino;
        random = casino.RandomSource.For("bots");
        // Tournaments run by themselves; with numbers of their own they change
        // nothing at a seeded cash table.
        inTournaments = casino.RandomSource.For("tournament bots");
        brains = casino.Regulars.All.ToDictionary(bot => bot, bot => new Brain(casino.Regulars.TemperOf(bot), random));
        foreach (var table in Tables) Visit(table);
        casino.Opened += game =>
        {
            if (game is not PokerTable table) return;
            Visit(table);
            if (table.Rules.Creator == "") return;
            justOpened.Add(table);
            casino.Scheduler.After(SecondsForFriends, () => justOpened.Remove(table));
        };
        casino.Closed += game => quietUntil.Remove(game);
        casino.GotUp += (game, player) =>
        {
            if (player.IsBot && game is PokerTable)
                lastLeft[player] = (game.Instance, casino.UptimeIn(MinutesAway * 60));
        };
        // The evening is well under way when the first guest arrives.
        for (var i = 0; i < brains.Count; i++) SitDown();
        casino.Scheduler.Every(SecondsBetweenMoves, Move);
    }

    private IEnumerable<PokerTable> Tables =>
        casino.Games.Values.OfType<PokerTable>().Where(table => table.Tournament == null);

    private void Visit(PokerTable table)
    {
        table.Asked += question => Think(table, question);
        if (table.Tournament == null) table.HandOver += hand => Settle(table, hand);
        table.Attached += watcher =>
        {
            justCome.Add((table, watcher.Account));
            casino.Scheduler.After(SecondsForFriends, () => justCome.Remove((table, watcher.Account)));
        };
        table.Chatted += (writer, line) => Greet(table, writer, line);
    }

    private void Think(PokerTable table, Question question)
    {
        if (!brains.TryGetValue(question.Seat.Player, out var brain)) return;
        var dice = table.Tournament == null ? random : inTournaments;
        var temper = casino.Regulars.TemperOf(question.Seat.Player);
        if (table.Tournament != null)
            brain = table.Audience.Watchers.Count > 0
                ? new Brain(temper, dice)
                : new Brain(temper, dice, DealsWhenUnwatched);
        // A person who waits for the next hand does not wait long: among themselves bots play briskly.
        var pace = table.Hand!.Players.Any(seat => !seat.Player.IsBot && !seat.Folded) ? 2 : 0.4;
        var seconds = question.Kind switch
        {
            QuestionKind.Turn => 1 + pace * dice.NextDouble() + (table.Hand.ChoiceOf(question.Seat).Call > table.Hand.PotSum / 2 ? 1 : 0),
            QuestionKind.Show => 0.8,
            _ => 0.3,
        };
        casino.Scheduler.After(seconds, () => BotPlay.Answer(table, question, brain));
    }

    // Every few seconds somebody gets up, or looks for a chair. Nobody leaves in the middle of a hand.
    private void Move()
    {
        if (casino.Closing) return;
        // Whoever comes and finds no chair gets that of a regular.
        foreach (var table in Tables.Where(table => table.Seats.Count() == table.Rules.Seats && BotsAt(table) > ChairsForBots(table)))
            leaves[table.Seats.First(seat => seat.Player.IsBot).Player] = default;
        var tired = leaves.Keys.FirstOrDefault(bot => IsTired(bot) && Tables.All(table => table.Hand == null || table.SeatOf(bot) == null));
        if (tired != null) GetUp(tired);
        SitDown();
    }

    private bool IsTired(Account bot) => leaves.GetValueOrDefault(bot) < casino.Uptime;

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
        // Where a person looks on, at least half the chairs are taken. Otherwise a bot looks at two tables
        // and takes the emptier one, so that none stays deserted.
        var lonely = rooms.Where(room => room.Audience.Watchers.Count > 0 && room.Seats.Count() <= room.Rules.Seats / 2)
            .MinBy(room => room.Seats.Count());
        var table = lonely
            ?? Enumerable.Range(0, 2).Select(_ => rooms[random.Next(rooms.Count)]).MinBy(room => (double)room.Seats.Count() / room.Rules.Seats)!;

        var welcome = brains.Keys.Where(bot => IsWelcome(bot, table)).ToList();
        var free = welcome.Where(bot => Tables.All(room => room.SeatOf(bot) == null)).ToList();
        // If need be, someone comes over from a table that nobody sees.
        if (free.Count == 0 && lonely != null)
            free = [.. welcome.Where(bot => Tables.Any(room => room.Audience.Watchers.Count == 0 && room.Hand == null && room.SeatOf(bot) != null))];
        if (free.Count == 0) return;
        var bot = free.MinBy(_ => random.Next())!;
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
        leaves[bot] = casino.UptimeIn(random.Next(10, 41) * 60);
    }

    // Nobody gets up only to sit down again at the same table.
    private bool IsWelcome(Account bot, PokerTable table) =>
        casino.People.Presence.IsOnline(bot) && table.SeatOf(bot) == null && table.Objection(bot) == null
        && !(lastLeft.TryGetValue(bot, out var left) && left.Table == table.Instance && left.Until > casino.Uptime)
        && !HasTwin(bot, table);

    // Two people with one face at a table look odd.
    private static bool HasTwin(Account bot, PokerTable table) =>
        table.Seats.Any(seat => seat.Player != bot && Faces.Of(seat.Player) == Faces.Of(bot));

    // To a table that a player has closed to others, no bot comes.
    private bool HasRoom(PokerTable table) =>
        (table.Rules.Creator == "" || table.Rules.Privacy == "public")
        && table.Seats.Count() < table.Rules.Seats && BotsAt(table) < ChairsForBots(table);

    private static int BotsAt(PokerTable table) => table.Seats.Count(seat => seat.Player.IsBot);

    // Everybody who sits or has just come has a chair, and at least one person. Who only looks on takes it from nobody for long.
    // Whoever has just opened a table may expect a friend.
    private int ChairsForBots(PokerTable table)
    {
        var people = table.Audience.Watchers.Select(watcher => watcher.Account).Where(player => justCome.Contains((table, player)))
            .Union(table.Seats.Select(seat => seat.Player)).Count(player => !player.IsBot);
        var expected = justOpened.Contains(table) && casino.Guests.Count(guest => guest.IsLoggedIn) > 1 ? 2 : 1;
        return Math.Max(0, table.Rules.Seats - Math.Max(people, expected));
    }

    // After a hand, bots get up that are tired, broke, far ahead or the image of a newcomer,
    // and someone may have a word to say.
    private void Settle(PokerTable table, Hand hand)
    {
        var ahead = table.Rules.GreatestBuyIn * 3;
        var leaving = table.Seats.Where(seat => seat.Player.IsBot
            && (seat.Chips == 0 || seat.Chips > ahead || IsTired(seat.Player) || HasTwin(seat.Player, table)));
        foreach (var seat in leaving.ToList()) GetUp(seat.Player);
        if (hand.Pots.Sum(pot => pot.Amount) < table.Rules.BigBlind * 40 || random.Next(3) > 0) return;
        var (lines, speakers) = hand.Players.Count(seat => seat.Shown) > 1
            ? ((Func<bool, string[]>)SmallTalk.AfterShowdown, hand.Players.Where(seat => !seat.Shown))
            : (SmallTalk.AfterFolds, hand.Players.Where(seat => seat.Folded));
        Say(table, [.. speakers.Where(seat => seat.Player.IsBot && table.SeatOf(seat.Player) != null)], lines, 1.5);
    }

    private void Greet(PokerTable table, Account writer, string line)
    {
        if (!writer.IsBot && SmallTalk.IsGreeting(line))
            Say(table, [.. table.Seats.Where(seat => seat.Player.IsBot)], _ => SmallTalk.Greetings(line), 2.5, always: true);
    }

    private void Say(PokerTable table, List<PokerSeat> speakers, Func<bool, string[]> lines, double after,
        bool always = false)
    {
        if (speakers.Count == 0 || !always && quietUntil.GetValueOrDefault(table) > casino.Uptime)
            return;
        quietUntil[table] = casino.UptimeIn(SecondsBetweenWords);
        var speaker = speakers[random.Next(speakers.Count)].Player;
        var choice = lines(Regulars.SpeaksHungarian(speaker));
        var line = choice[random.Next(choice.Length)];
        casino.Scheduler.After(after, () => table.Chat(speaker, line));
    }
}
