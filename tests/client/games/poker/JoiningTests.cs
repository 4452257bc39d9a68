/*
 * Follows a player from joining a table through the choice of a chair and the buy-in to losing or
 * giving up the seat. The constructor starts a HeadlessGame with 70 bots and logs in before each
 * test. Join must come first, as it waits for the table window and its game state; TakeChair then
 * asks for a seat and ends at the BuyInWindow, where a test buys in, cancels, goes elsewhere or
 * lets the time run out. Windows, tables and the current game are reached through static members,
 * so they are looked up again as they change.
 */
using client.games.buyin;
using client.games.menu;
using client.games.multitable;
using client.games.poker;
using client.social;
using client.social.profile;
using client.ui.header;
using client.ui.popups;
using core.api;
using core.models.players;
using core.models.poker;
using core.state;
using tests.client.shell;
using PokerTable = house.games.poker.PokerTable;

namespace tests.client.games.poker;

/// <summary>Coming to a table, bringing chips, and going again.</summary>
public sealed class JoiningTests : IDisposable
{
    /// <summary>
    /// TakeChair and the house calls always mean Table, so tests that sit down must join that one;
    /// Other serves only the test with two tables.
    /// </summary>
    private const string Manager = "tpoker_holdem_nl_jp", Table = Manager + "-3", Other = Manager + "-4";

    private readonly HeadlessGame client = new(bots: 70);

    public JoiningTests()
    {
        client.Start();
        client.LogIn();
    }

    private static MultiTable Tables => MultiTable.Instance;

    private static Window? Current => WindowManager.Instance.CurrentWindow;

    public void Dispose() => client.Dispose();

    [Fact]
    public void A_table_opens_when_it_is_joined_and_its_tile_goes_with_it()
    {
        Join(Table);
        Assert.True(Tables.IsOnlyGame(Table));
        var game = GameManager.getGameCoreByIname(Table)!;
        // Joining has already added the game, and a second tile for the same table is refused with
        // an exception.
        Assert.Throws<InvalidOperationException>(() => Tables.AddGame(game));

        Join(Other);
        Assert.Equal([Table, Other], Tables.GetGameEntries().Select(entry => entry.Game.iname));
        // Joining a table that is already open leads back to the same game object and makes no new
        // one.
        Tables.JoinGameByIname(Table);
        Assert.Same(game, PokerGameWindow.game);

        Tables.CloseAll();
        client.Until(() => Tables.EntryCount == 0);
        Assert.False(Tables.GameExists(Table) || Tables.GameExists(Other));
        // The check lies in the wait inside Join: a table that was closed must be able to open
        // again.
        Join(Table);
    }

    [Fact]
    public void Chips_are_brought_as_they_were_typed_and_a_change_of_mind_frees_the_chair()
    {
        Join(Table);
        var game = PokerGameWindow.game;
        client.Until(() => client.Sees("game", "TAKE_SEAT"), 1);
        client.Eyes.Click("EmptySeatState");
        // There is no wait after the click, so the invitation has to vanish at once and not only
        // when the house has answered.
        Assert.False(client.Sees("game", "TAKE_SEAT"));
        client.Until(() => Current is BuyInWindow);
        client.Eyes.Press(Key.Escape);
        // Escape without having brought chips gives the chair back, and the invitation to sit
        // returns with it.
        client.Until(() => Current is PokerGameWindow && !game.self_sitting_here);
        Assert.False(InGameMenu.Instance.Bar.Node.Active);
        Assert.False(WindowManager.Instance.HasPopup);
        Assert.True(client.Sees("game", "TAKE_SEAT"));

        TakeChair();
        var dialog = (BuyInWindow)Current!;
        // Control and A select the suggested amount, so that the typed one replaces it and is not
        // appended.
        client.Eyes.Click(dialog.ValueInput).Press(Key.LeftControl, Key.A).Type("1234").Press(Key.Enter);
        client.Until(() => game.self_chips > 0);
        // The 1234 typed arrive as 1220: the amount is brought down on its way to the table.
        Assert.Equal(1220, game.self_chips);
        Assert.False(client.Sees("game", "TAKE_SEAT"));
        Assert.IsType<PokerGameWindow>(Current);
        client.Until(() => !WindowManager.Instance.LoadingPanel.Active, 1);
    }

    [Fact]
    public void Whoever_minimises_the_window_while_asked_for_chips_comes_back_to_the_question()
    {
        Join(Table);
        TakeChair();
        client.Minimise(true);
        // Time goes on while the window is minimised; neither the question nor the chair may be
        // lost through that.
        client.Pass(2);
        client.Minimise(false);
        client.Pass(1);
        Assert.True(Current is BuyInWindow && PokerGameWindow.game.self_sitting_here);
    }

