namespace client.platform;

/// <summary>A desktop has no social network to invite through.</summary>
public sealed class NoSocialInvitations : ISocialInvitations
{
    public bool IsAvailable => false;
    public bool IsInitialized => false;
    public bool IsLoggedIn => false;
    public string UserId => "";

    public void Initialize(string appId, Action done) => done();

    public void Invite(string message, Action<ISocialInvitations.Result> done) =>
        done(new("", [], Error: "not available"));
}
