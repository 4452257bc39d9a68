using core.models.players;

namespace client.shop.vip;

/// <summary>The player's subscription in days.</summary>
public static class VipTime
{
    /// <summary>With their fraction; 0 without a subscription.</summary>
    public static double DaysLeft => Player.self.subs_left / TimeSpan.MillisecondsPerDay;

    /// <summary>As many as the player reads everywhere.</summary>
    public static double Whole(double days) => Math.Round(days);
}
