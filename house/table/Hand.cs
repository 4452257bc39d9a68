/*
 * Plays one hand as a script of waits: Play strings together blinds, deal, streets, showdown and
 * pay-out, and each step yields until time runs out or a condition holds. Where a seat must
 * decide, Pose publishes a Question, and Bet, Fold, Reply or GiveUp, called from outside, fill in
 * its Answer. The script then resumes and fetches the result through Answered, which clears the
 * question. Both sides share the player list, the running round and the pots, and End checks that
 * no chips appeared or vanished.
 */
using core.runtime;
using house.accounts;
using house.cards;
using house.net;
using house.runtime;

namespace house.table;

/// <summary>One hand of Hold'em, from the blinds to the pay-out, written as it is played.</summary>
public sealed class Hand
{
    private const int BlindSeconds = 10, ShowSeconds = 5;

    private readonly PokerTable table;
    private readonly TableRules rules;
    private readonly TableVoice voice;
    private readonly LineUp lineUp;
    private readonly Deal deal;
    private readonly List<Seat> players;
    /// <summary>
    /// Replaced at the start of each betting round; the one made in the constructor lets ChoiceOf
    /// work before that.
    /// </summary>
    private BettingRound round;
    private Seat? big;
    /// <summary>
    /// Taken from the last betting round in which someone could act. A street without betting
    /// leaves it alone, so it still decides who shows first.
    /// </summary>
    private Seat? aggressor;
    /// <summary>
    /// Set once fewer than two live seats have chips left. From then on nobody can give up, and
    /// hands are shown without asking.
    /// </summary>
    private bool early;
    /// <summary>
    /// Stays 0 when the hand ends before the flop.
    /// </summary>
    private int sawFlop;

    // All chips of the seats dealt in: bets and pots only move them about.
    private decimal stakes;

    public Hand(PokerTable table, LineUp lineUp, Deal deal, long id)
    {
        this.table = table;
        this.lineUp = lineUp;
        this.deal = deal;
        rules = table.Rules;
        voice = table.Voice;
        // A list of its own, because refused blinds and early leavers are removed from it while
        // the line-up stays as it was.
        players = [.. lineUp.Players];
        round = new BettingRound(players, rules.BigBlind, rules.Unit);
        Id = id;
    }

    public long Id { get; }

    public Seat Dealer => lineUp.Dealer;

    /// <summary>The seats dealt in, from the dealer's left, folded ones among them.</summary>
    public IReadOnlyList<Seat> Players => players;

    public IReadOnlyList<Card> Board { get; private set; } = [];

    /// <summary>The pots without the bets of the running round.</summary>
    public IReadOnlyList<Pot> Pots { get; private set; } = [];

    public decimal PotSum => players.Sum(seat => seat.Paid);

    /// <summary>What the hand waits for, if it is for a seat's decision.</summary>
    public Question? Question { get; private set; }

    /// <summary>
    /// Builds a new list at each call, so a copy held in a local variable doesn't change when
    /// someone folds.
    /// </summary>
    private List<Seat> Live => [.. players.Where(seat => !seat.Folded)];

    public Choice ChoiceOf(Seat seat) => round.ChoiceOf(seat);

    public IEnumerable<Wait> Play()
    {
        Begin();
        yield return Wait.Through(PostBlinds());
        // Without two players there is nothing to play: blinds go back, and End with its
        // statistics is skipped.
        if (players.Count < 2)
        {
            CallOff();
            yield break;
        }
        yield return Wait.Through(DealHands());
        yield return Wait.Through(Bet(TableState.BetFirst, rules.BigBlind));
        // The number is how many cards the board has after the street, not how many are dealt.
        // Streets return at once when only one live seat is left.
        yield return Wait.Through(Street(TableState.DealFlop, "DEAL_FLOP", 3));
        yield return Wait.Through(Street(TableState.DealTurn, "DEAL_TURN", 4));
        yield return Wait.Through(Street(TableState.DealRiver, "DEAL_RIVER", 5));
        // Someone may have given up since the last bets were collected.
        Pots = Pot.Cut(players);
        yield return Wait.Through(Live.Count == 1 ? OneWins() : Showdown());
        End();
    }

