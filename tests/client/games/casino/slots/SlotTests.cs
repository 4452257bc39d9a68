/*
 * Plays the slot machine through its screen and checks that reels, chips, wins, sounds and windows
 * agree with what the house has counted. The constructor sits a new player down with 50,000 chips
 * before every test. Tests prepare the house with player.Do, for instance to fix the reels or to
 * reject or ignore a request, then spin with player.Enter and let time pass until a state is
 * reached. What is shown is read from SlotWindow and its controls, what is known from SlotModel,
 * and what is true from player.HouseChips.
 */
using System.Globalization;
using client.games.casino;
using client.games.casino.slots;
using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.rewards;
using client.shop.sharing;
using core.api;
using core.models.casino;
using core.models.players;
using core.state.catalogue;
using house.games;
using house.games.slots;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino.slots;

public sealed class SlotTests : IDisposable
{
    private readonly MachinePlayer player = new();

    public SlotTests() => player.Sit(Garden, 50_000);

    private HeadlessGame Client => player.Client;

    private static SlotGameControls Controls => SlotWindow.controls;

    private static bool IsBetting => SlotModel.view_state == SlotClientState.VIEW_STATE_BET;

    /// <summary>
    /// The label has to hold a number in invariant notation; any other text makes the parse throw
    /// and the test fail.
    /// </summary>
    private static double ShownChips => double.Parse(Controls.BalanceText.Text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Yields the indices of the lit lines, counted from 0 and in rising order, so tests can
    /// compare them directly with bet_line.
    /// </summary>
    private static IEnumerable<int> ShownLines =>
        Enumerable.Range(0, 15).Where(line => SlotWindow.Lines.WinLines[line].Node.Active);

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData("reject SLOT_SET_LINEBET_IDX ERROR")]
    [InlineData("ignore SLOT_SET_LINEBET_IDX")]
    [InlineData("reject SLOT_SET_BETLINES_N ERROR")]
    public void A_spin_costs_what_it_shows_or_nothing(string mishap)
    {
        Client.Eyes.Click(Controls.BetMinusButton).Wait(1).Click(Controls.LinesMinusButton).Wait(1);
        // The mishap is set after both buttons were clicked and before Enter, so that it strikes
        // what is sent for the spin.
        player.Do(mishap);
        player.Enter();
        // An ignored request brings no answer at all, so the popup may take until the client gives
        // up waiting.
        Client.Until(() => WindowManager.Instance.HasPopup, 15);
        player.Pass(1.2);
        Assert.Equal((50_000, 50_000, true), (player.HouseChips, ShownChips, IsBetting));

        WindowManager.Instance.HideMessages();
        player.Pass(1);
        // After the mishap the same machine must still be playable. These reels win nothing, so
        // the house's chips fall by exactly one bet.
        player.Do("reels a b c d e");
        player.Enter();
        Client.Until(() => IsBetting);
        Assert.Equal(50_000 - SlotModel.total_bet, player.HouseChips);
    }

    [Fact]
    public void Older_lines_that_the_house_repeats_are_no_answer_to_a_spin()
    {
        Client.Eyes.Click(Controls.LinesMinusButton).Wait(1);
        player.Do("ignore SLOT_SET_BETLINES_N");
        player.Enter();
        // Sitting out and in again makes the house tell its state, still with the old number of
        // lines. If the client took that for the missing answer, it would go on to spin and the
        // chips would fall.
        Client.Api.callM(MethodName.SitOut, [], SlotModel.iname);
        Client.Api.callM(MethodName.SitIn, [], SlotModel.iname);
        player.Pass(2);
        Assert.Equal((50_000, true), (player.HouseChips, IsBetting));
    }

