namespace house.shop;

/// <summary>
/// Prizes and where they go. Nothing is really shipped: a while after its address
/// has come, a prize counts as sent.
/// </summary>
public sealed class Prizes(Casino casino)
{
    private const int MinutesToPack = 10;

    /// <summary>Puts a prize on a player's list.</summary>
    public Prize Award(Account player, Article article, PrizeSource source)
    {
        var prize = new Prize(casino.Shop.NextId(), article.Name, source, casino.Now);
        if (!player.IsBot) player.Belongings.Prizes.Add(prize);
        return prize;
    }

    /// <summary>One that would leave much later was packed before somebody set the clock back, and has left.</summary>
    public bool IsPending(Prize prize) =>
        prize.Leaves is not { } leaves || leaves > casino.Now && leaves <= casino.Now.AddMinutes(MinutesToPack);

    /// <summary>Notes where one of the player's own prizes goes. For one that has left, that changes nothing.</summary>
    public void Address(Account player, int id, string[] address, string note)
    {
        var prize = player.Belongings.Prizes.Find(prize => prize.Id == id) ?? throw new Refusal("ID");
        if (!IsPending(prize)) return;
        prize.Address = address;
        prize.Note = note;
        prize.Leaves = casino.Now.AddMinutes(MinutesToPack);
        casino.Accounts.MarkChanged();
    }
}
