/*
 * Lets the house carry out a request while its answer gets lost, and checks that the client ends
 * up in the state the house is in, without a popup or a second attempt that shows. LoseAnswer
 * takes the action and a condition on the house's table and seat, which tells that the request has
 * been carried out there. The tests then compare the client's own model and controls with it. They
 * cover bringing chips, taking any seat, the choices for the next hands, chat and kicking.
 */
using client.games.buyin;
using client.games.poker.actions;
using client.lobby.chooser;
using client.lobby.tables;
using core.api;
using core.models;
using core.models.players;
using core.models.poker;
using house.games;

namespace tests.client.games.poker;

/// <summary>The house does what the player wants, and the connection breaks before the answer is there.</summary>
public sealed class LostAnswerTests : IDisposable
{
    private readonly SeatedPlayer player = new();

    private static TexasHoldem Table => SeatedPlayer.Table;

    private static PokerControlPanelComponent Panel => SeatedPlayer.Window.ControlPanel;

    /// <summary>
    /// Runs after each test, so an exception in the client's lines fails a test whose own checks
    /// have passed. The lines are read before the player is disposed of.
    /// </summary>
    public void Dispose()
    {
        Assert.DoesNotContain(player.Complaints, line => line.StartsWith("Exception"));
        player.Dispose();
    }

    [Theory]
    [InlineData("BUY_IN")]
    [InlineData("BUY_IN", true)]
    [InlineData("SIT_IN")]
    public void Whoever_has_brought_chips_plays(string lost, bool hasLeftAnotherTable = false)
    {
        player.TakeSeat();
        if (lost == "SIT_IN")
        {
            // With SIT_IN ignored, the house has the chips but not the wish to play. The chips are
            // brought beforehand, so LoseAnswer gets an empty action and its condition only looks
            // for them on the seat.
            Assert.Equal("", player.Client.House.Do("ignore SIT_IN"));
            player.BringChips();
            player.LoseAnswer(() => { }, (_, seat) => seat is { Chips: > 0 });
        }
        else player.LoseAnswer(() =>
        {
            // Its chips come back in the same moment.
            if (hasLeftAnotherTable) player.Client.House.Do("balance 500000");
            player.Client.Eyes.Click(((BuyInWindow)WindowManager.Instance.CurrentWindow!).SendButton);
        }, (_, seat) => seat is { Chips: > 0 });
        Assert.False(WindowManager.Instance.HasPopup);
        player.Until(() => Table.self_playerstate == PlayerState.PLAYING);
        // None is allowed, since the line may be lost with the answer. Two would mean that one
        // purchase was logged twice.
        Assert.InRange(Table.game_log.Count(line => line.text == "BUYIN" && line.values![0] == Player.self.name), 0, 1);
    }

    [Fact]
    public void Whoever_wants_any_seat_has_one()
    {
        GameEntry.Enter("tpoker_holdem_nl_jp");
        player.Until(() => PokerLobbyWindow.Instance.Games.Count > 0);
        // Table changes with the window in front, so the first table is kept here to tell the new
        // one from it.
        var watched = Table;
        // The condition counts the games of the only logged-in guest at the house: the watched
        // table and the one just given make 2.
        player.LoseAnswer(PokerLobbyWindow.Instance.ChooseRandom, (table, _) => table.Casino.Guests.Single(guest => guest.IsLoggedIn).Games.Count == 2);
        player.Until(() => SeatedPlayer.IsAtTable && Table != watched && Table.self_playerstate == PlayerState.PLAYING);
        Assert.False(WindowManager.Instance.HasPopup);

        // More chips can be brought there as at any table.
        ConnectionManager.Instance.Protocol.api.callM(MethodName.SitOutNextRound, ["Y"], Table.iname);
        player.Until(() => Panel.RebuyButton is { IsLive: true, IsUsable: true });
        player.Wait(1);
        player.Client.Eyes.Click(Panel.RebuyButton);
        player.Until(() => SeatedPlayer.IsAskedForChips, 2);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void What_was_chosen_for_the_next_hands_is_shown_as_the_house_keeps_it()
    {
        player.Sit();
        foreach (var on in new[] { true, false })
        {
            player.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
            player.LoseAnswer(() => Panel.SitoutNextHandToggle.IsOn = on, (_, seat) => seat!.SitsOutNext == on);
            // The toggle has to keep the value the house took, on in the first round and off in
            // the second, though no answer confirmed it.
            Assert.Equal((on, false), (Panel.SitoutNextHandToggle.IsOn, WindowManager.Instance.HasPopup));
        }

        player.Client.Api.callMethod(MethodName.SitOutNextRound, ["Y"], Table.iname);
        player.Until(() => Table.self_playerstate == PlayerState.SAT_OUT);
        foreach (var waits in new[] { true, false })
        {
            // A new hand may deal the player in before the flag is seen, so a seat that is no
            // longer sat out ends the wait, too. In that case there is no waiting state left to
            // compare, and the test returns.
            player.LoseAnswer(() => player.Client.Api.callMethod(MethodName.SitInNextBigBlind, [waits ? "Y" : "N"], Table.iname),
                (_, seat) => seat!.WaitsForBigBlind == waits || seat.State != SeatState.SatOut);
            if (Table.self_playerstate != PlayerState.SAT_OUT) return;
            Assert.Equal(waits ? "CancelWaitBlind" : "Sitout", Assert.Single(Panel.States, panel => panel.Active).Name);
        }
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void A_line_that_was_said_in_a_full_chat_counts_as_said()
    {
        player.Sit();
        for (var i = 0; i < GameCore.MAX_LOG_ENTRIES; i++) Table.addChatLog(new() { who_id = Player.self.id!, text = "Hello" });
        // isKnown has three values: null until the request is settled, true after an answer, false
        // after a refusal. isSaid is set by the house's own event, so the connection only breaks
        // once the line has been heard there.
        var (table, isSaid, isKnown) = (Table.iname!, false, (bool?)null);
        player.Client.House.Ask(casino =>
        {
            casino.Games[table].Chatted += (_, _) => isSaid = true;
            return true;
        });
        player.LoseAnswer(() => Requests.Ask(MethodName.Chat, ["Well played"], table, onAnswer: _ => isKnown = true, onRefusal: _ => isKnown = false),
            (_, _) => isSaid);
        player.Until(() => isKnown != null);
        Assert.True(isKnown);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void A_guest_who_was_sent_away_isnt_sent_away_twice()
    {
        PokerCreateTableWindow.manager = "tpoker_holdem_nl_jp";
        WindowManager.Instance.ShowWindow(WindowID.PokerCreateTable);
        player.Wait(1);
        player.Client.Eyes.Click(((PokerCreateTableWindow)WindowManager.Instance.CurrentWindow!).CreateButton);
        player.Until(() => SeatedPlayer.IsAtTable && Table is { game_state_received: true, players.Count: > 0 });
        player.Wait(1);
        player.Sit();
        player.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);

        var guest = Table.players.First(other => other.id != Player.self.id);
        player.LoseAnswer(() => SeatedPlayer.Window.KickPlayer(guest.chair), (table, _) => table.SeatAt(guest.chair)!.Leaves);
        // The pattern fails for a guest who is missing as well as for one who isn't marked, so the
        // guest must still be listed, with the kick noted.
        Assert.True(Table.players.Find(other => other.id == guest.id) is { kicked: true });
        Assert.False(WindowManager.Instance.HasPopup);
    }
}
