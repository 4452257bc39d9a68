namespace client.social;

// When toasts and announcements may come: never while the balance counts, nor while
// a video's reward is on its way.
public sealed partial class ProfileHeader
{
    private const float MostWaitAfterAd = 5;

    // Until the first header is on, nothing may lie over it.
    private static bool balanceAnimationInProgress = true;
    private static bool waitingForBalanceUpdateAfterAd;
    private static double adEndedTime;

    public static bool CanDisplayNotifications
    {
        get
        {
            if (balanceAnimationInProgress) return false;
            if (!waitingForBalanceUpdateAfterAd) return true;
            if (adEndedTime <= 0 || Clock.Now - adEndedTime <= MostWaitAfterAd) return false;
            BalanceUpdatedAfterAd();
            return true;
        }
    }

    /// <summary>A video that brings chips is about to start.</summary>
    public static void AdWatchStarted()
    {
        waitingForBalanceUpdateAfterAd = true;
        // The last video's reward may have come before its end.
        adEndedTime = 0;
    }

    public static void AdWatchEnded() => adEndedTime = Clock.Now;

    public static void BalanceUpdatedAfterAd() => (waitingForBalanceUpdateAfterAd, adEndedTime) = (false, 0);
}
