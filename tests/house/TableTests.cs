/*
 * Plays scenes in which a Visitor, running the game's client code, meets a House that is steered
 * by operator commands through House.Do. The constructor logs in, Join opens the table, Sit takes
 * a chair and chips, and PlayHand plays a hand; each waits for the state that the next one needs,
 * so they must be called in that order. The waiting goes by client state or by message. The
 * conditions given to Until often act as well, pressing buttons while they wait. Player.self and
 * GameManager are static, and tests with a second Visitor read them after its login.
 */
using core.api;
using core.models.players;
using core.models.poker;
using core.state;
using house.bots;

namespace tests.house;

/// <summary>Evenings at a table, played with the game's own core against the house.</summary>
public sealed class TableTests : HouseTest
{
    private const string Lobby = "tpoker_holdem_nl_jp", Table1 = Lobby + "-1";

    private readonly Visitor visitor;

    public TableTests()
    {
        // The test framework makes a new instance for each case, so every test has a login of its
        // own.
        visitor = new Visitor(House, Clock);
        visitor.LogIn();
    }

    private TexasHoldem Table => visitor.Table;

    private ControlPanel Panel => Table.controlpanel;

    public override void Dispose()
    {
        // The visitor goes first, as it still talks to the House of the base class.
        visitor.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Two_aces_and_another_win_the_pot_whether_or_not_the_screen_reports(bool reports)
    {
        House.Do("log on");
        Join(Table1);
        // Two aces, a third one on the board, and kings, queens and jacks for whoever has to pay.
        House.Do("next cards 2e 1e 0e 17 24 39 02 0d 1d 0c 1c 0b 1b 2d 3d");
        var ranks = new HashSet<string>();
        // The sequence number last reported; -1 means none yet.
        var seen = -1;
        Sit(500);

        // Runs on each pass of the wait. With reports, AnimDone goes out once for each new
        // state_seq, the assignment in the argument marking it as done; without them the house has
        // to go on by itself.
        PlayHand(() =>
        {
            ranks.Add(Table.self_hand_rank);
            if (reports && Table.state_seq != seen)
                visitor.Api.callM(MethodName.AnimDone, [seen = Table.state_seq], Table1);
        });

        // The first two cards of the order given above, read as hexadecimal.
        Assert.Equal([0x2e, 0x1e], Table.self!.cards);
        Assert.Contains("THREE_OF_A_KIND", ranks);
        Assert.Equal("THREE_OF_A_KIND", Table.winning_hand);
        Assert.True(Table.self_chips > 500);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void Lost_chips_can_be_brought_anew_and_the_game_goes_on()
    {
        Join(Table1);
        Sit(200);
        LoseEverything();
        Rebuy(300);
        // The bound lies below the 300 brought, so chips that already went into the new hand don't
        // hold up the wait.
        visitor.Until(() => Table.self?.state == PlayerState.PLAYING && Table.self_chips >= 280);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void Ten_hands_with_a_side_pot_a_rebuy_and_a_lost_connection_end_with_the_chips_at_home()
    {
        Join(Table1);
        Sit(200);
        LoseEverything();
        Rebuy(1000);
        var cut = false;
        // Commands goes back to the start of the visit, so any SET_CHIPS from LoseEverything
        // counts here too.
        while (visitor.Commands.Count(command => command == "SET_CHIPS") < 11)
            PlayHand(() =>
            {
                // This runs before PlayHand presses call. The first turn is spent on losing the
                // connection and coming back to the same turn; later, button 0 answers anything
                // over 40 before PlayHand can call it.
                if (Panel.state != ControlPanelState.ST_ACTION) return;
                if (!cut) ComeBack();
                else if (Panel.to_call > 40) Panel.action_buttons[0].click(visitor.Api);
                cut = true;
                visitor.Until(() => true);
            });
        Assert.True(cut);
        // Balance and table chips together are all the player has. After logging out and in again
        // the balance alone must come to the same sum.
        var chips = Player.self.balance + Table.self_chips;
        Assert.DoesNotContain("TIMEOUT_POOL", visitor.Commands);
        Assert.Equal([], Complaints);

        visitor.Api.callM(MethodName.Logout);
        visitor.Answer("LOGOUT_ACK");
        using var tomorrow = new Visitor(House, Clock);
        tomorrow.LogIn();
        tomorrow.Answer("LIST_ACTIVE_GAMES_ACK");
        Assert.Equal(chips, Player.self.balance);
    }

    [Fact]
    public void A_connection_lost_in_the_middle_of_a_bet_is_taken_up_again()
    {
        Join(Table1);
        Sit(500);
        visitor.Until(() => Panel.state == ControlPanelState.ST_ACTION);
        // A copy, so that the comparison below doesn't depend on what the reconnect does to the
        // client's list.
        int[] cards = [.. Table.self!.cards];
        // Kept because the reconnect brings a new session; both are looked for in the log at the
        // end.
        var session = Player.self.session;
        House.Do("log on");

        ComeBack();

        Assert.Equal(cards, Table.self!.cards);
        // Taken before the click, so the call must cost exactly to_call, no more and no less.
        var before = Table.self_chips;
        Assert.True(Panel.to_call > 0);
        var call = Panel.to_call;
        Panel.action_buttons[1].click(visitor.Api);
        visitor.Until(() => Panel.state != ControlPanelState.ST_ACTION);
        Assert.Equal(before - call, Table.self_chips);
        Assert.Equal([], Complaints);
        // With either of the two anybody could take the player's place.
        Assert.Contains("RECONNECT_ACK", Log);
        Assert.DoesNotContain(session!, Log);
        Assert.DoesNotContain(Player.self.session!, Log);
    }

    [Fact]
    public void The_session_takes_over_from_a_line_that_still_looks_alive_and_works_once()
    {
        // Built once from the first session, and used again at the end to show that the same words
        // no longer work.
        var comeBack = $"@auth|CA_MSG_RECONNECT|{Player.self.id}|{Player.self.session}|android|test";
        using Intruder guesser = new(House), player = new(House), thief = new(House);
        // Only the first eight characters are wrong, so a near miss is refused too.
        Assert.Contains("RECONNECT_REJ|SESSION", guesser.ShakeHands().Ask(comeBack.Replace(Player.self.session![..8], "00000000")));
        visitor.Until(() => true);

        Assert.Contains("RECONNECT_ACK", player.ShakeHands().Ask(comeBack));

        // The old line just closes. A second login, in contrast, tells the first with
        // SESSION_TAKE_OVER_BY.
        visitor.UntilClosed();
        Assert.DoesNotContain("SESSION_TAKE_OVER_BY", visitor.Commands);
        // Once the player goes on with the new session.
        player.Ask("@player|CA_MSG_GET_BALANCE");
        Assert.Contains("RECONNECT_REJ|SESSION", thief.ShakeHands().Ask(comeBack));
    }

    [Theory]
    [InlineData("watching")]
    [InlineData("seated")]
    [InlineData("waiting")]
    [InlineData("playing")]
    [InlineData("not on turn")]
    [InlineData("folded")]
    [InlineData("sat out")]
    public void Whoever_leaves_takes_the_chips_along(string from)
    {
        Join(Table1);
        // "seated" has a chair but no chips, and "waiting" has chips but doesn't wait for a turn;
        // the later cases go on from there.
        if (from == "seated") visitor.Api.callM(MethodName.ChooseChair, [-1], Table1);
        else if (from != "watching") Sit(500);
        if (from is "playing" or "folded") visitor.Until(() => Panel.state == ControlPanelState.ST_ACTION);
        if (from == "not on turn") visitor.Until(() => Panel.state == ControlPanelState.ST_PRE_ACTION);
        if (from == "folded") visitor.Api.callM(MethodName.Fold, null, Table1);
        if (from == "sat out")
        {
            visitor.Api.callM(MethodName.SitOut, null, Table1);
            visitor.Until(() => Table.self?.state == PlayerState.SAT_OUT);
        }
        visitor.Until(() => true);
        // Counted right before leaving. Chips already bet are in neither number, so they stay in
        // the pot.
        var chips = Player.self.balance + Table.self_chips;

        GameManager.quitGame(visitor.Api, Table);
        visitor.Until(() => GameManager.open_games.Count == 0);

        // Nobody had to wait until the time for a turn that nobody takes was over.
        Assert.DoesNotContain("TIMEOUT_POOL", visitor.Commands);
        Assert.Equal(chips, Player.self.balance);
        Assert.Equal(0, Player.self.game_balance);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void A_bet_out_of_turn_changes_nothing()
    {
        Join(Table1);
        Sit(500);
        // Calls on the player's own turns to keep the hand moving, and ends when somebody else is
        // to act; a negative acting_idx means nobody is.
        visitor.Until(() =>
        {
            if (Panel.state == ControlPanelState.ST_ACTION) Panel.action_buttons[1].click(visitor.Api);
            return Table.acting_idx >= 0 && Table.acting_idx != Table.self_chair && Table.is_bid_round;
        });
        visitor.Api.callM(MethodName.Bet, [10], Table1);
        Assert.Equal("TURN", visitor.Until("BET_REJ").Field(2));
        visitor.Until(() => Panel.state == ControlPanelState.ST_ACTION);
        // One more than the call is no valid raise, so the house refuses it and asks the same
        // chair again.
        visitor.Api.callM(MethodName.Bet, [Panel.to_call + 1], Table1);
        // A refused bet leaves the player with the question, not without buttons.
        var again = visitor.Until("ACTING_PLAYER");
        Assert.Equal($"{Table.self_chair}", again.Field(2));
    }

    [Fact]
    public void The_operator_can_refuse_put_out_and_close()
    {
        Join(Table1);
        // The words after the command come back as the fields of the refusal.
        House.Do("reject CHOOSE_CHAIR BANNED PERMA");
        visitor.Api.callM(MethodName.ChooseChair, [0], Table1);
        Assert.Equal(["BANNED", "PERMA"], visitor.Until("CHOOSE_CHAIR_REJ").Fields.Skip(2));
        House.Do("balance 1234.5");
        visitor.Until(() => Player.self.balance == 1234.5);
        House.Do("levelup");
        visitor.Until("GAME_LEVEL_UP");
        House.Do("send @T|CA_MSG_CHAT_ACK|x|Somebody|A word");
        Assert.Equal(Table1, visitor.Until("CHAT_ACK").manager);
        House.Do("""send {"__mod":"@T","__cmd":"CA_MSG_POTS","pots":[]}""");
        Assert.Equal(Table1, visitor.Until("POTS").manager);
        // Each mistake must get a reply that starts with its own command word: "next cards 2e 2e",
        // which names one card twice, gets one starting with "next ".
        foreach (var mistake in new[] { "next", "next cards 2e 2e", "vip 99999999999", "balance -1", "jackpot none" })
            Assert.StartsWith(mistake.Split(' ')[0] + " ", House.Do(mistake));
        foreach (var bonus in new[] { "first", "info", "loop" }) House.Do("bonus " + bonus);
        visitor.Until("REACTIVATION_BONUS_LOOP");
        Assert.Equal([], Complaints);
        // Comes last, as it ends the connection.
        House.Do("disconnect INACTIVITY_TIMEOUT");
        Assert.Equal("INACTIVITY_TIMEOUT", visitor.Answer("DISCONNECT").Field(2));
    }

    [Fact]
    public void A_closing_house_says_so_ends_the_hand_and_hangs_up()
    {
        Join(Table1);
        Sit(500);
        visitor.Until(() => Panel.state == ControlPanelState.ST_ACTION);
        House.Do("shutdown 200");
        Assert.Equal("200", visitor.Until("SERVER_SHUTDOWN").Field(2));
        // The hand is already running with two cards dealt, so PlayHand takes it up instead of
        // waiting for another.
        PlayHand(() => { });
        Pass(200);
        visitor.UntilClosed();
        // One START_ROUND in all: the closing house let the hand end but dealt no new one.
        Assert.Equal(1, visitor.Commands.Count(command => command == "START_ROUND"));
    }

    [Fact]
    public void A_garbled_packet_ends_the_connection()
    {
        House.Do("garble");
        visitor.UntilClosed();
    }

    [Fact]
    public void Whoever_wants_any_seat_gets_one_with_chips_that_suit_the_balance()
    {
        visitor.Api.callM(MethodName.ChooseGameRandomBuyIn, null, Lobby);
        visitor.Until(() => GameManager.open_games.Count == 1 && Table.self?.cards.Count == 2);
        // The bet is added because a blind may be paid already; the sum is what the house brought
        // to the table.
        Assert.InRange(Table.self_chips + Table.self!.bet, 500, 1_000);
        Assert.DoesNotContain("BUY_IN_RANGE", visitor.Commands);
        Assert.Equal([], Complaints);
    }

    [Fact]
    public void Logging_out_leaves_the_table_and_ends_with_a_hang_up()
    {
        Join(Table1);
        Sit(500);
        visitor.Api.callM(MethodName.Logout);
        visitor.Answer("LOGOUT_ACK");
        visitor.UntilClosed();

        using var again = new Visitor(House, Clock);
        again.LogIn();
        again.Until(() => again.Commands.Contains("LIST_ACTIVE_GAMES_ACK"));
        Assert.Empty(GameManager.open_games);
        // The full 100,000 again, so the 500 taken to the table have come back.
        Assert.Equal(100_000, Player.self.balance);
    }

    [Fact]
    public void A_second_login_takes_the_place_of_the_first()
    {
        Join(Table1);
        Sit(500);
        using var other = new Visitor(House, Clock);
        other.LogIn();
        // The first visitor is told the address from which the second logged in.
        Assert.Equal("127.0.0.1", visitor.Answer("SESSION_TAKE_OVER_BY").Field(2));
        // The tables move over with the player.
        other.Until(() => other.Commands.Contains("LIST_ACTIVE_GAMES_ACK"));
        Assert.Equal(Table1, Assert.Single(GameManager.open_games).iname);
    }

    [Fact]
    public void A_seat_loses_the_VIP_badge_when_the_days_are_over()
    {
        Join(Table1);
        Sit(500);
        // A thousandth of a day is 86.4 seconds, long enough to see the badge before it goes.
        House.Do("vip 0.001");
        visitor.Until(() => true);
        Assert.True(Table.self!.subscribed);

        visitor.Until(() => !Table.self.subscribed);
    }

    [Fact]
    public void Bots_answer_a_greeting()
    {
        Join(Table1);
        visitor.Api.callM(MethodName.Chat, ["Szia!"], Table1);
        // The player's own words come back first, under the name in field 3; the next CHAT_ACK is
        // the bot's, with its text in field 4.
        Assert.Equal("player", visitor.Until("CHAT_ACK").Field(3));
        Assert.Contains(visitor.Until("CHAT_ACK").Field(4), SmallTalk.Greetings("szia"));
    }

    private void Join(string table)
    {
        visitor.Api.callM(MethodName.ChooseGame, [table], Lobby);
        // The count is tested first, since there is no table to look at before the game is open.
        visitor.Until(() => GameManager.open_games.Count == 1 && Table.game_state_received);
    }

    private void Sit(int chips)
    {
        // The -1 names no particular chair. The house must offer a buy-in before chips can be
        // brought, and the last wait needs exactly that many, before any are bet.
        visitor.Api.callM(MethodName.ChooseChair, [-1], Table1);
        visitor.Until(() => Table.buyin_received);
        visitor.Api.callM(MethodName.BuyIn, [chips], Table1);
        visitor.Until(() => Table.self_chips == chips);
    }

    // Rags against two aces and two kings, whose bets go on into a side pot when the
    // person has no more chips.
    private void LoseEverything()
    {
        House.Do("next cards 02 13 2c 1b 34 09 17 0e 1e 2d 3d 0d 1d 2e 3e");
        // The highest number seen during the hand, because the pots may be gone by its end.
        var pots = 0;
        // Ends at REBUY as well as at IDLE, since the player may be asked for new chips before the
        // table rests.
        PlayHand(() =>
        {
            pots = Math.Max(pots, Table.pots.Count);
            if (Panel.state != ControlPanelState.ST_ACTION) return;
            // Sets the raise to all the player's chips; button 2 then bets that amount.
            Table.updateControlPanelRaiseValue(Table.self_chips);
            Panel.action_buttons[2].click(visitor.Api);
        }, until: () => Table.state is TableState.IDLE or TableState.REBUY);
        Assert.True(pots > 1);
    }

    private void Rebuy(int chips)
    {
        visitor.Until(() => Panel.in_rebuy_state);
        visitor.Api.callM(MethodName.ReBuy, [chips], Table1);
    }

    // Loses the connection on the own turn and comes back to it.
    private void ComeBack()
    {
        // Read before the drop, because the reconnect changes the session.
        var (id, session) = (Player.self.id, Player.self.session);
        House.Do("drop");
        visitor.Connect();
        visitor.Api.callM(MethodName.Reconnect, [id, session, "android", "test"]);
        visitor.Answer("RECONNECT_ACK");
        // The first of the two came with the login and the second with this reconnect, so the
        // count fits only one ComeBack for each visitor.
        visitor.Until(() => visitor.Commands.Count(command => command == "LIST_ACTIVE_GAMES_ACK") == 2);
        Assert.Equal(Table1, Assert.Single(GameManager.open_games).iname);
        visitor.Api.callM(MethodName.AttachView, null, Table1);
        // Waits for the player's own turn, so the connection must have been lost on it.
        visitor.Until(() => Panel.state == ControlPanelState.ST_ACTION);
    }

    // Plays from the next deal to its end, calling whatever is asked.
    private void PlayHand(Action each, Func<bool>? until = null)
    {
        until ??= () => Table.state == TableState.IDLE;
        // Without this wait the idle table left by the last hand would end the new one at once. A
        // hand under way is joined as it stands.
        visitor.Until(() => Table.self?.cards.Count == 2 && !until());
        visitor.Until(() =>
        {
            // Goes before the click, so a test can act in its own way; call is pressed only if the
            // turn is still open after that.
            each();
            if (Panel.state == ControlPanelState.ST_ACTION) Panel.action_buttons[1].click(visitor.Api);
            return until();
        });
    }
}
