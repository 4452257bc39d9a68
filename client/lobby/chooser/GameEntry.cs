using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.lobby.tables;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using core.state;

namespace client.lobby.chooser;

/// <summary>Which games of the catalogue this client can offer, and the way into each of them.</summary>
public static class GameEntry
{
    private const string Slots = "slot_vantor_jp", VideoPokers = "vpoker_";

    // Each window reads what it should show when it opens; that is set just before.
    private static readonly Dictionary<string, (WindowID Window, Action? Prepare)> ways = new()
    {
        [Tables(GameManager.HOLDEM)] = (WindowID.PokerLobby, () => PokerLobbyWindow.manager = Tables(GameManager.HOLDEM)),
        [Tables(GameManager.OMAHA)] = (WindowID.PokerLobby, () => PokerLobbyWindow.manager = Tables(GameManager.OMAHA)),
        ["tpoker_holdem_tour_sitngo"] = (WindowID.PokerTourLobby, () => PokerTourLobbyWindow.is_scheduled = false),
        ["tpoker_holdem_tour_sched"] = (WindowID.PokerTourLobby, () => PokerTourLobbyWindow.is_scheduled = true),
        [GameManager.ROULETTE] = (WindowID.RouletteChooser, () => RouletteChooserWindow._state = RouletteChooserWindow.ChooserState.EU),
        [GameManager.ROULETTE_US] = (WindowID.RouletteChooser, () => RouletteChooserWindow._state = RouletteChooserWindow.ChooserState.US),
        ["slot*"] = (WindowID.CasinoTour, () => CasinoTourWindow.State = CasinoTourState.Slot),
        ["vpoker*"] = (WindowID.CasinoTour, () => CasinoTourWindow.State = CasinoTourState.VideoPoker),
        ["roulette*"] = (WindowID.CasinoTour, () => CasinoTourWindow.State = CasinoTourState.Roulette),
    };

    /// <summary>
    /// Whether the client can play the game at all: it needs a skin for a slot
    /// machine, and the rules of a video poker.
    /// </summary>
    public static bool IsValid(string manager) =>
        manager.StartsWith(Slots, StringComparison.Ordinal) ? SlotData.SkinFromManager(manager) != null
        : !manager.StartsWith(VideoPokers, StringComparison.Ordinal) || VideoPokerGameWindow.IsValidManager(manager);

    /// <summary>The window behind a game; none for a game that nothing is known of.</summary>
    public static WindowID WindowOf(string manager) =>
        ways.TryGetValue(manager, out var way) ? way.Window
        : manager.StartsWith(Slots, StringComparison.Ordinal) ? WindowID.SlotGame
        : manager.StartsWith(VideoPokers, StringComparison.Ordinal) ? WindowID.VideoPokerGame
        : WindowID.None;

    public static void Enter(string manager)
    {
        if (WindowOf(manager) == WindowID.SlotGame) SlotGameWindow.StartGame(manager);
        if (WindowOf(manager) == WindowID.VideoPokerGame) VideoPokerGameWindow.StartGame(manager);
        if (!ways.TryGetValue(manager, out var way)) return;
        way.Prepare?.Invoke();
        WindowManager.Instance.ShowWindow(way.Window);
    }

    private static string Tables(string game) => game + "_" + GameManager.LIMIT_TYPE_NOLIMITJACKPOT;
}
