using core.runtime.utils;

namespace house.games.poker.hands;

/// <summary>
/// What happened in a hand, for its players to read later. Each of them reads only
/// what could be seen from their own seat.
/// </summary>
public sealed class Transcript
{
    // An event is put into words only when somebody keeps it, and then for that reader.
    private readonly List<Func<Account, Record>> events = [];
    private readonly List<PokerSeat> seats = [];

    public IEnumerable<Record> Players =>
        seats.Select(seat => new Record { ["chair"] = seat.Chair, ["display_name"] = seat.Player.Name, ["hashed_id"] = seat.Player.Id });

    public IEnumerable<Record> SeenBy(Account reader) => events.Select(tell => tell(reader));

    internal void Begin(IEnumerable<PokerSeat> players, PokerSeat dealer)
    {
        seats.AddRange(players);
        Did(dealer, "dealer");
    }

    /// <param name="type">The kind of a bet.</param>
    internal void Did(PokerSeat seat, string what, decimal amount = 0, string type = "") => events.Add(_ =>
        new Record { ["name"] = what, ["player"] = seat.Chair, ["chair"] = seat.Chair, ["amount"] = Wire.Text(amount), ["type"] = type });

    internal void Dealt(IEnumerable<PokerSeat> players)
    {
        var hands = players.Select(seat => (Seat: seat, seat.Cards)).ToList();
        events.Add(reader => new Record
        {
            ["name"] = "deal_players",
            ["players"] = hands.Where(hand => hand.Seat.Player == reader)
                .Select(hand => new Record { ["chair"] = hand.Seat.Chair, ["human"] = Human(hand.Cards) }),
        });
    }

    internal void Laid(string street, IEnumerable<Card> cards)
    {
        Card[] laid = [.. cards];
        events.Add(_ => new Record { ["name"] = street, ["human"] = Human(laid) });
    }

    internal void Revealed(PokerSeat seat)
    {
        var cards = seat.Cards;
        if (seat.Shown) events.Add(_ => new Record { ["name"] = "show", ["player"] = seat.Chair, ["human"] = Human(cards) });
        else Did(seat, "show_rej");
    }

    internal void WonAlone(PokerSeat seat, decimal won) =>
        events.Add(_ => new Record { ["name"] = "one_wins_all", ["player"] = seat.Chair, ["won"] = Wire.Text(won) });

    /// <param name="best">A seat's best five cards; it is asked only while the cards
    /// are still on the seats.</param>
    internal void ShowedDown(IEnumerable<PokerSeat> players, IReadOnlyDictionary<PokerSeat, decimal> won,
        Func<PokerSeat, IReadOnlyList<Card>> best)
    {
        events.Add(reader => new Record { ["name"] = "winnings", ["players"] = players.Select(seat => Result(seat, reader)) });

        Record Result(PokerSeat seat, Account reader)
        {
            var result = new Record { ["chair"] = seat.Chair, ["won"] = Wire.Text(won.GetValueOrDefault(seat)), ["folded"] = seat.Folded ? 1 : 0 };
            if (!seat.Shown && seat.Player != reader || seat.Cards.Length == 0) return result;
            var five = best(seat);
            result["best_hand"] = five.Select(card => card.ToString());
            result["best_hand_rank"] = "0x" + HandValue.Of([.. five]).ToString("x6");
            return result;
        }
    }

    private static string Human(IEnumerable<Card> cards) =>
        string.Join(' ', cards.Select(card => HandRank.getColorValue(card.Suit << 4 | card.Value)));
}
