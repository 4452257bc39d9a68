/*
 * Answers the "cashier" commands: the balance, the terms of the free refill, the refill itself and
 * the list of countries. The terms and the refill share the constants and SecondsLeft, so what a
 * client is told agrees with what is enforced. The only state kept is LastRefill, on the player's
 * account.
 */
namespace house.desks;

/// <summary>Balances, free refills, and the countries that prizes go to.</summary>
public static class CashierDesk
{
    private const int Fillup = 10_000, RefillBelow = 5_000, RefillMinutes = 60;

    private static readonly (string Name, string Code)[] Countries =
    [
        ("Australia", "AU"), ("Canada", "CA"), ("Deutschland", "DE"), ("France", "FR"), ("Ireland", "IE"), ("Magyarország", "HU"),
        ("Österreich", "AT"), ("România", "RO"), ("Slovensko", "SK"), ("United Kingdom", "GB"), ("United States", "US"),
    ];

    public static void Open(Casino casino, Reception reception)
    {
        On("GET_BALANCE", request => request.Guest.Send(casino.Ledger.BalanceMessage(request.Player)));
        On("GET_BALANCE_REFILL_PARAMS", request => request.Acknowledge(new Record
        {
            ["enabled"] = "1",
            ["fillup"] = $"{Fillup}",
            ["max"] = $"{RefillBelow}",
            ["time_period_mins"] = $"{RefillMinutes}",
            ["secs_left"] = $"{SecondsLeft(request.Guest.Account)}",
        }));
        // Tops the total up to RefillBelow: a player with 1,200 gets 3,800, and one with 5,000 is
        // refused. LastRefill is set only after both refusals have been passed, so a refused
        // request doesn't start the hour again.
        On("REFILL_BALANCE", request =>
        {
            var player = request.Guest.Account;
            var total = casino.Ledger.Total(player);
            if (total >= RefillBelow) throw new Refusal("BALANCE_TOO_HIGH", Fillup, total);
            if (SecondsLeft(player) is > 0 and var left) throw new Refusal("REFILL_QUOTA_EXCEEDED", RefillMinutes, left);
            player.LastRefill = casino.Now;
            casino.Ledger.Give(player, Math.Min(RefillBelow - total, Fillup), Reason.Refill);
            request.Acknowledge(player.Balance);
        });
        On("LIST_COUNTRIES", ListCountries);
        On("LIST_COUNTRIES_ZONG", ListCountries);

        void On(string command, Action<Request> answer) => reception.On("cashier", command, answer);

        // Writes the adjusted LastRefill back to the account, so even a mere question about the
        // terms may change it. The rest is rounded up: with 0.2 seconds to go it is 1, and
        // REFILL_BALANCE still refuses; 0 means the wait is over.
        int SecondsLeft(Account player)
        {
            player.LastRefill = player.LastRefill.NotAfter(casino.Now);
            return (int)Math.Max(0, Math.Ceiling((player.LastRefill.AddMinutes(RefillMinutes) - casino.Now).TotalSeconds));
        }
    }

    /// <summary>
    /// Countries are numbered from 1 by their place in the table, so a new entry in the middle
    /// shifts the numbers after it.
    /// </summary>
    private static void ListCountries(Request request) => request.Acknowledge(new Record
    {
        ["countries"] = Countries.Select((country, i) => new[] { $"{i + 1}", country.Name, country.Code }),
    });
}
