using client.social.rankings;
using house.accounts;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The rankings. Their figures are those of the moment in which they were asked for.</summary>
internal static class RankingClaims
{
    public static IEnumerable<Claim> Of(Account me)
    {
        var rows = Seen<LeaderboardListItem>().Where(row => row.Chips.Active)
            .Select(row => (Rank: int.Parse(row.Rank.Text.TrimEnd('.')), Chips: decimal.Parse(row.Balance.Text)))
            .OrderBy(row => row.Rank).ToList();
        if (rows.Count > 0) yield return new("the ranking's order", rows.Zip(rows.Skip(1)).All(pair => pair.First.Chips >= pair.Second.Chips), true);
        foreach (var row in Seen<LeaderboardListItem>().Where(row => row.Chosen))
            yield return new("the ranking's own row", row.NameLabel.Text, me.Name);
    }
}
