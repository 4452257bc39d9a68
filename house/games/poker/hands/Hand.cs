using core.models.poker;

namespace house.games.poker.hands;

/// <summary>One hand of Hold'em or Omaha, from the blinds to the pay-out, written as it is played.</summary>
public sealed partial class Hand
{
    private const int BlindSeconds = 10, ShowSeconds = 5;
    private const double AllInPause = 2, ResultPause = 2.5;

    private readonly PokerTable table;
    private readonly TableRules rules;
    private readonly Audience audience;
    private readonly LineUp lineUp;
    private readonly Deal deal;
    private readonly List<PokerSeat> players;
    private readonly Dictionary<PokerSeat, decimal> won = [];
    private readonly Dictionary<PokerSeat, decimal> startChips;
    private readonly List<PlayedRound> results = [];
    private readonly DateTimeOffset begun;
    private BettingRound round;
    private PokerSeat? big;
    private PokerSeat? aggressor;
    private bool early;
    private int sawFlop;

    // All chips of the seats dealt in: bets and pots only move them about.
    private decimal stakes;

    public Hand(PokerTable table, LineUp lineUp, Deal deal, long id)
    {
        this.table = table;
        this.lineUp = lineUp;
        this.deal = deal;
        rules = table.Rules;
        audience = table.Audience;
        players = [.. lineUp.Players];
        Dealer = lineUp.Dealer;
        round = new BettingRound(players, rules.BigBlind, rules.Unit);
        startChips = players.ToDictionary(seat => seat, seat => seat.Chips);
        begun = table.Now;
        Id = id;
    }

    public long Id { get; }

    public bool InTournament => table.Tournament != null;

    public Transcript Transcript { get; } = new();

    public PokerSeat Dealer { get; private set; }

    /// <summary>Who has paid the big blind; it may have been refused before.</summary>
    public PokerSeat? BigBlind => big;

    /// <summary>The seats dealt in, from the dealer's left, folded ones among them.</summary>
    public IReadOnlyList<PokerSeat> Players => players;

    public IReadOnlyList<Card> Board { get; private set; } = [];

    /// <summary>The pots without the bets of the running round.</summary>
    public IReadOnlyList<Pot> Pots { get; private set; } = [];

    /// <summary>Who took a pot or a share of one; nobody when the hand was called off.</summary>
    public IReadOnlyCollection<PokerSeat> Winners => won.Keys;

    public decimal PotSum => players.Sum(seat => seat.Paid);

    /// <summary>What the hand waits for, if it is for a seat's decision.</summary>
    public Question? Question { get; private set; }

    private List<PokerSeat> Live => [.. players.Where(seat => !seat.Folded)];

    public Choice ChoiceOf(PokerSeat seat) => round.ChoiceOf(seat);

    public IEnumerable<Wait> Play()
    {
        Begin();
        yield return Wait.For(InTournament ? TakeBlinds() : PostBlinds());
        if (players.Count < 2)
        {
            CallOff();
            yield break;
        }
        MoveButton();
        yield return Wait.For(DealHands());
        yield return Wait.For(Bet(TableState.BET_FIRST, rules.BigBlind));
        yield return Wait.For(Street(TableState.DEAL_FLOP, "DEAL_FLOP", 3));
        yield return Wait.For(Street(TableState.DEAL_TURN, "DEAL_TURN", 4));
        yield return Wait.For(Street(TableState.DEAL_RIVER, "DEAL_RIVER", 5));
        // Someone may have given up since the last bets were collected.
        Pots = Pot.Cut(players);
        yield return Wait.For(Live.Count == 1 ? OneWins() : Showdown());
        End();
    }

    /// <summary>Adds chips on the seat's turn: a check, a call, a bet or a raise.</summary>
    public void Bet(PokerSeat seat, decimal amount)
    {
        var turn = Asked(seat, QuestionKind.Turn) ?? throw new Refusal("TURN");
        var before = seat.Chips;
        var action = round.Take(seat, amount) ?? throw new Refusal("AMOUNT");
        SendBet(seat, action, before - seat.Chips);
        turn.Answer = true;
    }

