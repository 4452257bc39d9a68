using client.games.multitable;
using client.games.poker.tile;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.poker.hands;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The tiles of the poker tables that are open.</summary>
internal static class TileClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        if (Current != WindowID.MultiTable) yield break;
        foreach (var tile in MultiTable.Instance.GetGameEntries().OfType<PokerGamePreview>())
        {
            if (!casino.Games.TryGetValue(tile.Game.iname!, out var game) || game is not PokerTable table
                || table.SeatOf(me) is not { } own) continue;
            var view = tile.Display.Get<PokerMultitableHelper>()!;
            yield return new($"the tile of {table.Name}, name", view.Title.Text.EndsWith(table.Name), true);
            if (table.Hand?.Question is not { Answer: null, Kind: QuestionKind.Turn } question || question.Seat != own) continue;
            var call = table.Hand.ChoiceOf(own).Call;
            yield return new($"the tile of {table.Name}, action", view.ActionText.IsLive ? view.ActionText.Text : "", call > 0
                ? Localized.Get("game", "CALL_MONEY", new LParams { ["money"] = call.Short() }).Split('\n')[1]
                : Localized.Get("game", "CHECK"));
        }
    }
}
