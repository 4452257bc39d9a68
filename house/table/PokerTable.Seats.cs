using house.accounts;
using house.runtime;

namespace house.table;

// Coming to a chair, sitting out and going away.
public sealed partial class PokerTable
{
    /// <summary>Why a player may not sit down here; null when nothing speaks against it.</summary>
    public Refusal? Objection(Account player) => door.Objection(player);

    /// <summary>Takes a chair; -1 takes any.</summary>
    public Seat TakeChair(Account player, int chair)
    {
        if (SeatOf(player) != null) throw new Refusal("IN_USE");
        if (Objection(player) is { } objection) throw objection;
        if (chair == -1) chair = Array.IndexOf(chairs, null);
        if (chair < 0 || chair >= chairs.Length || chairs[chair] != null) throw new Refusal("IN_USE");

        var seat = chairs[chair] = new Seat(chair, player) { TimeBank = Rules.PoolTime };
        seat.Patience = services.Scheduler.After(BuyInSeconds, () => Leave(seat));
        Voice.Say("CHOOSE_CHAIR_ACK", player.Id, chair, player.Name, Picture(player), 0, 0, BuyInSeconds);
        Changed?.Invoke();
        return seat;
    }

    public void OfferBuyIn(Seat seat)
    {
        var (least, greatest) = BuyInRange(seat);
        Voice.Tell(seat.Player, "BUY_IN_RANGE", 0, least, greatest);
    }

    /// <summary>Brings chips to the table: the first ones, or more while the seat sits out.</summary>
    public void BuyIn(Account player, decimal amount)
    {
        var seat = Seated(player);
        if (seat.State != SeatState.SatOut) throw new Refusal("IN_GAME");
        Bring(seat, amount, "BUY_IN_ACK");
    }

    /// <summary>Brings new chips after the last ones are gone.</summary>
    public void Rebuy(Account player, decimal amount)
    {
        var seat = Seated(player);
        if (!rebuying.Contains(seat)) throw new Refusal("STATE");
        Bring(seat, amount, "REBUY_ACK");
        rebuying.Remove(seat);
        life.Stir();
    }

    public void SitIn(Account player)
    {
        var seat = Seated(player);
        if (seat.Chips == 0) throw new Refusal("CHIPS", seat.Chips, 1, Rules.LeastBuyIn, Rules.GreatestBuyIn);
        if (seat.State == SeatState.Playing) throw new Refusal("IN_GAME");
        seat.WaitsForBigBlind = false;
        Welcome(seat);
        if (Seats.Count(other => other.State != SeatState.SatOut) < 2) Voice.Tell(player, "WAIT_FOR_PEERS");
        life.Stir();
    }

    public void SitOut(Account player)
    {
        var seat = Seated(player);
        seat.GivesUp = true;
        LetGo(seat);
        life.Stir();
    }

    public void SitOutNext(Account player, bool yes)
    {
        Seated(player).SitsOutNext = yes;
        Voice.Tell(player, "SIT_OUT_NEXT_ROUND_ACK", yes ? "Y" : "N");
    }

    public void WaitForBigBlind(Account player, bool yes)
    {
        var seat = Seated(player);
        if (yes && seat.State == SeatState.Playing) throw new Refusal("IN_GAME");
        if (yes && seat.Chips == 0) throw new Refusal("CHIPS");
        // At a full table the big blind can take longer to come round than an idle chair is kept.
        if (yes) seat.Patience?.Dispose();
        else if (seat is { WaitsForBigBlind: true, State: SeatState.SatOut }) KeepChair(seat);
        seat.WaitsForBigBlind = yes;
        seat.OwesBlind |= yes;
        Voice.Tell(player, "SIT_IN_NEXT_BIG_BLIND_ACK", yes ? "Y" : "N");
        life.Stir();
    }

    public void ImBack(Account player)
    {
        Seated(player).TimedOut = false;
        Voice.Tell(player, "IM_BACK_ACK");
    }

    public void LeaveChair(Account player)
    {
        var seat = Seated(player);
        seat.GivesUp = seat.Leaves = true;
        LetGo(seat);
        life.Stir();
    }

    /// <summary>The table's creator sends someone away for a while.</summary>
    public void Kick(Account owner, int chair, int seconds)
    {
        if (Rules.Creator != owner.Id || chairs.ElementAtOrDefault(chair) is not { } seat || seat.Player == owner) throw new Refusal("FORBIDDEN");
        door.SendAway(seat.Player, seconds);
        Voice.Say("OWNER_KICK_PLAYER_ACK", chair, seconds, owner.Name, seat.Player.Name);
        LeaveChair(seat.Player);
    }

    internal void Welcome(Seat seat)
    {
        seat.Patience?.Dispose();
        seat.State = SeatState.Waiting;
        seat.GivesUp = seat.SitsOutNext = seat.TimedOut = false;
        Voice.Say("SIT_IN_ACK", seat.Chair);
        Changed?.Invoke();
    }

    /// <summary>Lets a seat out of the hand, and off its chair if it wants to leave, unless the hand still needs it.</summary>
    internal void LetGo(Seat seat)
    {
        if (Hand?.GiveUp(seat) == false) return;
        if (seat.Leaves) Leave(seat);
        else SitOut(seat);
    }

    internal void SitOut(Seat seat)
    {
        if (chairs[seat.Chair] != seat) return;
        seat.State = SeatState.SatOut;
        seat.GivesUp = seat.SitsOutNext = seat.TimedOut = seat.WaitsForBigBlind = false;
        KeepChair(seat);
        Voice.Say("SIT_OUT_ACK", seat.Chair, 0, SitOutSeconds);
        // Being told of a sit-out stops the clock of whoever is to act.
        if (Hand?.Question is { Kind: QuestionKind.Turn, Answer: null } turn) turn.Ask(SecondsUntil(turn.Until), null);
        Changed?.Invoke();
    }

    private void KeepChair(Seat seat)
    {
        seat.Patience?.Dispose();
        seat.Patience = services.Scheduler.After(SitOutSeconds, () => LeaveChair(seat.Player));
    }

    // What a seat could not do, or did not do, while the hand was running.
    private void Tidy(Seat seat)
    {
        if (seat.Leaves) Leave(seat);
        else if (seat.State == SeatState.Waiting && (seat.GivesUp || seat.SitsOutNext || seat.TimedOut || seat.Chips == 0)) SitOut(seat);
    }

    private void Leave(Seat seat)
    {
        if (chairs[seat.Chair] != seat) return;
        Hand?.Moved(seat, -seat.Chips);
        chairs[seat.Chair] = null;
        rebuying.Remove(seat);
        door.SeeOff(seat.Player);
        seat.Patience?.Dispose();
        seat.Player.Balance += seat.Chips;
        Voice.Say("LEAVE_CHAIR_ACK", seat.Chair);
        BalanceChanged?.Invoke(seat.Player);
        Changed?.Invoke();
    }

    private void Bring(Seat seat, decimal amount, string command)
    {
        amount = Math.Floor(amount / Rules.Unit) * Rules.Unit;
        var (least, greatest) = BuyInRange(seat);
        if (amount < least || amount > greatest || amount <= 0) throw new Refusal("AMOUNT");
        seat.Player.Balance -= amount;
        seat.Chips += amount;
        Hand?.Moved(seat, amount);
        Voice.Say(command, seat.Chair, seat.Player.Name, amount, seat.Chips);
        BalanceChanged?.Invoke(seat.Player);
        Changed?.Invoke();
    }
}