    public void Fold(PokerSeat seat)
    {
        var turn = Asked(seat, QuestionKind.Turn) ?? throw new Refusal("TURN");
        SendFold(seat);
        turn.Answer = false;
    }

    /// <summary>Answers a question about a blind or about showing the cards; out of place it is refused.</summary>
    public void Reply(PokerSeat seat, QuestionKind kind, bool yes)
    {
        if (Asked(seat, kind) is { } question) question.Answer = yes;
        else if (kind == QuestionKind.Show && yes && CanStillShow(seat)) Reveal(seat, true);
        else throw new Refusal("TURN");
    }

    /// <summary>
    /// A player gives up the hand, on turn or not. False when the seat has to stay for now: all in, the last
    /// one in, past the betting, or with a blind posted and no cards yet.
    /// </summary>
    public bool GiveUp(PokerSeat seat)
    {
        if (!players.Contains(seat) || seat.Folded) return true;
        if (early || table.State >= TableState.SINGLE_SHOWDOWN || Live.Count == 1) return false;
        if (seat.Paid > 0 && (seat.Chips == 0 || seat.Cards.Length == 0)) return false;
        if (Question?.Seat == seat) Question.Answer = false;
        if (seat.Cards.Length > 0) SendFold(seat);
        else if (Question?.Seat != seat) players.Remove(seat);
        // The last one left has nothing to decide any more.
        if (Live.Count == 1 && Question is { Kind: QuestionKind.Turn } turn) turn.Answer ??= true;
        return true;
    }

    /// <summary>Chips came to a seat of this hand, or left with it, while the hand goes on.</summary>
    public void Moved(PokerSeat seat, decimal chips)
    {
        if (players.Contains(seat)) stakes += chips;
    }

    private void Begin()
    {
        foreach (var seat in players.Where(seat => seat.State == SeatState.SatOut)) table.Welcome(seat);
        audience.Send("START_ROUND", 0, Id);
        // The start of a hand counts every waiting seat in; those left out are told to go on waiting.
        foreach (var seat in table.Seats.Except(players).Where(seat => seat.State == SeatState.Waiting))
            audience.Send("SIT_IN_ACK", seat.Chair);
        foreach (var seat in players)
        {
            seat.BeginHand();
            seat.TimeBank = Math.Min(rules.PoolTime, seat.TimeBank + 5);
        }
        audience.Send("SET_DEALER", Dealer.Chair, Dealer.Player.Name);
        Transcript.Begin(players, Dealer);
    }

    private void End()
    {
        table.Statistics.Played(Pots.Sum(pot => pot.Amount), players.Count, sawFlop);
        PayBadBeat();
        foreach (var result in results) table.Casino.Report(result);
        foreach (var seat in players) seat.EndHand();
        var now = players.Where(table.Seats.Contains).Sum(seat => seat.Chips);
        if (now != stakes) throw new InvalidOperationException($"Hand {Id} began with {stakes} chips and ended with {now}");
    }

    private Wait Pose(QuestionKind kind, PokerSeat seat, double seconds, Action<int, Account?> ask)
    {
        var question = Question = new Question(kind, seat, table.Casino.UptimeIn(seconds), ask);
        question.Ask((int)Math.Ceiling(seconds), null);
        table.Ask(question);
        return new Wait(seconds, () => question.Answer != null);
    }

    private bool? Answered()
    {
        var answer = Question?.Answer;
        Question = null;
        return answer;
    }

    private Question? Asked(PokerSeat seat, QuestionKind kind) =>
        Question is { Answer: null } question && question.Seat == seat && question.Kind == kind ? question : null;

    private void Send(Account? only, string command, params ReadOnlySpan<object?> fields)
    {
        if (only == null) audience.Send(command, fields);
        else audience.SendTo(only, command, fields);
    }

    internal IEnumerable<Record> PotRecords() =>
        Pots.Select(pot => new Record { ["amount"] = Wire.Text(pot.Amount), ["rake"] = "0" });

    private static IEnumerable<string> Texts(IEnumerable<Card> cards) =>
        cards.Select(card => card.ToString());
}
