/*
 * Checks the overview of open games and what its tiles tell: which table calls for the player,
 * which cards lie there, and what happens when a table is closed. A seated player acts through
 * clicks or direct API calls, time passes in Until and Wait, and the tiles are compared with the
 * table's model. MultiTable holds the entries, each with a game and its tile. The later tests
 * leave a table in the middle of a hand, when the game can stay open for a while after its entry
 * is gone, and check the chips, notices and prompts that follow.
 */
using client.games.menu;
using client.games.multitable;
using client.games.poker;
using client.games.poker.tile;
using client.lobby.tournaments;
using client.social.profile;
using client.ui.header;
using client.ui.kit;
using client.ui.notices;
using core.api;
using core.models.players;
using core.models.poker;
using core.state;

namespace tests.client.games.poker;

/// <summary>The window that shows all open games.</summary>
public sealed class OverviewTests : IDisposable
{
    // At a table in full swing: a newcomer posts a blind there.
    private readonly SeatedPlayer me = new(table: 4);

    /// <summary>
    /// Follows the table in front. Tests that leave or switch tables keep the old one in a local,
    /// or they would go on to ask about another game.
    /// </summary>
    private static TexasHoldem Table => SeatedPlayer.Table;

    private static MultiTable Tables => MultiTable.Instance;

    private static Window? Current => WindowManager.Instance.CurrentWindow;

    public void Dispose() => me.Dispose();

    [Fact]
    public void The_table_that_waits_glows_and_opens_and_the_window_goes_with_its_last_tile()
    {
        me.Sit();
        // Taken while only one game is open, as Single throws with more. The entry later tells the
        // own table from the two that are watched.
        var own = Tables.GetGameEntries().Single();
        foreach (var other in (int[])[2, 3])
        {
            Tables.JoinGameByIname($"tpoker_holdem_nl_jp-{other}");
            me.Until(() => PokerGameWindow.game.iname!.EndsWith($"-{other}") && PokerGameWindow.game.game_state_received);
        }
        me.Client.Eyes.Click(InGameMenu.Instance.MultiTableButton);
        var overview = Assert.IsType<MultiTableWindow>(Current);
        Assert.Equal((3, true), (overview.Container.Children.Count, overview.Empty.Active));

        me.Until(() => ((TexasHoldem)own.Game).controlpanel.state == ControlPanelState.ST_ACTION);
        // Single demands that exactly one of the three tiles glows, and Same that it is the one of
        // the own table.
        Assert.Same(own.Display, Assert.Single(overview.Container.Children, tile => tile.Get<PokerMultitableHelper>()!.Highlight.Active));
        me.Client.Eyes.Click(own.Display);
        Assert.Same(own.Game, PokerGameWindow.game);
        me.Wait(2);
        me.Act(0);

        // Whoever comes back from elsewhere sees all games, but never loses sight of the one in front.
        ComeBack();
        Assert.Same(own.Game, PokerGameWindow.game);
        Assert.IsType<PokerGameWindow>(Current);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        AppCallbacks.CancelMultitableOnFocus();
        ComeBack();
        // The cancelling holds for one return only: this one stays in the chooser, and the next
        // one leads to the overview, which the loop below expects.
        Assert.Equal(WindowID.GameChooser, Current!.ID);
        ComeBack();
        // left is the number of games that remain after the click: 2, 1, 0. Each round starts by
        // checking that the overview is still there, so it may only go with the third tile.
        for (var left = 2; left >= 0; left--)
        {
            Assert.Same(overview, Current);
            me.Client.Eyes.Step().Click(overview.Container.Children[^1].FindChildRecursive("CloseButton")!);
            // The next hand may have been dealt.
            if (WindowManager.Instance.HasPopup) me.Client.Eyes.Step().Click(Localized.Get("menu", "BTN_LEAVE"));
            me.Until(() => Tables.EntryCount == left);
        }
        Assert.Equal(WindowID.GameChooser, Current!.ID);
        ComeBack();
        Assert.Equal(WindowID.GameChooser, Current!.ID);
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        // Without any game the overview can't stay open, even when it is asked for by its ID, and
        // gives way to the chooser.
        me.Until(() => Current!.ID == WindowID.GameChooser, 1);
        Assert.Empty(me.Complaints);

        void ComeBack()
        {
            me.Client.Minimise(true);
            me.Client.Minimise(false);
        }
    }

