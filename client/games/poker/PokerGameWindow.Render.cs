using client.games.poker.actions;
using client.games.poker.seats;
using core.models.players;
using core.models.poker;

namespace client.games.poker;

// Draws the table as its model is now.
public sealed partial class PokerGameWindow
{
    private Routine? renderStateThread;

    public void RenderState() => RenderState(true);

    /// <summary>Draws everything: at once, or one frame later together with the cards that should lie on the table.</summary>
    public void RenderState(bool delayAndCreateMissing)
    {
        Stop(renderStateThread);
        renderStateThread = null;
        if (delayAndCreateMissing) renderStateThread = Run(RenderStateDelayed(true));
        else RenderStateInternal(false);
    }

    /// <summary>Drops every motion and draws all anew, as after a long pause.</summary>
    public void ReRenderState()
    {
        StopAll();
        renderStateThread = null;
        DropTempObjects();
        CardHandler.HideAllCards();
        cardAnimations.Clear();
        RenderStateInternal(true);
        CardHandler.InitializeWindow(game, this);
    }

    /// <summary>Draws the table and its board anew, a frame from now.</summary>
    public Steps ReRenderStateDelayed()
    {
        yield return Wait.Frame;
        RenderState();
        CardHandler.InitializeWindow(game, this);
    }

    public void UpdateTableCards() => ShowBestHand();

    public void UpdateFoldedHand() => ControlPanel.UpdateFoldedState();

    public void UpdatePlayers()
    {
        for (var chair = 0; chair < game.chairs; chair++) UpdatePlayer(chair, false);
    }

    /// <summary>Draws one seat, and plays the sound of its last action when asked.</summary>
    public void UpdatePlayer(int chair, bool playSounds)
    {
        if (chair < 0) return;
        var seat = GetPlayerObject(chair);
        if (chair < game.chairs && game.isChairTaken(chair))
        {
            var player = game.getPlayerByChair(chair);
            ShowPlayer(seat, player);
            ShowAction(seat, player, playSounds);
            seat.state = player.state == PlayerState.SAT_OUT ? PokerPlayerState.SITOUT : PokerPlayerState.SEATED;
            return;
        }
        var isOffered = chair < game.chairs && !game.is_tournament && !game.self_sitting_here;
        seat.state = isOffered ? PokerPlayerState.EMPTY : PokerPlayerState.NONE;
        // Whoever left took nothing along that the next one could be seen with.
        seat.actionState = PokerActionState.NONE;
        seat.StopTimer();
        DropCards(seat);
    }

    public void UpdatePots()
    {
        Pot.Active = game.pot_sum != 0 && !IsPaidOut;
        if (Pot.Active) PotText.Text = Short(game.pot_sum);
    }

    public void ShowBestHand()
    {
        var known = game.state != TableState.WINNINGS && game.cards.Count > 0 && game.self_hand_rank != ""
            && Player5Me.PlayerObject is { folded: false, cards.Count: > 0 };
        BestHand.Active = known;
        if (known) BestHandText.Text = Localized.Get("game", game.self_hand_rank);
    }

    public void HideBestHand() => BestHand.Active = false;

    private void NameWinningHand()
    {
        WinningHand.Active = game.winning_hand is { Length: > 0 };
        if (WinningHand.Active) WinningHandText.Text = Localized.Get("game", game.winning_hand);
    }

    /// <summary>The seat that shows a chair.</summary>
    public PokerPlayerComponent GetPlayerObject(int chair) => Players[ApplyPlayerOffset(chair)];

    /// <summary>The place in <see cref="Players"/> at which a chair is shown.</summary>
    public int ApplyPlayerOffset(int chair) => (chair + playerChairOffset + SeatCount) % SeatCount;

    /// <summary>The seat that shows a player.</summary>
    public PokerPlayerComponent? GetPlayerObject(string id) => Array.Find(Players, seat =>
        seat.PlayerObject != null && seat.state is PokerPlayerState.SEATED or PokerPlayerState.SITOUT && seat.id == id);

