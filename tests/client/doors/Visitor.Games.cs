/*
 * Lists the doors of the poker, tournament and casino wings and holds the steps that lead to them.
 * A door pairs a window with a step that runs when the door is entered, not when the list is
 * built, and many doors start from another one by way of Behind or After. The steps act as a
 * player would, by clicks, and then wait with Until for the state that the client shows, because
 * the next step relies on it. They share the visitor's client, its windows and the games left
 * open, so the helpers that need a clean start call LeaveGames first.
 */
using client.games.casino.roulette;
using client.games.menu;
using client.games.poker;
using client.lobby.chooser;
using client.lobby.tables;
using client.lobby.tournaments.poker;
using client.shell.records.tours;
using client.shop.gifts;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.tours;
using tests.client.games.casino;
using tests.client.lobby.tournaments;

namespace tests.client.doors;

// The games, and the windows that only they lead to.
internal sealed partial class Visitor
{
    /// <summary>
    /// Set once PlayAHand has seen a hand through, so that the doors to the history play only one
    /// hand per visitor, however often they are entered.
    /// </summary>
    private bool hasPlayed;

    /// <summary>
    /// Read anew at each use, so after OpenOwnTable it means the new table. Don't keep it in a
    /// variable across that call.
    /// </summary>
    private static TexasHoldem Table => PokerGameWindow.game;

    private static PokerGameWindow PokerWindow => (PokerGameWindow)Windows.CurrentWindow!;

    private Door[] PokerDoors()
    {
        var watching = new Door("PokerGame watching", WindowID.PokerGame, null, () => OpenOwnTable());
        var seated = new Door("PokerGame seated", WindowID.PokerGame, null, () => SitAtOwnTable());
        var inCompany = new Door("PokerGame in company", WindowID.PokerGame, null, () => SitAtOwnTable(seats: 6));
        var gifts = Behind(seated, WindowID.SendGift, "GiftIcon");
        // A gift is chosen, and those who will get it.
        var presents = new Door("SendGift for everybody", WindowID.SendGift, WindowID.PokerGame, () =>
        {
            SitAtOwnTable();
            Click("GiftIcon");
            ChooseAGiftForEverybody();
        });
        var gifted = After(seated, "with a gift", GiveEverybodyAGift);
        var turn = After(seated, "at the own turn", () => PlayUntil("FoldButton"));
        // The history needs a finished hand to have an "Item0", which the doors to the sessions,
        // rounds and round data click in turn.
        var visits = FromLobby(WindowID.History, () =>
        {
            if (!hasPlayed) PlayAHand(turn);
            Windows.ShowWindow(WindowID.History);
        });
        var games = Behind(visits, WindowID.HistoryGameSessions, "Item0");
        var rounds = Behind(games, WindowID.HistoryRounds, "Item0");
        var report = Behind(seated, WindowID.BugReport, () => FromGameMenu("menu", "BUG_REPORT"));
        var chat = Behind(seated, WindowID.TableChat, () => FromGameMenu("game", "CHAT"));
        return
        [
            watching, Behind(watching, WindowID.BuyIn, "EmptySeatState"), turn,
            After(inCompany, "facing a bet ahead", () => PlayUntil("PreCallButton")),
            After(inCompany, "with a large pot", () =>
            {
                // Goes on checking and calling until the pot lies strictly between twice the least
                // raise and the own chips. With raise_min at 20 and 500 chips, a pot of 41 or 499
                // will do, but 40 or 500 won't.
                PlayUntil("RaiseButton", () => Table.pot_sum > 2 * Table.controlpanel.raise_min && Table.pot_sum < Table.self_chips);
                Click("RaiseButton");
            }),
            After(seated, "with nothing to call ahead", () => PlayUntil("PreCheckButton")),
            new("PokerGame asked for a newcomer's blind", WindowID.PokerGame, null, JoinARunningGame),
            After(seated, "out of time", () => Until(() => Client.Eyes.TryFind("ImBack2Button") != null, "the end of the time")),
            After(seated, "sitting out", () => PlayUntil("LeaveChairButton")),
            After(seated, "asked for the blind", () => PlayUntil("PostBlindButton")),
            After(seated, "asked to show", () => PlayUntil("MuckButton")),
            After(seated, "waiting", () => PlayUntil("WaitSitOutButton")),
            chat, After(chat, "with a line", () => Fill("Good evening")),
            Behind(seated, WindowID.TableHistory, () => FromGameMenu("game", "GAME_HISTORY")),
            report, After(report, "filled in", () => Fill(Address, "The cards are too good.")),
            gifts, presents, gifted, Behind(gifted, WindowID.SendGift, () => SendGiftWindow.Show(Table, myGifts: true), "with the own ones"),
            Behind(seated, WindowID.ShareScreenshot, "ScreenShotButton"),
            visits, games, rounds, Behind(rounds, WindowID.HistoryRoundData, "Item0"),
        ];
    }

