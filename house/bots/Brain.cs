using house.games.poker;
using house.games.poker.hands;

namespace house.bots;

/// <summary>Decides for a bot. It sees what a person in its chair would see: its own cards, the board and the bets.</summary>
/// <param name="deals">How many random deals it imagines to estimate its chance.</param>
public sealed class Brain(Temper temper, Random random, int deals = 200)
{
    private const int MostRivals = 4;

    /// <summary>The chips to add now; null to fold.</summary>
    public decimal? Decide(Hand hand, PokerSeat seat, TableRules rules)
    {
        var choice = hand.ChoiceOf(seat);
        return hand.Board.Count == 0 ? BeforeFlop(hand, seat, choice, rules) : AfterFlop(hand, seat, choice, rules);
    }

    /// <summary>The share of random deals in which a hand wins; a split pot counts in part.</summary>
    public double Chance(IReadOnlyList<Card> own, IReadOnlyList<Card> board, int rivals)
    {
        var pack = Card.All.Except(own).Except(board).ToArray();
        var missing = 5 - board.Count;
        Span<Card> hand = stackalloc Card[7];
        var won = 0.0;
        for (var deal = 0; deal < deals; deal++)
        {
            var drawn = missing + 2 * rivals;
            for (var i = 0; i < drawn; i++)
            {
                var other = random.Next(i, pack.Length);
                (pack[i], pack[other]) = (pack[other], pack[i]);
            }
            for (var i = 0; i < 5; i++) hand[2 + i] = i < board.Count ? board[i] : pack[i - board.Count];
            (hand[0], hand[1]) = (own[0], own[1]);
            var mine = HandValue.Of(hand);
            var equal = 1;
            for (var rival = 0; rival < rivals && equal > 0; rival++)
            {
                (hand[0], hand[1]) = (pack[missing + 2 * rival], pack[missing + 2 * rival + 1]);
                var theirs = HandValue.Of(hand);
                if (theirs > mine) equal = 0;
                else if (theirs == mine) equal++;
            }
            if (equal > 0) won += 1.0 / equal;
        }
        return won / deals;
    }

    // Starting hands are worth points; a late seat needs fewer of them, and each raise before asks for more.
    private decimal? BeforeFlop(Hand hand, PokerSeat seat, Choice choice, TableRules rules)
    {
        var place = (double)hand.Players.ToList().IndexOf(seat) / hand.Players.Count;
        var points = StartingHand.Points(seat.Cards) + 2 * place + 4 * temper.Loose + (hand.Players.Count < 4 ? 2.5 : 0);
        // Above a few blinds the sum matters less: who pushes all the chips in every time gets called with a good pair.
        var raises = Math.Min(2.2, Math.Log2((double)Math.Max(1, (seat.Bet + choice.Call) / rules.BigBlind)));
        var size = rules.BigBlind * (1 + random.Next(2)) + choice.Call * 2;
        if (points > 9.5 + 3 * raises && random.NextDouble() < 0.6 + 0.4 * temper.Bold) return Raise(seat, choice, size, rules);
        if (choice.Call == 0) return 0;
        return points > 8 + 1.5 * raises ? choice.Call : null;
    }

    private decimal? AfterFlop(Hand hand, PokerSeat seat, Choice choice, TableRules rules)
    {
        var rivals = hand.Players.Count(other => other != seat && !other.Folded);
        var chance = Chance(seat.Cards, hand.Board, Math.Min(rivals, MostRivals));
        var pot = hand.PotSum;
        var size = choice.Call + (pot + choice.Call) * (0.5m + 0.25m * (decimal)random.NextDouble());
        var fair = 1.0 / (rivals + 1);
        var bluffs = random.Next(12) == 0;

        // Whoever bets has more than random cards, so raising and calling ask for more than the bare chance.
        var strong = fair + (0.35 - 0.1 * temper.Bold) * (1 - fair) + (choice.Call > 0 ? 0.15 : 0);
        if (chance > strong || bluffs && choice.Call < pot / 4)
            // The last chips go in only with a hand that hardly ever loses.
            return size < seat.Chips * 0.6m || chance > 0.93 ? Raise(seat, choice, size, rules) : choice.Call;
        if (choice.Call == 0) return 0;
        var price = (double)(choice.Call / (pot + choice.Call));
        var risk = (double)(choice.Call / seat.Chips);
        return chance > price + 0.2 + 0.2 * risk - 0.14 * temper.Loose ? choice.Call : null;
    }

    private static decimal Raise(PokerSeat seat, Choice choice, decimal size, TableRules rules)
    {
        if (choice.LeastRaise == 0) return choice.Call;
        size = Math.Clamp(size, choice.LeastRaise, choice.GreatestRaise);
        return size > seat.Chips * 0.8m ? choice.GreatestRaise : Rounded(size, choice.LeastRaise, rules.SmallBlind);
    }

    // People bet round sums, in chips of the table.
    private static decimal Rounded(decimal size, decimal least, decimal chip)
    {
        while (size >= chip * 50) chip *= 10;
        return Math.Max(least, Math.Round(size / chip) * chip);
    }
}
