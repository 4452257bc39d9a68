/*
 * Plays several games at once in one headless client, through the SeatedPlayer that each test
 * starts with. Ask goes from the game chooser to the buy-in window of a game; Sit calls Ask, buys
 * in and waits until MultiTable has the new entry. The tests then move between windows and compare
 * what the client shows with its game models and with the house, which they question through
 * House.Ask. Time passes only through the waits on the player, so their order decides what the
 * client has heard at each step.
 */
using client.games.buyin;
using client.games.casino.roulette;
using client.games.multitable;
using client.games.poker;
using client.games.poker.tile;
using client.lobby.chooser;
using client.ui.kit;
using core.api;
using core.models.poker;
using core.state;
using tests.client.games.poker;

namespace tests.client.games;

/// <summary>Hold'em, Omaha, roulette, a slot machine and video poker, all at once.</summary>
public sealed class FiveGamesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case inherits tables or
    /// windows from the player of another.
    /// </summary>
    private readonly SeatedPlayer me = new();

    private static MultiTable Tables => MultiTable.Instance;

    private static WindowID? Current => WindowManager.Instance.CurrentWindow?.ID;

    public void Dispose() => me.Dispose();

    [Fact]
    public void Each_opens_from_its_tile_and_the_tables_go_on_whichever_is_in_front()
    {
        var holdem = SeatedPlayer.Table;
        var omaha = me.Client.House.Ask(casino => casino.Games.Keys.First(name => name.StartsWith("tpoker_omaha")));
        Tables.JoinGameByIname(omaha);
        me.Until(() => PokerGameWindow.game.iname == omaha);
        foreach (var manager in (string[])["roulette", "slot_vantor_jp_night_garden", "vpoker_jacks"])
            Sit(manager);
        var wheel = CameraController.game!;

        // ToList copies the entries first, so the clicks cannot disturb the loop if they change
        // the collection.
        foreach (var entry in Tables.GetGameEntries().ToList())
        {
            WindowManager.Instance.ShowWindow(WindowID.MultiTable);
            me.Wait(1);
            me.Client.Eyes.Click(entry.Display);
            me.Wait(1);
            // Single fails when no entry or more than one claims the window in front; Same then
            // makes sure that it is the one clicked.
            Assert.Same(entry, Assert.Single(Tables.GetGameEntries(), other => other.IsCurrentWindow()));
        }
        var (hand, spin) = (holdem.round_id, wheel.round_id);
        me.Until(() => holdem.round_id != hand && wheel.round_id != spin, 120);

        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        var tile = Tables.GetGameEntry(holdem.iname!)!.Display.Get<PokerMultitableHelper>()!;
        // With no cards on the table the comparison below would hold for two empty lists, so it
        // waits for three.
        me.Until(() => holdem.cards.Count >= 3);
        Assert.Equal(holdem.cards, tile.TableCards.Take(holdem.cards.Count).Select(card => ((PlayingCard)card).Card));
        Tables.CloseAll();
        me.Until(() => Tables.EntryCount == 0, 60);
        Assert.True(me.Client.House.Ask(casino => casino.Ledger.AddsUp));
        Assert.Empty(me.Complaints);
    }

    [Fact]
    public void A_table_does_not_wait_for_a_seated_player_who_looks_at_another()
    {
        me.Sit();
        var table = SeatedPlayer.Table;
        WindowManager.Instance.ShowWindow(WindowID.Help);
        // The pause must first begin: otherwise the next wait could end at once, in a state before
        // the winnings.
        me.Until(() => table.state == TableState.WINNINGS);
        me.Until(() => table.state != TableState.WINNINGS, 3.5);
    }

    [Theory]
    [InlineData("roulette")]
    [InlineData("slot_vantor_jp_night_garden")]
    [InlineData("vpoker_jacks")]
    public void What_comes_late_leaves_the_player_to_the_chips_of_another_table_and_can_be_opened_afterwards(string manager)
    {
        var table = SeatedPlayer.Table;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        GameEntry.Enter(manager);
        if (Current == WindowID.RouletteChooser)
        {
            me.Wait(1);
            me.Client.Eyes.Click("Stake10");
        }
        // Nothing waits for the game just entered, so its answer may still come while the player
        // is on the way to the buy-in here.
        Tables.JoinGameByIname(table.iname!);
        me.Client.Api.callMethod(MethodName.ChooseChair, [-1], table.iname!);
        me.Until(() => Current == WindowID.BuyIn);
        me.Wait(2);
        me.BringChips();
        Assert.Equal((table, 1), (SeatedPlayer.Table, Tables.EntryCount));
        Sit(manager);
    }

    [Theory]
    [InlineData("roulette", false)]
    [InlineData("slot_vantor_jp_night_garden", true)]
    public void A_chair_that_is_lost_while_the_player_looks_elsewhere_stays_lost(string manager, bool isCut)
    {
        // Ask stops at the buy-in: the player has the chair that LoseChair looks for, but has
        // brought no chips.
        Ask(manager);
        WindowManager.Instance.ShowWindow(WindowID.BuyChips);
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        me.Wait(0.5);
        // Back leads from Settings to BuyChips, which must still be in front at the end.
        WindowManager.Instance.Back();
        if (isCut) me.Client.Interrupted(LoseChair, static (_, _) => true);
        else LoseChair();
        // Long enough for a buy-in window that wrongly comes back to show itself.
        me.Wait(15);
        Assert.Equal((WindowID.BuyChips, SeatedPlayer.Table), (Current, GameManager.open_games.Single()));

        void LoseChair() => me.Client.House.Ask(casino =>
        {
            var player = casino.Accounts.Find("player")!;
            casino.Games.Values.Single(game => game.Manager == manager && game.SeatOf(player) != null).LeaveChair(player);
            return true;
        });
    }

    private void Ask(string manager)
    {
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        GameEntry.Enter(manager);
        // The stakes need a moment to appear. Checked too early, they would be passed over, and
        // the wait for the buy-in would run out.
        me.Wait(0.5);
        if (Current == WindowID.RouletteChooser) me.Client.Eyes.Click("Stake10");
        me.Until(() => Current == WindowID.BuyIn);
    }

    private void Sit(string manager)
    {
        // Counted before the game is asked for: with two entries open, the wait below ends at the
        // third.
        var open = Tables.EntryCount;
        Ask(manager);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn();
        me.Until(() => Tables.EntryCount > open && Current != WindowID.BuyIn);
        me.Wait(2);
    }
}
