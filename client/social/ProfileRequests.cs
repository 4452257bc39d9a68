using core.api;
using core.models.players;

namespace client.social;

/// <summary>
/// Gets a player's profile by id: at once when the core has it, else with one
/// request however many callers wait.
/// </summary>
/// <example><code>ProfileRequests.Get(id, profile => NameLabel.Text = profile.name);</code></example>
public sealed class ProfileRequests : Singleton<ProfileRequests>
{
    // Its own lock. A caller may ask for another profile from inside its callback.
    private readonly Dictionary<string, CallbackList> requests = [];
    private readonly Subscriptions subscriptions = new();

    public delegate void ProfileRequestCallback(PlayerProfile profile);

    /// <param name="onFailed">Called instead when the profile is refused or doesn't come.</param>
    public static void Get(string id, ProfileRequestCallback? func, Action? onFailed = null) =>
        Instance.RequestPlayerProfile(id, func, onFailed);

    public void RequestPlayerProfile(string id, ProfileRequestCallback? func, Action? onFailed = null)
    {
        if (new PlayerProfile(Player.getProfile(id)) is { IsComplete: true } known) func?.Invoke(known);
        else RequestPlayer(id, func, onFailed);
    }

    /// <summary>Waits for the profile; the first one to wait sends the request.</summary>
    public void RequestPlayer(string id, ProfileRequestCallback? func, Action? onFailed = null)
    {
        lock (requests)
        {
            if (requests.TryGetValue(id, out var waiting))
            {
                waiting.Add((func, onFailed));
                return;
            }
            requests[id] = waiting = [(func, onFailed)];
            Send(id, waiting);
        }
    }

    /// <summary>A profile has reached the core, on whatever way.</summary>
    public void OnPlayerProfile(Message message)
    {
        lock (requests)
        {
            if (!requests.TryGetValue(message.PlayerId(), out var waiting)) return;
            if (new PlayerProfile(message.data) is { IsComplete: true } profile)
                Finish(profile.id, waiting, profile);
        }
    }

    /// <summary>What was asked before a login is never answered.</summary>
    public void OnLogin(Message message)
    {
        lock (requests)
        {
            foreach (var (id, waiting) in requests.ToArray()) Finish(id, waiting, null);
        }
    }

    protected override void OnSingle()
    {
        subscriptions.Add(PlayerCallbacks.UPDATE_PROFILE, OnPlayerProfile);
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        subscriptions.Clear();
    }

    private void Send(string id, CallbackList waiting)
    {
        try
        {
            Requests.Ask(MethodName.GetPlayerProfile, [id],
                onAnswer: _ => Finish(id, waiting, null), onRefusal: _ => Finish(id, waiting, null), words: Requests.Silence);
        }
        catch (Exception error)
        {
            Log.Exception(error, "asking for a profile");
            Finish(id, waiting, null);
        }
    }

    private void Finish(string id, CallbackList waiting, PlayerProfile? profile)
    {
        lock (requests)
        {
            // A complete profile has been handed on before its answer is told.
            if (requests.GetValueOrDefault(id) != waiting) return;
            requests.Remove(id);
            foreach (var (found, failed) in waiting)
                try
                {
                    if (profile != null) found?.Invoke(profile);
                    else failed?.Invoke();
                }
                catch (Exception error)
                {
                    Log.Exception(error, "handing a profile on");
                }
        }
    }

    private sealed class CallbackList : List<(ProfileRequestCallback? Found, Action? Failed)>;
}
