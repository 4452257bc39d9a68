/*
 * Ends a hand by revealing cards and handing each pot to its best rivals. OneWins serves a single
 * remaining seat and Showdown several; both pose a Show question, pass the answer to Reveal and
 * then run PayOut. They are iterators, so each step after a yield runs only once that wait is
 * over. Reveal must come before the next seat's turn, since BeatsWhatIsShown looks at the hands
 * already shown.
 */
using core.runtime;
using house.cards;
using house.net;
using house.runtime;

namespace house.table;

// The end of a hand: who shows, and who gets what.
public sealed partial class Hand
{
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
        // The last aggressor shows first. With live seats A, B, C and aggressor C the order
        // becomes C, A, B; at -1 (none, or folded since) and at 0 it stays as it is.
        var first = aggressor == null ? -1 : order.IndexOf(aggressor);
        if (first > 0) order = [.. order.Skip(first), .. order.Take(first)];
        foreach (var seat in order)
        {
            var must = early || BeatsWhatIsShown(seat);
            if (!early) yield return Pose(QuestionKind.Show, seat, ShowSeconds, (left, only) => Say(only, "SHOW_Q", seat.Chair, 0, left, must));
            // Answered stands on the left so that it runs, and clears the question, even when the
            // seat must show anyway.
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
            var best = pot.Rivals.Max(Value);
            // Equal values tie, so several seats can share one pot, split with regard to the
            // table's chip unit.
            var winners = pot.Share([.. pot.Rivals.Where(seat => Value(seat) == best)], rules.Unit).ToList();
            foreach (var (seat, amount) in winners) seat.Chips += amount;
            won.UnionWith(winners.Select(win => win.Winner));
            paid.Add(new Record
            {
                ["rake"] = 0,
                ["winners"] = winners.Select(win => new Record { ["chair"] = win.Winner.Chair, ["amount"] = (double)win.Amount }),
            });
        }
        // From here on the chips are the winners', and nobody's stake.
        foreach (var seat in players) seat.Settle();
        voice.Say(command, new Record { ["pots"] = paid });
        yield return voice.Shown(6, table.Seats);
        voice.Say("SET_CHIPS", new Record { ["players"] = table.Seats.Select(seat => new Record { ["chair"] = seat.Chair, ["chips"] = Wire.Text(seat.Chips) }) });
    }

    private int Value(Seat seat) => HandValue.Of([.. seat.Cards, .. Board]);
}
