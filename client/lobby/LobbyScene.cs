using client.lobby.ambience;
using client.lobby.chooser;
using client.lobby.help;
using client.lobby.history;
using client.lobby.rewards;
using client.lobby.tables;
using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;

namespace client.lobby;

/// <summary>The lobby's windows.</summary>
public static class LobbyScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new GameChooserWindow(),
        () => new ChestPanel(),
        () => new JackpotPanel(),
        () => new BonusPopup(),
        () => new GameChooserAudio(),
        () => new HelpWindow(),
        () => new HistoryWindow(HistoryWindow.HistoryWindowType.LoginSessions),
        () => new HistoryWindow(HistoryWindow.HistoryWindowType.GameSessions),
        () => new HistoryWindow(HistoryWindow.HistoryWindowType.Rounds),
        () => new HistoryWindow(HistoryWindow.HistoryWindowType.RoundData),
        () => new PokerLobbyWindow(),
        () => new PokerFilterWindow(),
        () => new PokerCreateTableWindow(),
        () => new PokerInfoWindow(),
        () => new PokerPlayersWindow(),
        () => new PokerTourLobbyWindow(),
        () => new PokerTourInfoWindow(),
        () => new CasinoTourWindow(),
        () => new CasinoTourInfoWindow(),
        () => new TourWinPanel(),
    ];
}
