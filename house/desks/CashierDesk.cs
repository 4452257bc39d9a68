namespace house.desks;

/// <summary>Balances, free refills and what the shops offer.</summary>
public static class CashierDesk
{
    private const int Fillup = 10_000, RefillBelow = 5_000, RefillMinutes = 60;

    /// <summary>The ids of the packages on sale, as the platform's store knows them.</summary>
    public const string Chips = "chip_10k,chip_50k,chip_250k,chip_1m", Subscriptions = "vip_7,vip_30,vip_90";

    private static readonly string[] Header = ["id", "name", "price", "curr", "amount", "amount_bonus"];

    public static void Open(Casino casino, Reception reception)
    {
        On("GET_BALANCE", request => request.Guest.Send(casino.Ledger.BalanceMessage(request.Player)));
        On("GET_BALANCE_REFILL_PARAMS", request => request.Acknowledge(new Record
        {
            ["enabled"] = "1",
            ["fillup"] = $"{Fillup}",
            ["max"] = $"{RefillBelow}",
            ["time_period_mins"] = $"{RefillMinutes}",
        }));
        On("REFILL_BALANCE", request =>
        {
            var player = request.Guest.Account;
            var total = casino.Ledger.Total(player);
            if (total >= RefillBelow) throw new Refusal("BALANCE_TOO_HIGH", Fillup, total);
            var left = player.LastRefill.AddMinutes(RefillMinutes) - casino.Now;
            if (left > TimeSpan.Zero) throw new Refusal("REFILL_QUOTA_EXCEEDED", RefillMinutes, (int)Math.Ceiling(left.TotalSeconds));
            player.LastRefill = casino.Now;
            casino.Ledger.Give(player, Fillup - total, Reason.Refill);
            request.Acknowledge(player.Balance);
        });
        On("LIST_COUNTRIES", ListCountries);
        On("LIST_COUNTRIES_ZONG", ListCountries);
        On("LIST_CHIP_PACKAGES", request => request.Acknowledge(Packages(request,
            [["1", "chip_10k", "1.99", "EUR", "10000", "0"], ["2", "chip_50k", "7.99", "EUR", "50000", "5000"],
            ["3", "chip_250k", "29.99", "EUR", "250000", "50000"], ["4", "chip_1m", "89.99", "EUR", "1000000", "300000"]])));
        On("LIST_SUBS_PACKAGES", request => request.Acknowledge(Packages(request,
            [["11", "vip_7", "1.99", "EUR", "7", "0"], ["12", "vip_30", "5.99", "EUR", "30", "0"], ["13", "vip_90", "14.99", "EUR", "90", "0"]])));
        On("GET_DEPOSIT_BONUS", request => request.Acknowledge(new Record { ["bonus_active"] = "0", ["secs_left"] = "0", ["bonus_perc"] = "0" }));
        On("LIST_PERSONAL_DEPOSIT_BONUSES", request => request.Acknowledge(new Record { ["bonus_tokens"] = Array.Empty<object>(), ["available_bonuses"] = Array.Empty<object>() }));

        void On(string command, Action<Request> answer) => reception.On("cashier", command, answer);
    }

    private static void ListCountries(Request request) => request.Acknowledge(new Record
    {
        ["countries"] = new string[][] { ["1", "Hungary", "HU"], ["2", "Austria", "AT"], ["3", "Ireland", "IE"], ["4", "United Kingdom", "GB"] },
    });

    private static Record Packages(Request request, string[][] packages) => new()
    {
        ["provider"] = request[0],
        ["country"] = request[1],
        ["packages_header"] = Header,
        ["packages"] = request[0] == "inapp_google" ? packages : [],
    };
}