    private Door[] TournamentDoors()
    {
        var scheduled = Chosen(Entrant.Scheduled, tour => tour.state == HoldemTourState.REGISTERING);
        var running = Chosen(Entrant.Scheduled, tour => tour.state == HoldemTourState.PLAYING);
        var sitAndGo = Chosen(Entrant.SitAndGo, tour => tour is { seats_n: 3, state: HoldemTourState.REGISTERING });
        var password = After(Chosen(Entrant.SitAndGo, tour => tour.password_needed), "asking for a password", () =>
        {
            Click("RegisterButton");
            Client.Eyes.Type("wrong one");
        });
        var table = new Door("PokerGame of a tournament", WindowID.PokerGame, null, () =>
        {
            // On a later visit the player may be registered already, so the button is clicked only
            // where it is offered, and the tournament is started either way.
            Enter(sitAndGo);
            if (Client.Eyes.TryFind("RegisterButton") != null) Click("RegisterButton");
            Do("tour start");
        });
        var slots = FromLobby(WindowID.CasinoTour, () => GameEntry.Enter("slot*"));
        return
        [
            Behind(running, WindowID.PokerTourInfo, "DetailsButton"),
            scheduled, Behind(scheduled, WindowID.PokerTourInfo, "DetailsButton"), sitAndGo, password,
            slots, Behind(slots, WindowID.CasinoTourInfo, "DetailsButton"),
            table, After(table, "at a tournament's end", EndTournament),
        ];
    }

    private Door[] CasinoDoors()
    {
        var stakes = FromLobby(WindowID.RouletteChooser, () => GameEntry.Enter("roulette"));
        var roulette = new Door("RouletteGame", WindowID.RouletteGame, null, SitAtRoulette);
        var slot = new Door("SlotGame", WindowID.SlotGame, null, () => SitAtMachine(MachinePlayer.Garden));
        var videoPoker = new Door("VideoPokerGame", WindowID.VideoPokerGame, null, () => SitAtMachine(MachinePlayer.Jacks));
        var bet = After(roulette, "with a bet", () => Bet("z12_4"));
        return
        [
            stakes, roulette, bet,
            After(bet, "after a round", () =>
            {
                Click("SpinButton");
                // The spin must be seen first: the state may still be Bet just after the click,
                // and AwaitCloth would then return before the round has been played.
                Until(() => CameraController.Instance.state == CameraController.GameState.Spin, "the spin");
                AwaitCloth();
            }),
            FromLobby(WindowID.BuyIn, () => GameEntry.Enter(MachinePlayer.Garden), "at a machine"),
            slot, After(slot, "with a jackpot", () => Do("jackpot slot")), After(slot, "with a new level", () => Do("levelup")),
            videoPoker,
            After(videoPoker, "with five cards", () =>
            {
                Click("DealButton");
                Until(() => MachinePlayer.PokerModel.state == VideoPokerServerState.STATE_HOLD, "five cards");
                Look(2);
            }),
            FromLobby(WindowID.MultiTable, () =>
            {
                // The poker table has to come first, because OpenOwnTable begins with LeaveGames.
                // AlsoSitAt does without it, so the three other games are added to the table.
                OpenOwnTable();
                foreach (var manager in (string[])[MachinePlayer.Garden, MachinePlayer.Jacks, "roulette"])
                    AlsoSitAt(manager);
                ToLobby();
                Click("MultiTableButton");
            }),
        ];
    }

