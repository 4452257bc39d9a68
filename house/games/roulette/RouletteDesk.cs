using core.models.casino;
using core.state;
using house.@operator;

namespace house.games.roulette;

/// <summary>Finds a player a roulette table for a stake, and takes the bets there.</summary>
public static class RouletteDesk
{
    public static readonly (string Name, string Manager)[] Games =
        [("European roulette", GameManager.ROULETTE), ("American roulette", GameManager.ROULETTE_US)];

    public static void Open(Casino casino, Reception reception)
    {
        foreach (var (_, manager) in Games) reception.On(manager, "CHOOSE_GAME_RANDOM_EXACT_MINBET", request => Choose(casino, request));
        reception.OnGame<RouletteTable>("SET_BET", (request, table) => table.SetBet(request.Player, request[0], request.Amount(1)));
        reception.OnGame<RouletteTable>("CLEAR_BET", (request, table) => table.ClearBets(request.Player));
        reception.OnGame<RouletteTable>("SET_PREV_BET", (request, table) => table.RepeatBets(request.Player));
        reception.Operator.AddForPlayer("number", "N", (guest, words) => Foretell(Operator.Latest<RouletteTable>(guest), words[0]));
        casino.Opened += game =>
        {
            if (game is RouletteTable table) RouletteBots.Join(table);
        };
    }

    private static void Choose(Casino casino, Request request)
    {
        var rules = new RouletteRules(request.Manager == GameManager.ROULETTE_US ? RouletteVariant.US : RouletteVariant.EU, request.Amount(0));
        if (!RouletteRules.IsStake(rules.LeastBet)) throw new Refusal("PARAM");
        var tables = casino.Games.Values.OfType<RouletteTable>().Where(table => table.Rules == rules).ToList();
        var table = tables.Find(table => request.Guest.Games.Contains(table) || table.SeatOf(request.Player) != null);
        if (table == null)
        {
            if (casino.ObjectionToNewGame(request.Guest) is { } reason) throw new Refusal(reason);
            if (request.Player.Balance < rules.LeastBuyIn) throw new Refusal("BALANCE");
            table = tables.Find(table => !table.Closing && table.Seats.Count() < table.Chairs)
                ?? casino.Open(new RouletteTable(casino, request.Manager, rules));
        }
        Casino.Join(request.Guest, table, request.Manager);
    }

    private static void Foretell(RouletteTable table, string word)
    {
        var number = word == "00" ? RouletteNumbers.DoubleZero : int.Parse(word);
        table.NextNumber = number >= 0 && number < table.Rules.Pockets
            ? number
            : throw new FormatException("this wheel has no such number");
    }
}
