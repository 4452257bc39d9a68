namespace client.shell.login.social;

/// <summary>Signing in with a Google account, as far as the game needs it.</summary>
public interface IGoogle
{
    bool IsAuthenticated { get; }

    string DisplayName { get; }

    /// <summary>Asks the player to sign in; tells whether that went well, and if not, why.</summary>
    void Authenticate(Action<bool, string> done);

    /// <summary>
    /// The code with which the casino's web service recognises the player; each
    /// works once. Empty when there is none yet.
    /// </summary>
    string ServerAuthCode { get; }

    void GetAnotherServerAuthCode(Action<string> done);

    void SignOut();
}