    [Fact]
    public void At_any_frame_time_the_reels_stop_in_turn_on_the_grid_and_no_symbol_changes_in_sight()
    {
        var columns = SlotWindow.Columns;
        // The first three images of a column are those that end on the grid's rows. The fourth is
        // active while the column runs, which is how the loop below notices a stop.
        var images = columns.SelectMany(column => column.Images[..3]).ToArray();
        foreach (var frame in (float[])[1 / 144f, 1 / 60f, 1 / 30f, 0.07f, 0.25f, 1.5f])
        {
            player.Enter();
            // Cleared after the spin has been started, so that the list compared at the end holds
            // what was asked during and after the turning.
            player.Asked.Clear();
            Client.Eyes.Frame = frame;
            var stopped = new List<int>();
            var blurred = false;
            while (SlotWindow.IsSpinning)
            {
                Assert.DoesNotContain("SET_ANIM_DONE", player.Asked);
                var before = images.Select(image => (image.Sprite, image.Rect.AnchoredPosition.Y)).ToArray();
                var running = columns.Select(column => column.Images[3].Node.Active).ToArray();
                Client.Eyes.Step();
                // A symbol may change only in a step in which its image leaps up by more than one
                // row of 140, which is when it goes from the bottom back to the top.
                for (var i = 0; i < images.Length; i++)
                    Assert.True(images[i].Sprite == before[i].Sprite || images[i].Rect.AnchoredPosition.Y > before[i].Y + 140, $"at {frame} s");
                // With long frames several columns can stop in one step; they are then added from
                // left to right, so the order is really tested between steps.
                stopped.AddRange(Enumerable.Range(0, 5).Where(x => running[x] && !columns[x].Images[3].Node.Active));
                blurred |= images[0].Blur == 2;
            }
            Client.Eyes.Frame = 1 / 30f;
            Assert.Equal([0, 1, 2, 3, 4], stopped);
            Assert.True(blurred);
            // With the longest frames a spin lasts until the lobby's figures are asked for again.
            Assert.Equal(["SET_ANIM_DONE"], player.Asked.Where(request => !request.StartsWith("GET_")));
            AssertReelsShowTheGrid();
            Client.Until(() => IsBetting, 1);
        }
    }

    [Fact]
    public void With_uneven_frames_the_reels_turn_equally_often_swing_past_the_grid_and_stop_in_turn()
    {
        // The fixed seed makes a failure repeatable.
        var random = new Random(7);
        var columns = SlotWindow.Columns;
        for (var round = 0; round < 40; round++)
        {
            player.Enter();
            var swung = new bool[columns.Length];
            var turns = new int[columns.Length];
            while (SlotWindow.IsSpinning)
            {
                // About one frame in four is a hitch of up to 0.2 s; the others last 5 to 35 ms.
                Client.Eyes.Frame = random.Next(4) == 0
                    ? 0.2f * random.NextSingle()
                    : 0.005f + 0.03f * random.NextSingle();
                var before = columns.Select(column => column.Images[0].Rect.AnchoredPosition.Y).ToArray();
                Client.Eyes.Step();
                var running = columns.Select(column => column.IsRunning).ToArray();
                // False sorts before true, so the flags are in order only if the stopped columns
                // are all on the left: false, false, true, true, true passes, while true, false,
                // true, true, true fails.
                Assert.Equal(running.Order(), running);
                foreach (var (x, column) in columns.Index())
                {
                    // One row below the grid lies at -280, and -2.24 * 140 is -313.6, so the
                    // column must have run about a quarter of a row too far before it settles.
                    swung[x] |= column.Images[3].Rect.AnchoredPosition.Y < -2.24f * 140;
                    if (column.Images[0].Rect.AnchoredPosition.Y > before[x] + 140) turns[x]++;
                }
            }
            Client.Eyes.Frame = 1 / 30f;
            Assert.DoesNotContain(false, swung);
            // Distinct leaves a single value only if all columns wrapped their first image equally
            // often.
            Assert.Single(turns.Distinct());
            AssertReelsShowTheGrid();
            Client.Until(() => IsBetting, 1);
        }
    }

