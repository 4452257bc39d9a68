using core.models.poker;
using house.games.poker;
using house.games.poker.hands;

namespace house.games.tournaments;

/// <summary>
/// A poker table whose chairs and stakes belong to a tournament. Nobody buys in, sits out or takes chips
/// away: the seat of a player who leaves goes on paying blinds and folding, and can be taken up again.
/// </summary>
public sealed class TournamentTable(Casino casino, Tournament tournament, int number)
    : PokerTable(casino, RulesOf(tournament, number), $"{tournament.Name}/{number}")
{
    private const double SecondsBetweenHands = 2;

    public override string Tournament => tournament.Name;

    public override Refusal Objection(Account player) => new("IN_USE");

    public override void WaitForBigBlind(Account player, bool yes) => throw new Refusal("IN_GAME");

    public override void SitIn(Account player) => ImBack(player);

    // A client that leaves waits for these two answers before it closes the table.
    // The others see the seat stay.
    public override void SitOut(Account player) =>
        Audience.SendTo(player, "SIT_OUT_ACK", Abandon(player).Chair, 0, SitOutSeconds);

    public override void LeaveChair(Account player) =>
        Audience.SendTo(player, "LEAVE_CHAIR_ACK", Abandon(player).Chair);

    /// <summary>Gives a player a free chair, without a message.</summary>
    internal PokerSeat Admit(Account player, decimal chips)
    {
        var seat = Place(player, -1);
        seat.Chips = chips;
        seat.State = SeatState.Waiting;
        seat.OwesBigBlind = false;
        return seat;
    }

    /// <summary>
    /// The message that moves a player here names no chips. A whole new picture would disturb a running hand.
    /// </summary>
    internal void Introduce(PokerSeat seat, IEnumerable<IWatcher> watchers)
    {
        if (InRound)
        {
            ShowChips(seat);
            Audience.Broadcast(Snapshot.Subscriptions(this, [seat]));
            Remind(Audience.Watchers, [seat]);
            return;
        }
        foreach (var watcher in watchers) SendState(watcher);
    }

    internal void ShowChips(PokerSeat seat)
    {
        var stack = new Record { ["chair"] = seat.Chair, ["chips"] = Wire.Text(seat.Chips) };
        Audience.Send("SET_CHIPS", new Record { ["players"] = new[] { stack } });
    }

    /// <summary>Frees a chair without a message.</summary>
    internal void Release(PokerSeat seat) => Vacate(seat);

    /// <summary>Frees the chair of somebody who is out.</summary>
    internal void Dismiss(Account player) => Leave(Seated(player));

    protected override IEnumerable<Wait> Life()
    {
        while (true)
        {
            yield return Wait.Until(() => !Closing && tournament.MayDeal(this) && Seats.Count() > 1);
            AnnounceLevel();
            var byChips = Seats.OrderBy(seat => seat.Chips).ToList();
            yield return Wait.For(PlayHand());
            Audience.Advance(TableState.IDLE);
            foreach (var seat in Seats.Where(seat => seat is { SitsOutNext: true, Chips: > 0 }).ToList()) SitOut(seat.Player);
            tournament.OnHandOver(this, [.. byChips.Where(seat => seat.Chips == 0).Select(seat => seat.Player)]);
            yield return new Wait(SecondsBetweenHands);
        }
    }

    protected override void SendSnapshot(IWatcher watcher)
    {
        base.SendSnapshot(watcher);
        // Who has been moved here still has the stakes of the other table.
        watcher.Send(Stakes());
    }

    protected override Record StateFor(Account viewer)
    {
        var state = base.StateFor(viewer);
        var phase = tournament.Phase;
        state["in_warmup"] = Wire.Text(phase == Phase.WarmUp);
        state["warmup_end_secs"] = phase == Phase.WarmUp ? tournament.PauseSecondsLeft : 0;
        state["in_break"] = Wire.Text(phase == Phase.Break || phase == Phase.BreakComing && !InRound);
        state["break_end_secs"] = phase == Phase.Break ? tournament.PauseSecondsLeft : 0;
        state["in_bubble"] = Wire.Text(tournament.InBubble);
        foreach (var (name, value) in LevelTimes()) state[name] = value;
        return state;
    }

    private static TableRules RulesOf(Tournament tournament, int number) => new()
    {
        Manager = tournaments.Tournament.Manager,
        Name = $"#{number}",
        Seats = tournament.Plan.Seats,
        SmallBlind = tournament.Clock.Level.SmallBlind,
        NormalTime = tournament.Plan.NormalTime,
        PoolTime = tournament.Plan.PoolTime,
    };

    private PokerSeat Abandon(Account player)
    {
        var seat = Seated(player);
        seat.TimedOut = true;
        seat.SitsOutNext = false;
        if (Hand is not { Question: { Kind: QuestionKind.Turn, Answer: null } turn } hand
            || turn.Seat != seat)
            return seat;
        if (hand.ChoiceOf(seat).Call > 0) Fold(player);
        else Bet(player, 0);
        return seat;
    }

    private void AnnounceLevel()
    {
        var level = tournament.Clock.Level;
        Rules = Rules with { SmallBlind = level.SmallBlind, Ante = level.Ante };
        Audience.Send("BET_LEVEL_PARAMS", LevelTimes());
        Audience.Broadcast(Stakes());
    }

    private string Stakes() =>
        Wire.Pipe(Instance, "ANTE_BB_SB", Rules.Ante, Rules.BigBlind, Rules.SmallBlind);

    private Record LevelTimes()
    {
        // A level that ends in the middle of a hand holds until the next one.
        var isOver = Rules.SmallBlind != tournament.Clock.Level.SmallBlind;
        var next = isOver ? tournament.Clock.Level : tournament.Clock.Next;
        return new Record
        {
            ["bet_level_end_secs"] = isOver ? 0 : tournament.Clock.SecondsLeft,
            ["next_break_duration_secs"] = tournament.Clock.Level.BreakSeconds,
            ["next"] = new Record
            {
                ["sb"] = Wire.Text(next.SmallBlind),
                ["bb"] = Wire.Text(next.BigBlind),
                ["ante"] = Wire.Text(next.Ante),
            },
        };
    }
}