    [Fact]
    public void A_folded_hand_leaves_the_tile_at_once()
    {
        me.Sit();
        me.Client.Eyes.Click(InGameMenu.Instance.MultiTableButton);
        var tile = Tables.GetGameEntries().Single().Display.Get<PokerMultitableHelper>()!;
        me.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        Assert.True(tile.MyCards2[0].Node.Active);
        // The fold goes straight to the API because the overview is in front, not the table with
        // its buttons. No time passes between the wait and the last check, so the cards must be
        // gone as soon as the model says folded.
        me.Client.Api.callM(MethodName.Fold, [], Table.iname!);
        me.Until(() => Table.self_folded);
        Assert.False(tile.MyCards2[0].Node.Active);
    }

    [Fact]
    public void A_table_that_asks_for_a_blind_calls_whoever_looks_elsewhere()
    {
        // Has to be off before the player sits down, so that the table asks for the blind and
        // doesn't post it unasked.
        Player.self.auto_post_blind = false;
        me.Sit();
        var tile = Tables.GetGameEntries().Single();
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        me.Until(() => Table.controlpanel.state is ControlPanelState.ST_BLIND_Q or ControlPanelState.ST_MISSED_BLIND_Q);
        Assert.True(tile.IsActionRequired());
        // The question is left unanswered until the player is sat out. From then on the tile must
        // stop calling.
        me.Until(() => Table.self_playerstate == PlayerState.SAT_OUT, 30);
        Assert.False(tile.IsActionRequired());
    }

    [Fact]
    public void A_table_that_asks_for_new_chips_calls_whoever_looks_elsewhere()
    {
        me.Sit();
        var tile = Tables.GetGameEntries().Single();
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        // The condition plays as well as waits: at each own turn it bets the whole stack, until a
        // lost hand leaves 0 chips and the table is in its rebuy state. answered_at must be null,
        // or the same turn would be answered again at the next check. Losing everything can take
        // many hands, hence the long limit.
        me.Until(() =>
        {
            if (Table.controlpanel is { state: ControlPanelState.ST_ACTION, answered_at: null })
                me.Client.Api.callM(MethodName.Bet, [Table.self_chips], Table.iname!);
            return Table.state == TableState.REBUY && Table.self_chips == 0;
        }, 3600);
        Assert.True(tile.IsActionRequired());
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        me.Wait(0.5);
        var sign = tile.Display.Get<PokerMultitableHelper>()!;
        Assert.Equal((true, Localized.Get("game", "BTN_REBUY")), (sign.Highlight.Active, sign.ActionText.Text));
        me.Client.Eyes.Click(tile.Display);
        me.Until(() => SeatedPlayer.IsAskedForChips, 2);
    }

    [Fact]
    public void A_result_never_lies_over_a_tile_that_calls()
    {
        me.Sit();
        me.Client.Eyes.Click(InGameMenu.Instance.MultiTableButton);
        me.Until(IsAsked);
        // The event is raised by hand with a made-up third place, so no tournament has to be
        // played. It comes while the table is asking, which must hold the result back until the
        // turn is over.
        TexasHoldem.onSelfFellOut(new Record { ["id"] = Player.self.id, ["place"] = 3 });
        me.Wait(2);
        Assert.False(TourWinPanel.Instance.IsShowing);
        me.Until(() => !IsAsked());
        me.Until(() => TourWinPanel.Instance.IsShowing, 2);

        // The turn above was left to pass, so the player reports back and sits in to be asked once
        // more. The click on the tile then has to reach the table, though a result was on show
        // before.
        me.Client.Api.callM(MethodName.ImBack, [], Table.iname!);
        me.Client.Api.callM(MethodName.SitIn, [], Table.iname!);
        me.Until(IsAsked, 300);
        me.Wait(0.5);
        me.Client.Eyes.Click(Tables.GetGameEntries().Single().Display);
        Assert.IsType<PokerGameWindow>(Current);

        static bool IsAsked() => Table.controlpanel.state == ControlPanelState.ST_ACTION;
    }