    [Fact]
    public void A_spin_ends_behind_the_pay_pages_and_its_win_pulses_when_they_close()
    {
        player.Do("reels b w b b k");
        player.Enter();
        Client.Eyes.Click(Controls.PayTableButton);
        Client.Until(() => IsBetting, 5);
        // The spin has ended in the model although the reels are hidden, so its end can't depend
        // on their being seen.
        Assert.False(SlotWindow.ColumnContainer.Active);

        Client.Eyes.Click("ClosePayTable");
        Assert.True(SlotWindow.ColumnContainer.Active);
        AssertReelsShowTheGrid();
        var win = SlotModel.win_lines[(int)SlotModel.blinking_win_line];
        Assert.Equal([(int)win.bet_line], ShownLines);
        // The matched row is counted from 1 and the images from 0: row 2 is Images[1], the middle
        // one.
        var symbol = SlotWindow.Columns[0].Images[win.matched_symbols[0].y - 1];
        // Twenty frames have to catch both the darkest and the brightest part of the pulse.
        var lights = Enumerable.Range(0, 20).Select(_ =>
        {
            Client.Eyes.Step();
            return symbol.Color.A;
        }).ToList();
        Assert.InRange(lights.Min(), 0.7f, 0.8f);
        Assert.InRange(lights.Max(), 0.95f, 1);

        // A picture to share waits for the light.
        Client.Eyes.Until(() => symbol.Color.A < 0.8f);
        // Clicked while the symbol is dim, so that the brightness found below comes from the
        // waiting and not from a lucky moment.
        Client.Eyes.Click(InGameMenu.Instance.ScreenShotButton);
        Client.Eyes.Until(() => WindowManager.Instance.CurrentWindow is ShareScreenshotWindow);
        Assert.InRange(symbol.Color.A, 0.9f, 1);
    }

    [Fact]
    public void The_tile_shows_the_reels_also_when_the_machine_is_left_from_its_pay_pages()
    {
        var tile = MultiTable.Instance.GetGameEntries().Single().Display.Get<MachineTile>()!.Screenshot;
        player.Enter();
        Client.Eyes.Click(Controls.PayTableButton);
        Client.Until(() => IsBetting, 5);
        var before = tile.Sprite;
        player.Pass(3);
        // While the pay pages hide the reels the tile keeps its old picture; a new one is due when
        // the machine is left, and for that the reels have to be shown again.
        Assert.Same(before, tile.Sprite);

        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        Assert.NotSame(before, tile.Sprite);
        Assert.True(SlotWindow.ColumnContainer.Active);
    }

    [Fact]
    public void Whoever_comes_back_to_turning_reels_hasn_t_seen_their_result()
    {
        player.Do("reels a a a a a");
        player.Enter();
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        Client.Pass(0.1);
        GameEntry.Enter(Garden);
        Client.Pass(0.1);
        Assert.True(SlotWindow.IsSpinning);
        // The result is a in every place, so one other symbol in the middle row proves that the
        // reels don't show it yet.
        Assert.Contains(SlotWindow.Columns, column => column.Images[1].SpriteName != "slots/night-garden/a");
    }

    [Fact]
    public void A_cut_during_a_spin_never_seems_to_cost_the_bet_twice()
    {
        player.Enter();
        var left = 50_000 - SlotModel.total_bet;
        Client.Proxy.Cut();
        Client.ComeBack();
        // Forty steps of 0.03 s watch the first 1.2 s after the return. Showing more than the
        // remaining chips is allowed for a while, but a second bet taken off would fall below them
        // at once.
        for (var frames = 0; frames < 40; frames++)
        {
            Assert.True(ShownChips >= left, $"{ShownChips}");
            Client.Pass(0.03);
        }
    }

    [Fact]
    public void A_level_that_is_reached_right_after_a_cut_is_told_by_its_safe_alone()
    {
        Client.Proxy.Cut();
        Client.ComeBack();
        // The house tells a new level only to who is at the machine.
        Client.Until(() => !SlotModel.game_state_outdated);
        player.Do("levelup");
        player.Pass(3);
        Assert.Equal(50_500, Player.self.balance);
        Assert.False(HeadlessGame.TellsOfChipsMeanwhile);
    }

    [Fact]
    public void The_sounds_fade_when_the_machine_is_left_and_come_back_with_it()
    {
        var ambient = SlotSounds.Instance.AmbientAudio;
        // After 0.3 s the sound is still fading and has to turn round midway; after 1 s it has
        // stopped and has to start again. The first check of the next round, or the one behind the
        // loop, sees whether it is back at full volume.
        foreach (var away in (float[])[0.3f, 1])
        {
            Assert.Equal((true, 1), (ambient.IsPlaying, ambient.Volume));
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            Client.Eyes.Wait(away);
            Assert.InRange(ambient.Volume, 0, 0.7f);
            Assert.Equal(away < 1, ambient.IsPlaying);
            GameEntry.Enter(Garden);
            Client.Eyes.Wait(0.8f);
        }
        Assert.Equal((true, 1), (ambient.IsPlaying, ambient.Volume));
    }

