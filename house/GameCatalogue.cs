using core.runtime;

namespace house;

/// <summary>The games the house serves, as clients list them.</summary>
public static class GameCatalogue
{
    private static readonly (string Name, string Manager, string Category)[] Games = [("Hold'em", "tpoker_holdem_nl_jp", "poker")];

    public static IEnumerable<string> Managers => Games.Select(game => game.Manager);

    public static IEnumerable<Record> Categories =>
        Games.Select(game => game.Category).Distinct().Select(category => new Record { ["name"] = category, ["icon"] = category });

    public static IEnumerable<Record> Entries =>
        Games.Select(game => new Record { ["name"] = game.Name, ["manager"] = game.Manager, ["icon"] = "", ["category"] = game.Category });
}
