using client.games.poker.chat;
using core.models.poker;
using core.state;

namespace tests.client.restless.witness.told;

/// <summary>The log of a poker table: once a hand is over, it tells who has won what.</summary>
internal sealed class TableLogs(Watchdog dog, HouseBooks books)
{
    private readonly HashSet<string> judged = [];

    public void Look()
    {
        foreach (var table in GameManager.open_games.OfType<TexasHoldem>().Where(table => table.game_log.Count > 0))
        {
            var lines = LinesOf(table);
            // The winnings follow the end of a hand, and the next hand follows them.
            var next = lines.FindLastIndex(line => Read(line, "START_ROUND") != null);
            var start = next < 1 ? -1 : lines.FindLastIndex(next - 1, line => Read(line, "START_ROUND") != null);
            if (start >= 0 && judged.Add(lines[start])) Judge(lines[start..next]);
        }
    }

    private static List<string> LinesOf(TexasHoldem table)
    {
        var log = new TableHistoryHandler();
        log.SubscribeToGame(table);
        var lines = log.GetHistory().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        log.UnsubscribeFromGame();
        // Without their colours.
        return [.. lines.Select(line => line[(line.IndexOf('>') + 1)..line.LastIndexOf('<')])];
    }

    private static Dictionary<string, string>? Read(string line, string key) => Sentence.Read(line, "gamelog", key);

    private void Judge(List<string> hand)
    {
        var id = Read(hand[0], "START_ROUND")!["round_id"];
        if (hand.Find(line => Read(line, "END_ROUND") is { } over && over["round_id"] != id) is { } other)
            dog.Fault($"A table's log runs two hands together: under '{hand[0]}' stands '{other}'");
        var told = hand.SkipWhile(line => Read(line, "END_ROUND")?["round_id"] != id).Skip(1)
            .Select(line => Read(line, "WINS_WITH") ?? Read(line, "WINS") ?? Read(line, "ONE_WINS_ALL"))
            .TakeWhile(won => won != null).OfType<Dictionary<string, string>>()
            .GroupBy(won => books.Ask(known => known.NameOf(won["name"])), won => decimal.Parse(won.GetValueOrDefault("value") ?? won["money"]))
            .Select(won => $"{won.Key} {won.Sum():0.##}").Order().ToList();
        var known = books.Rounds.Where(round => $"{round.Id}" == id && round.Won > 0).Select(round => $"{round.Player.Name} {round.Won:0.##}")
            .Order().ToList();
        if (told.Count > 0 && !told.SequenceEqual(known))
            dog.Fault($"The log of a hand says '{string.Join(", ", told)}', and the house knows '{string.Join(", ", known)}'");
    }
}