    [Fact]
    public void A_click_on_a_seat_that_somebody_has_just_taken_opens_nothing()
    {
        Join(Table);
        var game = PokerGameWindow.game;
        // Takes the first free chair, and the house is then told to announce that somebody else
        // has it.
        var chair = Enumerable.Range(0, game.chairs).First(chair => !game.isChairTaken(chair));
        var seat = ((PokerGameWindow)Current!).Seats.Of(chair);
        client.House.Do($"send @{Table}|CA_MSG_CHOOSE_CHAIR_ACK|wren|{chair}|Wren||0|0|60");
        client.Until(() => game.isChairTaken(chair));
        client.Eyes.Click(seat.Avatar);
        // The click was aimed at an empty seat, so right after the change it must not open the
        // newcomer's profile. A second later the same click does.
        Assert.IsType<PokerGameWindow>(Current);

        client.Pass(1);
        client.Eyes.Click(seat.Avatar);
        client.Until(() => Current is ProfileWindow, 1);
    }

    [Fact]
    public void A_seat_that_is_lost_for_lack_of_time_is_told()
    {
        Join(Table);
        var game = PokerGameWindow.game;
        TakeChair();
        // Chair taken, no chips brought: the seat must be gone within 70.
        LosesTheSeat(70);

        TakeChair();
        ((BuyInWindow)Current!).BuyIn();
        client.Until(() => game.self_playerstate is PlayerState.PLAYING or PlayerState.WAITING_TO_PLAY);
        client.Api.callMethod(MethodName.SitOut, [], Table);
        client.Until(() => game.self_playerstate == PlayerState.SAT_OUT);
        // A player who sits out with chips keeps the seat longer, hence the far higher limit.
        LosesTheSeat(310);

        // The same while the connection is away.
        TakeChair();
        ((BuyInWindow)Current!).BuyIn();
        client.Until(() => game.self_chips > 0);
        // The seat is taken away at the house while the client is cut off. The player is then told
        // with another text than in the other cases.
        client.Interrupted(SendAway, static (_, _) => true);
        LosesTheSeat(1, "SEAT_GONE");

        // The same while the player chooses how many chips to bring.
        TakeChair();
        SendAway();
        LosesTheSeat(1);

        // Empties the chair at the house itself, without any request from the client.
        void SendAway() => client.House.Ask(casino =>
        {
            ((PokerTable)casino.Games[Table]).LeaveChair(casino.Accounts.Find("player")!);
            return true;
        });

        void LosesTheSeat(double seconds, string told = "SEAT_LOST")
        {
            // Long limits are waited for in steps of 0.5. The seat goes first and the message may
            // follow later, so the two are awaited one after the other.
            client.Until(() => !game.self_sitting_here, seconds, 0.5);
            // The others' hand is shown to its end first.
            client.Until(() => WindowManager.Instance.HasPopup, 20);
            Assert.Equal(Localized.Get("alert", told, new LParams { ["name"] = game.name }), client.Eyes.Find<MessagePanel>().Message.Text);
            // Closed so that the next call does not mistake this popup for its own.
            WindowManager.Instance.ClosePopup();
        }
    }

    [Theory]
    [InlineData("chip shop", false)]
    [InlineData("invitation", true)]
    [InlineData("balance", false)]
    public void Whoever_goes_elsewhere_from_the_question_for_chips_finds_it_again_while_the_seat_is_kept(string way, bool isCut)
    {
        Join(Table);
        var game = PokerGameWindow.game;
        TakeChair();
        GoElsewhere();
        if (isCut)
        {
            // In this case the connection breaks while the player is away from the question, and
            // the question has to survive the reconnect too.
            client.Proxy.Cut();
            client.ComeBack();
            client.Until(() => !GameManager.is_outdated);
        }
        client.Pass(20);
        client.Eyes.Click(WindowManager.Instance.Header.HeaderBackButton);
        client.Until(() => Current is BuyInWindow, 1);
        // The player was away for at least 20, and the timer has to have run on meanwhile; coming
        // back must not start it anew.
        Assert.InRange(game.self!.timer!.left, 20, 40);

        GoElsewhere();
        // This time the player stays away until the seat is lost. The news comes wherever they
        // are, and the way back then leads to the table and no longer to the question.
        client.Until(() => WindowManager.Instance.HasPopup, 45, 0.5);
        Assert.Equal(Localized.Get("alert", "SEAT_LOST", new LParams { ["name"] = game.name }), client.Eyes.Find<MessagePanel>().Message.Text);
        client.Pass(1);
        WindowManager.Instance.ClosePopup();
        client.Pass(1);
        client.Eyes.Click(WindowManager.Instance.Header.HeaderBackButton);
        client.Pass(1);
        Assert.True(Current is PokerGameWindow && !game.self_sitting_here);

        void GoElsewhere()
        {
            client.Pass(1);
            var question = (BuyInWindow)Current!;
            client.Eyes.Click(way switch
            {
                "chip shop" => question.DiscountText,
                "invitation" => question.InviteText,
                _ => client.Eyes.Find<ProfileHeader>().BalanceButton,
            });
            client.Until(() => Current is not BuyInWindow, 1);
            client.Pass(1);
            // While the player is elsewhere the seat is kept and the table's tile calls for an
            // action. Single also demands that there is just one tile.
            Assert.True(Current is not PokerGameWindow && game.self_sitting_here && Tables.GetGameEntries().Single().IsActionRequired());
        }
    }

