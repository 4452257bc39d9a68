using core.models.poker;

namespace house.games.poker.hands;

// The end of a hand: who shows, and who gets what.
public sealed partial class Hand
{
    private IEnumerable<Wait> OneWins()
    {
        var winner = Live[0];
        audience.Advance(TableState.SINGLE_SHOWDOWN);
        yield return Pose(QuestionKind.Show, winner, ShowSeconds, (left, only) => Send(only, "SINGLE_SHOW_Q", winner.Chair, 0, left));
        Reveal(winner, Answered() == true);
        yield return Wait.For(PayOut("ONE_WINS_ALL"));
    }

    private IEnumerable<Wait> Showdown()
    {
        audience.Advance(TableState.SHOWDOWN);
        var order = Live;
        var first = aggressor == null ? -1 : order.IndexOf(aggressor);
        if (first > 0) order = [.. order.Skip(first), .. order.Take(first)];
        foreach (var seat in order)
        {
            var must = early || BeatsWhatIsShown(seat);
            if (!early) yield return Pose(QuestionKind.Show, seat, ShowSeconds, (left, only) => Send(only, "SHOW_Q", seat.Chair, 0, left, must));
            Reveal(seat, Answered() == true || must);
        }
        yield return Wait.For(PayOut("WINNINGS"));
    }

    // Wins or shares some pot, as far as the cards on the table tell.
    private bool BeatsWhatIsShown(PokerSeat seat) =>
        Pots.Any(pot => pot.Rivals.Contains(seat) && pot.Rivals.All(rival => !rival.Shown || Value(rival) <= Value(seat)));

    // Over a slow line the click comes when the table has gone on. It counts as long as the hand lies there.
    private bool CanStillShow(PokerSeat seat) =>
        table.State >= TableState.SINGLE_SHOWDOWN && Question?.Seat != seat && players.Contains(seat) && seat is { Folded: false, Shown: false };

    private void Reveal(PokerSeat seat, bool shown)
    {
        seat.Shown = shown;
        Transcript.Revealed(seat);
        audience.Send("SHOW_A", new Record
        {
            ["chair"] = seat.Chair,
            ["status"] = shown ? "Y" : "N",
            ["cards"] = shown ? Texts(seat.Cards) : [],
            ["best_hand"] = shown ? Texts(HandValue.Best(seat.Cards, [.. Board])) : [],
            ["best_hand_rank"] = shown ? Value(seat).ToString("x") : "0",
        });
    }

    private IEnumerable<Wait> PayOut(string command)
    {
        audience.Advance(TableState.WINNINGS);
        var paid = new List<Record>();
        foreach (var pot in Pots)
        {
            var best = pot.Rivals.Max(Value);
            var winners = pot.Share([.. pot.Rivals.Where(seat => Value(seat) == best)], rules.Unit).ToList();
            foreach (var (seat, amount) in winners) won[seat] = won.GetValueOrDefault(seat) + amount;
            // When nobody has called the only blind, it has gone back already.
            if (pot.Amount == 0) continue;
            paid.Add(new Record
            {
                ["rake"] = 0,
                ["winners"] = winners.Select(win => new Record { ["chair"] = win.Winner.Chair, ["amount"] = (double)win.Amount }),
            });
        }
        if (Live is not [var last]) Transcript.ShowedDown(players, won, seat => HandValue.Best(seat.Cards, [.. Board]));
        else if (paid.Count > 0) Transcript.WonAlone(last, won[last]);
        beaten = BeatenFours();
        foreach (var seat in players) Settle(seat);
        audience.Send(command, new Record { ["pots"] = paid });
        yield return audience.ShownToAttentive(6, table.Seats);
        var stacks = table.Seats.Select(seat => new Record { ["chair"] = seat.Chair, ["chips"] = Wire.Text(seat.Chips) });
        audience.Send("SET_CHIPS", new Record { ["players"] = stacks });
        // The result stays in sight before anybody is asked for new chips.
        if (early || players.Any(seat => seat.Chips == 0)) yield return new Wait(ResultPause);
    }

    // From here on the chips are the winners', and nobody's stake.
    private void Settle(PokerSeat seat)
    {
        var prize = won.GetValueOrDefault(seat);
        results.Add(new PlayedRound(table, seat.Player, Id, begun, startChips[seat], seat.Paid, prize, this));
        seat.Chips += prize;
        seat.Settle();
        seat.Player.HandsPlayed++;
        if (won.ContainsKey(seat)) seat.Player.HandsWon++;
    }

    private int Value(PokerSeat seat) => HandValue.Of(seat.Cards, [.. Board]);
}