    // At a table for two the own turn comes soon.
    private void OpenOwnTable(int seats = 2)
    {
        LeaveGames();
        GameEntry.Enter("tpoker_holdem_nl_jp");
        Click("CreateTableButton");
        ((PokerCreateTableWindow)Windows.CurrentWindow!).SeatsField.Value = seats / 2 - 1;
        Click("CreateButton");
        // Half the seats serves twice: less one it is the value of SeatsField, 0 for two seats and
        // 2 for six, and here it is the least number of players to wait for, 1 and 3. The division
        // drops a rest, so an odd number counts as the even one below it.
        Until(() => Current == WindowID.PokerGame && Table.players.Count >= seats / 2, "the guests");
    }

    private void SitAtOwnTable(int seats = 2)
    {
        OpenOwnTable(seats);
        // Set before sitting down, and set explicitly because JoinARunningGame turns the same
        // switch off.
        Switch.AutoPostBlind.Turn(true);
        Sit();
    }

    /// <summary>
    /// Opens a table for six, lets a new hand begin and only then sits down, so that the player
    /// joins a game under way. It returns at the question for a newcomer's blind and starts over
    /// with another table if the ordinary one came instead.
    /// </summary>
    private void JoinARunningGame()
    {
        // On one chair or another the big blind comes first, and then nobody is a newcomer.
        for (var tries = 0; tries < 20; tries++)
        {
            OpenOwnTable(seats: 6);
            Switch.AutoPostBlind.Turn(false);
            var hand = Table.round_id;
            Until(() => Table.round_id != hand, "the next hand");
            Sit();
            PlayUntil("PostBlindButton");
            // PostBlindButton is offered for an ordinary blind, too. Only the choice to wait for
            // the blind, live beside it, marks the player as a newcomer.
            if (PokerWindow.ControlPanel.WaitBlindButton.IsLive) return;
        }
        Assert.Fail("Nobody asks for a newcomer's blind.");
    }

    /// <summary>
    /// The chair leads to the buy-in, which SendButton confirms. Being back at the table isn't
    /// enough, as the chips may come later, and what follows needs them.
    /// </summary>
    private void Sit()
    {
        Click("EmptySeatState");
        Click("SendButton");
        Until(() => Current == WindowID.PokerGame && Table.self_chips > 0, "the own chips");
    }

    /// <summary>Checks and calls until this button is offered.</summary>
    private void PlayUntil(string button, Func<bool>? holds = null)
    {
        // The poker game must be the current window here, or the cast in PokerWindow fails.
        var panel = PokerWindow.ControlPanel;
        // The client would answer these questions by itself while the toggles are on. Posting is
        // therefore off when a button with "Blind" in its name is awaited and on otherwise, and
        // mucking is off only for "MuckButton".
        panel.AutoPostBlindToggle.IsOn = !button.Contains("Blind");
        panel.AutoMuckToggle.IsOn = button != "MuckButton";
        // Each round of the wait clears what lies in the way, looks for the button and otherwise
        // gives one answer to keep the hand going: check or call if possible, then post the blind,
        // and fold only when neither is offered.
        Until(() =>
        {
            PutAway();
            if (button == "LeaveChairButton"
                && panel.SitoutNextHandToggle is { IsLive: true, IsUsable: true } sitOut)
                sitOut.IsOn = true;
            // Looked for twice with a pause between, so that a button which vanishes again at once
            // doesn't count as offered.
            if (IsOffered()) Look(1);
            if (IsOffered()) return true;
            // A call that takes all the chips isn't offered as one.
            if ((Client.Eyes.TryFind("CheckCallButton") ?? Client.Eyes.TryFind("PostBlindButton") ?? Client.Eyes.TryFind("FoldButton")) is { } answer)
                Client.Eyes.Click(answer);
            return false;
        }, button);

        // Without a condition holds?.Invoke() is null, and null != false is true, so the button
        // alone decides.
        bool IsOffered() => Client.Eyes.TryFind(button) != null && holds?.Invoke() != false;
    }

    /// <summary>
    /// Ends by showing the poker game again, because the doors built on it expect that window and
    /// not the one for gifts.
    /// </summary>
    private void GiveEverybodyAGift()
    {
        Click("GiftIcon");
        ChooseAGiftForEverybody();
        Click("UserSendButton");
        PutAway();
        Windows.ShowWindow(WindowID.PokerGame);
    }

