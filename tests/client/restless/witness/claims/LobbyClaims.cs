using client.lobby.tables;
using core.state;
using house.accounts;
using house.games;
using house.games.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The poker tables of the lobby.</summary>
internal static class LobbyClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        foreach (var row in Seen<PokerLobbyListItem>())
        {
            var named = casino.Games.Values.OfType<PokerTable>().Where(table => table.Tournament == null && table.Name == row.NameLabel.Text)
                .ToList();
            if (named.Count == 0) yield return new("the lobby's tables", row.NameLabel.Text, "no such table");
            // Two may have the same name.
            if (named is not [var table]) continue;
            yield return new($"the lobby's row of {table.Name}, seats", row.SeatsLabel.Text, $"{table.Seats.Count()}/{table.Chairs}");
            // Whoever leaves in the middle of a hand keeps the chair until its end.
            if (GameManager.getGameCoreByIname(table.Instance) is { quit_requested: true }) continue;
            yield return new($"the lobby's row of {table.Name}, own seat", row.SittingImage.Active, table.SeatOf(me) != null);
        }
    }
}
