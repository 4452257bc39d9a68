using core.state;

namespace house.games.poker.hands;

// The poker jackpot is a consolation: it goes to whoever loses a showdown with four of a kind or better.
public sealed partial class Hand
{
    private List<PokerSeat> beaten = [];

    private List<PokerSeat> BeatenFours()
    {
        if (InTournament || Live.Count < 2) return [];
        var best = Live.Max(Value);
        return Live.FindAll(seat => Value(seat) < best && HandValue.IsFourOrBetter(Value(seat)));
    }

    // It comes when the hand has been shown, so that it gives nothing away.
    private void PayBadBeat()
    {
        if (beaten.Count > 0) table.Casino.Jackpots.Split(GameManager.JACKPOT_GROUP_POKER, [.. beaten.Select(seat => seat.Player)]);
    }
}
