using core.state;

namespace client.shell;

/// <summary>
/// Knows whether the game is in front: minimising sends it away, restoring brings it back. Keeps the screen on while somebody plays.
/// </summary>
public sealed class AppCallbacks : Component
{
    private const float RecentSeconds = 3, LongestRest = 600;

    private static double lastFocusTime, cachedTime;
    private static bool isForeground = true, cancelMultitable;

    public static bool IsForeground => isForeground;

    /// <summary>The player can see the game, as far as the desktop tells.</summary>
    public static bool IsInSight => isForeground && !Screen.IsAway;

    [Given] public static double LastFocusTime => lastFocusTime;

    /// <summary>The player has come back only a moment ago.</summary>
    public static bool IsRecentlyFocused => DEBUG_RecentFocusTime < RecentSeconds;

    /// <summary>Seconds since the player came back.</summary>
    public static double DEBUG_RecentFocusTime => cachedTime - lastFocusTime;

    /// <summary>The game itself sends the player elsewhere for a moment: coming back then changes nothing on the screen.</summary>
    public static void CancelMultitableOnFocus(bool cancel = true) => cancelMultitable = cancel;

    protected override void OnCreated()
    {
        App.Current.FrameRate = 30;
        isForeground = true;
        cancelMultitable = false;
        lastFocusTime = cachedTime = Clock.Now;
    }

    protected override void OnFrame()
    {
        cachedTime = Clock.Now;
        // A player who waits for the others touches nothing. The core knows the last player's games until the next login.
        var isPlaying = LoginController.IsLoggedIn && GameManager.open_games.Count > 0;
        Screen.StaysOn = isPlaying || Clock.RealNow < App.Current.TouchedAt + LongestRest;
    }

    protected override void OnFocus(bool gained)
    {
        if (!gained) return;
        lastFocusTime = Clock.Now;
        // Whoever was writing goes on with that.
        if (!Screens.HasTables() || Focus.Current?.Get<TextInput>() != null) return;
        if (!cancelMultitable) Screens.ShowTables();
        cancelMultitable = false;
    }

    protected override void OnPause(bool paused)
    {
        isForeground = !paused;
        if (!paused) LoginController.Facebook.ActivateApp();
    }
}
