/*
 * Plays a hand of Hold'em, a hand of Omaha and a short tournament, and visits the windows around
 * them. Each of the three starts from the game chooser and returns there. SitAtOwnTable opens a
 * table, PlayAHand waits for the first turn and then answers until the hand ends, and Leave goes
 * out by the menu. What to do next is read from the client's Table, because the hand goes on
 * whether or not a click arrives in time. LookAtTabs, GameMenu and Table serve the class's other
 * walks too.
 */
using client.games.poker;
using client.lobby.tables;
using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using client.shop.gifts;
using client.ui.controls;
using client.ui.windows;
using core.models.poker;
using static tests.play.doors.Walker;

namespace tests.play.doors;

// Hold'em, Omaha and the poker tournaments.
internal sealed partial class Walk
{
    /// <summary>
    /// Read anew at each use, so it follows the window to whichever table is shown.
    /// </summary>
    private static TexasHoldem Table => PokerGameWindow.game;

    private static bool IsAsked => Table.controlpanel.state == ControlPanelState.ST_ACTION;

    private void Holdem()
    {
        Category("POKER", "lobby-poker");
        Tile("TPOKER_HOLDEM_NL_JP", WindowID.PokerLobby);
        me.Until(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        me.Look("tables");
        me.Open("FiltersButton", WindowID.PokerFilter, "filters");
        me.Escape(WindowID.PokerLobby);
        me.Open("InfoButton", WindowID.PokerInfo, "table-details");
        me.Escape(WindowID.PokerLobby);
        me.Open("PlayersButton", WindowID.PokerPlayers, "table-players");
        me.Back(WindowID.PokerLobby);
        me.Open("CreateTableButton", WindowID.PokerCreateTable, "create-table");
        SitAtOwnTable("buy-in");
        PlayAHand("holdem");

        me.Click("ChatButton");
        me.Look("table-lines");
        me.Click("ChatDenier");
        me.Click("MenuButton");
        me.Pause(0.3);
        me.Look("table-menu");
        Entry(Text("game", "CHAT"));
        me.Arrive(WindowID.TableChat);
        me.Fill("ChatInput", "Good evening");
        game.Press("Return");
        me.Look("table-chat");
        me.Escape(WindowID.PokerGame);
        GameMenu(Text("game", "GAME_HISTORY"), WindowID.TableHistory, "table-log");
        me.Escape(WindowID.PokerGame);
        GameMenu(Text("menu", "BUG_REPORT"), WindowID.BugReport, "bug-report");
        me.Escape(WindowID.PokerGame);
        me.Open("GiftIcon", WindowID.SendGift, "gifts");
        me.Click<GiftTile>();
        me.Click("SendButton");
        me.Look("gift-players");
        me.Back(WindowID.PokerGame);
        me.Open("ScreenShotButton", WindowID.ShareScreenshot, "share");
        me.Escape(WindowID.PokerGame);
        me.Click("ChestButton");
        me.Look("chest");
        Leave(WindowID.PokerLobby);
        me.Back(WindowID.GameChooser);
    }

    private void Omaha()
    {
        Category("POKER");
        Tile("TPOKER_OMAHA_NL_JP", WindowID.PokerLobby, "omaha-tables");
        me.Open("CreateTableButton", WindowID.PokerCreateTable);
        SitAtOwnTable();
        PlayAHand("omaha");
        Leave(WindowID.PokerLobby);
        me.Escape(WindowID.GameChooser);
    }

    private void Tournaments()
    {
        Category("POKER");
        Tile("TPOKER_HOLDEM_TOUR_SCHED", WindowID.PokerTourLobby);
        me.Click<PokerTourListItem>();
        me.Look("tournaments");
        me.Open("DetailsButton", WindowID.PokerTourInfo, "tournament");
        LookAtTabs("tournament");
        me.Escape(WindowID.PokerTourLobby);
        me.Escape(WindowID.GameChooser);

        Tile("TPOKER_HOLDEM_TOUR_SITNGO", WindowID.PokerTourLobby);
        // The row is found by its title in either language of the walks.
        me.Click<PokerTourListItem>(row => row.Node.AllBelow<Label>().Any(label => label.Text is "A quick one" or "Egy gyors kör"));
        me.Look("sit-and-go");
        me.Click("RegisterButton");
        // The tournament may open its table at once, and then the button to unregister is never
        // seen.
        me.Until(() => game.Sees("UnregisterButton") || Current == WindowID.PokerGame, "the registration");
        // Has the house begin, so the walk needn't wait for further players.
        game.House.Do("tour start");
        me.Arrive(WindowID.PokerGame, "tournament-warm-up");
        AwaitTurn("tournament");
        // Given only after the first turn has been pictured. Play keeps answering until the result
        // is shown.
        game.House.Do("tour end");
        Play(() => TourWinPanel.Instance.IsShowing);
        me.Look("tournament-result");
        game.Press("Escape");
        me.Until(() => !TourWinPanel.Instance.IsShowing, "the table");
        me.Look("tournament-winners");
        me.Open("LeaveTable", WindowID.PokerTourLobby);
        me.Back(WindowID.GameChooser);
    }

    // A table for two: there a hand is soon played.
    private void SitAtOwnTable(string? picture = null)
    {
        me.Open("CreateButton", WindowID.PokerGame);
        // Until the guest sits, either chair might be taken away under the pointer.
        me.Until(() => Table.players.Count > 0, "a guest");
        me.Open("EmptySeatState", WindowID.BuyIn, picture);
        // The buy-in window was opened by the click on the chair, and sending it leads back to the
        // table.
        me.Open("SendButton", WindowID.PokerGame);
    }

    private void LookAtTabs(string picture)
    {
        var tabs = Scenes.All<TabSimple>().First();
        // Starts at 1 because the tab at 0 is open already and the caller has its picture. The
        // loop ends when no tab has the next index, so three tabs give the pictures tab1 and tab2.
        for (var i = 1; tabs.GetActiveChild(i) is { } tab; i++)
        {
            me.Click(tab);
            // Without this the picture could still show the tab before.
            me.Until(() => tabs.SelectedTabIndex == i, "the next tab");
            me.Look($"{picture}-tab{i}");
        }
    }

    private void PlayAHand(string picture)
    {
        var hand = AwaitTurn(picture);
        // The pause for the winnings may slip by between two looks, so a new hand number counts as
        // the end as well.
        Play(() => Table.round_id != hand || Table.state == TableState.WINNINGS);
        me.Look(picture + "-end");
    }

    /// <summary>Returns the number of the hand in which the player is first asked.</summary>
    private string? AwaitTurn(string picture)
    {
        // Nothing but the player's own turn ends this wait.
        AwaitTurn(() => false);
        // Read once the turn has come, so that it names the hand being played; PlayAHand compares
        // later numbers with it.
        var hand = Table.round_id;
        me.Pause(0.5);
        me.Look(picture + "-turn");
        return hand;
    }

    // On a busy machine a turn may pass. Then the table folds for the player until they say that they are back.
    private void AwaitTurn(Func<bool> done) => me.Until(() =>
    {
        // What the caller waits for may come without another turn, for example when the others
        // finish the hand.
        if (done() || IsAsked) return true;
        if (All("ImBackButton").Concat(All("ImBack2Button")).FirstOrDefault() is { } back) game.Click(back);
        return false;
    }, "the own turn");

    // Checks and calls, but never for all the chips. A turn may be over before the
    // pointer arrives, so no click is insisted on.
    private void Play(Func<bool> done)
    {
        while (!done())
        {
            AwaitTurn(done);
            // AwaitTurn also returns when the goal is reached, and then there is no turn to
            // answer.
            if (done()) return;
            me.MakeWay();
            // With 1,000 chips a call of 500 is still made and one of 501 is folded. When there is
            // nothing to call, the same button checks.
            var answer = Table.controlpanel.to_call > Table.self_chips / 2 ? "FoldButton" : "CheckCallButton";
            if (All(answer).FirstOrDefault() is { } button) game.Click(button);
            // Leaves the table time to take the answer before its state is read again.
            me.Pause(0.3);
        }
    }

    /// <summary>
    /// Works at any game that has a MenuButton; the slot, video poker and poker walks share it.
    /// Without a picture name it only waits for the window.
    /// </summary>
    private void GameMenu(string entry, WindowID window, string? picture = null)
    {
        me.Click("MenuButton");
        Entry(entry);
        me.Arrive(window, picture);
    }

    private void Leave(WindowID to)
    {
        // Handed over as an action because LeaveTable may have to go through the menu more than
        // once.
        game.LeaveTable(to, () =>
        {
            me.Click("MenuButton");
            Entry(Text("menu", "QUIT_GAME"));
        });
        me.Arrive(to);
    }
}
