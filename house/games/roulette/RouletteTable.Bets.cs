using core.models.casino;

namespace house.games.roulette;

// Laying bets and taking them back.
public sealed partial class RouletteTable
{
    /// <summary>Makes this the whole amount on a key; 0 takes the bet back.</summary>
    public void SetBet(Account player, string key, decimal amount)
    {
        var seat = Betting(player);
        if (rules.ChipsOf(key) == 0) throw new Refusal("PARAM");
        var bets = new Dictionary<string, decimal>(seat.Bets) { [key] = amount };
        if (amount == 0) bets.Remove(key);
        Lay(seat, bets);
        Audience.SendTo(player, "SET_BET_ACK", seat.Chair, 0, 1, key, amount);
        SendTotal();
    }

    public void ClearBets(Account player)
    {
        var seat = Betting(player);
        Lay(seat, []);
        Audience.SendTo(player, "CLEAR_BET_ACK", seat.Chair);
        SendTotal();
    }

    /// <summary>Lays the bets of the player's last spin in place of those that are there.</summary>
    public void RepeatBets(Account player)
    {
        var seat = Betting(player);
        if (seat.PreviousBets.Count == 0) throw new Refusal("STATE");
        Lay(seat, new Dictionary<string, decimal>(seat.PreviousBets));
        Audience.SendTo(player, "SET_PREV_BET_ACK", [seat.Chair, 0, 0, seat.Bets.Count, .. seat.Bets.SelectMany(Pair)]);
        SendTotal();
    }

    protected override void ReturnBets(RouletteSeat seat)
    {
        if (seat.Paid == 0) return;
        Lay(seat, []);
        SendTotal();
    }

    private static object[] Pair(KeyValuePair<string, decimal> bet) => [bet.Key, Wire.Text(bet.Value)];

    private RouletteSeat Betting(Account player) =>
        Stage == RouletteServerState.STATE_BET && Seated(player) is { State: SeatState.Playing } seat ? seat : throw new Refusal("STATE");

    // Either all of them lie there afterwards, or nothing has changed.
    private void Lay(RouletteSeat seat, Dictionary<string, decimal> bets)
    {
        Audience.MarkAttentive(seat.Player);
        if (!rules.Allows(bets)) throw new Refusal("AMOUNT");
        Stake(seat, bets.Values.Sum() - seat.Paid);
        seat.Bets = bets;
    }

    private void SendTotal()
    {
        Audience.Send("TABLE_BET_TOTAL", Seats.Count(seat => seat.Paid > 0), Seats.Sum(seat => seat.Paid));
        Stir();
    }

    private Record TableBets() => WithTotals(new Record
    {
        ["players"] = Seats.Select(seat =>
        {
            var player = DescribeChips(seat);
            player["bets"] = seat.Bets.Select(Pair);
            return player;
        }),
    });

    private Record WithTotals(Record message)
    {
        message["bet_players_n"] = Seats.Count(seat => seat.Paid > 0);
        message["bet_total"] = Wire.Text(Seats.Sum(seat => seat.Paid));
        return message;
    }
}
