/*
 * Follows the table's events and keeps the window in step with them. The constructor pairs event
 * names with handlers. A handler mostly takes just the chair or player from the message, reads the
 * rest from the shared game object, and has the seat, pots, cards or control panel drawn anew.
 * Seats are turned by an offset, so handlers that change it do so before they draw a chair.
 * Tournament events lead to TournamentOverlays, which may clear the cards from the table.
 */
using client.games.poker.motion;
using client.social.achievements;
using core.models;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.games.poker;

// What happens at the table, and how the window follows.
public sealed partial class PokerGameWindow
{
    private readonly Subscriptions subscriptions = new(), calls = new();
    /// <summary>
    /// Each name comes from nameof, so renaming a member of the callbacks also changes the name
    /// that is listened for.
    /// </summary>
    private readonly (string Name, Action<Message> Handler)[] events;

    /// <summary>
    /// The list is filled here because a field initializer can't refer to instance methods. A new
    /// handler needs its own line in it.
    /// </summary>
    public PokerGameWindow() => events =
    [
        (nameof(GameCoreCallbacks.BUYIN_RANGE), OnBuyInRange),
        (nameof(GameCoreCallbacks.GAME_STATE), OnGameState),
        (nameof(GameCoreCallbacks.NEW_ROUND), OnNewRound),
        (nameof(GameCoreCallbacks.UPDATE_CHIPS), OnUpdateChips),
        (nameof(GameCoreCallbacks.UPDATE_SUBSCRIPTIONS), OnUpdateSubscriptions),
        (nameof(GameCoreCallbacks.AVATAR_CHANGE), OnAvatarChange),
        (nameof(GameCoreCallbacks.PLAYER_NAME_CHANGE), OnPlayerNameChange),
        (nameof(GameCoreCallbacks.CHAIR_CHOSEN), OnChairChosen),
        (nameof(GameCoreCallbacks.CHAIR_LEFT), OnChairLeft),
        (nameof(GameCoreCallbacks.SAT_IN), OnSatIn),
        (nameof(GameCoreCallbacks.SAT_OUT), OnSatOut),
        (nameof(GameCoreCallbacks.COLOR_NOTE_CHANGE), OnColorNoteChange),
        (nameof(GameCoreCallbacks.UPDATE_SELF_CHIPS), OnUpdateSelfChips),
        (nameof(GameCoreCallbacks.REBUY), OnRebuy),
        (nameof(GameCoreCallbacks.SET_GIFT), OnSetGift),
        (nameof(GameCoreCallbacks.BUY_GIFT), OnBuyGift),
        (nameof(GameCoreCallbacks.DELETE_GIFT), OnDeleteGift),
        (nameof(TexasHoldemCallbacks.DEAL_FLOP), OnDealFlop),
        (nameof(TexasHoldemCallbacks.DEAL_TURN), OnDealTurn),
        (nameof(TexasHoldemCallbacks.DEAL_RIVER), OnDealRiver),
        (nameof(TexasHoldemCallbacks.POTS_CHANGE), OnPotsChange),
        (nameof(TexasHoldemCallbacks.MONEY_BACK), OnMoneyBack),
        (nameof(TexasHoldemCallbacks.ANTE), OnAnte),
        (nameof(TexasHoldemCallbacks.DEALER_CHANGE), OnDealerChange),
        (nameof(TexasHoldemCallbacks.FOLD), OnFold),
        (nameof(TexasHoldemCallbacks.SHOW_CARDS), OnShowCards),
        (nameof(TexasHoldemCallbacks.DEAL), OnDeal),
        (nameof(TexasHoldemCallbacks.PLAYER_ACTION), OnPlayerAction),
        (nameof(TexasHoldemCallbacks.NEW_BID_ROUND), OnNewBidRound),
        (nameof(TexasHoldemCallbacks.WINNINGS), OnWinnings),
        (nameof(TexasHoldemCallbacks.TIMER_START), OnTimerStart),
        (nameof(TexasHoldemCallbacks.TIMER_STOP), OnTimerStop),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_STATE_CHANGE), OnControlPanelStateChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_BET_STATE_CHANGE), OnControlPanelBetStateChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_RAISE_VALUE_CHANGE), OnControlPanelRaiseValueChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_PRE_STATE_CHANGE), OnControlPanelPreStateChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_SITOUT_NEXT_ROUND), OnControlPanelSitoutNextRoundChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_ACTION_PANEL_VALUE_CHANGE), OnControlPanelActionPanelValueChange),
        (nameof(TexasHoldemCallbacks.CONTROLPANEL_PRE_ACTION_PANEL_VALUE_CHANGE), OnControlPanelPreActionPanelValueChange),
        (nameof(GameCoreCallbacks.ADD_CHAT_LOG), OnChat),
        (nameof(TexasHoldemCallbacks.TOUR_STATE_CHANGE), OnTourState),
        (nameof(TexasHoldemCallbacks.TOUR_FELL_OUT), OnTourFellOut),
        (nameof(TexasHoldemCallbacks.TOUR_TIMER_START), OnTourTimerStart),
        (nameof(TexasHoldemCallbacks.TOUR_TIMER_STOP), OnTourTimerStop),
        (nameof(TexasHoldemCallbacks.PLAYER_KICKED), OnPlayerKicked),
    ];

    /// <summary>The house says how much the player may bring: the dialog asks how much it shall be.</summary>
    public void OnBuyInRange(Message? message) => BuyIns.Look();

    /// <summary>Somebody adds chips. For the player it opens the dialog, for the others their seat is drawn anew.</summary>
    public void OnRebuy(Message? message = null)
    {
        // A missing message means the player asked, and it is tested first because Chair can't
        // read null. The own chair counts only while the player sits at this table.
        if (message == null || (game.self_sitting_here && Chair(message) == game.self_chair)) ShowRebuyWindow();
        else UpdatePlayer(Chair(message), false);
    }

    /// <summary>The hand that took the last chips is seen first.</summary>
    public void ShowRebuyWindow() => BuyIns.Look();

    /// <summary>
    /// The seats are turned before anything is drawn, and only once the game's state has arrived.
    /// TournamentOverlays comes last: outside PLAYING it drops the cards that the steps before may
    /// have laid out.
    /// </summary>
    public void OnGameState(Message message)
    {
        Log.Plain("[onGameState] poker state: " + game.state);
        if (game.is_tournament) Log.Plain("[onGameState] tournament state: " + game.tour_state);
        if (game.game_state_received) UpdatePlayerChairOffset();
        ApplyBackgroundImage();
        RenderState(true);
        CardHandler.InitializeWindow(game, this);
        NameHandBeingPaid();
        TournamentOverlays();
    }

    /// <summary>
    /// Ends what is left of the last hand before the next one is seen. EarlyShow is set by
    /// OnShowCards and has to be cleared here, or a seat that showed its cards once would keep the
    /// mark in the next hand.
    /// </summary>
    public void OnNewRound(Message message)
    {
        EndHand();
        StopTimers(true);
        RenderState(false);
        foreach (var seat in Seats.All) seat.EarlyShow = false;
        ClearTable();
    }

    public void OnUpdateChips(Message message) => UpdatePlayers();

    public void OnUpdateSubscriptions(Message message) => UpdatePlayers();

    public void OnAvatarChange(Message message) => UpdatePlayerOf(message);

    public void OnPlayerNameChange(Message message) => UpdatePlayerOf(message);

    public void OnColorNoteChange(Message message) => UpdatePlayerOf(message);

    /// <summary>
    /// Only the player's own choice turns the table. That happens before the chair is drawn, so
    /// that it appears at its new place. The test for zero or more keeps a message without a chair,
    /// which reads as -1, from passing as the player's own.
    /// </summary>
    public void OnChairChosen(Message message)
    {
        var chair = Chair(message);
        if (chair >= 0 && chair == game.self_chair)
        {
            Log.Plain("Chosen chair: " + chair);
            TurnSeats();
        }
        UpdatePlayer(chair, false);
        OfferSeats();
    }

    /// <summary>
    /// The timer is stopped before the seats turn, while the chair still leads to the seat where it
    /// was running. Turning can move everybody, so all chairs are drawn anew and not just the one
    /// that was left. The control panel's handler is called without a message here and must go on
    /// accepting null.
    /// </summary>
    public void OnChairLeft(Message message)
    {
        Seats.Of(Chair(message)).StopTimer();
        TurnSeats();
        OnControlPanelStateChange(null);
        for (var chair = 0; chair < SeatCount; chair++) UpdatePlayer(chair, false);
        MyPlayerPanel.Active = game.self_sitting_here;
        OfferSeats();
    }

    /// <summary>
    /// Also serves OnSatOut: the message only names the chair, and whether its player is in or out
    /// is read from the game while drawing.
    /// </summary>
    public void OnSatIn(Message message)
    {
        UpdatePlayer(Chair(message), false);
        ControlPanel.UpdateWaitingText();
    }

    public void OnSatOut(Message message) => OnSatIn(message);

    /// <summary>
    /// Somebody who only watches has no chair to draw, but the control panel is brought up to date
    /// either way.
    /// </summary>
    public void OnUpdateSelfChips(Message message)
    {
        if (game.self_sitting_here) UpdatePlayer(game.self_chair, false);
        ControlPanel.UpdateFoldedState();
        ControlPanel.UpdateButtons();
    }

    public void OnSetGift(Message message) => UpdatePlayer(Chair(message), false);

    public void OnDeleteGift(Message message) => UpdatePlayer(Chair(message), false);

    /// <summary>
    /// The flight runs by itself as steps. The bell rings only for a gift from somebody else: with
    /// the player on chair 5, one from 2 to 5 rings, while one from 5 to 5 stays silent.
    /// </summary>
    public void OnBuyGift(Message message)
    {
        var gift = (Gift)Data(message)["gift"]!;
        Run(FlyingGift.Fly(this, gift));
        if (gift.to_chair == game.self_chair && gift.from_chair != gift.to_chair) NotificationManager.Instance.Ring();
    }

    /// <summary>
    /// NameOwnHand is handed over for CardHandler to call, not called here. The turn and the river
    /// do the same.
    /// </summary>
    public void OnDealFlop(Message message) => CardHandler.DealFlop(NameOwnHand);

    public void OnDealTurn(Message message) => CardHandler.DealTurn(NameOwnHand);

    public void OnDealRiver(Message message) => CardHandler.DealRiver(NameOwnHand);

    /// <summary>
    /// Gathers the chips without isRoundOver, which OnNewBidRound sets when a betting round closes.
    /// </summary>
    public void OnPotsChange(Message message)
    {
        PotChips.Gather(game);
        UpdatePots();
    }

    /// <summary>What nobody has called goes back to the player.</summary>
    public void OnMoneyBack(Message message) => UpdatePlayer(Chair(message), false);

    public void OnAnte(Message message)
    {
        UpdatePlayers();
        UpdatePots();
    }

    public void OnDealerChange(Message message)
    {
        UpdatePlayers();
        // Somebody may take time over a missed blind before the cards are dealt.
        if (DealerButton.Node.Active) Run(DealerButton.Pass(game));
        else DealerButton.Put(game);
    }

    /// <summary>
    /// The seat is looked up once and used throughout. Its timer is stopped here as well, so that
    /// folding doesn't depend on a TIMER_STOP event.
    /// </summary>
    public void OnFold(Message message)
    {
        var chair = Chair(message);
        var seat = Seats.Of(chair);
        Audio.PlayOnce(FoldSound);
        Hands.Fold(seat);
        UpdatePlayer(chair, false);
        seat.StopTimer();
    }

    /// <summary>
    /// The chair is drawn anew whatever the status. Only "Y", in either case, turns the cards up; a
    /// missing or different status ends here. EarlyShow stays set until OnNewRound clears it.
    /// </summary>
    public void OnShowCards(Message message)
    {
        var chair = Chair(message);
        UpdatePlayer(chair, false);
        if (!string.Equals(Data(message).Text("status"), "Y", StringComparison.OrdinalIgnoreCase)) return;
        var seat = Seats.Of(chair);
        seat.EarlyShow = true;
        Hands.Show(seat);
    }

    public void OnDeal(Message message)
    {
        Hands.Deal();
        ControlPanel.UpdateFoldedState();
    }

    public void OnPlayerAction(Message message)
    {
        // True for ACTIVATE on any chair, not only the player's. The seat is then drawn without
        // sounds; every other action type, or none at all, plays them.
        var isOwnTurn = Data(message)["action_type"] is PlayerActionType.ACTIVATE;
        UpdatePlayer(Chair(message), playSounds: !isOwnTurn);
    }

    /// <summary>
    /// The bets are gathered before the seats are drawn anew, and no timer runs on into the next
    /// betting round.
    /// </summary>
    public void OnNewBidRound(Message message)
    {
        PotChips.Gather(game, isRoundOver: true);
        UpdatePlayers();
        StopTimers(true);
    }

    public void OnWinnings(Message message)
    {
        // Sitting here is tested first, because self is read without a null check right after it.
        // Achievements need winnings above zero, while the showdown below plays for everybody,
        // watchers included.
        if (game.self_sitting_here && game.self!.won > 0)
        {
            GoogleAchievements.AddAchievement(game.is_omaha ? GoogleAchievements.Achievement.OMAHA1 : GoogleAchievements.Achievement.HOLDEM1);
            if (game.winning_hand == "ROYAL_FLUSH") GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.ROYAL_FLUSH);
        }
        Showdown.Play(game);
        InGameMenu.instance?.UpdateLock();
    }

    /// <summary>The bell rings for any table that asks the player something, in front or not. The host's panel makes way for the answer.</summary>
    public void OnActionNeeded(Message message)
    {
        // What was chosen ahead is answered already.
        if (GameManager.getGameCoreByIname(Data(message).Text("iname")) is TexasHoldem { controlpanel.answered_at: null }) Bell.PlayOnce(MyTurnSound);
        // Tested apart from the bell: the message may be about another table, while the panel
        // belongs to this window. Closing it also brings the menu back.
        if (KickPanel.IsLive && IsUrgent) HideKickPanel();
    }

    /// <summary>
    /// All timers are stopped first, so that two seats never count down together when a stop event
    /// was missed. The offset is renewed before the seat is looked up. A free chair starts nothing,
    /// though the other timers have been stopped by then.
    /// </summary>
    public void OnTimerStart(Message message)
    {
        StopTimers(true);
        UpdatePlayerChairOffset();
        var chair = Chair(message);
        if (!game.isChairTaken(chair)) return;
        var player = game.getPlayerByChair(chair);
        Seats.Of(chair).StartTimer(player, game.IsActing(player));
    }

    /// <summary>
    /// A chair that has been vacated is passed over; OnChairLeft has stopped its timer.
    /// </summary>
    public void OnTimerStop(Message message)
    {
        var chair = Chair(message);
        if (game.isChairTaken(chair)) Seats.Of(chair).StopTimer();
    }

    public void OnControlPanelBetStateChange(Message message) => ControlPanel.UpdateButtons();

    public void OnControlPanelRaiseValueChange(Message message) => ControlPanel.UpdateButtons();

    public void OnControlPanelPreStateChange(Message message) => ControlPanel.UpdateButtons();

    public void OnControlPanelSitoutNextRoundChange(Message message) => ControlPanel.UpdateButtons();

    public void OnControlPanelPreActionPanelValueChange(Message message) => ControlPanel.UpdateButtons();

    /// <summary>
    /// The raise panel gets its new limits before the buttons are updated, so that they don't
    /// follow the old range.
    /// </summary>
    public void OnControlPanelActionPanelValueChange(Message message)
    {
        var panel = game.controlpanel;
        ControlPanel.RaiseChipsPanel.Limit(panel.raise_min, panel.raise_max, game.bblind);
        ControlPanel.UpdateButtons();
    }

    public void OnChat(Message message)
    {
        var line = TableChatHandler.Read(message.data);
        var text = line.text;
        // Drops the writer's name, since the bubble already stands at the seat: with who "Ann",
        // "Ann: hi" loses 3 + 2 characters and becomes "hi". Text without that beginning stays
        // whole.
        if (text.StartsWith(line.who + ": ", StringComparison.Ordinal)) text = text[(line.who.Length + 2)..];
        // A writer without a seat gets no bubble.
        Seats.Of(line.who_id)?.ShowChat(text);
    }

    /// <summary>
    /// The payload is read as a KickMessage, not through Data and Chair. The mark takes its place
    /// from the avatar's position in the world, which holds however the seats are turned.
    /// </summary>
    public void OnPlayerKicked(Message message)
    {
        var kicked = QuorraObj.From<KickMessage>(message.data);
        Log.Plain($"Kicked {kicked.kicked_name} {kicked.chair}");
        UpdatePlayer(kicked.chair, false);
        KickMark.Play(Seats.Of(kicked.chair).Avatar.Node.WorldPosition);
    }

    /// <summary>The player has finished the tournament. The result panel tells the place, over any window.</summary>
    public void OnTourFellOut(Message message)
    {
        TournamentOverlays();
        HideMenu();
        ShowMenu();
    }

    public void OnTournamentsListed(Message message) => ShowName();

    public void OnTourState(Message message) => TournamentOverlays();

    public void OnTourTimerStart(Message message) => TournamentOverlays();

    public void OnTourTimerStop(Message message) => TournamentOverlays();

    /// <summary>
    /// The cast throws when the payload isn't a Record; the exclamation mark only quiets the
    /// compiler. Handlers with a payload of another kind must read message.data themselves.
    /// </summary>
    private static Record Data(Message message) => (Record)message.data!;

    /// <summary>
    /// Gives -1 when the message names no chair, so callers that compare or look up chairs have to
    /// reckon with it.
    /// </summary>
    private static int Chair(Message message) => Data(message).Integer("chair", -1);

    /// <summary>
    /// For messages that carry a whole player under "player": the chair is taken from that object,
    /// not from a "chair" entry.
    /// </summary>
    private void UpdatePlayerOf(Message message) => UpdatePlayer(((Player)Data(message)["player"]!).chair, false);
}