    [Fact]
    public void Winning_lines_show_one_by_one_until_the_bet_is_changed()
    {
        player.Do("reels w w w k j");
        player.Enter();
        Client.Until(() => IsBetting);
        var wins = SlotModel.win_lines;
        Assert.True(wins.Count > 1);
        Assert.Equal(SlotModel.won.MoneyFormat(false), SlotWindow.WinPopup.AmountText.Text);
        // The first win is appended to see that the display starts over after the last one.
        foreach (var win in wins.Append(wins[0]))
        {
            Client.Until(() => ShownLines.SequenceEqual([(int)win.bet_line]), 2.7);
            Assert.Equal(win.won.MoneyFormat(false), Controls.WinText.Text);
            Assert.Equal(win.matched_symbols.Count, SlotWindow.Lines.LitCells.Count(cell => cell.Node.Active));
        }
        Assert.False(SlotWindow.WinPopup.Node.Active);

        Client.Eyes.Click(Controls.BetMinusButton).Wait(0.2f);
        Assert.Empty(ShownLines);
        // Symbols that were dimmed by the pulse must be fully lit again, on every column.
        Assert.All(SlotWindow.Columns.SelectMany(column => column.Images), image => Assert.Equal(1, image.Color.A));

        Client.Eyes.Click(Controls.LinesMinusButton).Wait(0.7f).Click(Controls.LinesMinusButton).Wait(0.7f);
        // Two of the 15 lines were taken away, so 0 to 12 light up as a preview. They are still
        // lit 0.7 s after the last click and gone 0.5 s later.
        Assert.Equal(Enumerable.Range(0, 13), ShownLines);
        Client.Eyes.Wait(0.5f);
        Assert.Empty(ShownLines);
    }

    [Fact]
    public void The_pay_pages_show_what_the_house_pays()
    {
        Client.Eyes.Click(Controls.PayTableButton);
        foreach (var symbol in SlotPays.Symbols)
            for (var count = 3; count <= 5; count++)
            {
                var shown = SlotWindow.PayPages!.Node.FindChildRecursive("Symbol-" + symbol)!.FindChildRecursive("Pays" + count)!.Get<Label>()!.Text;
                // The label is compared with the house's own rule for a row of equal symbols, so a
                // change to the pays on one side alone fails here.
                Assert.Equal(SlotRules.Win(new string(symbol, count)).Pays, double.Parse(shown, CultureInfo.InvariantCulture));
            }
        // Going back from the first page has to wrap round to the third.
        Client.Eyes.Click("PreviousPage");
        Assert.Equal([false, false, true], SlotWindow.PayPages!.PayTables.Select(page => page.Active));
        player.Enter();
        Assert.Null(SlotWindow.PayPages);
    }

    [Fact]
    public void A_jackpot_waits_for_the_reels_and_is_told_at_once_to_whoever_goes_on()
    {
        foreach (var goesOn in (bool[])[false, true])
        {
            player.Do("reels w w w w w");
            player.Enter();
            Client.Until(() => IsBetting);
            player.Pass(1.5);
            // Betting is open again and the reels are at rest, yet the jackpot holds back for a
            // moment, so that the winning reels can be seen.
            Assert.False(JackpotPanel.Instance.IsShowing || SlotWindow.IsSpinning);
            if (goesOn) Client.Eyes.Press(Key.Enter);
            else Client.Until(() => JackpotPanel.Instance.IsShowing, 3);
            // Enter has to bring up the jackpot at once and must not start another spin, which is
            // why the state must still be betting.
            Assert.Equal((true, true), (JackpotPanel.Instance.IsShowing, IsBetting));
        }
    }

