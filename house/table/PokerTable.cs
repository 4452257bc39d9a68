using core.runtime;
using house.accounts;
using house.cards;
using house.net;
using house.runtime;

namespace house.table;

/// <summary>A poker table: its chairs, who sits and who watches, and one hand after the other.</summary>
public sealed partial class PokerTable
{
    private const int BuyInSeconds = 60, SitOutSeconds = 300, RebuySeconds = 20;

    private readonly TableServices services;
    private readonly Seat?[] chairs;
    private readonly Script life;
    private readonly HashSet<Seat> rebuying = [];
    private readonly Doorkeeper door;
    private readonly HashSet<(string, string)> mutings = [];
    private DateTimeOffset rebuysEnd;
    private int lastDealer = -1;
    private long hands;

    public PokerTable(TableRules rules, TableServices services)
    {
        Rules = rules;
        this.services = services;
        chairs = new Seat?[rules.Seats];
        Voice = new TableVoice(rules.Instance);
        Statistics = new TableStatistics(rules);
        door = new Doorkeeper(this);
        life = new Script(services.Scheduler, Life(), Fail);
    }

    /// <summary>Someone came, went or changed what the lobby shows.</summary>
    public event Action? Changed;

    /// <summary>A seat has something to decide.</summary>
    public event Action<Question>? Asked;

    /// <summary>A hand is over and its seats are free to change.</summary>
    public event Action<Hand>? HandOver;

    /// <summary>Someone has written a line.</summary>
    public event Action<Account, string>? Chatted;

    /// <summary>Chips moved between a player's account and the table.</summary>
    public event Action<Account>? BalanceChanged;

    public TableRules Rules { get; }

    public TableVoice Voice { get; }

    public TableStatistics Statistics { get; }

    public Hand? Hand { get; private set; }

    public IEnumerable<Seat> Seats => chairs.OfType<Seat>();

    public DateTimeOffset Now => services.Scheduler.Now;

    /// <summary>No new hands begin any more.</summary>
    public bool Closing { get; set; }

    /// <summary>Cards an operator chose for the next deal.</summary>
    public IReadOnlyList<Card>? NextCards { get; set; }

    public Seat? SeatOf(Account player) => Array.Find(chairs, seat => seat?.Player == player);

    public string Picture(Account player) => services.Picture(player);

    /// <summary>Shows the table to someone: first all that is on it, from then on what happens.</summary>
    public void Attach(IWatcher watcher)
    {
        var known = Voice.Watchers.Remove(watcher);
        if (!known && SeatOf(watcher.Account) == null) Voice.Say("SPECTATOR_JOINED", 0, 0, watcher.Account.Name);
        Voice.Watchers.Add(watcher);
        // Who comes back to a seat that has been playing by itself is back.
        if (SeatOf(watcher.Account) is { } seat) seat.TimedOut = false;
        foreach (var text in Snapshot.Of(this, watcher.Account)) watcher.Send(text);
        Voice.Tell(watcher.Account, "ADVANCE_STATE", (int)Voice.State, 0, Voice.Sequence);
        AskAgain(watcher.Account);
        if (!known) Changed?.Invoke();
        life.Stir();
    }

    public void Detach(IWatcher watcher)
    {
        if (!Voice.Watchers.Remove(watcher)) return;
        Voice.Forget(watcher.Account);
        if (SeatOf(watcher.Account) == null) Voice.Say("SPECTATOR_LEFT", 0, 0, watcher.Account.Name);
        Changed?.Invoke();
        life.Stir();
    }

    /// <summary>Repeats to a player what the table is waiting for, so that a new view or a refused answer leaves no one without buttons.</summary>
    public void AskAgain(Account player)
    {
        if (Hand?.Question is { Answer: null } question && (question.Kind == QuestionKind.Turn || question.Seat.Player == player))
            question.Ask(SecondsUntil(question.Until), player);
        if (SeatOf(player) is not { } seat) return;
        if (rebuying.Contains(seat)) AskRebuy(player);
        else if (seat is { Chips: 0, State: SeatState.SatOut }) OfferBuyIn(seat);
    }

    /// <summary>A player needs no more time for the rebuy question.</summary>
    public void Done(Account player)
    {
        if (SeatOf(player) is { } seat && rebuying.Remove(seat)) life.Stir();
    }

    public void Seen(Account player, int? sequence)
    {
        Voice.Seen(player, sequence);
        life.Stir();
    }

    public void Bet(Account player, decimal amount)
    {
        Running.Bet(Seated(player), amount);
        life.Stir();
    }

