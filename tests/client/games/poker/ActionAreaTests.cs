using client.games.menu;
using client.games.poker;
using client.games.poker.actions;
using core.models.players;
using core.models.poker;
using PokerTable = house.games.poker.PokerTable;

namespace tests.client.games.poker;

/// <summary>The player's own buttons: a click answers what was asked when it was made, and nothing later.</summary>
public sealed class ActionAreaTests : IDisposable
{
    private readonly SeatedPlayer seated = new();

    private static PokerControlPanelComponent Controls => SeatedPlayer.Window.ControlPanel;

    private static Button Call => Controls.GetStateButtonByName("Action", "CheckCallButton")!;

    public void Dispose() => seated.Dispose();

    [Fact]
    public void A_second_click_on_call_waits_until_the_table_has_answered_or_told_how_it_stands()
    {
        BeAsked();
        Assert.Equal("", seated.Client.House.Do("ignore BET"));
        seated.Client.Eyes.Click(Call);
        foreach (var pause in new[] { 1, 4, 4 })
        {
            seated.Wait(pause);
            seated.Client.Eyes.Click(Call);
            Assert.Equal((1, WidgetState.Disabled), (Bets(), Call.State));
        }
        seated.Until(() => Call.IsUsable, 5);
        seated.Wait(1);
        seated.Client.Eyes.Click(Call);
        seated.Until(() => SeatedPlayer.Panel.state != ControlPanelState.ST_ACTION, 2);
        Assert.Equal(2, Bets());
    }

    [Fact]
    public void Calling_any_bet_counts_only_while_it_is_seen_lit_and_can_be_taken_back()
    {
        seated.Sit();
        CallAny();

        var any = AnyButton;
        SeatedPlayer.Table.max_bet_in_bet_round += 495;
        SeatedPlayer.Table.onMaxBetInBetRoundChange();
        seated.Client.Look(1);
        Assert.Equal((true, true), (any.IsLive, any.Node.Get<BetButton>()!.Highlight.Active));
        seated.Client.Eyes.Click(any);
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);