    public void UpdatePlayerChairOffset()
    {
        playerChairOffset = game.self_sitting_here ? SeatCount + TablePlaces.Own - game.self_chair : 0;
        SpreadSeats();
    }

    /// <summary>Chooses what the action area offers. Without a message nothing is opened, only drawn.</summary>
    public void OnControlPanelStateChange(Message? message)
    {
        var panel = game.controlpanel;
        if (!game.self_sitting_here)
        {
            ControlPanel.state = ControlPanelUIState.NONE;
            return;
        }
        if (panel.in_rebuy_state && !panel.in_im_back_state && message != null && game.self_playerstate == PlayerState.PLAYING) OnRebuy();
        else if (panel.in_im_back_state) ControlPanel.state = ControlPanelUIState.IMBACK;
        else if (panel.state != ControlPanelState.ST_BUYIN) ControlPanel.state = Offered(panel.state);
        else if (message != null) OnBuyInRange(message);
        // The question for chips may have taken the table's place.
        if (IsLive) UpdatePlayer(game.self_chair, false);
    }

    /// <summary>Stops the bars of time; those for buying in and showing only when forced, those of players who sit out never.</summary>
    public void StopTimers(bool force)
    {
        foreach (var player in game.players)
        {
            var kept = player.timer_state == PlayerTimerType.SITOUT
                || (!force && player.timer_state is PlayerTimerType.BUYIN or PlayerTimerType.SHOW);
            if (!kept && player.chair >= 0) GetPlayerObject(player.chair).StopTimer();
        }
    }

    /// <summary>Shows how the tournament stands. Between its hands no card stays on the table.</summary>
    public void TournamentOverlays()
    {
        Tournament.ShowStage();
        if (!game.is_tournament) return;
        Log.Plain("Tournament overlay: " + game.tour_state);
        if (game.tour_state != TournamentState.PLAYING)
        {
            foreach (var seat in Players) DropCards(seat);
            CardHandler.HideAllCards();
            DropTempObjects();
            WinningHand.Active = false;
            HideBestHand();
            UpdatePlayers();
        }
        PutDealerButton();
    }

    private Steps RenderStateDelayed(bool createMissing)
    {
        yield return Wait.Frame;
        renderStateThread = null;
        RenderStateInternal(createMissing);
    }

    private void RenderStateInternal(bool createMissing)
    {
        TableLabel.Text = game.is_tournament ? game.name ?? "" : $"{game.name}, {Short(game.sblind)}/{Short(game.bblind)}";
        RoundLabel.Text = game.round_id is null or "" or "NULL"
            ? ""
            : Localized.Get("game", "CURRENT_ROUND", new LParams { ["round"] = game.round_id });
        ShowOwnSeat(game.self_sitting_here);
        for (var chair = 0; chair < SeatCount; chair++) UpdatePlayer(chair, false);
        OfferSeats();
        UpdatePots();
        ShowBestHand();
        OnControlPanelStateChange(null);
        foreach (var seat in AllSeats) seat.StopTimer();
        foreach (var player in game.players)
            if (player is { chair: >= 0, timer.running: true }) GetPlayerObject(player.chair).StartTimer(player, IsActing(player));
        if (createMissing) CreateMissingObjects();
        if (MultiTable.instance?.IsValidGame(game.iname!) == true) MultiTable.Instance.CaptureScreenshot(game.iname!);
        else Log.Plain("(Multitable not ready, skipping snapshot)");
    }

    private void OfferSeats()
    {
        SeatHint.Show(game is { game_state_received: true, is_tournament: false, self_sitting_here: false }
            && game.num_players < game.chairs && Player.self.balance >= game.buyin_min);
        ControlPanel.UpdateWaitingText();
    }

    // The seat in the middle below has two looks: the player's own, and that of anybody else.
    private void ShowOwnSeat(bool own)
    {
        Player5Me.Node.Active = MyPlayerPanel.Active = own;
        Player5Other.Node.Active = !own;
        Players[TablePlaces.Own] = own ? Player5Me : Player5Other;
        if (own) ControlPanel.UpdateFoldedState();
    }

