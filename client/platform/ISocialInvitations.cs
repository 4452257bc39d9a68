namespace client.platform;

/// <summary>A social network's own dialog, in which the player invites people they know there.</summary>
public interface ISocialInvitations
{
    bool IsAvailable { get; }
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>Who is signed in there.</summary>
    string UserId { get; }

    void Initialize(string appId, Action done);

    void Invite(string message, Action<Result> done);

    /// <param name="To">The network's ids of those who were invited.</param>
    public sealed record Result(string RequestId, IReadOnlyList<string> To, bool Cancelled = false,
        string? Error = null);
}