    /// <summary>Adds chips on the seat's turn: a check, a call, a bet or a raise.</summary>
    public void Bet(Seat seat, decimal amount)
    {
        // An amount the round doesn't accept throws before the answer is set, so the question
        // stays open and the player can try again. The answer comes last because it lets the
        // script go on.
        var turn = Asked(seat, QuestionKind.Turn) ?? throw new Refusal("TURN");
        var action = round.Take(seat, amount) ?? throw new Refusal("AMOUNT");
        SayBet(seat, action, amount);
        turn.Answer = true;
    }

    public void Fold(Seat seat)
    {
        var turn = Asked(seat, QuestionKind.Turn) ?? throw new Refusal("TURN");
        SayFold(seat);
        // False is still an answer: the betting loop only treats null as a timeout.
        turn.Answer = false;
    }

    /// <summary>Answers a question about a blind or about showing the cards; out of place it is refused.</summary>
    public void Reply(Seat seat, QuestionKind kind, bool yes) =>
        (Asked(seat, kind) ?? throw new Refusal("TURN")).Answer = yes;

    /// <summary>
    /// A player gives up the hand, on turn or not. False when the seat has to stay for now: all in, the last one in,
    /// past the betting, or with a blind posted and no cards yet.
    /// </summary>
    public bool GiveUp(Seat seat)
    {
        // A seat that isn't in the hand, or has folded, is free to go.
        if (!players.Contains(seat) || seat.Folded) return true;
        // Relies on the order of TableState: the showdown states and those after them count as
        // past the betting.
        if (early || voice.State >= TableState.SingleShowdown || Live.Count == 1) return false;
        if (seat.Paid > 0 && (seat.Chips == 0 || seat.Cards.Length == 0)) return false;
        // For a blind question this is a refusal, and Ask will take the seat off the list itself.
        // That is why a seat without cards is removed below only if it isn't the one being asked.
        if (Question?.Seat == seat) Question.Answer = false;
        if (seat.Cards.Length > 0) SayFold(seat);
        else if (Question?.Seat != seat) players.Remove(seat);
        // The last one left has nothing to decide any more.
        if (Live.Count == 1 && Question is { Kind: QuestionKind.Turn } turn) turn.Answer ??= true;
        return true;
    }

    /// <summary>Chips came to a seat of this hand, or left with it, while the hand goes on.</summary>
    public void Moved(Seat seat, decimal chips)
    {
        // Keeps the sum End checks in step. If a folded seat leaves with 40 chips, stakes of 300
        // become 260, as End no longer counts that seat.
        if (players.Contains(seat)) stakes += chips;
    }

    private void Begin()
    {
        // A seat waiting for the big blind may be dealt in while still sitting out, so it is
        // brought back first.
        foreach (var seat in players.Where(seat => seat.State == SeatState.SatOut)) table.Welcome(seat);
        voice.Say("START_ROUND", 0, Id);
        // The start of a hand counts every waiting seat in; those left out are told to go on waiting.
        foreach (var seat in table.Seats.Except(players).Where(seat => seat.State == SeatState.Waiting)) voice.Say("SIT_IN_ACK", seat.Chair);
        foreach (var seat in players)
        {
            seat.BeginHand();
            // Each hand gives back five seconds, up to the table's limit: with a limit of 30, a
            // bank of 28 becomes 30.
            seat.TimeBank = Math.Min(rules.PoolTime, seat.TimeBank + 5);
        }
        voice.Say("SET_DEALER", Dealer.Chair, Dealer.Player.Name);
    }

