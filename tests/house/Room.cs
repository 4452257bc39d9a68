/*
 * Runs a Casino and its Reception in memory, on a scheduler that moves only when it is stepped, so
 * a test decides how time passes. Until is the motor: each round takes one scheduler step, lets
 * the news and the ledger speak, and then has each Person in the list read its texts. A Person
 * puts requests straight into the Reception, keeps what it hears in Heard, and answers a question
 * one second of scheduler time later. Ask works without moving the clock, so it sees only what the
 * house replies at once.
 */
using System.Runtime.CompilerServices;
using System.Text;
using core.net;
using house.games.poker;
using house.games.poker.hands;

namespace tests.house;

/// <summary>
/// A house without a network and without bots, for several people who do exactly what a test tells them.
/// </summary>
internal sealed class Room
{
    public const string Lobby = "tpoker_holdem_nl_jp";

    /// <summary>
    /// Until goes through this list, so somebody who isn't in it neither hears nor answers while
    /// time passes.
    /// </summary>
    private readonly List<Person> people = [];

    /// <summary>
    /// The seed and the fixed starting time make a run repeatable.
    /// </summary>
    public Room(int seed = 7, string? accountsFile = null)
    {
        // Log has its writer already, since property initializers run before the constructor's
        // body.
        var log = new HouseLog(Log);
        Casino = new Casino(new Scheduler(DateTimeOffset.UnixEpoch.AddYears(50)), new AccountBook(accountsFile, log), new RandomSource(seed), log);
        Reception = new Reception(Casino);
    }

    public Casino Casino { get; }

    public Reception Reception { get; }

    public StringWriter Log { get; } = new();

    public static Guest Connect(Casino casino)
    {
        // LastHeard starts at the present uptime, so somebody who connects late doesn't look as if
        // silent since the house began.
        var guest = new Guest(new Connection(new NoLine(), null!, TimeProvider.System)) { LastHeard = casino.Uptime };
        casino.Guests.Add(guest);
        return guest;
    }

    public PokerTable Open(TableRules rules) => Casino.Open(new PokerTable(Casino, rules));

    public Person Enter(string name)
    {
        var account = Casino.OpenAccount(name, "", 10_000);
        var person = Enter(account);
        // Set after the login, so that it replaces whatever address the login left. NoLine gives
        // the same address to everybody, while here each name makes its own.
        account.Address = name;
        return person;
    }

    /// <summary>Somebody comes in again, through a new connection.</summary>
    public Person Enter(Account account)
    {
        var person = new Person(this, Connect(Casino));
        people.Add(person);
        person.Ask("auth", $"LOGIN_SEAMLESS|{Reception.Auth.IssueToken(account, false)}|android|test");
        return person;
    }

    /// <summary>Somebody comes back to the session of a lost connection.</summary>
    public Person ComeBack(Person lost)
    {
        // Resumes directly in the Casino rather than with a RECONNECT request. The new Person
        // starts with nothing heard and the usual answers, and takes the place of the lost one,
        // who no longer listens.
        var guest = Connect(Casino);
        Assert.True(Casino.Resume(guest, lost.Account.Id, lost.Session));
        people.Remove(lost);
        people.Add(new Person(this, guest));
        return people[^1];
    }

