namespace house.games;

/// <summary>
/// What a player must hear once, however the connection fares: results, wins, presents, a friend's chips and lines. Hearing a client
/// doesn't prove that it hears the house. So each item is kept with the accounts and told again after every return, until the client
/// has sent its number back; clients drop what they have heard before.
/// </summary>
public sealed class News(Casino casino)
{
    private const int DaysKept = 30, MostKept = 100;

    private readonly List<NewsItem> unheard = casino.Accounts.Kept<List<NewsItem>>("news");

    /// <summary>Tells a player something now, or upon coming back.</summary>
    /// <param name="chips">What has come into the account with it, and so needs no other word.</param>
    public void Tell(Account player, string text, decimal chips = 0)
    {
        if (player.IsBot) return;
        unheard.RemoveAll(item => item.Date < casino.Now.AddDays(-DaysKept));
        var guest = casino.GuestOf(player);
        // Older news goes first, and waits until the client asks what it has missed.
        if (guest != null && !For(player).Any()) guest.HearsNews = true;
        var item = new NewsItem(Identifiers.News(), player.Id, casino.Now, text, chips);
        unheard.Add(item);
        if (For(player).Count() > MostKept) unheard.Remove(For(player).First());
        casino.Accounts.MarkChanged();
        if (guest is { HearsNews: true }) guest.Send(item.Message);
    }

    /// <summary>
    /// Tells those who have asked all that they may not have heard. It follows the answers to whatever they have asked along with
    /// that, for the news may be about it.
    /// </summary>
    public void TellMissed()
    {
        foreach (var guest in casino.Guests.Where(guest => guest is { AsksForNews: true, HasAskedMore: false }))
        {
            guest.AsksForNews = false;
            guest.HearsNews = true;
            foreach (var item in For(guest.Account)) guest.Send(item.Message);
        }
    }

    /// <summary>A player's client has sent this number; false when no news for that player bears it.</summary>
    public bool MarkHeard(Account player, int number)
    {
        if (unheard.RemoveAll(item => item.Number == number && item.To == player.Id) == 0) return false;
        casino.Accounts.MarkChanged();
        return true;
    }

    /// <summary>One item more would take another's place.</summary>
    public bool IsFullFor(Account player) => For(player).Count() >= MostKept;

    private IEnumerable<NewsItem> For(Account player) => unheard.Where(item => item.To == player.Id);
}
