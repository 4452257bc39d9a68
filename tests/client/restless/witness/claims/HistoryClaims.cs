using client.lobby.history;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The rounds of the play history.</summary>
internal static class HistoryClaims
{
    public static IEnumerable<Claim> Of(HouseBooks books)
    {
        if (Current != WindowID.HistoryRounds) yield break;
        foreach (var row in Seen<HistoryListItem>())
            if (books.Rounds.LastOrDefault(round => round.Player == books.Me && $"{round.Id}" == row.Texts[0].Text) is { } round)
                yield return new($"the round of {round.Id}, chips", string.Join(", ", row.Texts.TakeLast(3).Select(text => text.Text)),
                    string.Join(", ", new[] { round.StartChips, round.Bet, round.Won }.Select(chips => chips.Short())));
    }
}