    private IEnumerable<Wait> PostBlinds()
    {
        voice.Advance(TableState.BigBlind);
        // When the big blind is refused, the next seat is asked for it.
        for (var at = players.IndexOf(lineUp.BigBlind); big == null && players.Count > 1;)
        {
            var seat = players[at % players.Count];
            yield return Wait.Through(Ask(QuestionKind.BigBlind, seat, "BIG_BLIND", rules.BigBlind));
            // Ask reports a refusal only by removing the seat from the list.
            if (players.Contains(seat)) big = seat;
        }
        if (players.Count < 2) yield break;

        voice.Advance(TableState.SmallBlind);
        // Whoever has taken the big blind isn't asked for the small one too.
        if (lineUp.SmallBlind != big) yield return Wait.Through(Ask(QuestionKind.SmallBlind, lineUp.SmallBlind, "SMALL_BLIND", rules.SmallBlind));
        if (!players.Any(seat => seat.OwesBlind)) yield break;

        voice.Advance(TableState.MissedBlind);
        // The debt is tested again just before each question, since a newcomer may have taken the
        // big blind in the meantime and owe nothing more.
        foreach (var seat in lineUp.Newcomers.Where(seat => seat.OwesBlind))
            yield return Wait.Through(Ask(QuestionKind.MissedBlind, seat, "MISSED_AND_NEW_PLAYER_BLIND", rules.BigBlind));
    }

    private IEnumerable<Wait> Ask(QuestionKind kind, Seat seat, string command, decimal blind)
    {
        // The seat may have given up while others were being asked.
        if (!players.Contains(seat)) yield break;
        // A short stack posts what it has: 6 chips against a blind of 10 make a blind of 6.
        blind = Math.Min(blind, seat.Chips);
        yield return Pose(kind, seat, BlindSeconds, (left, only) => Say(only, command + "_Q", seat.Chair, 0, blind, left));
        // No answer in time counts as a refusal.
        if (Answered() != true)
        {
            // A refused blind gets no answer of its own: clients would take it for a posted one.
            players.Remove(seat);
            // A seat that gave up during the question has already been sat out by the table, so
            // that isn't done twice.
            if (seat.State != SeatState.Playing) yield break;
            seat.EndHand();
            table.SitOut(seat);
            yield break;
        }
        seat.Pay(blind);
        seat.OwesBlind = seat.WaitsForBigBlind = false;
        if (kind == QuestionKind.MissedBlind)
        {
            // Reckoned after the live blind is paid. With 12 chips and blinds of 5 and 10, only 2
            // are left for the dead part.
            var dead = seat.OwesSmallBlind ? Math.Min(rules.SmallBlind, seat.Chips) : 0;
            seat.PayDead(dead);
            voice.Say(command + "_A", "Y", seat.Chair, 0, blind, dead, seat.Chips);
        }
        else voice.Say(command + "_A", "Y", seat.Chair, 0, blind, seat.Chips);
        seat.OwesSmallBlind = false;
    }

    // Too few accepted their blinds: whoever paid gets it back.
    private void CallOff()
    {
        foreach (var seat in players.Where(seat => seat.Paid > 0))
        {
            var paid = seat.Paid;
            seat.TakeBack(paid);
            voice.Say("MONEY_BACK", seat.Chair, seat.Player.Name, paid, seat.Chips);
        }
        foreach (var seat in players) seat.EndHand();
    }

    private IEnumerable<Wait> DealHands()
    {
        // Blinds are already out of the stacks, so both parts count: 95 + 5 and 90 + 10 make 200.
        stakes = players.Sum(seat => seat.Chips + seat.Paid);
        voice.Advance(TableState.DealPlayers);
        // Cards an operator chose beforehand begin with the hand of the person who asked for them.
        foreach (var seat in players.OrderBy(seat => seat.Player.IsBot)) seat.Cards = deal.Hand(2);
        // Each watcher gets a message of its own, in which only that account's cards are readable.
        foreach (var watcher in voice.Watchers)
            watcher.Send(Wire.Json(rules.Instance, "PLAYERS_CARDS", new Record { ["players"] = CardsFor(watcher.Account) }));
        SayHandRanks();
        // Seats that wanted to go after posting a blind had to stay until they had cards. Now they
        // can fold, which keeps them in the list being walked.
        foreach (var seat in players.Where(seat => seat.GivesUp)) table.LetGo(seat);
        yield return voice.Shown(5, players);
    }