    [Fact]
    public void Whoever_has_chips_there_keeps_the_seat_without_adding_some()
    {
        Join(Table);
        var game = PokerGameWindow.game;
        TakeChair();
        ((BuyInWindow)Current!).BuyIn();
        client.Until(() => game.self_playerstate is PlayerState.PLAYING or PlayerState.WAITING_TO_PLAY);
        // Sitting out makes the button for more chips usable while the player still has some.
        client.Api.callMethod(MethodName.SitOut, [], Table);
        var more = ((PokerGameWindow)Current!).ControlPanel.RebuyButton;
        client.Until(() => more is { IsLive: true, IsUsable: true });
        client.Pass(1);
        client.Eyes.Click(more);
        client.Until(() => Current is BuyInWindow, 2);
        var round = game.round_id;
        // A new round begins while the question is open. Escape must then leave the seat alone,
        // since there are chips at it, unlike the first cancelled buy-in.
        client.Until(() => game.round_id != round);
        client.Eyes.Press(Key.Escape);
        client.Pass(2);
        Assert.True(Current is PokerGameWindow && game is { self_sitting_here: true, self_chips: > 0 });
        client.Eyes.Click("ImBackButton");
        client.Until(() => game.self_playerstate == PlayerState.PLAYING);
    }

    [Theory]
    [InlineData("")]
    [InlineData("is cut off")]
    [InlineData("thinks about it")]
    public void Whoever_is_out_of_chips_is_asked_for_new_ones_and_plays_on(string meanwhile)
    {
        Join(Table);
        var game = PokerGameWindow.game;
        TakeChair();
        ((BuyInWindow)Current!).BuyIn();
        client.Until(() => game.self_chips > 0);
        // All in, hand after hand, until somebody has the better cards.
        client.Until(() =>
        {
            if (game.controlpanel is { state: ControlPanelState.ST_ACTION } panel)
            {
                // The amount is set before the click, as the click acts on what is set. Where
                // raising is not possible, the button before it is used instead, so the hand still
                // goes on.
                game.updateControlPanelRaiseValue(panel.raise_max);
                panel.action_buttons[panel.raise_enabled ? 2 : 1].click(client.Api);
            }
            return Current is BuyInWindow;
        }, 3000);
        // The loop ended because the question opened by itself; this makes sure that the reason
        // was an empty stack and not something else.
        Assert.Equal((0, TableState.REBUY), (game.self_chips, game.state));
        if (meanwhile == "is cut off")
        {
            client.Proxy.Cut();
            client.ComeBack();
            client.Pass(1);
            client.Until(() => Current is BuyInWindow && !GameManager.is_outdated);
            // Looked up again, since the reconnect may have put another game object in place of
            // the one held so far.
            game = PokerGameWindow.game;
        }
        else if (meanwhile != "")
        {
            // The chair is kept, also while the next hand is dealt.
            client.Eyes.Press(Key.Escape);
            // The first pass closes the question again after a new round has begun and checks that
            // the chair is kept. The second stops with the question open, because the buy-in below
            // needs it.
            for (var i = 0; i < 2; i++)
            {
                var more = ((PokerGameWindow)WindowManager.Instance.GetWindow(WindowID.PokerGame)!).ControlPanel.RebuyButton;
                client.Until(() => more is { IsLive: true, IsUsable: true });
                client.Pass(1);
                client.Eyes.Click(more);
                client.Until(() => Current is BuyInWindow, 2);
                if (i > 0) break;
                var round = game.round_id;
                client.Until(() => game.round_id != round);
                client.Pass(1);
                client.Eyes.Press(Key.Escape);
                client.Pass(2);
                Assert.True(game.self_sitting_here);
            }
        }
        ((BuyInWindow)Current!).BuyIn();
        client.Until(() => game.self_chips > 0 && Current is PokerGameWindow);
        client.Pass(0.5);
        var window = (PokerGameWindow)Current!;
        // The lost hand is gone. Another one may be on its way.
        if (meanwhile != "thinks about it") Assert.DoesNotContain(window.Players.SelectMany(seat => seat.CardObjects).Concat(window.CardHandler.tableCards.Select(card => card.tr)), card => card.Active);
        Assert.False(window.Player5Me.BestHandText.IsLive);
        client.Until(() => game.controlpanel.state == ControlPanelState.ST_ACTION, 300);
        // With new chips and a turn of their own, the player must be out of the rebuy state, or
        // the panel would still treat them as broke.
        Assert.False(game.controlpanel.in_rebuy_state);
    }

    private void Join(string table)
    {
        Tables.JoinGameByIname(table);
        // The game may still be the previous table's just after the call, so the name is compared
        // too. The received state makes sure that chairs and chips are known before a test reads
        // them.
        client.Until(() => Current is PokerGameWindow && PokerGameWindow.game is { game_state_received: true } game && game.iname == table);
    }

    private void TakeChair()
    {
        // Chairs count from 0, so -1 names none and leaves the choice to the house. The call only
        // asks; the opened question for chips shows that a chair was given.
        client.Api.callMethod(MethodName.ChooseChair, [-1], Table);
        client.Until(() => Current is BuyInWindow);
    }
}
