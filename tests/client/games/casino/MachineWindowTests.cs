/*
 * Drives the slot and video poker windows from entering a machine to leaving it, in a headless
 * client that talks to a house the tests can question and steer. A MachinePlayer does the lobby
 * steps and key presses; the tests then compare what the windows show, what the client's models
 * hold and what the house counts. Orders to the house, such as a prepared deal or a request to
 * refuse, have to be given before the press they are meant for. Time moves only when a test lets
 * it pass, so the waits between presses are part of what is tested.
 */
using client.games.buyin;
using client.games.casino;
using client.games.casino.slots;
using client.games.multitable;
using client.lobby.chooser;
using core.api;
using core.models.casino;
using core.models.players;
using core.state;
using core.state.catalogue;
using house.accounts;
using house.games;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

public sealed class MachineWindowTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each case, so no test inherits the machines,
    /// chips or recorded requests of another.
    /// </summary>
    private readonly MachinePlayer player = new();

    private HeadlessGame Client => player.Client;

    /// <summary>
    /// Counted from the recorded requests, so it includes refused and unanswered starts, and would
    /// begin again at zero if the list were cleared.
    /// </summary>
    private int Starts => player.Asked.Count(command => command == "CHOOSE_GAME_RANDOM");

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_start_is_asked_for_once_and_again_after_a_refusal_a_silence_or_a_lost_connection()
    {
        // The refusal has to be in place before the first entry. The two entries after it, one of
        // them for another machine, come while that first start is still open and must send
        // nothing, which leaves the count at 1.
        player.Do("reject CHOOSE_GAME_RANDOM BALANCE");
        GameEntry.Enter(Jacks);
        GameEntry.Enter(Jacks);
        GameEntry.Enter("vpoker_tens");
        Client.Until(() => WindowManager.Instance.HasPopup);
        WindowManager.Instance.ClosePopup();
        Assert.Equal(1, Starts);

        // The request still goes out and is recorded, but no answer comes back. That makes two
        // starts with the refused one; the entry after the timeout adds none.
        Client.Proxy.IsDead = true;
        GameEntry.Enter(Jacks);
        // The house may have opened it all the same.
        Client.Pass(Requests.Timeout + 2);
        GameEntry.Enter(Jacks);
        Assert.Equal(2, Starts);

        // Only a new connection settles what became of the unanswered start. Once the client has
        // reported it as undone, the same machine can be entered in the ordinary way.
        Client.Proxy.IsDead = false;
        player.Cut();
        Client.Until(() => Client.Sees("errors", "UNDONE"), 10);
        WindowManager.Instance.ClosePopup();
        player.Sit(Jacks);
    }

    [Fact]
    public void A_machine_that_arrives_with_its_chips_is_shown_without_a_question()
    {
        player.Sit(Garden, 2000);
        // The client forgets the machine, the house doesn't.
        GameManager.deleteGameByIname(SlotModel.iname!);
        // With its game gone from the client, the machine's window gives way to the lobby.
        Assert.Equal(WindowID.GameChooser, Current);

        // The seat at the house still holds the 2,000 chips, so the machine must come up ready to
        // play with no buy-in window before it. One entry at the end shows that it was not opened
        // a second time.
        GameEntry.Enter(Garden);
        Client.Until(() => Current == WindowID.SlotGame && SlotWindow.controls.SpinButton.Interactable, 2);
        Assert.Equal("2,000", SlotWindow.controls.BalanceText.Text);
        Assert.Equal(1, MultiTable.Instance.EntryCount);
    }

    [Fact]
    public void Chips_are_declined_brought_added_and_taken_home()
    {
        // No round is played in this test, so after each machine the balance must be back at
        // exactly this value.
        var balance = Player.self.balance;
        foreach (var manager in (string[])[Garden, Jacks])
        {
            GameEntry.Enter(manager);
            Client.Until(() => Current == WindowID.BuyIn);
            // A visit to the shop must lead back to the question for chips, and declining that
            // question must still work afterwards.
            ComeBackFromTheShop();
            WindowManager.Instance.Back();
            // Declining the first chips gives the machine up altogether, unlike declining more
            // chips further down, which leaves it open.
            Client.Until(() => GameManager.open_games.Count == 0, 2);
            Assert.Equal(WindowID.GameChooser, Current);

            player.Sit(manager, 2000);
            Client.Eyes.Click(Localized.Get("slot", "ADD_CHIPS"));
            player.Bring(1000);
            // 2,000 from sitting down and 1,000 added make the 3,000 that has to be readable on
            // the screen.
            Client.Until(() => Client.Eyes.TryFind("3,000") != null, 2);

            Client.Eyes.Click(Localized.Get("slot", "ADD_CHIPS"));
            Client.Until(() => Current == WindowID.BuyIn);
            ComeBackFromTheShop();
            WindowManager.Instance.Back();
            player.Pass(1);
            Assert.Equal(GameEntry.WindowOf(manager), Current);
            // The play button is checked as well as the window, because a declined question could
            // leave the machine visible but still waiting for chips.
            Assert.True((manager == Garden ? SlotWindow.controls.SpinButton : PokerWindow.DealButton).Interactable);

            player.Quit();
            Assert.Equal((balance, WindowID.GameChooser), (Player.self.balance, Current));
        }
        player.AssertSound();

        void ComeBackFromTheShop()
        {
            WindowManager.Instance.ShowWindow(WindowID.BuyChips);
            player.Pass(1);
            Assert.Equal(WindowID.BuyChips, Current);
            WindowManager.Instance.Back();
            Client.Until(() => Current == WindowID.BuyIn, 1);
        }
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void Chips_whose_arrival_was_not_heard_because_of_a_cut_are_not_asked_for_again(string manager)
    {
        GameEntry.Enter(manager);
        Client.Until(() => Current == WindowID.BuyIn);
        Client.House.Ask(casino =>
        {
            // The handler runs when the house books the buy-in, so the connection breaks after the
            // chips have changed hands and before the client can hear of it. A cut before the
            // booking would test a plain failed request instead.
            casino.Ledger.Booked += (_, _, reason) =>
            {
                if (reason == Reason.BuyIn) Client.Proxy.Cut();
            };
            return true;
        });
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited("2000");
        dialog.BuyIn();
        Client.ComeBack();
        Client.Until(() => (manager == Garden ? SlotWindow.controls.SpinButton : PokerWindow.DealButton).Interactable);
        player.Pass(1);
        // The house's own count decides: a second request for the same chips would make it 4,000.
        Assert.Equal((GameEntry.WindowOf(manager), 2000), (Current, player.HouseChips));
        Assert.NotNull(Client.Eyes.TryFind("2,000"));
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void Enter_brings_the_chips_and_pressed_again_before_they_are_seen_it_plays_no_round(string manager)
    {
        GameEntry.Enter(manager);
        Client.Until(() => Current == WindowID.BuyIn);
        // The dialog lets an Enter in its first moments go by, so the press that is meant to bring
        // chips comes a little later.
        player.Pass(0.6);
        Client.Eyes.Press(Key.Enter);
        // Short steps catch the arrival of the chips closely, because the next waits are measured
        // from it. The Enter after 0.7 s falls while the balance is still counting up and must do
        // nothing; the one after another 0.6 s, at about 1.3 s, must play.
        Client.Until(() => Current == GameEntry.WindowOf(manager) && GameManager.open_games.Single().self_chips > 0, step: 0.03);
        player.Pass(0.7);
        Client.Eyes.Press(Key.Enter);
        player.Pass(0.6);
        // The commands of both kinds of machine end this way when a bet is sent, so one check
        // serves both cases.
        Assert.DoesNotContain(player.Asked, command => command.EndsWith("BET_IDX"));
        Client.Eyes.Press(Key.Enter);
        player.Pass(0.3);
        Assert.Contains(player.Asked, command => command.EndsWith("BET_IDX"));
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void The_question_for_chips_waits_for_ever_unless_the_house_gives_the_machine_up(string manager)
    {
        GameEntry.Enter(manager);
        Client.Until(() => Current == WindowID.BuyIn);
        // Ten steps of 60 s are far longer than a request may take, so a timeout wrongly laid on
        // the question would show here.
        for (var minutes = 0; minutes < 10; minutes++) Client.Pass(60);
        Assert.Equal(WindowID.BuyIn, Current);
        Client.House.Ask(casino =>
        {
            // Single also checks that the house has exactly one machine and one taken seat before
            // the player is removed from it.
            var machine = casino.Games.Values.OfType<Machine>().Single();
            machine.LeaveChair(machine.Seats.Single().Player);
            return true;
        });
        Client.Until(() => GameManager.open_games.Count == 0, 2);
        player.Pass(0.3);
        Assert.Equal(WindowID.GameChooser, Current);
        // Sitting down again shows that nothing of the abandoned machine stands in the way of a
        // new start.
        player.Sit(manager);
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, "slot_cup", "reels b w b b k")]
    [InlineData(Jacks, "vpoker_cup", "next cards 1e 27 3e 19 1c 02 05 07 09 0d")]
    public void A_win_tells_the_place_in_the_tournament(string manager, string cup, string luck)
    {
        // The player has to be registered before the round, or the win would have no place in the
        // tournament to tell.
        ConnectionManager.Instance.Protocol.api.callMethod(MethodName.RegisterCasinoTournamentPlayer, [cup], "casino_tour");
        player.Sit(manager);
        player.Do(luck);
        player.Enter();
        // A video poker round takes two presses, the deal and the draw, with the hold state
        // between them. A slot round takes one.
        if (manager == Jacks)
        {
            Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
            player.Enter();
        }
        Client.Until(() => Scenes.All<Label>().Any(label => label.IsLive && label.Text.StartsWith("You lead with")), 20);
    }

    [Fact]
    public void The_bet_shrinks_with_the_chips_and_an_empty_or_full_machine_says_so()
    {
        player.Sit(Garden, 10);
        Assert.Equal(10, SlotModel.total_bet);
        // Three lines fewer bring the bet from 10 to 7. The first lost spin leaves 10 - 7 = 3
        // chips, so the bet has to shrink to 3, and the second lost spin leaves 0.
        for (var i = 0; i < 3; i++) Client.Eyes.Click(SlotWindow.controls.LinesMinusButton);
        foreach (var left in (int[])[3, 0])
        {
            Assert.Equal(left == 3 ? 7 : 3, SlotModel.total_bet);
            player.Do("reels a b c d e");
            player.Enter();
            Client.Until(() => SlotModel.self_chips == left);
        }
        // An Enter for the next spin is no answer to the question that comes in its place.
        Client.Until(() => Current == WindowID.BuyIn, step: 0.03);
        // The two presses come within the first 0.3 s of the dialog. Had either been taken as an
        // answer, the house would count chips in the machine.
        Client.Eyes.Press(Key.Enter).Wait(0.3f).Press(Key.Enter).Wait(0.3f);
        Assert.Equal((WindowID.BuyIn, 0), (Current, player.HouseChips));
        player.Bring(1000);
        Assert.True(SlotWindow.controls.SpinButton.Interactable);
        player.Quit();

        // This amount fills the machine, so asking for more must bring a message and return to
        // betting instead of opening the buy-in window.
        player.Sit(Jacks, 20_000);
        Client.Eyes.Click(PokerWindow.AddChipsButton);
        Client.Until(() => Client.Sees("slot", "MACHINE_FULL") && PokerModel.view_state == VideoPokerClientState.VIEW_STATE_BET, 2);
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, "reels a b c d e")]
    [InlineData(Jacks, "next cards 02 15 27 39 1c 03 16 28 3a 1d")]
    public void An_empty_machine_plays_no_round_before_it_asks_for_chips(string manager, string luck)
    {
        player.Sit(manager, 10);
        // The highest bet uses up all 10 chips in one hand, so that a lost hand leaves the machine
        // empty.
        if (manager == Jacks) Client.Eyes.Click(PokerWindow.BetMaxButton);
        player.Do(luck);
        // With this request unanswered, the machine stays empty without a question for chips. That
        // gap is what the test presses Enter in.
        player.Do("ignore SIT_OUT");
        player.Enter();
        if (manager == Jacks)
        {
            Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
            player.Enter();
        }
        Client.Until(() => player.Asked.Contains("SIT_OUT"));
        player.Pass(1);
        // The round just played has sent its own bet. Without clearing the list, the check below
        // would find that one.
        player.Asked.Clear();
        Client.Eyes.Press(Key.Enter);
        player.Pass(0.5);
        Assert.Equal((0, false), (GameManager.open_games.Single().self_chips, WindowManager.Instance.HasPopup));
        Assert.DoesNotContain(player.Asked, command => command.EndsWith("BET_IDX"));
        // It comes round when the answer stays out.
        Client.Until(() => Current == WindowID.BuyIn, 20);
    }

    [Fact]
    public void Five_slot_machines_are_open_at_most_and_their_tiles_open_and_close_them()
    {
        var titles = SlotSkin.All.Take(6).ToArray();
        foreach (var title in titles[..5]) player.Sit(title.Manager, 1000);
        // Entering a machine that is already open must only bring its window back, so the number
        // of starts stays at five.
        GameEntry.Enter(titles[0].Manager);
        Assert.Equal((5, titles[0]), (Starts, SlotWindow.skin!.Skin));

        GameEntry.Enter(titles[5].Manager);
        Client.Until(() => WindowManager.Instance.HasPopup);
        // The sixth title is refused with a popup, and Enter on it leads to the overview, where a
        // machine can be closed.
        Client.Eyes.Wait(0.5f).Press(Key.Enter);
        Client.Until(() => Current == WindowID.MultiTable);
        player.Pass(0.5);
        Assert.Equal(5, Starts);

        // The array is taken before a tile is closed, so its indices go on matching the titles:
        // tiles[2] is still the third title when only four are left.
        var tiles = MultiTable.Instance.GetGameEntries().Select(entry => entry.Display).ToArray();
        Assert.All(tiles, tile => Assert.True(tile.Get<SlotTile>() is { Ground.Sprite: not null, Screenshot.Node.Active: true }));
        Client.Eyes.Click(tiles[0].FindChildRecursive("CloseButton")!);
        Client.Until(() => MultiTable.Instance.EntryCount == 4, 2);
        player.Pass(0.2);
        Client.Eyes.Click(tiles[2]);
        player.Pass(0.2);
        Assert.Equal((WindowID.SlotGame, titles[2]), (Current, SlotWindow.skin!.Skin));
        // Only the skin on show may be held. The other open machines, the closed one and the title
        // that was never opened must all have let theirs go.
        Assert.Equal([0, 0, 1, 0, 0, 0], titles.Select(title => SlotData.Instance.GetSkin(title).refCount));
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, "reels b w b b k")]
    [InlineData(Jacks, "next cards 1e 27 3e 19 1c 02 05 07 09 0d")]
    public void Whoever_leaves_while_a_win_is_still_told_finds_it_on_the_tile(string manager, string luck)
    {
        player.Sit(manager, 1000);
        player.Do(luck);
        player.Enter();
        if (manager == Jacks)
        {
            Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
            player.Enter();
        }
        var sign = manager == Garden ? SlotWindow.WinPopup : PokerWindow.WinPopup;
        // For video poker the sign alone is not enough: the hand must also be over, so that the
        // picture taken on leaving is that of a finished round.
        Client.Until(() => sign.IsLive && (manager == Garden || PokerModel.state == VideoPokerServerState.STATE_BET));
        var tile = MultiTable.Instance.GetGameEntries().Single().Display.Get<MachineTile>()!.Screenshot;
        var before = tile.Sprite;
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        // Leaving the window must replace the tile's picture at once, without a frame passing in
        // between.
        Assert.NotSame(before, tile.Sprite);
        Assert.False(sign.IsLive);
        // Leaving cuts the counting short, so the balance has to stand at the machine's full chips
        // and not at a number on the way there.
        if (manager == Garden) Assert.Equal(SlotModel.self_chips.WholeChips(), SlotWindow.controls.BalanceText.Text);
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void Whoever_has_only_brought_chips_finds_the_machine_on_its_tile(string manager)
    {
        player.Sit(manager, 1000);
        // No round has been played that could have caused a picture, so it has to come from
        // leaving the window.
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        Assert.NotNull(MultiTable.Instance.GetGameEntries().Single().Display.Get<MachineTile>()!.Screenshot.Sprite);
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void A_machine_on_the_way_from_another_to_the_overview_gets_no_picture_of_the_overview(string manager)
    {
        player.Sit(manager, 1000);
        var tile = MultiTable.Instance.GetGameEntries().Single().Display.Get<MachineTile>()!.Screenshot;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Pass(0.5);
        // The machine is shown and left again with no time passing between the two changes. A
        // picture taken late would then show the overview, so the tile must keep the same sprite
        // half a second later.
        WindowManager.Instance.ShowWindow(GameEntry.WindowOf(manager));
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        var picture = tile.Sprite;
        player.Pass(0.5);
        Assert.Same(picture, tile.Sprite);
    }

    [Fact]
    public void A_hand_that_waits_for_its_draw_is_on_the_tile_and_not_the_window_after_it()
    {
        player.Sit(Jacks, 1000);
        var tile = MultiTable.Instance.GetGameEntries().Single().Display.Get<MachineTile>()!.Screenshot;
        player.Enter();
        Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
        var before = tile.Sprite;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        var hand = tile.Sprite;
        Assert.NotSame(before, hand);
        // A second call, when the lobby is already on the screen, must not overwrite the picture
        // of the hand.
        PokerWindow.OnDeactivated();
        Assert.Same(hand, tile.Sprite);
    }

    [Fact]
    public void A_machine_takes_the_place_of_its_question_for_chips()
    {
        var seen = new List<WindowID>();
        WindowManager.Instance.OnBeforeWindowChange += (_, to) => seen.Add(to.ID);
        player.Sit(Garden, 1000);
        player.Sit(Jacks, 1000);
        // The second question follows directly on the slot machine, with no lobby between them.
        // Going back from video poker must then reach the slot machine, since the question it
        // replaced is no longer on the way.
        Assert.Equal([WindowID.BuyIn, WindowID.SlotGame, WindowID.BuyIn, WindowID.VideoPokerGame], seen);
        WindowManager.Instance.Back();
        Assert.Equal(WindowID.SlotGame, Current);
    }

    [Fact]
    public void A_new_login_finds_both_machines_as_they_were_left()
    {
        player.Sit(Garden, 2000);
        player.Sit(Jacks, 1000);
        player.Enter();
        Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
        // A copy of the list, to compare with the cards the house sends after the new login.
        var hand = PokerModel.cards.ToArray();
        ConnectionManager.Instance.TerminateConnection();
        Client.Until(() => Current == WindowID.Login);
        Client.LogIn();
        // Both machines must come back by themselves; neither is entered before the tiles are
        // looked at.
        Client.Until(() => MultiTable.Instance.EntryCount == 2);
        player.Pass(1);
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        player.Pass(0.2);
        // No window of these machines has been shown since the login, so there is no screenshot to
        // display and a sketch has to stand in.
        Assert.All(MultiTable.Instance.GetGameDisplays(), tile =>
            Assert.True(tile.Get<MachineTile>() is { Screenshot.Sprite: null, Sketch: { IsLive: true, Sprite: not null } }, tile.Name));

        GameEntry.Enter(Jacks);
        Assert.Equal(hand, PokerModel.cards);
        // The hand was left waiting for its draw, so a single Enter must finish it.
        player.Enter();
        Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_BET, 5);
        GameEntry.Enter(Garden);
        player.Enter();
        Assert.True(SlotWindow.IsSpinning);
        player.AssertSound();
    }
}
