/*
 * Plays a small tournament from the lobby's list through registration to the winners and back to
 * its details. The house is told to end the tournament, so the story needn't play it out. Look
 * pauses, takes a picture and checks the texts at each main stop.
 */
using client.games.poker;
using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using client.shell;
using client.shell.texts;
using client.ui.windows;
using core.models.poker;

namespace tests.play;

public class TournamentTests
{
    /// <summary>
    /// The window itself is given, not just its ID, since the story also tests its type and looks
    /// into its panels.
    /// </summary>
    private static Window? Current => WindowManager.instance?.CurrentWindow;

    [Fact]
    public void From_the_lobby_to_the_winners() => WindowedGame.Play(game =>
    {
        game.Await(() => Current?.ID == WindowID.Login, "the login");
        game.LogIn("Juniper", "Bluebell7");
        game.Await(() => Current?.ID == WindowID.GameChooser, "the lobby");
        game.Watch(1);
        game.Click("POKER/Game/Cover");
        game.Watch(2);
        game.Picture("tournament-tiles");
        game.Click(Localized.Get("gamemanagers", "TPOKER_HOLDEM_TOUR_SITNGO"));
        game.Click("A quick one");
        Look("list");

        game.Click("DetailsButton");
        game.Await(() => Current is PokerTourInfoWindow { TourInfoPanel.ActiveInScene: true }, "the details");
        Look("details");
        game.Click("RegisterButton");
        // Either outcome will do: the table may open so soon after the registration that the
        // button to undo it is never seen.
        game.Await(() => game.Sees("UnregisterButton") || Current is PokerGameWindow, "the registration");
        // The house gets its order only after the table has received the game's state, so that the
        // client is there to follow the end.
        game.Await(() => Current is PokerGameWindow && PokerGameWindow.game.game_state_received, "the table");
        game.House.Do("tour end");

        game.Await(() => TourWinPanel.Instance.IsShowing, "the result", 120);
        // The result's panel and the tournament's state are awaited apart, as one may come before
        // the other.
        game.Await(() => PokerGameWindow.game.tour_state == TournamentState.END, "the end");
        Look("result");
        // The search is kept to the result's own panel, so that no other node named Close is hit.
        game.Click(TourWinPanel.Instance.Panel.FindChildRecursive("Close")!);
        game.See("LeaveTable");
        game.Picture("tournament-winners");
        game.Click("LeaveTable");
        // Leaving has to lead back to the tournament's details, not merely away from the table.
        game.Await(() => Current is PokerTourInfoWindow { TourInfoPanel.ActiveInScene: true }, "the way back");
        Assert.Empty(game.Errors);

        void Look(string name)
        {
            game.Watch(0.4);
            game.Picture("tournament-" + name);
            Assert.Empty(Neatness.Faults());
        }
    });
}
