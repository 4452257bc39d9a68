using client.social.achievements;
using core.api;
using core.models.players;
using core.state;

namespace client.social.profile;

// What only the own profile offers: a new name, and the way out.
public sealed partial class ProfileWindow
{
    public void ChangeUsername() => WindowManager.Instance.PromptYesNo(Localized.Get("profile", "ARE_YOU_SURE"), () =>
        WindowManager.Instance.PromptText(Localized.Get("profile", "EDIT_NAME"), Player.self.name ?? "",
            OnUsernameChanged, null, OnUsernameValidate));

    public void Logout()
    {
        var open = GameManager.open_games.Count;
        if (open == 0) LoginController.Instance.Logout();
        else WindowManager.Instance.PromptYesNo(Localized.Get("profile", "LOGOUT_CLOSE_GAMES", new LParams { ["count"] = open }),
            CloseGamesAndLogOut);
    }

    /// <summary>Logs out as soon as the last game has closed.</summary>
    public Steps WaitForGameClose()
    {
        while (MultiTable.Instance.EntryCount > 0) yield return Wait.Frame;
        LoginController.Instance.Logout();
    }

    public void OpenGoogleAchievements()
    {
        if (GoogleAchievements.IsAvailable()) GoogleAchievements.ShowAchievements();
    }

    // The connection closes when the server has answered, or a moment later: closed
    // at once, it would take these requests with it.
    private static void CloseGamesAndLogOut()
    {
        MultiTable.Instance.CloseAll();
        LoginController.Instance.Logout();
    }

    private static bool OnUsernameValidate(string name, out string message)
    {
        message = Localized.Get("profile", "INVALID_DISPLAY_NAME");
        return CredentialRules.IsUsernameValid(name)
            && name.Length <= MethodName.SetDisplayName.MaxLength("name");
    }

    private static void OnUsernameChanged(string value)
    {
        // The prompt complains, but lets everything through.
        if (!OnUsernameValidate(value, out var problem))
        {
            WindowManager.Instance.MessageBox(problem);
            return;
        }
        Requests.Ask(MethodName.SetDisplayName, [value],
            onAnswer: _ => Tell("DISPLAY_NAME_CHANGED"));
    }

    private static void Tell(string key) => WindowManager.Instance.MessageBox(Localized.Get("profile", key));
}
