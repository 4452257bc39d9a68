using house.games.poker.hands;

namespace house.games.poker;

// Coming to a chair, sitting out and going away.
public partial class PokerTable
{
    public override Refusal? Objection(Account player) => door.Objection(player) ?? base.Objection(player);

    public override void Rebuy(Account player, decimal amount)
    {
        var seat = Seated(player);
        if (!rebuying.Contains(seat)) throw new Refusal("STATE");
        Bring(seat, amount, "REBUY_ACK");
        rebuying.Remove(seat);
        Stir();
    }

    public override void SitIn(Account player)
    {
        var seat = Seated(player);
        if (seat.Chips == 0) throw new Refusal("CHIPS", seat.Chips, 1, Rules.LeastBuyIn, Rules.GreatestBuyIn);
        if (seat.State == SeatState.Playing) throw new Refusal("IN_GAME");
        seat.WaitsForBigBlind = false;
        Welcome(seat);
        if (Seats.Count(other => other.State != SeatState.SatOut) < 2)
            Audience.SendTo(player, "WAIT_FOR_PEERS");
        Stir();
    }

    public override void SitOut(Account player)
    {
        var seat = Seated(player);
        seat.GivesUp = true;
        LetGo(seat);
        Stir();
    }

    public void SitOutNext(Account player, bool yes)
    {
        var seat = Seated(player);
        seat.SitsOutNext = yes;
        Audience.SendTo(player, "SIT_OUT_NEXT_ROUND_ACK", yes ? "Y" : "N");
        // Between two hands there is nothing to wait for, and a next hand may never come.
        if (yes && seat.State == SeatState.Waiting) SitOut(player);
    }

    public virtual void WaitForBigBlind(Account player, bool yes)
    {
        var seat = Seated(player);
        if (yes && seat.State == SeatState.Playing) throw new Refusal("IN_GAME");
        if (yes && seat.Chips == 0) throw new Refusal("CHIPS");
        // At a full table the big blind can take longer to come round than an idle chair is kept.
        if (yes) seat.Patience?.Dispose();
        else if (seat is { WaitsForBigBlind: true, State: SeatState.SatOut }) KeepChair(seat);
        seat.WaitsForBigBlind = yes;
        Audience.SendTo(player, "SIT_IN_NEXT_BIG_BLIND_ACK", yes ? "Y" : "N");
        Stir();
    }

    public void ImBack(Account player)
    {
        Seated(player).TimedOut = false;
        Audience.SendTo(player, "IM_BACK_ACK");
    }

    public override void LeaveChair(Account player)
    {
        var seat = Seated(player);
        seat.GivesUp = seat.Leaves = true;
        LetGo(seat);
        Stir();
    }

    /// <summary>The table's creator sends someone away for a while.</summary>
    public void Kick(Account owner, int chair, int seconds)
    {
        if (Rules.Creator != owner.Id || SeatAt(chair) is not { } seat || seat.Player == owner)
            throw new Refusal("FORBIDDEN");
        door.SendAway(seat.Player, seconds);
        seat.IsSentAway = true;
        Audience.Send("OWNER_KICK_PLAYER_ACK", chair, seconds, owner.Name, seat.Player.Name);
        // The running hand is played to its end: a host takes no pot by sending a rival away.
        if (seat.State == SeatState.Playing) seat.Leaves = true;
        else LeaveChair(seat.Player);
    }

    internal void Welcome(PokerSeat seat)
    {
        seat.Patience?.Dispose();
        seat.State = SeatState.Waiting;
        seat.GivesUp = seat.SitsOutNext = seat.TimedOut = seat.IsAwaited = false;
        Audience.Send("SIT_IN_ACK", seat.Chair);
        MarkChanged();
    }

    /// <summary>
    /// Lets a seat out of the hand, and off its chair if it wants to leave, unless the hand still needs it.
    /// </summary>
    internal void LetGo(PokerSeat seat)
    {
        if (Hand?.GiveUp(seat) == false) return;
        if (seat.Leaves) Leave(seat);
        else SitOut(seat);
    }

    internal void SitOut(PokerSeat seat)
    {
        if (!IsHere(seat)) return;
        seat.SitsOutNext = seat.TimedOut = seat.WaitsForBigBlind = false;
        Rest(seat);
        // Being told of a sit-out stops the clock of whoever is to act.
        if (Hand?.Question is { Kind: QuestionKind.Turn, Answer: null } turn)
            turn.Ask(SecondsUntil(turn.Until), null);
    }

    // What seats could not do, or did not do, while the hand was running. Who is asked for new chips has time until the answer.
    private void Tidy()
    {
        foreach (var seat in Seats.Except(rebuying).ToList())
        {
            var pauses = seat.GivesUp || seat.SitsOutNext || seat.TimedOut || seat.Chips == 0;
            if (seat.Leaves) Leave(seat);
            else if (seat.State == SeatState.Waiting && pauses) SitOut(seat);
        }
    }

    protected override PokerSeat NewSeat(int chair, Account player) =>
        new(chair, player) { TimeBank = Rules.PoolTime };

    protected override void Announce(PokerSeat seat)
    {
        base.Announce(seat);
        if (seat.Player.IsVip(Now)) Audience.Broadcast(Snapshot.Subscriptions(this, [seat]));
        Remind(Audience.Watchers, [seat]);
    }

    protected override bool Vacate(PokerSeat seat)
    {
        if (!base.Vacate(seat)) return false;
        Hand?.Moved(seat, -seat.Chips);
        rebuying.Remove(seat);
        door.SeeOff(seat.Player);
        return true;
    }

    protected override decimal Bring(PokerSeat seat, decimal amount, string command)
    {
        var brought = base.Bring(seat, amount, command);
        seat.IsAwaited = seat.State == SeatState.SatOut;
        Hand?.Moved(seat, brought);
        return brought;
    }
}
