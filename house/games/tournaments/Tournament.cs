using house.desks.shop;
using house.shop;

namespace house.games.tournaments;

/// <summary>One run of a poker tournament: who takes part, and who has won what.</summary>
public sealed partial class Tournament
{
    /// <summary>Clients tell a tournament from its tables by the parts of the name: four here, five there.</summary>
    public const string Manager = "tpoker_holdem_nl_tour", Path = "/house/main/" + Manager + "/";

    private readonly Casino casino;
    private readonly EntryFees fees;
    private readonly List<Account> players = [];
    private readonly List<Placing> placings = [];
    private readonly TimeSpan? planned;
    private DateTimeOffset? begun;

    internal Tournament(Casino casino, TournamentPlan plan, int number, DateTimeOffset? start)
    {
        this.casino = casino;
        Plan = plan;
        Name = Path + number;
        planned = start - casino.Now + casino.Uptime;
        fees = new EntryFees(casino, plan.Fee, plan.InPoints);
        Seating = new TournamentSeating(casino, this);
        Clock = new BlindClock(casino.Scheduler, plan.Levels, plan.LevelSeconds, OnLevelOver);
        Phase = RegistrationOpens > casino.Now ? Phase.Announced : Phase.Registering;
    }

    /// <summary>Something has changed that the lobby or the details show.</summary>
    public event Action? Changed;

    public Casino Casino => casino;

    public TournamentPlan Plan { get; }

    /// <summary>The name under which clients know it.</summary>
    public string Name { get; }

    public Phase Phase { get; private set; }

    /// <summary>A sit-and-go has none until it has started. Until then the date of others is set with the computer's.</summary>
    public DateTimeOffset? Start => begun ?? (planned is { } uptime ? casino.Scheduler.DateAt(uptime) : null);

    public DateTimeOffset? End { get; private set; }

    public DateTimeOffset? RegistrationOpens =>
        Plan.Opens is { } minutes ? Start?.AddMinutes(-minutes) : null;

    /// <summary>All who have registered, also those who are out.</summary>
    public IReadOnlyList<Account> Players => players;

    /// <summary>Those who are out, in the order in which they went.</summary>
    public IReadOnlyList<Placing> Placings => placings;

    public int Remaining => players.Count - placings.Count;

    public bool IsWaiting => Phase <= Phase.Registering;

    public bool IsOver => Phase >= Phase.Completed;

    public bool IsRunning => !IsWaiting && !IsOver;

    public bool IsFull => players.Count >= Plan.Field;

    /// <summary>The prize of each paid place.</summary>
    public IReadOnlyList<Payout> Prizes
    {
        get
        {
            var prizes = PrizeShares.Of(Plan.PrizePool, Plan.Field).Select(chips => new Payout(chips)).ToArray();
            prizes[0] = placings.Find(placing => placing.Place == 1)?.Prize
                ?? prizes[0] with { Seat = casino.Tournaments.NextOf(Plan.Satellite), Special = Plan.SpecialPrize };
            return prizes;
        }
    }

    /// <summary>Why a player may not register, the password apart; null when nothing speaks against it.</summary>
    public Refusal? Objection(Account player) =>
        Phase != Phase.Registering || casino.Closing ? new Refusal("STATE")
        : players.Contains(player) ? new Refusal("ALREADY")
        : IsFull ? new Refusal("MAXED", Plan.Field)
        : Plan.ForVips && !player.IsVip(casino.Now) ? new Refusal("SUBSCRIPTION_EXPIRED")
        : fees.Objection(player);

    public void Register(Account player)
    {
        if (Objection(player) is { } objection) throw objection;
        fees.Collect(player);
        players.Add(player);
        Changed?.Invoke();
    }

    public void Unregister(Account player)
    {
        if (!IsWaiting || !players.Remove(player)) throw new Refusal("STATE");
        fees.Refund(player);
        Changed?.Invoke();
    }

    internal void OpenRegistration()
    {
        if (Phase == Phase.Announced) Enter(Phase.Registering);
    }

    /// <summary>Makes it a tournament that was played before the house opened; no chip moves.</summary>
    internal void Recall(IReadOnlyList<Account> field, DateTimeOffset end)
    {
        players.AddRange(field);
        Phase = Phase.Completed;
        begun = Start;
        End = end;
        for (var place = field.Count; place > 0; place--)
            placings.Add(new Placing(field[place - 1], place, Prizes.ElementAtOrDefault(place - 1), end.AddMinutes(-Math.Max(0, place - 2))));
    }

    private void Enter(Phase phase)
    {
        Phase = phase;
        Changed?.Invoke();
    }

    // Gives a player the worst place that is left.
    private void Place(Account player)
    {
        var prize = Prizes.ElementAtOrDefault(Remaining - 1);
        fees.Settle(player, prize?.Chips ?? 0);
        if (prize?.Seat is { } target)
        {
            // A seat is worth its fee: who has one already has the chips.
            casino.Ledger.Give(player, target.Plan.Fee, Reason.Prize);
            if (target.Objection(player) == null) target.Register(player);
            else prize = prize with { Chips = prize.Chips + target.Plan.Fee, Seat = null, ForSeat = target.Plan.Fee };
        }
        var placing = new Placing(player, Remaining, prize, casino.Now);
        placings.Add(placing);
        if (prize?.Special is { } article)
        {
            var parcel = casino.Shop.Prizes.Award(player, article, PrizeSource.PokerTournament);
            var question = new Record { ["contact_id"] = parcel.Id, ["prize"] = PrizeDesk.PokerForm(casino, article) };
            // Here the description has no short and long form.
            question.Nested("prize")!["description"] = article.Description;
            casino.News.Tell(player, Wire.Json(Name, "SPECIAL_PRIZE_CONTACT_FORM_Q", question));
        }
        var news = Wire.Json(Name, "PLAYER_FELL_OUT", TournamentRecords.FellOut(casino, placing));
        foreach (var watcher in Seating.Watchers.Where(watcher => watcher.Account != player)) watcher.Send(news);
        casino.News.Tell(player, news, prize?.Chips ?? 0);
        casino.People.Achievements.Placed(player, placing.Place);
    }
}
