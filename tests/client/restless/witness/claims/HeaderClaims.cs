using client.social;
using client.ui.notices;
using house.accounts;
using house.games;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>Name, chips and free chips, and the numbers that tell what is new.</summary>
internal static class HeaderClaims
{
    public const string NextFreeChips = "free chips at once";

    private const int MostForFreeChips = 5000, MinutesBetweenFreeChips = 60;

    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        var asked = casino.People.Friendships.Of(me).Count(entry => entry.Friendship is { Accepted: false } request && request.From != me.Id);
        yield return new("the number beside Friends", Manager.MenuBar.Entries[(int)WindowManager.MenuItems.Friends].NotificationBadge.Count, asked);
        yield return new("the number at the menu", Manager.Header.NotificationCounter.Count,
            Manager.MenuBar.Entries.Sum(entry => entry?.NotificationBadge.Count ?? 0));
        foreach (var header in Seen<ProfileHeader>())
        {
            yield return new("the header's name", header.UsernameLabel.Text, me.Name);
            yield return new("the header's key", header.VIPIcon.Node.Active, me.IsVip(casino.Now));
            // It counts when the notices have been read.
            if (!NotificationManager.Instance.IsNotificationDisplayed)
                yield return new("the header's balance", header.BalanceLabel.Text, me.Balance.Whole());
            // Nobody asks what lies at the tables until a video has brought its chips.
            if (!ProfileHeader.CanDisplayNotifications) continue;
            var total = casino.Ledger.Total(me);
            yield return new("the offer of free chips", header.RefillButton.Node.Active, total < MostForFreeChips);
            if (!header.RefillButton.Node.Active) continue;
            yield return new("the free chips", header.RefillAmountLabel.Text, "+" + (MostForFreeChips - total).Whole());
            yield return new(NextFreeChips, header.RefillButton.Interactable, me.LastRefill.AddMinutes(MinutesBetweenFreeChips) <= casino.Now);
        }
    }
}