    [Fact]
    public void The_spin_that_takes_the_last_chips_is_seen_before_the_question_for_more()
    {
        var bet = (decimal)SlotModel.total_bet;
        // The seat is left with exactly one bet, so a spin without a win empties it.
        Client.House.Ask(casino => casino.Games.Values.OfType<Machine>().Single().Seats.Single().Chips = bet);
        player.Do("reels a b c d e");
        player.Enter();
        Client.Until(() => SlotModel.view_state == SlotClientState.VIEW_STATE_REBUY);
        // The model asks for a rebuy right away, but the window must stay for 1.8 s and change
        // within the second after that.
        player.Pass(1.8);
        Assert.Equal(WindowID.SlotGame, Current);
        Client.Until(() => Current == WindowID.BuyIn, 1);
    }

    [Fact]
    public void A_jackpot_is_told_also_to_a_player_who_has_not_waited_for_the_reels()
    {
        player.Do("reels w w w w w");
        player.Enter();
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        // The slot window is no longer current here, so the telling can't rely on the reels coming
        // to rest on the screen.
        Client.Until(() => JackpotPanel.Instance.IsShowing, 15, 0.5);
    }

    [Fact]
    public void A_spin_survives_a_refusal_a_cut_another_window_and_leaving()
    {
        player.Do("reject SLOT_SPIN STATE");
        player.Enter();
        player.Pass(1.2);
        // A refused spin must give back on the screen whatever bet was taken off.
        Assert.Equal(50_000, ShownChips);

        player.Enter();
        player.Cut();
        Assert.True(Controls.SpinButton.Interactable);
        Assert.Equal(player.HouseChips, ShownChips);
        AssertReelsShowTheGrid();

        // One short and one long absence; after both, the chips have to match the house again and
        // the reels the grid.
        foreach (var away in (int[])[1, 12])
        {
            player.Enter();
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            player.Pass(away);
            GameEntry.Enter(Garden);
            Client.Until(() => IsBetting && ShownChips == player.HouseChips, 5);
            AssertReelsShowTheGrid();
        }

        // Leaving brings the chips at the machine back to the balance, less the bet of the spin
        // that is still running and plus what it wins.
        var expected = Player.self.balance + player.HouseChips - SlotModel.total_bet;
        player.Do("reels a b c d e");
        player.Enter();
        // Kept because the machine's result is read after quitting, when SlotModel need not lead
        // to it any more.
        var machine = SlotModel;
        player.Quit();
        Assert.Equal(expected + machine.won, Player.self.balance);
        Assert.Null(SlotWindow.skin);
        player.AssertSound();
    }

    [Fact]
    public void After_each_of_a_thousand_spins_the_screen_shows_the_chips_that_the_house_counts()
    {
        while (SlotModel.selected_bet > 5) Client.Eyes.Click(Controls.BetMinusButton);
        // The 50,000 chips alone would pay for 666 spins at 75, so the run also lives on its wins.
        for (var round = 0; round < 1000; round++)
        {
            var before = ShownChips;
            player.Enter();
            Client.Eyes.Frame = 0.1f;
            Client.Eyes.Until(() => !SlotWindow.IsSpinning);
            Client.Until(() => IsBetting, 1);
            Client.Pass(1.1);
            Assert.Equal(player.HouseChips, ShownChips);
            // 75 is the lowest bet of 5 on 15 lines. The sum over the lines checks the wins apart
            // from the house's count.
            Assert.Equal(before - 75 + SlotModel.win_lines.Sum(line => line.won), ShownChips);
            AssertReelsShowTheGrid();
        }
        player.AssertSound();
    }

    /// <summary>
    /// The model's symbols are ordered by row and then column, the window's images by column and
    /// then row. The rows lie at exactly 140, 0 and -140, so a column that stops slightly off the
    /// grid fails too.
    /// </summary>
    private static void AssertReelsShowTheGrid()
    {
        foreach (var (x, column) in SlotWindow.Columns.Index())
            for (var y = 0; y < 3; y++)
            {
                Assert.Equal("slots/night-garden/" + SlotModel.symbols[y][x], column.Images[y].SpriteName);
                Assert.Equal(140 - 140 * y, column.Images[y].Rect.AnchoredPosition.Y);
            }
    }
}
