using client.lobby.chooser;
using house.games.tournaments;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.told;

/// <summary>The news of the lobby. Each line stands for a moment only, so it may tell what was true a little earlier.</summary>
internal sealed class LobbyNews(Watchdog dog, HouseBooks books)
{
    // In seconds: so often the game asks how many are here, and so long a figure may stand while it counts up.
    private const double Polling = 70, Count = 1;

    private readonly Dictionary<string, List<(double At, string Value)>> lately = [];
    private double lookedAt, changedAt;
    private string shown = "";

    public void Look()
    {
        if (!LoginController.IsLoggedIn || Manager.CurrentWindow is not GameChooserWindow lobby) return;
        // What was true while the player was elsewhere isn't known.
        if (dog.Now - lookedAt > 5) lately.Clear();
        lookedAt = dog.Now;
        foreach (var (key, value) in books.Ask(known => Known(known).ToList()) ?? [])
        {
            if (!lately.TryGetValue(key, out var values)) lately[key] = values = [];
            values.RemoveAll(known => dog.Now - known.At > Polling && known.Value != value);
            values.Add((dog.Now, value));
        }
        var text = $"{lobby.MarqueeText.Text.Text} {lobby.MarqueeText.Number.Text}".Trim();
        if (text != shown) (shown, changedAt) = (text, dog.Now);
        else if (dog.Now - changedAt > Count)
        {
            Judge(text);
            changedAt = double.PositiveInfinity;
        }
    }

    private void Judge(string text)
    {
        foreach (var (key, values) in lately)
            if (Sentence.Read(text, "gamechooser", key) is { } said && values[0].At < dog.Now - Polling
                && !values.Exists(known => known.Value == said.Values.First()))
                dog.Fault($"The lobby's news say '{text}', and the house knows '{values[^1].Value}'");
    }

    private static IEnumerable<(string Key, string Value)> Known(HouseBooks books)
    {
        var (casino, presence) = (books.Casino, books.Casino.People.Presence);
        yield return ("FRIENDS_ONLINE", $"{casino.People.Friendships.FriendsOf(books.Me).Count(presence.IsOnline)}");
        yield return ("PLAYERS_ONLINE", $"{casino.Accounts.All.Count(presence.IsOnline)}");
        var starts = casino.Tournaments.All.Where(each => each is { Phase: Phase.Registering, Plan.IsScheduled: true }).Select(each => each.Start);
        if (starts.Min() is not { } start || start <= casino.Now) yield break;
        var left = start - casino.Now;
        yield return ("NEXT_TOUR_STARTS", (left.TotalMinutes < 1 ? left + TimeSpan.FromMinutes(1) : left).DurationText());
    }
}