    private IEnumerable<Wait> Street(TableState state, string command, int cards)
    {
        if (Live.Count < 2) yield break;
        // One seat with chips has nobody left to bet against, so the live hands are opened and the
        // remaining streets are dealt out.
        if (!early && Live.Count(seat => seat.Chips > 0) < 2)
        {
            early = true;
            voice.Say("EARLY_SHOWDOWN", new Record { ["players"] = Live.Select(seat => new Record { ["chair"] = seat.Chair, ["cards"] = Texts(seat.Cards) }) });
            yield return new Wait(1.5);
        }
        if (Board.Count == 0) sawFlop = Live.Count;
        voice.Advance(state);
        // Must be worked out before Board is replaced. On the turn, taking 4 and skipping the 3
        // already there leaves the one new card.
        var dealt = deal.Board.Take(cards).Skip(Board.Count).Select(card => card.ToString());
        voice.Say(command, [0, .. dealt]);
        Board = [.. deal.Board.Take(cards)];
        SayHandRanks();
        yield return voice.Shown(3, players);
        // Relies on each betting state following its dealing state directly in TableState.
        yield return Wait.Through(Bet(state + 1, 0));
    }

    private IEnumerable<Wait> Bet(TableState state, decimal opening)
    {
        // Before the flop the one behind the big blind begins; afterwards the dealer's left.
        var first = opening > 0 ? players.IndexOf(big!) + 1 : 0;
        // Rotates the seats so that the first to act is at the head. With two players the list is
        // big blind, dealer: the dealer begins before the flop, the big blind afterwards.
        round = new BettingRound([.. players.Skip(first), .. players.Take(first)], rules.BigBlind, rules.Unit, opening);
        var seat = round.Next();
        // On later streets nobody to act means no new bets, so there is nothing to collect. Before
        // the flop the blinds still have to go into the pots.
        if (seat == null && opening == 0) yield break;
        if (seat != null) voice.Advance(state);
        for (; seat != null; seat = round.Next())
        {
            if (!seat.TimedOut)
            {
                var turn = seat;
                var begun = table.Now;
                yield return Pose(QuestionKind.Turn, turn, rules.NormalTime + seat.TimeBank, (_, only) => SayTurn(only, turn, begun));
                // Only time beyond the normal allowance is charged. With 15 seconds normal and a
                // bank of 20, an answer after 22 seconds costs 7 and leaves 13.
                var over = (table.Now - begun).TotalSeconds - rules.NormalTime;
                if (over > 0) seat.TimeBank = Math.Max(0, seat.TimeBank - over);
                if (Answered() != null) continue;
                seat.TimedOut = true;
            }
            else yield return new Wait(0.7);
            // The player may have given up during the short pause.
            if (seat.Folded) continue;
            voice.Say("TIMEOUT_POOL", seat.Chair);
            // A seat out of time checks if that is free and folds otherwise.
            if (round.ChoiceOf(seat).Call > 0) SayFold(seat);
            else SayBet(seat, round.Take(seat, 0)!, 0);
        }
        aggressor = round.Aggressor;
        Collect();
    }