    [Fact]
    public void The_board_leaves_the_tile_when_the_next_hand_begins()
    {
        me.Client.Eyes.Click(InGameMenu.Instance.MultiTableButton);
        // The same card object is read before and after, so the test sees the tile's own card turn
        // back to hidden once the model has no board cards.
        var first = (PlayingCard)Tables.GetGameEntries().Single().Display.Get<PokerMultitableHelper>()!.TableCards[0];
        me.Until(() => Table.cards.Count > 0);
        Assert.NotEqual(PlayingCard.Hidden, first.Card);
        me.Until(() => Table.cards.Count == 0);
        Assert.Equal(PlayingCard.Hidden, first.Card);
    }

    [Fact]
    public void Whoever_leaves_the_last_table_in_the_middle_of_a_hand_keeps_nobody_waiting()
    {
        me.Sit();
        var table = Table;
        // Somebody else's turn, and the own one is still to come.
        do
        {
            // Acting can end the betting round or bring the turn back to the player. The loop then
            // waits for the next turn, until a round is running in which somebody else has to act.
            me.Until(() => table.controlpanel.state == ControlPanelState.ST_ACTION);
            me.Wait(1);
            me.Act(1);
        }
        while (!table.is_bid_round || table.acting_idx == table.self_chair);
        me.Client.Eyes.Click(InGameMenu.Instance.MultiTableButton).Click(Tables.GetGameEntries().Single().Display.FindChildRecursive("CloseButton")!);
        me.Client.Eyes.Step().Click(Localized.Get("menu", "BTN_LEAVE"));
        Assert.Equal(0, Tables.EntryCount);
        // Once the turn comes to the player who left, the fold must follow within the short limit
        // below. The hand may also end before that, and then the table is gone from the open
        // games, which counts as well.
        me.Until(() => table.acting_idx == table.self_chair || IsGone());
        me.Until(() => table.self_folded || IsGone(), 1);

        bool IsGone() => !GameManager.open_games.Contains(table);
    }

