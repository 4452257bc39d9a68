using client.social.achievements;
using core.api;
using core.models.players;
using core.models.poker;
using core.state;
using core.tours;

namespace client.social.profile;

// What only the own profile offers: a new name, and the way out.
public sealed partial class ProfileWindow
{
    public void ChangeUsername() =>
        WindowManager.Instance.PromptYesNo(Localized.Get("profile", "ARE_YOU_SURE"), () => AskForName(Player.self.name ?? ""));

    public void Logout()
    {
        if (LogoutWarning() is not { } warning) LeaveGamesAndLogOut();
        else WindowManager.Instance.PromptYesNo(warning, LeaveGamesAndLogOut);
    }

    /// <summary>Logs out as soon as the last game has closed.</summary>
    [Given]
    public Steps WaitForGameClose()
    {
        while (MultiTable.Instance.EntryCount > 0) yield return Wait.Frame;
        LoginController.Instance.Logout();
    }

    public void OpenGoogleAchievements()
    {
        if (GoogleAchievements.IsAvailable()) GoogleAchievements.ShowAchievements();
    }

    // Chips come back from a table, but in a tournament the seat plays on. What is over, or only watched there, needs no question.
    private static string? LogoutWarning()
    {
        var tournaments = GameManager.open_games.OfType<TexasHoldem>().Where(table => table.is_tournament).ToList();
        // A table that was left in the middle of a hand goes when that has ended.
        var others = GameManager.open_games.Except(tournaments).Count(game => !game.quit_requested);
        var playsOn = tournaments.Exists(table => table is { self_sitting_here: true, tour_state: not TournamentState.END }) || HoldemTourList.is_entered;
        if (others == 0 && !playsOn) return null;
        var key = !playsOn ? "LOGOUT_CLOSE_GAMES" : others == 0 ? "LOGOUT_TOURNAMENT" : "LOGOUT_GAMES_AND_TOURNAMENT";
        return Localized.Get("profile", key, new LParams { ["count"] = others });
    }

    // The connection closes when the server has answered, or a moment later: closed
    // at once, it would take these requests with it.
    private static void LeaveGamesAndLogOut()
    {
        MultiTable.Instance.CloseAll();
        LoginController.Instance.Logout();
    }

    private static void AskForName(string name) => WindowManager.Instance.PromptText(
        Localized.Get("profile", "EDIT_NAME"), name, OnUsernameChanged, null, OnUsernameValidate);

    private static bool OnUsernameValidate(string name, out string message)
    {
        message = Localized.Get("profile", "INVALID_DISPLAY_NAME");
        return CredentialRules.IsUsernameValid(name)
            && name.Length <= MethodName.SetDisplayName.MaxLength("name");
    }

    private static void OnUsernameChanged(string value)
    {
        // The prompt complains, but lets everything through. What was typed can be corrected.
        if (!OnUsernameValidate(value, out var problem))
        {
            WindowManager.Instance.MessageBoxEx(problem, () => AskForName(value));
            return;
        }
        Requests.Ask(MethodName.SetDisplayName, [value],
            onAnswer: _ => Tell("DISPLAY_NAME_CHANGED"));
    }

    private static void Tell(string key) => WindowManager.Instance.MessageBox(Localized.Get("profile", key));
}
