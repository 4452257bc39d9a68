using core.api;
using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>
/// Registers the player for a poker tournament, and withdraws again. A name that no
/// list holds fails, and nothing is sent.
/// </summary>
public static class HoldemTournamentHelper
{
    private const int LongestPassword = 100;

    public static void Register(string iname, Widget? by = null)
    {
        if (!Read(iname).password_needed)
        {
            Ask([]);
            return;
        }
        var question = Localized.GetIfExists("lobby", "ENTER_TOUR_PASS", "Enter password:");
        WindowManager.Instance.PromptText(question, "", TextKind.Password, password =>
        {
            if (password.Length is > 0 and <= LongestPassword) Ask([password]);
            else WindowManager.Instance.MessageBox(Localized.Get("alert", "TOUR_REG_PASSWORD"));
        });

        void Ask(object?[] parameters) =>
            Requests.Ask(MethodName.HoldemTournamentRegister, parameters, iname, by, onAnswer: _ => HoldemTourList.onRegistered(iname));
    }

    public static void Unregister(string iname, Widget? by = null)
    {
        HoldemTourList.getDetailByIname(iname);
        Requests.Ask(MethodName.HoldemTournamentUnregister, [], iname, by);
    }

    /// <summary>A copy of what is stored about a tournament.</summary>
    internal static TourListItemObj Read(string iname) =>
        QuorraObj.From<TourListItemObj>(HoldemTourList.getDetailByIname(iname));
}
