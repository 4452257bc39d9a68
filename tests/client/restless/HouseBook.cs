using core.runtime.utils;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.poker.hands;

using TableState = core.models.poker.TableState;

namespace tests.client.restless;

/// <summary>Something that the house has done for a person.</summary>
/// <param name="What">As the hand's own report calls it, or that the person "brings" chips, "pays", "plays" a round, "leaves" a seat with so many chips, or "goes".</param>
/// <param name="Hand">Only at poker, with its stage.</param>
internal sealed record Done(string Table, string What, double Chips = 0, string? Hand = null, TableState Stage = TableState.IDLE);

/// <summary>Tells, from the house's side, what it has done for the people here. What it does by its own rules isn't told.</summary>
internal sealed class HouseBook
{
    private static readonly Dictionary<string, TableState> stages = new()
    {
        ["deal_players"] = TableState.BET_FIRST,
        ["deal_flop"] = TableState.BET_FLOP,
        ["deal_turn"] = TableState.BET_TURN,
        ["deal_river"] = TableState.BET_RIVER,
    };

    private readonly HeadlessGame game;
    private readonly List<Done> done = [];
    private readonly Dictionary<Hand, Reader> hands = [];

    // What lies before each person, as it was last seen: whoever gets up has nothing there any more.
    private readonly Dictionary<(GameInstance, Account), decimal> stacks = [];

    public HouseBook(HeadlessGame game)
    {
        this.game = game;
        game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (player, chips, reason) =>
            {
                if (!IsWatched(player) || chips >= 0 || reason == Reason.Operator) return;
                done.Add(new Done("", reason == Reason.BuyIn ? "brings" : "pays", (double)-chips));
            };
            casino.RoundPlayed += round =>
            {
                if (IsWatched(round.Player) && round.Game is not PokerTable) done.Add(new Done(round.Game.Instance, "plays", (double)round.Bet));
            };
            casino.GotUp += (table, player) =>
            {
                if (IsWatched(player) && table.Tournament == null)
                    done.Add(new Done(table.Instance, "leaves", (double)stacks.GetValueOrDefault((table, player))));
            };
            casino.LoggedOut += player =>
            {
                if (IsWatched(player)) done.Add(new Done("", "goes"));
            };
            return true;
        });
    }

    // Company does what it likes.
    private static bool IsWatched(Account person) => !person.IsBot && !witness.Company.Is(person);

    /// <summary>What has been done since the last time.</summary>
    public List<Done> Read() => game.House.Ask(casino =>
    {
        foreach (var table in casino.Games.Values)
            foreach (var seat in table.Seats.Where(seat => IsWatched(seat.Player)))
            {
                stacks[(table, seat.Player)] = seat.Chips + seat.Paid;
                if (table is PokerTable { Hand: { } hand } && hand.Players.Any(player => player == seat)) hands.TryAdd(hand, new Reader(table, hand, seat));
            }
        foreach (var (hand, reader) in hands)
        {
            done.AddRange(reader.Read());
            if (((PokerTable)reader.Table).Hand != hand) hands.Remove(hand);
        }
        Done[] news = [.. done];
        done.Clear();
        return news.ToList();
    });

    private sealed class Reader(GameInstance table, Hand hand, Seat seat)
    {
        private int read;
        private bool isAsleep;
        private TableState stage;

        public GameInstance Table => table;

        public IEnumerable<Done> Read()
        {
            foreach (var line in hand.Transcript.SeenBy(seat.Player).Skip(read))
            {
                read++;
                var what = line.Text("name")!;
                stage = stages.GetValueOrDefault(what, stage);
                if (line.Integer("chair", -1) != seat.Chair) continue;
                // The house acts for whoever has let the time run out.
                if (!isAsleep && (what is "bet" or "fold" || what.EndsWith("_blind") && table.Tournament == null))
                    yield return new Done(table.Instance, what, line.Number("amount", 0), hand.Id.ToString(), stage);
                isAsleep = what == "timeout_pool";
            }
        }
    }
}