    // The end of a betting round: what nobody called goes back, the rest goes into the pots.
    private void Collect()
    {
        // Compares the highest live bet with the next highest, folded seats included. Bets of 50,
        // 30 and a folded 20 return 20. If a folded seat bet most, the difference is negative and
        // nothing goes back.
        var top = Live.MaxBy(seat => seat.Bet)!;
        var uncalled = top.Bet - players.Where(seat => seat != top).Max(seat => seat.Bet);
        if (uncalled > 0)
        {
            top.TakeBack(uncalled);
            voice.Say("MONEY_BACK", top.Chair, top.Player.Name, uncalled, top.Chips);
        }
        // Only the round's bets are cleared; PotSum goes by what each seat has paid over the whole
        // hand.
        foreach (var seat in players) seat.Bet = 0;
        Pots = Pot.Cut(players);
        voice.Say("POTS", new Record { ["pots"] = PotRecords() });
    }

    private IEnumerable<Wait> OneWins()
    {
        var winner = Live[0];
        voice.Advance(TableState.SingleShowdown);
        yield return Pose(QuestionKind.Show, winner, ShowSeconds, (left, only) => Say(only, "SINGLE_SHOW_Q", winner.Chair, 0, left));
        Reveal(winner, Answered() == true);
        yield return Wait.Through(PayOut("ONE_WINS_ALL"));
    }

    private IEnumerable<Wait> Showdown()
    {
        voice.Advance(TableState.Showdown);
        var order = Live;
        var first = aggressor == null ? -1 : order.IndexOf(aggressor);
        if (first > 0) order = [.. order.Skip(first), .. order.Take(first)];
        foreach (var seat in order)
        {
            // Fixed before the question, which tells the player about it, and judged against the
            // hands revealed so far. In an early showdown no question is posed, and this alone
            // makes the seat show.
            var must = early || BeatsWhatIsShown(seat);
            if (!early) yield return Pose(QuestionKind.Show, seat, ShowSeconds, (left, only) => Say(only, "SHOW_Q", seat.Chair, 0, left, must));
            Reveal(seat, Answered() == true || must);
        }
        yield return Wait.Through(PayOut("WINNINGS"));
    }

    // Wins or shares some pot, as far as the cards on the table tell.
    private bool BeatsWhatIsShown(Seat seat) =>
        Pots.Any(pot => pot.Rivals.Contains(seat) && pot.Rivals.All(rival => !rival.Shown || Value(rival) <= Value(seat)));

    private void Reveal(Seat seat, bool shown)
    {
        seat.Shown = shown;
        Card[] cards = [.. seat.Cards, .. Board];
        voice.Say("SHOW_A", new Record
        {
            ["chair"] = seat.Chair,
            ["status"] = shown ? "Y" : "N",
            ["cards"] = shown ? Texts(seat.Cards) : [],
            ["best_hand"] = shown ? Texts(HandValue.Best(cards)) : [],
            ["best_hand_rank"] = shown ? HandValue.Of(cards).ToString("x") : "0",
        });
    }

    private IEnumerable<Wait> PayOut(string command)
    {
        voice.Advance(TableState.Winnings);
        var paid = new List<Record>();
        foreach (var pot in Pots)
        {
            // The best hand is sought for each pot among its own rivals, so a short all-in can win
            // the first pot while another seat wins a side pot.
            var best = pot.Rivals.Max(Value);
            var winners = pot.Share([.. pot.Rivals.Where(seat => Value(seat) == best)], rules.Unit).ToList();
            foreach (var (seat, amount) in winners) seat.Chips += amount;
            paid.Add(new Record
            {
                ["rake"] = 0,
                ["winners"] = winners.Select(win => new Record { ["chair"] = win.Winner.Chair, ["amount"] = (double)win.Amount }),
            });
        }
        voice.Say(command, new Record { ["pots"] = paid });
        yield return voice.Shown(6, players);
        voice.Say("SET_CHIPS", new Record { ["players"] = table.Seats.Select(seat => new Record { ["chair"] = seat.Chair, ["chips"] = Wire.Text(seat.Chips) }) });
    }

