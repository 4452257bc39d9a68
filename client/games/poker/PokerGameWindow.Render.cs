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
        StopMotions();
        CardHandler.HideAllCards();
        RenderStateInternal(true);
        CardHandler.InitializeWindow(game, this);
    }

    /// <summary>Draws the table and its board anew, a frame from now.</summary>
    [Given]
    public Steps ReRenderStateDelayed()
    {
        yield return Wait.Frame;
        RenderState();
        CardHandler.InitializeWindow(game, this);
    }

    [Given] public void UpdateTableCards() => ShowBestHand();

    public void UpdateFoldedHand() => ControlPanel.UpdateFoldedState();

    public void UpdatePlayers()
    {
        for (var chair = 0; chair < game.chairs; chair++) UpdatePlayer(chair, false);
    }

    /// <summary>Draws one seat, and plays the sound of its last action when asked.</summary>
    public void UpdatePlayer(int chair, bool playSounds)
    {
        if (chair < 0) return;
        var seat = Seats.Of(chair);
        if (chair >= game.chairs || !game.isChairTaken(chair))
        {
            var canSit = game is { game_state_received: true, is_tournament: false, self_sitting_here: false };
            seat.Clear(isOffered: canSit && chair < game.chairs);
            Hands.Drop(seat);
            return;
        }
        var player = game.getPlayerByChair(chair);
        seat.Show(player, game);
        if (player.folded && seat.CardObjects.Count > 0) Hands.Fold(seat);
        if (playSounds) Audio.PlayOnce(SoundOf(PokerPlayerComponent.ActionOf(player, game)));
    }

    public void UpdatePots()
    {
        Pot.Active = game.pot_sum != 0 && !game.IsPaidOut() && !game.IsResting();
        if (Pot.Active) PotText.Text = game.pot_sum.Short();
    }

    public void ShowBestHand()
    {
        var known = game.state != TableState.WINNINGS && !game.IsOver() && game.cards.Count > 0 && game.self_hand_rank != ""
            && Player5Me.PlayerObject is { folded: false, cards.Count: > 0 };
        Player5Me.BestHandText.Show(known);
        if (known) Player5Me.BestHandText.Text = Localized.Get("game", game.self_hand_rank);
    }

    public void HideBestHand() => Player5Me.BestHandText.Show(false);

    /// <summary>Names what the player holds or has folded, once the cards that make it are seen.</summary>
    public void NameOwnHand()
    {
        ShowBestHand();
        UpdateFoldedHand();
    }

    public void NameWinningHand()
    {
        WinningHand.Active = game.winning_hand is { Length: > 0 };
        if (WinningHand.Active) WinningHandText.Text = Localized.Get("game", game.winning_hand);
    }

    public void CreateMissingObjects()
    {
        Hands.Lay();
        if (game.self_sitting_here) ShowBestHand();
        DealerButton.Put(game);
    }

    /// <summary>Turns the table so that the player sits below.</summary>
    public void UpdatePlayerChairOffset()
    {
        Seats.Turn(game.self_sitting_here ? game.self_chair : null);
        SpreadSeats();
    }

    /// <summary>Chooses what the action area offers.</summary>
    public void OnControlPanelStateChange(Message? message)
    {
        var panel = game.controlpanel;
        if (!game.self_sitting_here)
        {
            ControlPanel.state = ControlPanelUIState.NONE;
            return;
        }
        ControlPanel.state = panel.in_im_back_state ? ControlPanelUIState.IMBACK : Offered(panel.state);
        UpdatePlayer(game.self_chair, false);
    }

    /// <summary>Shows how the tournament stands. Between its hands no card stays on the table.</summary>
    public void TournamentOverlays()
    {
        Tournament.ShowStage();
        if (!game.is_tournament) return;
        Log.Plain("Tournament overlay: " + game.tour_state);
        if (game.tour_state != TournamentState.PLAYING) PutHandAway();
        DealerButton.Put(game);
    }

    // Whoever comes in the middle of the pay-out doesn't see it played, and may find another hand after a lost connection.
    private void NameHandBeingPaid()
    {
        WinningHand.Active = false;
        if (game is { game_state_received: true, state: TableState.WINNINGS } && !game.IsResting()) NameWinningHand();
    }

    // The last hand has been seen, and no other follows for now.
    private void PutHandAway()
    {
        isResting = game.IsResting();
        if (isResting) ClearTable();
        UpdatePots();
        ShowBestHand();
        UpdatePlayers();
        DealerButton.Put(game);
    }

    // Nothing of a hand stays: no card, no chips, no name.
    private void ClearTable()
    {
        foreach (var seat in Seats.All) Hands.Drop(seat);
        CardHandler.HideAllCards();
        Flights.Clear();
        KickMark.Hide();
        WinningHand.Active = false;
    }

    // What is cut short is never reported to the server, which waits only so long.
    private void StopMotions()
    {
        StopAll();
        renderStateThread = null;
        EndHand();
        Flights.Halt();
        Flights.Clear();
        KickMark.Hide();
    }

    // The deal and the pay-out of this hand: what is left of them when the next one begins is dropped.
    private void EndHand()
    {
        Hands.StopAll();
        Showdown.StopAll();
        PotChips.StopAll();
    }

    private Steps RenderStateDelayed(bool createMissing)
    {
        yield return Wait.Frame;
        renderStateThread = null;
        RenderStateInternal(createMissing);
    }

    // The name gives way, the stakes never.
    private void ShowName()
    {
        StakesText.Text = game.is_tournament ? "" : $", {game.sblind.Short()}/{game.bblind.Short()}";
        TableLabel.AtMost(Screen.Units.X - NameLeft - NameRight - StakesText.Wish.X).Text = game.name ?? "";
    }

    private void RenderStateInternal(bool createMissing)
    {
        ShowName();
        RoundLabel.Text = game.round_id is null or "" or "NULL"
            ? ""
            : Localized.Get("game", "CURRENT_ROUND", new LParams { ["round"] = game.round_id });
        Seats.ShowOwn(game.self_sitting_here);
        MyPlayerPanel.Active = game.self_sitting_here;
        for (var chair = 0; chair < SeatCount; chair++) UpdatePlayer(chair, false);
        OfferSeats();
        UpdatePots();
        ShowBestHand();
        OnControlPanelStateChange(null);
        foreach (var seat in Seats.All) seat.StopTimer();
        foreach (var player in game.players)
            if (player is { chair: >= 0, timer.running: true }) Seats.Of(player.chair).StartTimer(player, game.IsActing(player));
        if (createMissing) CreateMissingObjects();
        if (MultiTable.instance?.IsValidGame(game.iname!) == true) MultiTable.Instance.CaptureScreenshot(game.iname!);
        else Log.Plain("(Multitable not ready, skipping snapshot)");
    }

    private void OfferSeats()
    {
        var canSit = game is { is_tournament: false, self_sitting_here: false }
            && game.num_players < game.chairs && Player.self.balance >= game.buyin_min;
        SeatHint.Show(game.is_known && canSit);
        ControlPanel.UpdateWaitingText();
    }

    private Sound? SoundOf(LastPlayerActionType action) =>
        action == LastPlayerActionType.CHECK ? CheckSound : PokerPlayerComponent.IsBet(action) ? RaiseSound : null;

    // Whoever is in the hand that begins waits for no other.
    private static bool IsDealtIn => game is { self_playerstate: PlayerState.PLAYING, state: not (null or TableState.REBUY or TableState.IDLE) };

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
        ControlPanelState.ST_WAITING when !game.is_tournament && !IsDealtIn => ControlPanelUIState.WAITING,
        _ => ControlPanelUIState.NONE,
    };
}
