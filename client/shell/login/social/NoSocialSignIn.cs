namespace client.shell.login.social;

/// <summary>Stands where a brand has no social sign-in: nobody can sign in.</summary>
public sealed class NoSocialSignIn : IFacebook, IGoogle
{
    private const string Why = "This game has no social sign-in";

    public bool IsLoggedIn => false;
    public string? CurrentToken => null;
    public bool IsAuthenticated => false;
    public string DisplayName => "";
    public string ServerAuthCode => "";

    public void ActivateApp() { }
    public void LogOut() { }
    public void SignOut() { }
    public void LogIn(Action<FacebookResult> done) => done(new(null, Why));
    public void Refresh(Action<FacebookResult> done) => done(new(null, Why));
    public void Ask(string query, Action<Record> answer) => answer(new Record { ["error"] = Why });
    public void Authenticate(Action<bool, string> done) => done(false, Why);
    public void GetAnotherServerAuthCode(Action<string> done) => done("");
}