    /// <summary>
    /// Stops short of sending: SendButton only leads on to the choice of receivers, and
    /// UserSendButton, clicked by GiveEverybodyAGift, sends the gift. The door "SendGift for
    /// everybody" needs it left open at that point.
    /// </summary>
    private void ChooseAGiftForEverybody()
    {
        Client.Eyes.Click(Scenes.All<GiftTile>().First());
        foreach (var button in (string[])["SendButton", "SelectAllButton"]) Click(button);
    }

    private void PlayAHand(Door turn)
    {
        Enter(turn);
        // Noted before folding, since a changed round_id is the sign that this hand is over. Only
        // then is hasPlayed set, so a hand that failed isn't counted.
        var hand = Table.round_id;
        Click("FoldButton");
        Until(() => Table.round_id != hand, "the next hand");
        hasPlayed = true;
        LeaveGames();
    }

    private void EndTournament()
    {
        Do("tour end");
        Until(() => Table.tour_state == TournamentState.END, "the tournament's end");
    }

    /// <summary>
    /// Finds the entry by its localized caption, so it works in whatever language is set. The pause
    /// gives the menu time to open.
    /// </summary>
    private void FromGameMenu(string section, string key)
    {
        Client.Eyes.Click(InGameMenu.Instance.MenuButton);
        Look(0.75);
        Client.Eyes.Click(Localized.Get(section, key));
    }

    /// <summary>A list of tournaments in which one is chosen, the same however the list is sorted.</summary>
    private Door Chosen(string kind, Func<TourListItemObj, bool> fits) => FromLobby(WindowID.PokerTourLobby, () =>
    {
        GameEntry.Enter(kind);
        Until(() => Scenes.All<PokerTourListItem>().Any(), "the tournaments");
        // Sorting by iname in ordinal order makes the choice independent of the list's own order:
        // of "t10" and "t2" it takes "t10". At least one tournament has to fit, or the step ends
        // in an exception.
        Entrant.Lobby.Select(Entrant.Lobby.Tours.Where(fits).MinBy(tour => tour.iname, StringComparer.Ordinal)!.iname);
        Look(0.5);
    }, kind);

    private void SitAtMachine(string manager)
    {
        LeaveGames();
        AlsoSitAt(manager);
        Look(1.5);
    }

    private void SitAtRoulette()
    {
        LeaveGames();
        AlsoSitAt("roulette");
        AwaitCloth();
    }

    /// <summary>
    /// Sits down at one more game without leaving those already open. Roulette passes through its
    /// chooser, where a stake is clicked first; the machines go on to the buy-in directly.
    /// </summary>
    private void AlsoSitAt(string manager)
    {
        ToLobby();
        GameEntry.Enter(manager);
        if (Current == WindowID.RouletteChooser) Click("Stake10");
        Click("SendButton");
        Until(() => Current is WindowID.SlotGame or WindowID.VideoPokerGame or WindowID.RouletteGame, manager);
    }

    /// <summary>
    /// The state alone isn't enough: while the camera still moves, a place on the cloth would be
    /// turned into the wrong pixel, and bets need a player who is PLAYING.
    /// </summary>
    private void AwaitCloth() => Until(() => CameraController.Instance is { state: CameraController.GameState.Bet, inAnimation: false }
        && CameraController.game is { self_playerstate: PlayerState.PLAYING }, "the cloth");

    /// <summary>
    /// The place lies on the board seen through the game's camera, so it is turned into a screen
    /// pixel and pressed there. Call AwaitCloth first, and pass a position that the board knows.
    /// </summary>
    private void Bet(string position)
    {
        var view = CameraController.Instance;
        var pixel = view.cam.ToScreen(view.Board.PlaceOf(position)!.WorldPosition);
        var input = App.Current.Input;
        input.Move(pixel.X, pixel.Y);
        input.Press();
        // One step between press and release lets the client see the button held down; otherwise
        // both would fall into the same frame.
        Client.Eyes.Step();
        input.Release();
        Until(() => CameraController.game!.get_bet(position) > 0, "the bet");
    }
}
