using System.Globalization;
using client.games.casino;
using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.social.profile;
using client.ui.kit;
using client.ui.notices;
using core.models.casino;
using core.models.players;
using static core.models.casino.VideoPokerServerState;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino.videopoker;

public sealed class VideoPokerTests : IDisposable
{
    private readonly MachinePlayer player = new();

    private HeadlessGame Client => player.Client;

    private static double ShownChips =>
        double.Parse(PokerWindow.BalanceText.Text, CultureInfo.InvariantCulture);

    private static string ShownCards =>
        string.Join(' ', PokerWindow.CardSprites.Select(card => card.SpriteName!.Split('/')[^1]));

    private static Color ShadeOfFirst => PokerWindow.CardSprites[0].Node.Parent!.Find("Shade")!.Get<Image>()!.Color;

    public void Dispose() => player.Dispose();

    [Fact]
    public void Each_variant_deals_holds_draws_and_marks_the_row_that_won()
    {
        var hues = new HashSet<Color>();
        foreach (var (manager, drawn, shown, row, won, lit) in ((string, string, string, string, int, int)[])
        [
            ("vpoker_jacks", "02", "02", "THREE_OF_A_KIND", 6, 3), ("vpoker_tens", "15", "15", "FULL_HOUSE", 12, 5),
            ("vpoker_american", "15", "15", "FULL_HOUSE", 16, 5), ("vpoker_dbonus", "2e", "2e", "FOUR_ACES", 320, 4),
            ("vpoker_dwild", "02", "02d", "FOUR_OF_A_KIND", 8, 4), ("vpoker_jwild", "4f", "joker", "FOUR_OF_A_KIND", 40, 4),
        ])
        {
            player.Sit(manager, 1000);
            Assert.Equal(("back back back back back", Look.Night900), (ShownCards, ShadeOfFirst));
            Client.Eyes.Click(PokerWindow.BetPlusButton);
            player.Do($"next cards 0e 27 3e 19 0c 1e {drawn} 35");
            PlayTo(STATE_HOLD);
            Assert.Equal(("0e 27 3e 19 0c", 998), (ShownCards, ShownChips));

            var cards = PokerWindow.Cards;
            Client.Eyes.Click(cards[0].Place).Click(cards[2].HoldButton).Click(cards[3].Place).Click(cards[3].HoldButton);
            player.Enter();
            Assert.Equal("0e back 3e back back", ShownCards);
            Client.Until(() => PokerModel.state == STATE_BET, 1.5);
            Assert.Equal(($"0e 1e 3e {shown} 35", 998 + won), (ShownCards, ShownChips));
            Assert.Equal(($"{won}", Look.CardShade), (PokerWindow.WinPopup.AmountText.Text, ShadeOfFirst));

            var line = PokerWindow.PayTable.Node.FindChildRecursive(row)!;
            Assert.Equal($"{won}", line.FindChildRecursive("AmountText")!.Get<Label>()!.Text);
            Assert.True(line.Get<Image>()!.Color.A == 1 && hues.Add(line.Get<Image>()!.Color));
            // The cards that have won stay bright, and the others dim.
            Assert.Equal(lit, PokerWindow.CardSprites.Count(card => !card.Node.Parent!.Find("Shade")!.Active));
            player.Quit();
        }
        player.AssertSound();
    }

    [Fact]
    public void Whoever_clicks_on_and_on_for_the_cards_keeps_them()
    {
        player.Sit(Jacks, 1000);
        for (var i = 0; i < 20; i++)
        {
            Client.Eyes.Click(PokerWindow.DealButton);
            player.Pass(0.2);
        }
        Assert.Equal(STATE_HOLD, PokerModel.state);
        player.Pass(0.4);
        Client.Eyes.Click(PokerWindow.DealButton);
        Client.Until(() => PokerModel.state == STATE_BET, 3);
    }

    [Fact]
    public void Whoever_logs_out_with_a_hand_on_the_table_reads_what_becomes_of_it_and_keeps_the_cards_that_are_held()
    {
        player.Sit(Jacks, 1000);
        var chips = Player.self.balance + ShownChips;
        player.Do("next cards 0a 0b 0c 0d 0e");
        PlayTo(STATE_HOLD);
        foreach (var card in PokerWindow.Cards) Client.Eyes.Click(card.Place);
        var me = Player.self.id!;
        ((ProfileWindow)WindowManager.Instance.GetWindow(WindowID.Profile)!).Logout();
        Assert.NotNull(Client.Eyes.Wait(0.4f).TryFind(Localized.Get("menu", "LEAVE_DRAW").Split('\n')[1]));
        Client.Eyes.Click(Localized.Get("generic", "BTN_PROMPT_YES"));
        Client.Until(() => Current == WindowID.Login);
        // A rare hand brings more than its win.
        Assert.InRange(Client.House.Ask(casino => (double)casino.Accounts.ById(me)!.Balance), chips + 249, double.MaxValue);
    }