    private void ShowPlayer(PokerPlayerComponent seat, Player player)
    {
        seat.PlayerObject = player;
        seat.id = player.id ?? "";
        seat.ShowName(player.name);
        seat.ChipsText.Text = player is { chips: 0, state: PlayerState.PLAYING } ? Localized.Get("game", "ALLIN") : Short(player.chips);
        After(0, () => seat.Highlight.Set("IsOn", IsActing(player)));
        if (player.folded && seat.CardObjects.Count > 0) Run(AnimFold(seat));

        if (player.muted)
        {
            seat.Avatar.SetMuted();
        }
        else
        {
            seat.Avatar.SetOnlineState(true, false);
            seat.Avatar.SetAvatarUrl(player.avatar_url);
        }
        seat.Avatar.SetBorder(player.color);
        seat.VipBadge.Active = player.subscribed;
        seat.StandGift();
    }

    private void ShowAction(PokerPlayerComponent seat, Player player, bool playSounds)
    {
        var shown = !IsPaidOut ? player.last_action : player.won > 0 ? LastPlayerActionType.WIN : LastPlayerActionType.NONE;
        if (IsResting) shown = LastPlayerActionType.NONE;
        // Once the bets lie in the pot, a table that is drawn anew must not mark them as bets of nothing.
        if (player.bet == 0
            && shown is LastPlayerActionType.CALL or LastPlayerActionType.BET or LastPlayerActionType.RAISE or LastPlayerActionType.ALLIN)
            shown = LastPlayerActionType.NONE;
        var (badge, text, sound) = shown switch
        {
            LastPlayerActionType.CHECK => (PokerActionState.CHECK, Localized.Get("game", "ACTION_CHECK"), CheckSound),
            LastPlayerActionType.CALL => (PokerActionState.CHECK, Short(player.bet), RaiseSound),
            LastPlayerActionType.BET or LastPlayerActionType.RAISE or LastPlayerActionType.ALLIN =>
                (PokerActionState.RAISE, Short(player.bet), RaiseSound),
            LastPlayerActionType.REBUY => (PokerActionState.FOLD, Localized.Get("game", "ACTION_REBUY"), null),
            LastPlayerActionType.FOLD => (PokerActionState.FOLD, Localized.Get("game", "ACTION_FOLD"), null),
            LastPlayerActionType.WIN => (PokerActionState.WIN, Short(player.won), null),
            _ => (PokerActionState.NONE, Short(player.bet), null),
        };
        seat.ActionText.Text = text;
        seat.actionState = badge;
        if (playSounds) Audio.PlayOnce(sound);
    }

    private static ControlPanelUIState Offered(ControlPanelState state) => state switch
    {
        ControlPanelState.ST_EMPTY => ControlPanelUIState.EMPTY,
        ControlPanelState.ST_ACTION when game.acting_idx == game.self_chair => ControlPanelUIState.ACTION,
        ControlPanelState.ST_PRE_ACTION => ControlPanelUIState.PRE_ACTION,
        ControlPanelState.ST_MISSED_BLIND_Q or ControlPanelState.ST_BLIND_Q => ControlPanelUIState.BLIND_Q,
        ControlPanelState.ST_CANCEL_WAIT_BLIND => ControlPanelUIState.CANCEL_WAIT_BLIND,
        ControlPanelState.ST_FOLDED => ControlPanelUIState.FOLDED,
        ControlPanelState.ST_SHOW_Q => ControlPanelUIState.SHOW_Q,
        ControlPanelState.ST_SITOUT => ControlPanelUIState.SITOUT,
        ControlPanelState.ST_WAITING when !game.is_tournament => ControlPanelUIState.WAITING,
        _ => ControlPanelUIState.NONE,
    };

    // Warm-up, break, bubble or end: nothing of the last hand stays in sight.
    private static bool IsResting => game.is_tournament && game.tour_state is not (TournamentState.NONE or TournamentState.PLAYING);

    // The table keeps the pot and the last actions until the next hand begins. By then only the winners matter.
    private static bool IsPaidOut => game.players.Exists(player => player.won > 0);

    private static string Short(double amount) => ExtensionMethods.MoneyFormat(amount, true);
}