    private void End()
    {
        table.Statistics.Played(PotSum, players.Count, sawFlop);
        foreach (var seat in players) seat.EndHand();
        // Seats that have left are not counted; Moved has already taken their chips out of the
        // stakes.
        var now = players.Where(table.Seats.Contains).Sum(seat => seat.Chips);
        if (now != stakes) throw new InvalidOperationException($"Hand {Id} began with {stakes} chips and ended with {now}");
    }

    private Wait Pose(QuestionKind kind, Seat seat, double seconds, Action<int, Account?> ask)
    {
        // The question is in place before the table's listeners hear of it, so that an immediate
        // answer finds it. Callers yield the returned wait, which ends early on an answer, and
        // then call Answered.
        var question = Question = new Question(kind, seat, table.Now.AddSeconds(seconds), ask);
        question.Ask((int)Math.Ceiling(seconds), null);
        table.Ask(question);
        return new Wait(seconds, () => question.Answer != null);
    }

    /// <summary>
    /// Can be read once per question, as it also withdraws it. Null means that time ran out or
    /// nothing was asked.
    /// </summary>
    private bool? Answered()
    {
        var answer = Question?.Answer;
        Question = null;
        return answer;
    }

    /// <summary>
    /// Matches only an open question of this kind to this seat, so a late or second answer gets
    /// null and is refused by the callers.
    /// </summary>
    private Question? Asked(Seat seat, QuestionKind kind) =>
        Question is { Answer: null } question && question.Seat == seat && question.Kind == kind ? question : null;

    private int Value(Seat seat) => HandValue.Of([.. seat.Cards, .. Board]);

    private void SayTurn(Account? only, Seat seat, DateTimeOffset begun)
    {
        var used = (table.Now - begun).TotalSeconds;
        var choice = round.ChoiceOf(seat);
        var normal = Math.Max(0, rules.NormalTime - used);
        // The bank shrinks only after the normal time is used up. With 15 normal and 20 in the
        // bank, 10 seconds in leaves 5 and 20; 22 seconds in leaves 0 and 13.
        var pool = Math.Min(seat.TimeBank, seat.TimeBank + rules.NormalTime - used);
        Say(only, "ACTING_PLAYER", seat.Chair, 0, choice.Call, choice.LeastRaise, choice.GreatestRaise, (int)normal, (int)Math.Max(0, pool));
    }

    private void SayBet(Seat seat, string action, decimal amount)
    {
        // The amount is what was just added, while seat.Bet is the total for the round, so the
        // round must have taken the bet before this runs.
        voice.Say("BET_ACK", seat.Chair, 0, action, amount, seat.Bet, seat.Chips);
        voice.Say("POTS_SUM", PotSum, 0);
    }

    private void SayFold(Seat seat)
    {
        round.Fold(seat);
        voice.Say("FOLD_ACK", seat.Chair, seat.Player.Name);
    }

    private void SayHandRanks()
    {
        foreach (var seat in Live)
            voice.Tell(seat.Player, "HAND_RANK", new Record { ["best_hand_rank"] = Value(seat).ToString("x") });
    }

    private void Say(Account? only, string command, params ReadOnlySpan<object?> fields)
    {
        // Without an account the whole table is told; with one, a question is repeated to that
        // player alone.
        if (only == null) voice.Say(command, fields);
        else voice.Tell(only, command, fields);
    }

    /// <summary>
    /// Other players' cards become one "0" each, so the viewer learns how many there are but not
    /// which.
    /// </summary>
    private IEnumerable<Record> CardsFor(Account viewer) => players.Select(seat => new Record
    {
        ["chair"] = seat.Chair,
        ["cards"] = seat.Player == viewer ? Texts(seat.Cards) : Texts(seat.Cards).Select(_ => "0"),
    });

    internal IEnumerable<Record> PotRecords() =>
        Pots.Select(pot => new Record { ["amount"] = Wire.Text(pot.Amount), ["rake"] = "0" });

    private static IEnumerable<string> Texts(IEnumerable<Card> cards) => cards.Select(card => card.ToString());
}
