using core.runtime;
using core.state;

namespace house;

/// <summary>The games the house serves, as clients list them.</summary>
public static class GameCatalogue
{
    private static readonly (string Name, string Manager, string Category)[] Games = [("Hold'em", "tpoker_holdem_nl_jp", "poker")];

    private static readonly string[] Kinds = [GameManager.HOLDEM, GameManager.OMAHA, GameManager.ROULETTE, "slot_", "vpoker_"];

    public static IEnumerable<string> Managers => Games.Select(game => game.Manager);

    /// <summary>Whether a name is that of a game's manager, served here or not.</summary>
    public static bool IsGame(string manager) =>
        !manager.Contains('-') && Kinds.Any(kind => manager.StartsWith(kind, StringComparison.Ordinal));

    public static IEnumerable<Record> Categories =>
        Games.Select(game => game.Category).Distinct().Select(category => new Record { ["name"] = category, ["icon"] = category });

    public static IEnumerable<Record> Entries =>
        Games.Select(game => new Record { ["name"] = game.Name, ["manager"] = game.Manager, ["icon"] = "", ["category"] = game.Category });
}
