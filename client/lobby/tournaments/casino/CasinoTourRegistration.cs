using core.api;
using core.tours;

namespace client.lobby.tournaments.casino;

/// <summary>
/// The way into a casino tournament. Its runs follow one another under one name, and nobody tells when one ends: so whatever shows a run
/// asks again and again, and only the run that the player has read is paid for.
/// </summary>
public static class CasinoTourRegistration
{
    private const float Seconds = 10;

    public static void Follow(Component window, Action ask) => window.Every(Seconds, Seconds, ask);

    /// <summary>A click that comes just after the next run has taken the place was meant for the one before.</summary>
    public static void Offer(CasinoTourListData run, Button button) =>
        button.Show(!run.is_registered && !run.is_closed).Purpose = run.start_date;

    public static void Register(CasinoTourListData run, Button by) =>
        Requests.Ask(MethodName.ListTournaments, [run.templ_name], by: by, onAnswer: _ =>
        {
            // The same press goes on.
            by.BusyWith = null;
            var open = CasinoTourList.getInfoByTemplName(run.templ_name, false);
            if (open.Number("start_date") != run.start_date) WindowManager.Instance.MessageBox(Localized.Get("errors", "REGISTER_PLAYER_REJ_STATE"));
            else if (open["is_registered"] is not true)
                Requests.Ask(MethodName.RegisterCasinoTournamentPlayer, [run.templ_name], by: by, words: OfferChips);
        });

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