    /// <summary>Lets time pass until something is true; meanwhile everybody answers what the table asks.</summary>
    public void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string awaited = "")
    {
        // The condition is tested before the first step, so one that already holds costs no time.
        // The hour counts from this call.
        for (var end = Casino.UptimeIn(3600); !done();)
        {
            if (!Casino.Scheduler.Step(end)) Assert.Fail($"Not in an hour: {awaited}. {Log}");
            // Both come before the listening, so what they send is read in the same round.
            Casino.News.TellMissed();
            Casino.Ledger.Announce();
            // Listening must not add or remove people, for changing a list while it is enumerated
            // throws.
            foreach (var person in people) person.Listen();
        }
    }

    /// <summary>
    /// Takes at most 3600 seconds, because Until gives up after an hour.
    /// </summary>
    public void Wait(double seconds)
    {
        var over = false;
        Casino.Scheduler.After(seconds, () => over = true);
        Until(() => over);
    }

    // Nothing goes over it; a connection only wants to have one.
    private sealed class NoLine : ILine
    {
        public string Address => "";

        public ValueTask<int> Receive(Memory<byte> buffer) => ValueTask.FromResult(0);

        public ValueTask Send(byte[] bytes) => ValueTask.CompletedTask;

        public void HangUp() { }

        public void Dispose() { }
    }

    /// <summary>Somebody who has logged in, and at a table posts every blind, checks, calls and shows.</summary>
    internal sealed class Person(Room room, Guest guest)
    {
        public Account Account => guest.Account;

        public string Session => guest.Session;

        public PokerTable Table => (PokerTable)Game;

        /// <summary>
        /// The last game in the guest's list; without a game this throws, and Table throws too if
        /// the game isn't a poker table.
        /// </summary>
        public GameInstance Game => guest.Games[^1];

        public PokerSeat Seat => Table.SeatOf(Account)!;

        public List<InboundMessage> Heard { get; } = [];

        /// <summary>
        /// Gives another answer to a question than the usual one: a request, or an empty text for none.
        /// </summary>
        public Func<Question, string?> Whim { get; set; } = _ => null;

        /// <summary>
        /// Sends a request, and returns the first thing that comes back, without its manager and prefix.
        /// </summary>
        public string Ask(string manager, string request)
        {
            Listen();
            var from = Heard.Count;
            room.Reception.Receive(guest, $"@{manager}|{Wire.Prefix}{request}");
            Listen();
            return Heard.ElementAtOrDefault(from) is { } answer
                ? string.Join('|', [answer.command![Wire.Prefix.Length..], .. answer.Fields.Skip(2)])
                : "";
        }

        public string Ask(string request) => Ask(Game.Instance, request);

        public PokerTable Create(string limits = "")
        {
            Ask(Lobby, "CREATE_GAME|seats=6|sb=5|normT=16|privacy_level=public|ename=Mine" + limits);
            return Table;
        }

        public Person Join(PokerTable table)
        {
            Ask(Lobby, "CHOOSE_GAME|" + table.Instance);
            Ask("ATTACH_VIEW");
            return this;
        }

        /// <summary>
        /// The order matters: a chair, then chips, then the request to play, for which a test can
        /// give another in how. Only a _REJ as the first reply fails; silence passes.
        /// </summary>
        public Person Sit(PokerTable table, int chair = -1, string how = "SIT_IN")
        {
            Join(table);
            foreach (var request in new[] { $"CHOOSE_CHAIR|{chair}", "BUY_IN|1000", how })
                Assert.DoesNotContain("_REJ", Ask(request));
            return this;
        }

        public void Listen()
        {
            // Hearing can send a PING, so the flush is finished first; what that brings waits for
            // the next Listen.
            List<string> texts = [];
            guest.Flush(room.Casino.Uptime, texts.Add, Task.CompletedTask);
            texts.ForEach(Hear);
        }

        private void Hear(string text)
        {
            var message = InboundMessage.Read("", Encoding.UTF8.GetBytes(text))!;
            if (message.command == "CA_MSG_NEWS")
            {
                // News wraps another text. That one is heard as if it had come alone, its number
                // goes back in a PING, and the wrapper itself never gets into Heard.
                Hear(message.Json.Text("text")!);
                room.Reception.Receive(guest, "@core|CA_MSG_PING|" + message.Json.Text("number"));
                return;
            }
            Heard.Add(message);
            // Answering later leaves the test a second to act first.
            if (message.command!.EndsWith("_Q") || message.command.EndsWith("ACTING_PLAYER"))
                room.Casino.Scheduler.After(1, Answer);
        }

        private void Answer()
        {
            // The question may have been answered or replaced in the meantime, so it is looked up
            // afresh and left alone unless it is still open and put to this person.
            if (guest.Games.LastOrDefault() is not PokerTable { Hand: { Question: { Answer: null } question } hand }
                || question.Seat.Player != Account) return;
            // A null from Whim means the usual answer. On a turn that is a bet of just what a call
            // costs, so nobody folds or raises unasked.
            var request = Whim(question) ?? question.Kind switch
            {
                QuestionKind.Turn => $"BET|{Wire.Text(hand.ChoiceOf(Seat).Call)}",
                QuestionKind.SmallBlind => "SMALL_BLIND_A|Y",
                QuestionKind.BigBlind => "BIG_BLIND_A|Y",
                QuestionKind.MissedBlind => "MISSED_AND_NEW_PLAYER_BLIND_A|Y",
                _ => "SHOW_A|Y",
            };
            if (request != "") Ask(request);
        }
    }
}
