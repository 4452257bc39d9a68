/*
 * Deals the cards of a hand and runs the betting between them, as steps that yield a wait wherever
 * the table has to pause. DealHands gives each player two cards; Street uncovers the board and
 * goes on into Bet, which takes seat after seat from the BettingRound and ends in Collect. Seats
 * may leave during a wait, so Live is looked at anew afterwards.
 */
using core.runtime;
using house.accounts;
using house.net;
using house.runtime;

namespace house.table;

// The cards, and the bets between them.
public sealed partial class Hand
{
    private IEnumerable<Wait> DealHands()
    {
        // What is already paid in counts too: a seat with 95 left and 5 paid adds 100.
        stakes = players.Sum(seat => seat.Chips + seat.Paid);
        voice.Advance(TableState.DealPlayers);
        // Cards an operator chose beforehand begin with the hand of the person who asked for them.
        foreach (var seat in players.OrderBy(seat => seat.Player.IsBot)) seat.Cards = deal.Hand(2);
        // Each watcher gets a message of their own, in which the cards of others are only "0".
        foreach (var watcher in voice.Watchers)
            watcher.Send(Wire.Json(rules.Instance, "PLAYERS_CARDS", new Record { ["players"] = CardsFor(watcher.Account) }));
        SayHandRanks();
        foreach (var seat in players.Where(seat => seat.GivesUp)) table.LetGo(seat);
        yield return voice.Shown(5, table.Seats);
    }

    /// <summary>
    /// The number of cards is the board's total after this street, not how many are new; and the
    /// state must be followed directly by that of its betting, as Bet gets state + 1.
    /// </summary>
    private IEnumerable<Wait> Street(TableState state, string command, int cards)
    {
        if (Live.Count < 2) yield break;
        // With at most one live seat that still has chips, nobody is left to bet against, so the
        // hands are turned up. The flag keeps later streets from doing it again.
        if (!early && Live.Count(seat => seat.Chips > 0) < 2)
        {
            early = true;
            foreach (var seat in Live) seat.Shown = true;
            voice.Say("EARLY_SHOWDOWN", new Record { ["players"] = Live.Select(seat => new Record { ["chair"] = seat.Chair, ["cards"] = Texts(seat.Cards) }) });
            yield return new Wait(1.5);
        }
        if (Board.Count == 0) sawFlop = Live.Count;
        voice.Advance(state);
        // With 3 cards on the board and 4 asked for, this skips 3 and names just the new one.
        var dealt = deal.Board.Take(cards).Skip(Board.Count).Select(card => card.ToString());
        voice.Say(command, [0, .. dealt]);
        Board = [.. deal.Board.Take(cards)];
        SayHandRanks();
        yield return voice.Shown(3, table.Seats);
        yield return Wait.Through(Bet(state + 1, 0));
    }

    private IEnumerable<Wait> Bet(TableState state, decimal opening)
    {
        // Before the flop the one behind the big blind begins; afterwards the dealer's left.
        var first = opening > 0 ? players.IndexOf(big!) + 1 : 0;
        // If the big blind is third of five, first is 3 and the order 3, 4, 0, 1, 2; if it is
        // last, nothing is left to skip to and the order starts at 0.
        round = new BettingRound([.. players.Skip(first), .. players.Take(first)], rules.BigBlind, rules.Unit, opening);
        var seat = round.Next();
        // Without an opening bet there is nothing to collect; with one, the blinds must still
        // reach the pots.
        if (seat == null && opening == 0) yield break;
        if (seat != null) voice.Advance(state);
        for (; seat != null; seat = round.Next())
        {
            // The table takes a breath before it acts for a sleeper, who may just then wake up.
            if (seat.TimedOut) yield return new Wait(0.7);
            if (!seat.TimedOut && HasAChoice(seat))
            {
                // The callback captures this copy, because the loop reassigns seat.
                var turn = seat;
                var begun = table.Now;
                yield return Pose(QuestionKind.Turn, turn, rules.NormalTime + seat.TimeBank, (_, only) => SayTurn(only, turn, begun));
                var over = (table.Now - begun).TotalSeconds - rules.NormalTime;
                // Only time beyond the normal is charged: with 15 seconds normal and 30 banked, an
                // answer after 20 leaves 25.
                if (over > 0) seat.TimeBank = Math.Max(0, seat.TimeBank - over);
                if (Answered() != null) continue;
                seat.TimedOut = true;
            }
            if (!HasAChoice(seat)) continue;
            voice.Say("TIMEOUT_POOL", seat.Chair);
            if (round.ChoiceOf(seat).Call > 0) SayFold(seat);
            else SayBet(seat, round.Take(seat, 0)!, 0);
        }
        // A round without an aggressor keeps the one from before.
        aggressor = round.Aggressor ?? aggressor;
        Collect();
    }

    // During any wait the seat may leave, or all the others: the last one in has won, asleep or not.
    private bool HasAChoice(Seat seat) => !seat.Folded && Live.Count > 1;

    // The end of a betting round: what nobody called goes back, the rest goes into the pots.
    private void Collect()
    {
        var top = Live.MaxBy(seat => seat.Bet)!;
        // Folded seats count here, as their bets did match: 100 against a live 60 and a folded 80
        // returns 20.
        var uncalled = top.Bet - players.Where(seat => seat != top).Max(seat => seat.Bet);
        if (uncalled > 0)
        {
            top.TakeBack(uncalled);
            voice.Say("MONEY_BACK", top.Chair, top.Player.Name, uncalled, top.Chips);
        }
        foreach (var seat in players) seat.Bet = 0;
        Pots = Pot.Cut(players);
        voice.Say("POTS", new Record { ["pots"] = PotRecords() });
    }

    private void SayTurn(Account? only, Seat seat, DateTimeOffset begun)
    {
        var used = (table.Now - begun).TotalSeconds;
        var choice = round.ChoiceOf(seat);
        var normal = Math.Max(0, rules.NormalTime - used);
        // The bank shrinks only once normal time is over: with 15 and 30 seconds, 10 used shows 5
        // and 30, 20 used shows 0 and 25.
        var pool = Math.Min(seat.TimeBank, seat.TimeBank + rules.NormalTime - used);
        Say(only, "ACTING_PLAYER", seat.Chair, 0, choice.Call, choice.LeastRaise, choice.GreatestRaise, (int)normal, (int)Math.Max(0, pool));
    }

    private void SayBet(Seat seat, string action, decimal amount)
    {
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

    private IEnumerable<Record> CardsFor(Account viewer) => players.Select(seat => new Record
    {
        ["chair"] = seat.Chair,
        ["cards"] = seat.Player == viewer ? Texts(seat.Cards) : Texts(seat.Cards).Select(_ => "0"),
    });
}
