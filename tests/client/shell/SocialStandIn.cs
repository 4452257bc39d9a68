using client.shell.login.social;

namespace tests.client.shell;

/// <summary>
/// Another service's sign-in, whose player is always willing. It hands out these tokens, one after another.
/// </summary>
internal sealed class SocialStandIn(params string[] tokens) : IFacebook, IGoogle
{
    private readonly Queue<string> tokens = new(tokens);

    public bool IsLoggedIn { get; private set; }
    public bool IsAuthenticated => IsLoggedIn;
    public string? CurrentToken { get; private set; }
    public string ServerAuthCode => "";
    public string DisplayName => "Redstart";

    public void ActivateApp() { }

    public void LogIn(Action<FacebookResult> done)
    {
        IsLoggedIn = true;
        Refresh(done);
    }

    public void Refresh(Action<FacebookResult> done) =>
        done(tokens.TryDequeue(out var token) ? new(CurrentToken = token) : new(null, "used up"));

    public void Authenticate(Action<bool, string> done) => done(IsLoggedIn = true, "");

    public void GetAnotherServerAuthCode(Action<string> done) => done(tokens.Dequeue());

    public void Ask(string query, Action<Record> answer) =>
        answer(new Record { ["name"] = DisplayName, ["email"] = "red@start.info" });

    public void LogOut() => IsLoggedIn = false;

    public void SignOut() => IsLoggedIn = false;
}