    [Fact]
    public void A_hand_that_is_paid_during_a_cut_is_told_without_the_bet_that_came_back()
    {
        player.Sit(Jacks, 1000);
        Client.Eyes.Click(PokerWindow.BetPlusButton);
        player.Do("next cards 02 14 26 38 0a 05 15 09 19 0d");
        PlayTo(STATE_HOLD);
        Client.House.Ask(casino =>
        {
            casino.RoundPlayed += _ => Client.Proxy.Cut();
            return true;
        });
        player.Enter();
        Client.ComeBack();
        Client.Until(() => ShownChips == 1002);
        var told = Localized.Get("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = "2" });
        Client.Until(() => NotificationManager.Instance.GetAllNotifications().Any(notice => notice.Text == told));
    }

    [Fact]
    public void The_last_hand_still_lies_there_when_chips_have_been_added()
    {
        player.Sit(Jacks, 1000);
        PlayTo(STATE_HOLD);
        player.Enter();
        Client.Until(() => PokerModel.state == STATE_BET);
        player.Pass(1);
        var hand = ShownCards;
        Client.Eyes.Click(PokerWindow.AddChipsButton);
        player.Bring(500);
        Assert.DoesNotContain("back", hand);
        Assert.Equal(hand, ShownCards);
    }

    [Fact]
    public void A_card_stands_on_its_place_at_any_width_and_changes_its_face_only_edge_on()
    {
        player.Sit(Jacks, 1000);
        foreach (var width in (int[])[1366, 1024])
        {
            ((DisplayChecked)App.Current.Display).Size = new Vector2(width, 768);
            Client.Eyes.Step();
            Assert.Equal(PokerWindow.Cards.Select(card => card.Place.Rect.Pixels), PokerWindow.CardSprites.Select(card => card.Rect.Pixels));
        }

        player.Enter();
        foreach (var card in PokerWindow.CardSprites)
        {
            Client.Eyes.Until(() => !card.SpriteName!.EndsWith("back"));
            Assert.Equal(0, Vector3.Dot(card.Node.Forward, Vector3.Normalize(card.Node.WorldPosition - Screen.Eye)), 0.001);
        }
        Client.Until(() => PokerModel.state == STATE_HOLD, 1);
        Assert.All(PokerWindow.CardSprites, card => Assert.Equal(Quaternion.Identity, card.Node.WorldRotation));
    }

    [Fact]
    public void The_button_for_the_highest_bet_says_when_it_leads_back_to_the_lowest()
    {
        player.Sit(Jacks, 1000);
        foreach (var (key, bet) in new[] { ("BTN_MAX_BET", PokerModel.bets.Count - 1), ("BTN_MIN_BET", 0), ("BTN_MAX_BET", PokerModel.bets.Count - 1) })
        {
            Assert.Equal(Localized.Get("videopoker", key), PokerWindow.BetMaxButton.Text!.Text);
            Client.Eyes.Wait(1).Click(PokerWindow.BetMaxButton);
            Assert.Equal(bet, PokerModel.bet_idx);
        }
    }

    [Fact]
    public void Leaving_in_any_phase_brings_the_right_chips_home()
    {
        foreach (var phase in (VideoPokerServerState[])[STATE_BET, STATE_DEAL_ANIM, STATE_HOLD, STATE_CHANGE_ANIM])
        {
            var balance = Player.self.balance;
            player.Sit(Jacks, 1000);
            Client.Eyes.Click(PokerWindow.BetMaxButton);
            // Nothing is held, so the flush behind the hand is drawn.
            player.Do("next cards 1e 27 3e 19 1c 02 05 07 09 0d");
            PlayTo(phase);
            player.Quit();
            Assert.Equal(balance + (phase == STATE_BET ? 0 : 500), Player.self.balance);
        }
        player.AssertSound();
    }

    [Fact]
    public void A_card_that_was_held_when_the_connection_broke_is_free_in_the_next_hand()
    {
        player.Sit(Jacks, 1000);
        PlayTo(STATE_HOLD);
        Client.Eyes.Click(PokerWindow.Cards[2].HoldButton);
        player.Enter();
        player.Cut();
        Client.Until(() => PokerModel.state == STATE_BET);
        PlayTo(STATE_HOLD);
        Assert.DoesNotContain(true, PokerModel.cards_held);
    }

    [Fact]
    public void The_tile_shows_the_hand_without_the_sign_about_a_win_or_the_menu_and_leads_back_to_it()
    {
        player.Sit(Jacks, 1000);
        player.Do("next cards 1e 27 3e 19 1c 02 05 07 09 0d");
        PlayTo(STATE_HOLD);
        var tile = MultiTable.Instance.GetGameEntry(PokerModel.iname!)!.Display.Get<MachineTile>()!.Screenshot;
        var picture = tile.Sprite;
        player.Enter();
        Client.Until(() => PokerWindow.WinPopup.IsLive);
        InGameMenu.Instance.Open();
        Client.Pass(5);
        Assert.Same(picture, tile.Sprite);
        InGameMenu.Instance.Close();
        Client.Until(() => tile.Sprite != picture, 5, 0.05);
        Assert.False(InGameMenu.Instance.IsOpen);
        Assert.False(PokerWindow.WinPopup.IsLive);

        var hand = ShownCards;
        Assert.DoesNotContain("back", hand);
        foreach (var interrupt in (Action[])[LookAway, player.Cut])
        {
            interrupt();
            Assert.Equal(hand, ShownCards);
        }
    }

    [Fact]
    public void The_tile_follows_a_hand_that_ended_while_the_connection_was_away()
    {
        player.Sit(Jacks, 1000);
        PlayTo(STATE_CHANGE_ANIM);
        Client.Proxy.Cut();
        Client.ComeBack();
        Client.Until(() => PokerModel is { game_state_outdated: false, state: STATE_BET }, 20, 0.05);
        var tile = MultiTable.Instance.GetGameEntry(PokerModel.iname!)!.Display.Get<MachineTile>()!.Screenshot;
        var picture = tile.Sprite;
        Client.Until(() => tile.Sprite != picture, 2, 0.05);
    }

    [Fact]
    public void A_hand_goes_on_after_a_cut_or_another_window_in_any_phase()
    {
        player.Sit(Jacks, 1000);
        foreach (var interrupt in (Action[])[player.Cut, LookAway])
            foreach (var phase in (VideoPokerServerState[])[STATE_DEAL_ANIM, STATE_HOLD, STATE_CHANGE_ANIM])
            {
                var before = ShownChips;
                player.Do("next cards 1e 27 3e 19 1c 02 05 07 09 0d");
                PlayTo(phase);
                interrupt();
                if (phase != STATE_CHANGE_ANIM)
                {
                    Assert.Equal(("1e 27 3e 19 1c", before - 1, STATE_HOLD), (ShownCards, ShownChips, PokerModel.state));
                    player.Enter();
                }
                Client.Until(() => PokerModel.state == STATE_BET, 2);
                Assert.Equal((before + 5, before + 5), (ShownChips, player.HouseChips));
            }
        player.AssertSound();
    }

    [Fact]
    public void A_hand_for_the_last_chips_is_played_out_after_a_cut()
    {
        player.Sit(Jacks, 10);
        Client.Eyes.Click(PokerWindow.BetMaxButton);
        player.Do("next cards 1e 27 3e 19 1c 02 05 07 09 0d");
        PlayTo(STATE_HOLD);
        player.Cut();
        player.Pass(3);
        Assert.Equal((WindowID.VideoPokerGame, 0), (Current, ShownChips));
        player.Enter();
        Client.Until(() => PokerModel.state == STATE_BET, 5);
        Assert.Equal((60, 60), (ShownChips, player.HouseChips));
    }

    [Fact]
    public void After_each_of_a_thousand_hands_the_screen_shows_the_chips_that_the_house_counts()
    {
        player.Sit("vpoker_jwild", 10_000);
        var random = new Random(19);
        Client.Eyes.Frame = 0.7f;
        for (var round = 0; round < 1000; round++)
        {
            var before = ShownChips;
            player.Enter();
            Client.Eyes.Step(6);
            Client.Until(() => PokerModel.state == STATE_HOLD, 1);
            for (var i = 0; i < VideoPoker.NUM_CARDS; i++)
                if (random.Next(2) == 0) PokerWindow.OnHoldClick(i);
            player.Enter();
            Client.Until(() => PokerModel.state == STATE_BET, 10, 0.7);
            Assert.Equal(player.HouseChips, ShownChips);
            Assert.Equal(before - 1 + PokerModel.won, ShownChips);
        }
        player.AssertSound();
    }

    private void LookAway()
    {
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Pass(0.3);
        GameEntry.Enter(Jacks);
        player.Pass(0.3);
    }

    private void PlayTo(VideoPokerServerState phase)
    {
        if (phase >= STATE_DEAL_ANIM) player.Enter();
        if (phase >= STATE_HOLD) Client.Until(() => PokerModel.state == STATE_HOLD, 2);
        if (phase >= STATE_CHANGE_ANIM) player.Enter();
        Assert.Equal(phase, PokerModel.state);
    }
}
