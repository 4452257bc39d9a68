namespace house.shop;

/// <summary>
/// Extra chips on a purchase: the week's offer to everybody, and tokens of a player's own, which go first.
/// </summary>
public sealed class ChipBonuses
{
    private const int WelcomePercent = 50, TokenHours = 24, SmallPackage = 60_000, AnyPackage = 100_000_000;

    private static readonly int[] WeeklyPercents = [40, 25];
    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    // For so long the store may stay open with what it has promised.
    private static readonly TimeSpan Deciding = TimeSpan.FromMinutes(10);

    private readonly Casino casino;

    public ChipBonuses(Casino casino)
    {
        this.casino = casino;
        casino.LoggedIn += guest => Welcome(guest.Account);
    }

    /// <summary>For the larger packages. It changes each Monday, or rather a second before, as with <see cref="TokensOf"/>.</summary>
    public ChipBonus Offer => OfferAt(casino.Now);

    /// <summary>
    /// The best first. Without those in their last second: clients count in whole
    /// ones, and ask anew about then.
    /// </summary>
    public IEnumerable<ChipBonus> TokensOf(Account player) => TokensAt(casino.Now, player);

    public void GiveToken(Account player, int percent) => GiveToken(player, "rnd_gift", percent, AnyPackage);

    /// <summary>The extra chips that a package would bring this player now.</summary>
    public int On(Account player, Package package) => Chips(BestAt(casino.Now, player, package), package);

    /// <summary>The same for a purchase, which uses a token up. What has ended while the player was deciding still counts.</summary>
    public int Use(Account player, Package package)
    {
        var bonus = new[] { casino.Now, casino.Now - Deciding }.Select(time => BestAt(time, player, package)).MaxBy(best => best?.Percent);
        if (bonus != null) player.Belongings.Tokens.Remove(bonus);
        return Chips(bonus, package);
    }

    private static int Chips(ChipBonus? bonus, Package package) => (int)((long)package.Amount * (bonus?.Percent ?? 0) / 100);

    private static ChipBonus OfferAt(DateTimeOffset time)
    {
        var week = time.AddSeconds(1).UtcTicks / Week.Ticks;
        var monday = new DateTimeOffset(week * Week.Ticks, TimeSpan.Zero);
        return new ChipBonus("", WeeklyPercents[week % WeeklyPercents.Length], monday, monday + Week, SmallPackage + 1, AnyPackage);
    }

    private static IEnumerable<ChipBonus> TokensAt(DateTimeOffset time, Account player) =>
        player.Belongings.Tokens.Where(token => token.Until > time.AddSeconds(1)).OrderByDescending(token => (token.Percent, token.Until));

    private static ChipBonus? BestAt(DateTimeOffset time, Account player, Package package) =>
        TokensAt(time, player).Append(OfferAt(time)).FirstOrDefault(bonus => bonus.Covers(package));

    private void Welcome(Account player)
    {
        if (player.Belongings.HasHadWelcomeBonus) return;
        player.Belongings.HasHadWelcomeBonus = true;
        GiveToken(player, "registration", WelcomePercent, SmallPackage);
    }

    private void GiveToken(Account player, string type, int percent, int mostChips)
    {
        player.Belongings.Tokens.RemoveAll(token => token.Until <= casino.Now);
        player.Belongings.Tokens.Add(new ChipBonus(type, percent, casino.Now, casino.Now.AddHours(TokenHours), 0, mostChips));
        casino.Accounts.MarkChanged();
    }
}
