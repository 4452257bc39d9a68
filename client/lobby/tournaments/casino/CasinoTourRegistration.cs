using core.api;
using core.net;

namespace client.lobby.tournaments.casino;

/// <summary>Registers the player for a casino tournament.</summary>
public static class CasinoTourRegistration
{
    public static void Register(string template) =>
        ConnectionManager.Instance.Protocol.api.callMethod(MethodName.RegisterCasinoTournamentPlayer, [template], null, null, OnRefused);

    // The core raises no alert for this refusal, and a button must not do nothing.
    private static void OnRefused(Message message)
    {
        if (message.data is InboundMessage refusal && refusal.Field(2) == "BALANCE")
        {
            var amounts = new LParams { ["chip_balance"] = Amount(refusal.Field(3)), ["chip_fee"] = Amount(refusal.Field(4)) };
            WindowManager.Instance.MessageBoxBuyChips(Localized.Get("alert", "TOUR_REG_REJ_BALANCE", amounts));
        }
        else WindowManager.Instance.MessageBox(Localized.Get("errors", "REQUEST_PROCESS_ERROR"));
    }

    private static string Amount(string? field) => Values.Number(field).MoneyFormat(false);
}