        seated.Client.Look(1);
        seated.Client.Eyes.Click(any);
        Assert.Equal(ControlPanelPreactionState.PRE_CALL_ANY, SeatedPlayer.Panel.pre_action_state);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);
    }

    [Fact]
    public void Calling_any_bet_ends_with_whatever_covers_it()
    {
        seated.Sit();
        var windows = WindowManager.Instance;
        foreach (var (cover, uncover) in ((Action, Action)[])
        [
            (() => seated.Client.Minimise(true), () => seated.Client.Minimise(false)),
            (InGameMenu.Instance.Open, InGameMenu.Instance.CloseImmediate),
            (() => windows.MessageBox("Good evening"), () => windows.ClosePopup()),
        ])
        {
            CallAny();
            seated.Client.Look(0.5);
            Assert.Equal(ControlPanelPreactionState.PRE_CHECK_CALL_ANY, SeatedPlayer.Panel.pre_action_state);
            cover();
            seated.Client.Look(0.1);
            Assert.Equal(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);
            uncover();
        }
    }

    [Fact]
    public void No_button_stands_where_one_of_another_meaning_may_have_stood_a_moment_ago()
    {
        BeAsked();
        // As many buttons as a panel may have at once, and a caption in each.
        Controls.WaitBlindButton.Show();
        Node[] panels = [.. Controls.States, Controls.RaiseChipsPanel.Node];
        foreach (var panel in panels) panel.Active = true;
        Layout.Now();
        var buttons = panels.SelectMany(panel => panel.AllBelow<Button>().Select(button => (Panel: panel.Name, Button: button))).ToList();
        foreach (var (panel, button) in buttons)
        {
            foreach (var (otherPanel, other) in buttons)
            {
                if (button == other || IsBet(panel) && IsBet(otherPanel) || Meaning(button) == Meaning(other)) continue;
                Assert.False(Overlap(button.Node, other.Node), $"{button.Node.Name} and {other.Node.Name}");
            }
        }

        static bool Overlap(Node one, Node other)
        {
            var low = Vector2.Max(Vector2.Transform(one.Rect.Min, one.World), Vector2.Transform(other.Rect.Min, other.World));
            var high = Vector2.Min(Vector2.Transform(one.Rect.Max, one.World), Vector2.Transform(other.Rect.Max, other.World));
            return low.X < high.X && low.Y < high.Y;
        }

        // What is chosen ahead lies where it will be done.
        static bool IsBet(string panel) => panel is "Action" or "PreAction";
        // Whoever doesn't wait for the blind any more sits out.
        static string Meaning(Button button) => button.Node.Name switch
        {
            "ImBack2Button" => "ImBackButton",
            "WaitSitOutButton" or "CancelWaitButton" => "SitOutButton",
            var name => name,
        };
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 15)]
    public void What_a_blind_costs_stands_on_its_button(bool hasMissedBoth, double price)
    {
        Player.self.auto_post_blind = false;
        seated.Until(() => SeatedPlayer.Table.state == TableState.BET_FIRST);
        seated.Sit();
        var table = SeatedPlayer.Table;
        var (name, me) = (table.iname!, Player.self.id!);
        seated.Client.House.Ask(casino => ((PokerTable)casino.Games[name]).SeatOf(casino.Accounts.ById(me)!)!.OwesSmallBlind = hasMissedBoth);
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_MISSED_BLIND_Q);
        seated.Wait(1);
        var (chips, says) = (table.self_chips, Controls.PostBlindButton.Text!.Text);
        seated.Client.Eyes.Click(Controls.PostBlindButton);
        seated.Until(() => table.self_chips < chips, 3);
        Assert.Equal((price, $"{Localized.Get("game", "BTN_POST_BLIND")}: {Values.Text(price)}"), (chips - table.self_chips, says));
    }

    [Fact]
    public void Whoever_has_just_posted_the_blind_doesnt_wait_for_the_next_one()
    {
        BeAsked();
        SeatedPlayer.Table.self!.blind_type = BlindType.BLIND_MISSED;
        SeatedPlayer.Table.updateControlPanelState(ControlPanelState.ST_EMPTY);
        Controls.WaitBlindButton.Clicked.Invoke();
        Assert.False(SeatedPlayer.Panel.waiting_for_bb);
    }

    [Fact]
    public void A_refused_all_in_is_told_once_and_the_tray_and_the_button_show_the_same_amount()
    {
        BeAsked();
        Assert.Equal("", seated.Client.House.Do("reject BET AMOUNT"));
        seated.Client.Eyes.Click(Controls.RaiseButton).Wait(1).Click(Controls.AllInButton);
        seated.Wait(2);
        Assert.Equal(SeatedPlayer.Table.self_chips, Controls.RaiseChipsPanel.Value);
        Assert.Equal(SeatedPlayer.Panel.raise_value, Controls.RaiseChipsPanel.Value);
        Assert.True(seated.Client.Sees("errors", "UNDONE"));
        seated.Client.Eyes.Click(Controls.GetStateButtonByName("Action", "FoldButton")!);
        Assert.False(seated.Client.Sees("errors", "UNDONE"));
    }

    // The house leaves the bet unanswered, and the test answers in its place.
    [Fact]
    public void A_question_for_the_same_amounts_after_the_own_bet_is_no_refusal()
    {
        BeAsked();
        Assert.Equal("", seated.Client.House.Do("ignore BET"));
        seated.Client.Eyes.Click(Call);
        var (table, panel) = (SeatedPlayer.Table, SeatedPlayer.Panel);
        Say($"BET_ACK|{table.self_chair}|0|RAISE|20|{table.self_bet + 20}|{table.self_chips - 20}");
        Assert.Equal(ControlPanelState.ST_EMPTY, panel.state);
        Say($"ACTING_PLAYER|{table.self_chair}|0|{panel.to_call}|{panel.raise_min}|{panel.raise_max}|16|30");
        Assert.Equal((ControlPanelState.ST_ACTION, false), (panel.state, seated.Client.Sees("errors", "UNDONE")));

        void Say(string text)
        {
            Assert.Equal("", seated.Client.House.Do($"send @{table.iname}|CA_MSG_{text}"));
            seated.Wait(1);
        }
    }

    [Fact]
    public void All_in_takes_one_click_where_folding_is_the_only_other_choice()
    {
        BeAsked();
        var chips = SeatedPlayer.Table.self_chips;
        (SeatedPlayer.Panel.to_call, SeatedPlayer.Panel.raise_min, SeatedPlayer.Panel.raise_max) = (chips, chips, chips);
        SeatedPlayer.Table.onControlPanelActionPanelChange();
        Assert.Equal(chips.MoneyFormat(), Controls.RaiseButton.Line.Text);
        seated.Client.Eyes.Click(Controls.RaiseButton);
        Assert.NotNull(SeatedPlayer.Panel.answered_at);
    }

    [Fact]
    public void Another_choice_made_in_advance_counts_at_once_and_a_double_click_doesnt_take_it_back()
    {
        seated.Sit();
        CallAny();
        seated.Client.Eyes.Click(AnyButton);
        Assert.Equal(ControlPanelPreactionState.PRE_CHECK_CALL_ANY, SeatedPlayer.Panel.pre_action_state);
        seated.Client.Eyes.Click(Controls.GetStateButtonByName("PreAction", "PreCheckButton")!);
        Assert.Equal(ControlPanelPreactionState.PRE_CHECK, SeatedPlayer.Panel.pre_action_state);
    }

    [Fact]
    public void Whoever_opens_the_tray_and_folds_at_once_has_folded()
    {
        BeAsked();
        seated.Client.Eyes.Click(Controls.RaiseButton).Click(Controls.GetStateButtonByName("Action", "FoldButton")!);
        Assert.NotNull(SeatedPlayer.Panel.answered_at);
    }

    private static Button AnyButton => Controls.GetStateButtonByName("PreAction", "PreCallAnyButton")!;

    // While nobody has bet.
    private void CallAny()
    {
        seated.Until(() =>
        {
            if (SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION)
            {
                seated.Wait(1);
                seated.Act(5);
            }
            return SeatedPlayer.Panel.state == ControlPanelState.ST_PRE_ACTION
                && SeatedPlayer.Table.max_bet_in_bet_round == SeatedPlayer.Table.self_bet;
        }, 300);
        seated.Client.Look(1);
        seated.Client.Eyes.Click(AnyButton);
        Assert.Equal(ControlPanelPreactionState.PRE_CHECK_CALL_ANY, SeatedPlayer.Panel.pre_action_state);
    }

    private void BeAsked()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);
    }

    private int Bets() => seated.Client.Lines.Count(line => line == "clicking CHECK");
}
