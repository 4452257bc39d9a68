namespace client.shell.login.social;

/// <summary>Signing in with a Facebook account, as far as the game needs it.</summary>
public interface IFacebook
{
    /// <summary>Somebody is signed in there.</summary>
    bool IsLoggedIn { get; }

    /// <summary>The access token at hand; null without one.</summary>
    string? CurrentToken { get; }

    /// <summary>Tells the service that the game is being used.</summary>
    void ActivateApp();

    /// <summary>Asks the player to sign in and to share their name and e-mail address.</summary>
    void LogIn(Action<FacebookResult> done);

    /// <summary>Asks for a newer access token.</summary>
    void Refresh(Action<FacebookResult> done);

    void LogOut();

    /// <summary>Asks something about the player, such as "/me".</summary>
    void Ask(string query, Action<Record> answer);
}
