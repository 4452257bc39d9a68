using core.state;
using house.games.poker;
using house.games.roulette;
using house.games.slots;
using house.games.tournaments;
using house.games.tournaments.casino;
using house.games.videopoker;

namespace house.games;

/// <summary>The games the house serves, as clients list them.</summary>
public static class GameCatalogue
{
    /// <summary>A new kind of game is a folder of its own and a line here.</summary>
    public static readonly GameFamily[] Families =
    [
        new("poker", PokerLobbyDesk.Games, PokerLobbyDesk.Open),
        new("poker", TournamentDesk.Games, TournamentDesk.Open),
        new("slot", [CasinoTournamentPlan.Slots.Entry, .. SlotDesk.Games], SlotDesk.Open),
        new("videopoker", [CasinoTournamentPlan.VideoPoker.Entry, .. VideoPokerDesk.Games], VideoPokerDesk.Open),
        new("roulette", [CasinoTournamentPlan.Roulette.Entry, .. RouletteDesk.Games], RouletteDesk.Open),
    ];

    private static readonly string[] Kinds = [GameManager.HOLDEM, GameManager.OMAHA, GameManager.ROULETTE, "slot_", "vpoker_"];

    public static IEnumerable<string> Managers =>
        Families.SelectMany(family => family.Games).Select(game => game.Manager);

    /// <summary>Whether a name is that of a game's manager, served here or not.</summary>
    public static bool IsGame(string manager) =>
        !manager.Contains('-') && Kinds.Any(kind => manager.StartsWith(kind, StringComparison.Ordinal));

    public static IEnumerable<Record> Categories =>
        Families.Select(family => family.Category).Distinct().Select(category => new Record { ["name"] = category, ["icon"] = category });

    public static IEnumerable<Record> Entries => Families.SelectMany(family => family.Games.Select(game =>
        new Record { ["name"] = game.Name, ["manager"] = game.Manager, ["icon"] = "", ["category"] = family.Category }));
}
