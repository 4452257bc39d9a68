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

    public void Logout() => AskBeforeLogout(agreed: null);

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

    private static void AskBeforeLogout(string? agreed)
    {
        // Each game says what becomes of it. By the time of the answer that may be something else.
        var costs = string.Join('\n', MultiTable.Instance.GetGameEntries().Select(entry => entry.AtLogout)
            .Append(HoldemTourList.is_entered ? "LEAVE_TOURNAMENT" : null).OfType<string>().Distinct()
            .Select(key => Localized.Get("menu", key).Split('\n', 2)[^1]));
        // From the others the chips come back. A table that was left in the middle of a hand goes when that has ended.
        var others = GameManager.open_games.Count(game => !game.quit_requested && game is not TexasHoldem { is_tournament: true });
        if (costs == "" ? others == 0 || agreed != null : costs == agreed) LeaveGamesAndLogOut();
        else WindowManager.Instance.PromptYesNo(Localized.Get("profile", costs != "" ? "LOGOUT_COSTS" : "LOGOUT_CLOSE_GAMES",
            new LParams { ["costs"] = costs, ["count"] = others }), () => AskBeforeLogout(costs));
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