    [Fact]
    public void Whoever_has_left_is_gone_with_the_next_hand_though_the_request_was_lost()
    {
        me.Sit();
        me.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        // The balance and the chips at the table are added up while both are known. After leaving,
        // the balance alone has to reach that sum.
        var (table, chips) = (Table, Player.self.balance + Table.self_chips);
        // The house drops the request to sit out, so the table can only be left if the client
        // doesn't rely on that request alone.
        me.Client.House.Do("ignore SIT_OUT_NEXT_ROUND");
        Tables.CloseGame(table.iname!);
        me.Until(() => !GameManager.open_games.Contains(table));
        me.Wait(1);
        Assert.Equal(chips, Player.self.balance);
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_hand_reads_when_the_chips_come_back()
    {
        // A newcomer waits for the next hand, and has them at once.
        me.Sit();
        var (name, chips) = (Table.iname!, Player.self.balance + Table.self_chips);
        Leave();
        me.Wait(1);
        // Nothing was at stake, so the full sum is back after a moment and no notice was given.
        Assert.Equal((chips, 0), (Player.self.balance, Told()));

        // No question is asked after a fold, but the chips stay until the end of the hand all the same.
        Tables.JoinGameByIname(name);
        me.Until(() => Current is PokerGameWindow && Table.game_state_received);
        me.Sit();
        me.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        me.Wait(1);
        me.Act(0);
        var table = Table;
        Leave();
        me.Wait(0.5);
        // Here the hand is still running: the balance falls short of the sum, and exactly one
        // notice says when the rest comes.
        Assert.Equal((true, 1), (Player.self.balance < chips, Told()));
        me.Until(() => NotificationManager.Instance.IsNotificationDisplayed, 2);

        // It doesn't outlive what it tells.
        Tables.JoinGameByIname(name);
        me.Wait(1);
        Assert.False(NotificationManager.Instance.IsNotificationDisplayed);
        // MayShow is static, so the old delegate is kept and put back for whoever comes later.
        // Meanwhile the second notice is held back until the table is gone. When showing is
        // allowed again, it must not appear, as its news is old, but it still counts in the list,
        // which makes 2.
        var mayShow = NotificationManager.MayShow;
        NotificationManager.MayShow = () => false;
        Leave();
        me.Until(() => !GameManager.open_games.Contains(table));
        NotificationManager.MayShow = mayShow;
        me.Wait(2);
        Assert.Equal((false, 2), (NotificationManager.Instance.IsNotificationDisplayed, Told()));

        void Leave() => Tables.Leave(name, () => WindowManager.Instance.ShowWindow(WindowID.GameChooser));

        // Compares the whole localized text, with the table's name in it, so other notices don't
        // count.
        static int Told() => NotificationManager.Instance.GetAllNotifications()
            .Count(notice => notice.Text == Localized.Get("notifications", "CHIPS_AFTER_HAND", new LParams { ["table"] = SeatedPlayer.Table.name }));
    }

    [Fact]
    public void A_table_that_was_left_in_the_middle_of_a_hand_is_no_open_game_at_the_log_out()
    {
        me.Sit();
        me.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        Tables.CloseGame(Table.iname!);
        me.Wait(0.5);
        // Makes sure that the closed table still lingers among the open games. Otherwise the
        // missing prompt at the log out would prove nothing.
        Assert.NotEmpty(GameManager.open_games);
        ((ProfileWindow)WindowManager.Instance.GetWindow(WindowID.Profile)!).Logout();
        Assert.False(WindowManager.Instance.HasPopup);
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_hand_reads_what_will_happen()
    {
        me.Sit();
        ((ProfileWindow)WindowManager.Instance.GetWindow(WindowID.Profile)!).Logout();
        // Asked before the first turn, the prompt only speaks of one open game. It is left open on
        // purpose until the turn has come, and its Yes then has to lead to the warning about the
        // hand.
        Assert.NotNull(me.Client.Eyes.TryFind(Localized.Get("profile", "LOGOUT_CLOSE_GAMES", new LParams { ["count"] = 1 }).Split('\n')[1]));
        me.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        me.Wait(1);
        // By now it costs something else.
        me.Client.Eyes.Click(Localized.Get("generic", "BTN_PROMPT_YES"));
        Reads("LEAVE_HAND");
        WindowManager.Instance.ClosePopup();
        var name = Table.iname!;
        // The callback is empty because only the prompt matters: it is closed again, and the
        // player stays at the table.
        Tables.Leave(name, () => { });
        Reads("LEAVE_HAND");
        WindowManager.Instance.ClosePopup();

        me.Client.Eyes.Click(SeatedPlayer.Window.ControlPanel.RaiseButton).Wait(1).Click(SeatedPlayer.Window.ControlPanel.AllInButton);
        // After going all in the warning has to be a different one, so the wait makes sure that
        // the model knows of it before leaving is tried again.
        me.Until(() => Table.self is { all_in: true });
        Tables.Leave(name, () => { });
        Reads("LEAVE_SHOWDOWN");

        // Nothing is lost any more once the hand is over.
        me.Until(() => Table.state == TableState.WINNINGS);
        // The prompt has to go by itself, and since nobody answered it, the table must still be
        // open.
        me.Until(() => !WindowManager.Instance.HasPopup, 1);
        Assert.Contains(Table, GameManager.open_games);

        // The first line is the heading.
        void Reads(string key) => Assert.NotNull(me.Client.Eyes.TryFind(Localized.Get("menu", key).Split('\n')[1]));
    }
}
