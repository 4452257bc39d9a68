using client.lobby.chooser;
using client.lobby.history;
using client.ui.kit;
using core.models.players;
using core.models.poker;
using core.runtime.utils;
using core.state;
using house.accounts;
using tests.client.games.poker;

namespace tests.client.lobby;

public sealed class HistoryWindowTests : IDisposable
{
    private readonly SeatedPlayer me = new();

    private static Window? Current => WindowManager.Instance.CurrentWindow;

    public void Dispose() => me.Dispose();

    [Fact]
    public void A_VIP_reads_the_hand_just_played_and_anybody_else_is_turned_away()
    {
        me.Sit();
        me.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        me.Wait(2);
        var (round, card) = (SeatedPlayer.Table.round_id, HandRank.getColorValue(SeatedPlayer.Table.self_cards[0]));
        me.Act(0);
        me.Until(() => SeatedPlayer.Table.round_id != round);

        WindowManager.Instance.ShowWindow(WindowID.History);
        Assert.Equal(("100K", "Computer"), (Cells()[2], Cells()[4]));
        // The same answer once more leaves the rows as they are.
        Global.onGetLoginSessions();
        Assert.Equal(1, ((HistoryWindow)Current!).Scroller!.RowCount);
        me.Client.Eyes.Click("Item0");
        Assert.Equal(["No-limit Hold’em", "PRIMROSE", "6", "Everyone"], Cells()[2..]);
        me.Client.Eyes.Click("Item0");
        Assert.Equal((round, "0"), (Cells()[0], Cells()[5]));
        me.Client.Eyes.Click("Item0");
        var text = ((HistoryWindow)Current!).DataText!;
        me.Until(() => text.IsLive);
        Assert.Contains(card, text.Text);
        Assert.Contains("player</color> folds", text.Text);
        SettingsApplier.Instance.SetLanguage("hu_HU");
        WindowManager.Instance.Back();
        me.Client.Eyes.Wait(0.5f).Click("Item0");
        me.Until(() => text.Text.Contains("player</color> dob"), 5);
        var hand = ((HistoryWindow)Current!).Cards!.Own.AllBelow<PlayingCard>().Select(shown => HandRank.getColorValue(shown.Card)).ToList();
        Assert.Equal(2, hand.Count);
        Assert.Contains(card, hand);
        Global.onGetGameRound("another", """{"game": {"name": "roulette"}, "players": [], "events": []}""");
        Assert.True(text.IsLive);

        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        me.Client.House.Do("vip 0");
        me.Until(() => !Player.self.subs_active);
        WindowManager.Instance.ShowWindow(WindowID.History);
        me.Wait(1);
        Assert.Equal(WindowID.VIPRequestWindow, Current!.ID);
        Assert.Empty(me.Complaints);
    }

    [Fact]
    public void When_the_VIP_days_are_over_the_lobby_and_the_history_know_it_at_once()
    {
        me.Client.House.Ask(casino =>
        {
            var player = casino.Accounts.ById(Player.self.id!)!;
            casino.Ledger.EndVip(player);
            casino.Ledger.GiveVipDays(player, 20.0 / 86_400, Reason.Operator);
            return true;
        });
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        me.Wait(5);
        var shown = ((GameChooserWindow)Current!).DaysLeft;
        var left = shown.Text;
        me.Wait(5);
        Assert.NotEqual(left, shown.Text);

        me.Wait(12);
        Assert.Equal((Localized.Get("gamechooser", "BUY_VIP"), false), (shown.Text, Player.self.subs_active));
        WindowManager.Instance.ShowWindow(WindowID.History);
        me.Wait(1);
        Assert.Equal(WindowID.VIPRequestWindow, Current!.ID);
    }

    [Fact]
    public void The_lists_go_on_growing_after_a_lost_connection_and_are_gone_for_the_next_player()
    {
        me.Sit();
        WindowManager.Instance.ShowWindow(WindowID.History);
        Cells();
        me.Client.Eyes.Click("Item0");
        me.Until(() => Global.game_sessions.Count == 1);
        WindowManager.Instance.ShowWindow(WindowID.PokerGame);
        me.Client.House.Do("drop");
        me.Until(() => me.Client.Lines.Contains("Reconnect successful!"));

        me.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        me.Wait(2);
        var round = SeatedPlayer.Table.round_id;
        me.Act(0);
        me.Until(() => SeatedPlayer.Table.round_id != round);
        Assert.Single(Global.game_sessions.Values.Single());

        ConnectionManager.Instance.HandleConnectionFailure();
        WindowManager.Instance.ClosePopup();
        me.Wait(2);
        me.Client.LogIn("guest", "Guest1");
        Assert.Equal((0, 0), (Global.login_sessions.Count, Global.game_sessions.Count));
    }

    private string[] Cells()
    {
        me.Until(() => me.Client.Eyes.TryFind("Item0") != null, 5);
        return [.. me.Client.Eyes.Find("Item0").Get<HistoryListItem>()!.Texts.Select(label => label.Text)];
    }
}
