using core.models.poker;

namespace house.games.poker.hands;

// The start of a hand: who pays before seeing a card.
public sealed partial class Hand
{
    private IEnumerable<Wait> PostBlinds()
    {
        audience.Advance(TableState.BIG_BLIND);
        // When the big blind is refused, the next seat is asked for it.
        for (var at = players.IndexOf(lineUp.BigBlind); big == null && players.Count > 1;)
        {
            var seat = players[at % players.Count];
            yield return Wait.For(Ask(QuestionKind.BigBlind, seat, "BIG_BLIND", rules.BigBlind));
            if (players.Contains(seat)) big = seat;
        }
        if (players.Count < 2) yield break;

        audience.Advance(TableState.SMALL_BLIND);
        if (lineUp.SmallBlind is { } small && small != big)
            yield return Wait.For(Ask(QuestionKind.SmallBlind, small, "SMALL_BLIND", rules.SmallBlind));
        if (!players.Any(seat => seat.OwesBlind)) yield break;

        audience.Advance(TableState.MISSED_AND_NEW_PLAYER_BLIND);
        foreach (var seat in lineUp.Newcomers.Where(seat => seat.OwesBlind))
            yield return Wait.For(Ask(QuestionKind.MissedBlind, seat, "MISSED_AND_NEW_PLAYER_BLIND", seat.OwesBigBlind ? rules.BigBlind : rules.SmallBlind));
    }

    // In a tournament nobody is asked. Who can't pay all of it is all in with the rest.
    private IEnumerable<Wait> TakeBlinds()
    {
        if (rules.Ante > 0)
        {
            foreach (var seat in players) seat.PayAnte(Math.Min(rules.Ante, seat.Chips));
            Pots = Pot.Cut(players);
            var paid = players.Select(seat => new object[] { seat.Chair, Wire.Text(seat.Paid), Wire.Text(seat.Chips) });
            audience.Send("ANTE", new Record { ["players"] = paid });
        }
        big = lineUp.BigBlind;
        Take(TableState.BIG_BLIND, big, "BIG_BLIND_A", rules.BigBlind);
        if (lineUp.SmallBlind is { } small) Take(TableState.SMALL_BLIND, small, "SMALL_BLIND_A", rules.SmallBlind);
        yield return new Wait(0.5);

        void Take(TableState state, PokerSeat seat, string command, decimal blind)
        {
            audience.Advance(state);
            seat.Pay(Math.Min(blind, seat.Chips));
            Transcript.Did(seat, state == TableState.BIG_BLIND ? "big_blind" : "small_blind", seat.Bet);
            audience.Send(command, "Y", seat.Chair, 0, seat.Bet, seat.Chips);
        }
    }

    private IEnumerable<Wait> Ask(QuestionKind kind, PokerSeat seat, string command, decimal blind)
    {
        if (!players.Contains(seat)) yield break;
        blind = Math.Min(blind, seat.Chips);
        var dead = kind == QuestionKind.MissedBlind && seat is { OwesBigBlind: true, OwesSmallBlind: true } ? Math.Min(rules.SmallBlind, seat.Chips - blind) : 0;
        yield return Pose(kind, seat, BlindSeconds, (left, only) => Send(only, command + "_Q", seat.Chair, 0, blind + dead, left));
        if (Answered() != true)
        {
            // A refused blind gets no answer of its own: clients would take it for a posted one.
            players.Remove(seat);
            seat.OwesBigBlind |= kind == QuestionKind.BigBlind;
            seat.OwesSmallBlind |= kind == QuestionKind.SmallBlind;
            if (seat.State != SeatState.Playing) yield break;
            seat.EndHand();
            table.SitOut(seat);
            yield break;
        }
        seat.Pay(blind);
        Transcript.Did(seat, kind == QuestionKind.MissedBlind ? "missed_blind" : command.ToLowerInvariant(), blind);
        if (kind == QuestionKind.MissedBlind)
        {
            seat.PayDead(dead);
            audience.Send(command + "_A", "Y", seat.Chair, 0, blind, dead, seat.Chips);
        }
        else audience.Send(command + "_A", "Y", seat.Chair, 0, blind, seat.Chips);
        seat.OwesBigBlind = seat.OwesSmallBlind = seat.WaitsForBigBlind = false;
    }

    // When only two accepted their blinds, the button is not the big blind's, who plays first from the flop on.
    private void MoveButton()
    {
        if (players is not [var first, var last] || (first, last) == (big, Dealer)) return;
        if (first != big) players.Reverse();
        Dealer = players[^1];
        audience.Send("SET_DEALER", Dealer.Chair, Dealer.Player.Name);
        Transcript.Did(Dealer, "dealer");
    }

    // Too few accepted their blinds: whoever paid gets it back.
    private void CallOff()
    {
        foreach (var seat in players.Where(seat => seat.Paid > 0))
        {
            var paid = seat.Paid;
            seat.TakeBack(paid);
            audience.Send("MONEY_BACK", seat.Chair, seat.Player.Name, paid, seat.Chips);
        }
        foreach (var seat in players) seat.EndHand();
    }
}