    public void Fold(Account player)
    {
        Running.Fold(Seated(player));
        life.Stir();
    }

    public void Reply(Account player, QuestionKind kind, bool yes)
    {
        Running.Reply(Seated(player), kind, yes);
        life.Stir();
    }

    /// <summary>Passes a line on to everyone who has not muted its writer.</summary>
    public void Chat(Account writer, string line)
    {
        foreach (var watcher in Voice.Watchers)
        {
            if (!watcher.Account.Muted.Contains(writer.Id)) watcher.Send(Wire.Pipe(Rules.Instance, "CHAT_ACK", writer.Id, writer.Name, line));
            else if (mutings.Add((watcher.Account.Id, writer.Id))) Voice.Tell(writer, "CHAT_ACK_MUTED", watcher.Account.Id, watcher.Account.Name);
        }
        Chatted?.Invoke(writer, line);
    }

    internal void Ask(Question question) => Asked?.Invoke(question);

    internal int SecondsUntil(DateTimeOffset moment) => (int)Math.Ceiling((moment - Now).TotalSeconds);

    private List<Seat> Ready =>
        [.. Seats.Where(seat => seat.Chips > 0 && (seat.State == SeatState.Waiting || seat.WaitsForBigBlind))];

    // Nobody deals for bots alone.
    private bool CanDeal => !Closing && Voice.Watchers.Count > 0 && Ready.Count > 1;

    private IEnumerable<Wait> Life()
    {
        while (true)
        {
            yield return Wait.For(() => CanDeal);
            var begun = Now;
            yield return new Wait(3);
            if (!CanDeal || LineUp.Make(Ready, lastDealer) is not { } lineUp) continue;

            hands++;
            var deal = new Deal(services.RandomSource.Seeded(Rules.Instance, hands), NextCards);
            NextCards = null;
            var hand = Hand = new Hand(this, lineUp, deal, Rules.Number * 10000 + hands);
            lastDealer = lineUp.Dealer.Chair;
            MissBlinds(lineUp);
            yield return Wait.Through(hand.Play());
            Hand = null;
            HandOver?.Invoke(hand);
            yield return Wait.Through(Rebuys());
            foreach (var seat in Seats.ToList()) Tidy(seat);
            Statistics.Took(Now - begun);
            Voice.Advance(TableState.Idle);
            Changed?.Invoke();
        }
    }

    // The blinds pass over whoever sits out between the button and the big blind.
    private void MissBlinds(LineUp lineUp)
    {
        foreach (var seat in Seats.Where(seat => seat.State == SeatState.SatOut && Distance(seat) < Distance(lineUp.BigBlind)))
            seat.OwesBlind = seat.OwesSmallBlind = true;

        int Distance(Seat seat) => (seat.Chair - lineUp.Dealer.Chair + chairs.Length) % chairs.Length;
    }

    private IEnumerable<Wait> Rebuys()
    {
        rebuying.UnionWith(Seats.Where(seat => seat is { Chips: 0, State: SeatState.Waiting, Leaves: false }));
        if (rebuying.Count == 0) yield break;
        Voice.Advance(TableState.Rebuy);
        rebuysEnd = Now.AddSeconds(RebuySeconds);
        AskRebuy(null);
        yield return new Wait(RebuySeconds, () => rebuying.Count == 0);
        rebuying.Clear();
    }

    private void AskRebuy(Account? only)
    {
        var question = new Record { ["players"] = rebuying.Select(seat => seat.Chair), ["time"] = SecondsUntil(rebuysEnd) };
        if (only == null) Voice.Say("REBUY_Q", question);
        else Voice.Tell(only, "REBUY_Q", question);
    }

    private (decimal Least, decimal Greatest) BuyInRange(Seat seat) =>
        (Math.Max(0, Rules.LeastBuyIn - seat.Chips), Math.Min(seat.Player.Balance, Math.Max(0, Rules.GreatestBuyIn - seat.Chips)));

    private Seat Seated(Account player) => SeatOf(player) ?? throw new Refusal("CHAIR");

    private Hand Running => Hand ?? throw new Refusal("STATE");

    private void Fail(Exception e)
    {
        Closing = true;
        // Nobody is kept at a broken table, and bets that can't be played for go back.
        Hand = null;
        foreach (var seat in Seats)
        {
            seat.TakeBack(seat.Paid);
            seat.EndHand();
        }
        services.Log($"{Rules.Instance} has stopped: {e}");
    }
}
