using core.api;
using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>Registers the player for a poker tournament, and withdraws again. A name that no list holds fails, and nothing is sent.</summary>
public static class HoldemTournamentHelper
{
    private const int LongestPassword = 100;

    private static API Api => ConnectionManager.Instance.Protocol.api;

    public static void Register(string iname)
    {
        if (!Read(iname).password_needed)
        {
            Api.callMethod(MethodName.HoldemTournamentRegister, [], iname);
            return;
        }
        var question = Localized.GetIfExists("lobby", "ENTER_TOUR_PASS", "Enter password:");
        WindowManager.Instance.PromptText(question, "", TextKind.Password, password =>
        {
            if (password.Length is > 0 and <= LongestPassword) Api.callMethod(MethodName.HoldemTournamentRegister, [password], iname);
            else WindowManager.Instance.MessageBox(Localized.Get("alert", "TOUR_REG_PASSWORD"));
        });
    }

    public static void Unregister(string iname)
    {
        HoldemTourList.getDetailByIname(iname);
        Api.callMethod(MethodName.HoldemTournamentUnregister, [], iname);
    }

    /// <summary>A copy of what is stored about a tournament.</summary>
    internal static TourListItemObj Read(string iname) => QuorraObj.From<TourListItemObj>(HoldemTourList.getDetailByIname(iname));
}
