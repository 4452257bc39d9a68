using core.models.poker;

namespace house.games.poker.hands;

// The cards, and the bets between them.
public sealed partial class Hand
{
    private IEnumerable<Wait> DealHands()
    {
        stakes = players.Sum(seat => seat.Chips + seat.Paid);
        audience.Advance(TableState.DEAL_PLAYERS);
        // Cards an operator chose beforehand begin with the hand of the person who asked for them.
        foreach (var seat in players.OrderBy(seat => seat.Player.IsBot))
            seat.Cards = deal.Hand(rules.HandCards);
        foreach (var seat in players) seat.HasPlayed = true;
        Transcript.Dealt(players);
        foreach (var watcher in audience.Watchers)
            watcher.Send(Wire.Json(table.Instance, "PLAYERS_CARDS", new Record { ["players"] = CardsFor(watcher.Account) }));
        SendHandRanks();
        foreach (var seat in players.Where(seat => seat.GivesUp)) table.LetGo(seat);
        yield return audience.ShownToAttentive(rules.HandCards > 2 ? 8 : 5, table.Seats);
    }

    private IEnumerable<Wait> Street(TableState state, string command, int cards)
    {
        if (Live.Count < 2) yield break;
        if (!early && Live.Count(seat => seat.Chips > 0) < 2)
        {
            early = true;
            foreach (var seat in Live) seat.Shown = true;
            audience.Send("EARLY_SHOWDOWN",
                new Record { ["players"] = Live.Select(seat => new Record { ["chair"] = seat.Chair, ["cards"] = Texts(seat.Cards) }) });
        }
        // Everybody is all in: each card gets its moment.
        if (early) yield return new Wait(AllInPause);
        if (Board.Count == 0) sawFlop = Live.Count;
        audience.Advance(state);
        var dealt = deal.Board.Take(cards).Skip(Board.Count).Select(card => card.ToString());
        audience.Send(command, [0, .. dealt]);
        Transcript.Laid(command.ToLowerInvariant(), deal.Board.Take(cards).Skip(Board.Count));
        Board = [.. deal.Board.Take(cards)];
        SendHandRanks();
        yield return audience.ShownToAttentive(3, table.Seats);
        yield return Wait.For(Bet(state + 1, 0));
    }

    private IEnumerable<Wait> Bet(TableState state, decimal opening)
    {
        // Before the flop the one behind the big blind begins; afterwards the dealer's left.
        var first = opening > 0 ? players.IndexOf(big!) + 1 : 0;
        round = new BettingRound([.. players.Skip(first), .. players.Take(first)], rules.BigBlind, rules.Unit, opening);
        var seat = round.Next();
        if (seat == null && opening == 0) yield break;
        if (seat != null) audience.Advance(state);
        // What the blinds have put in: from here on each bet tells the sum.
        if (opening > 0) audience.Send("POTS_SUM", PotSum, 0);
        // A tournament deals to sleepers too. With each new hand their clients forget to offer the way back.
        if (opening > 0 && InTournament)
            foreach (var sleeper in players.Where(player => player.TimedOut))
                audience.SendTo(sleeper.Player, "TIMEOUT_POOL", sleeper.Chair);
        for (; seat != null; seat = round.Next())
        {
            // The table takes a breath before it acts for a sleeper, who may just then wake up.
            if (seat.TimedOut) yield return new Wait(0.7);
            if (!seat.TimedOut && HasAChoice(seat))
            {
                var turn = seat;
                var asked = table.Casino.Uptime;
                yield return Pose(QuestionKind.Turn, turn, rules.NormalTime + seat.TimeBank, (_, only) => SendTurn(only, turn, asked));
                var over = (table.Casino.Uptime - asked).TotalSeconds - rules.NormalTime;
                if (over > 0) seat.TimeBank = Math.Max(0, seat.TimeBank - over);
                if (Answered() != null) continue;
                seat.TimedOut = true;
            }
            if (!HasAChoice(seat)) continue;
            audience.Send("TIMEOUT_POOL", seat.Chair);
            Transcript.Did(seat, "timeout_pool");
            if (round.ChoiceOf(seat).Call > 0) SendFold(seat);
            else SendBet(seat, round.Take(seat, 0)!, 0);
        }
        aggressor = round.Aggressor ?? aggressor;
        Collect();
    }

    // During any wait the seat may leave, or all the others: the last one in has won, asleep or not.
    private bool HasAChoice(PokerSeat seat) => !seat.Folded && Live.Count > 1;

    // The end of a betting round: what nobody called goes back, the rest goes into the pots.
    private void Collect()
    {
        var top = Live.MaxBy(seat => seat.Bet)!;
        var uncalled = top.Bet - players.Where(seat => seat != top).Max(seat => seat.Bet);
        if (uncalled > 0)
        {
            top.TakeBack(uncalled);
            audience.Send("MONEY_BACK", top.Chair, top.Player.Name, uncalled, top.Chips);
        }
        foreach (var seat in players) seat.Bet = 0;
        Pots = Pot.Cut(players);
        audience.Send("POTS", new Record { ["pots"] = PotRecords() });
    }

    private void SendTurn(Account? only, PokerSeat seat, TimeSpan asked)
    {
        var used = (table.Casino.Uptime - asked).TotalSeconds;
        var choice = round.ChoiceOf(seat);
        var normal = Math.Max(0, rules.NormalTime - used);
        var pool = Math.Min(seat.TimeBank, seat.TimeBank + rules.NormalTime - used);
        Send(only, "ACTING_PLAYER", seat.Chair, 0, choice.Call, choice.LeastRaise, choice.GreatestRaise, (int)normal, (int)Math.Max(0, pool));
    }

    private void SendBet(PokerSeat seat, string action, decimal amount)
    {
        audience.Send("BET_ACK", seat.Chair, 0, action, amount, seat.Bet, seat.Chips);
        audience.Send("POTS_SUM", PotSum, 0);
        Transcript.Did(seat, "bet", amount, action);
    }

    private void SendFold(PokerSeat seat)
    {
        round.Fold(seat);
        audience.Send("FOLD_ACK", seat.Chair, seat.Player.Name);
        Transcript.Did(seat, "fold");
    }

    private void SendHandRanks()
    {
        // Who has folded goes on seeing what the cards would have become.
        foreach (var seat in players.Where(table.Seats.Contains))
            audience.SendTo(seat.Player, "HAND_RANK", new Record { ["best_hand_rank"] = Value(seat).ToString("x") });
    }

    private IEnumerable<Record> CardsFor(Account viewer) => players.Select(seat => new Record
    {
        ["chair"] = seat.Chair,
        ["cards"] = seat.Player == viewer ? Texts(seat.Cards) : Texts(seat.Cards).Select(_ => "0"),
    });
}
