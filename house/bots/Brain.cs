using house.games.poker;
using house.games.poker.hands;

namespace house.bots;

/// <summary>
/// Decides for a bot. It sees what a person in its chair would see: its own cards, the board and the bets.
/// </summary>
/// <param name="deals">How many random deals it imagines to estimate its chance.</param>
public sealed class Brain(Temper temper, Random random, int deals = 200)
{
    private const int MostRivals = 4, FewBlinds = 10;
    private const double CheapPrice = 0.25;

    /// <summary>The chips to add now; null to fold.</summary>
    public decimal? Decide(Hand hand, PokerSeat seat, TableRules rules) => ByTheCards(hand, seat, rules) ?? ByThePrice(hand, seat);

    private decimal? ByTheCards(Hand hand, PokerSeat seat, TableRules rules)
    {
        var choice = hand.ChoiceOf(seat);
        if (hand.Board.Count > 0) return AfterFlop(hand, seat, choice, rules);
        // At a cash table new chips can be bought.
        if (!hand.InTournament) return BeforeFlop(hand, seat, choice, rules);
        // Nobody can lose more than the richest rival has.
        var richest = hand.Players.Where(other => other != seat && !other.Folded).Max(other => other.Chips + other.Bet);
        var blinds = (double)(Math.Min(seat.Chips + seat.Bet, richest) / rules.BigBlind);
        return blinds <= FewBlinds
            ? PushOrFold(hand, seat, choice, rules, blinds)
            : BeforeFlop(hand, seat, choice, rules);
    }

    /// <summary>The share of random deals in which a hand wins; a split pot counts in part.</summary>
    public double Chance(IReadOnlyList<Card> own, IReadOnlyList<Card> board, int rivals)
    {
        var pack = Card.All.Except(own).Except(board).ToArray();
        var missing = 5 - board.Count;
        Card[] held = [.. own], full = [.. board, .. new Card[missing]];
        var won = 0.0;
        for (var deal = 0; deal < deals; deal++)
        {
            var drawn = missing + held.Length * rivals;
            for (var i = 0; i < drawn; i++)
            {
                var other = random.Next(i, pack.Length);
                (pack[i], pack[other]) = (pack[other], pack[i]);
            }
            pack.AsSpan(0, missing).CopyTo(full.AsSpan(board.Count));
            var mine = HandValue.Of(held, full);
            var equal = 1;
            for (var rival = 0; rival < rivals && equal > 0; rival++)
            {
                var theirs = HandValue.Of(pack.AsSpan(missing + held.Length * rival, held.Length), full);
                if (theirs > mine) equal = 0;
                else if (theirs == mine) equal++;
            }
            if (equal > 0) won += 1.0 / equal;
        }
        return won / deals;
    }

    // The last chips are worth a call with almost anything when the pot holds many times as much: no later bet can follow.
    private decimal? ByThePrice(Hand hand, PokerSeat seat)
    {
        var call = hand.ChoiceOf(seat).Call;
        if (call * 2 < seat.Chips) return null;
        // Of a rival's chips nobody can win more than as many as their own.
        var pot = hand.Players.Sum(other => Math.Min(other.Paid, seat.Paid + call)) + call;
        var price = (double)(call / pot);
        var rivals = hand.Players.Count(other => other != seat && !other.Folded);
        return price < CheapPrice && Chance(seat.Cards, hand.Board, Math.Min(rivals, MostRivals)) > price ? call : null;
    }

    // Starting hands are worth points; a late seat needs fewer of them, and each raise before asks for more.
    private decimal? BeforeFlop(Hand hand, PokerSeat seat, Choice choice, TableRules rules)
    {
        var place = (double)hand.Players.ToList().IndexOf(seat) / hand.Players.Count;
        var points = StartingHand.Points(seat.Cards) + 2 * place + 4 * temper.Loose + (hand.Players.Count < 4 ? 2.5 : 0);
        // Above a few blinds the sum matters less: who pushes all the chips in every
        // time gets called with a good pair.
        var raises = Math.Min(2.2, Math.Log2((double)Math.Max(1, (seat.Bet + choice.Call) / rules.BigBlind)));
        var size = rules.BigBlind * (1 + random.Next(2)) + choice.Call * 2;
        if (points > 9.5 + 3 * raises && random.NextDouble() < 0.6 + 0.4 * temper.Bold)
            return Raise(seat, choice, size, rules);
        if (choice.Call == 0) return 0;
        return points > 8 + 1.5 * raises ? choice.Call : null;
    }

    // With a few blinds left there is no play after the flop: all chips go in, or
    // none. The fewer they are, the less will do.
    private decimal? PushOrFold(Hand hand, PokerSeat seat, Choice choice, TableRules rules, double blinds)
    {
        var allIn = Math.Max(choice.Call, choice.GreatestRaise);
        var rivals = hand.Players.Where(other => other != seat && !other.Folded).ToList();
        var committed = rivals.Count(other => other.Bet > rules.BigBlind || other.Chips == 0);
        if (committed == 0)
        {
            var needed = 0.5 + 0.35 * blinds + 0.6 * rivals.Count - 1.5 * temper.Loose;
            return StartingHand.Points(seat.Cards) > needed ? allIn : choice.Call == 0 ? 0 : null;
        }
        if (choice.Call == 0) return 0;
        // Who has raised holds more than random cards, the more so the more chips are at stake.
        var price = (double)(choice.Call / (hand.PotSum + choice.Call));
        var worthIt = price + 0.05 + 0.012 * blinds - 0.04 * temper.Loose;
        return Chance(seat.Cards, [], Math.Min(committed, MostRivals)) > worthIt ? allIn : null;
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
        var isShort = hand.InTournament && seat.Chips < Math.Min(pot * 2, rules.BigBlind * FewBlinds);
        if (chance > strong && isShort) return Raise(seat, choice, seat.Chips, rules);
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
        return size > seat.Chips * 0.8m
            ? choice.GreatestRaise
            : Rounded(size, choice.LeastRaise, rules.SmallBlind);
    }

    // People bet round sums, in chips of the table.
    private static decimal Rounded(decimal size, decimal least, decimal chip)
    {
        while (size >= chip * 50) chip *= 10;
        return Math.Max(least, Math.Round(size / chip) * chip);
    }
}
