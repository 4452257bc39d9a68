using core.api;

namespace client.lobby.tournaments.casino;

/// <summary>Registers the player for a casino tournament.</summary>
public static class CasinoTourRegistration
{
    public static void Register(string template, Button by) =>
        Requests.Ask(MethodName.RegisterCasinoTournamentPlayer, [template], by: by, words: OfferChips);

    // Too few chips get a box of their own, with the way to the shop.
    private static string? OfferChips(Refusal refusal)
    {
        if (refusal.Reason != "BALANCE") return null;
        var amounts = new LParams { ["chip_balance"] = Amount(refusal.Answer!.Field(3)), ["chip_fee"] = Amount(refusal.Answer.Field(4)) };
        WindowManager.Instance.MessageBoxBuyChips(Localized.Get("alert", "TOUR_REG_REJ_BALANCE", amounts));
        return "";
    }

    private static string Amount(string? field) => Values.Number(field).MoneyFormat(false);
}
