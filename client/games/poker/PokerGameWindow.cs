using client.games.poker.actions;
using client.games.poker.seats;
using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using core.api;
using core.models.poker;
using core.state;
using core.tours;

namespace client.games.poker;

/// <summary>
/// The poker table. It keeps no state of its own: all it shows is read from the table's model, whose events it follows
/// while it is the current window. Set <see cref="game"/> first, then show the window.
/// </summary>
public sealed partial class PokerGameWindow : Window
{
    /// <summary>Seconds of a dealt card's flight, and between two dealt cards.</summary>
    public const float cardAnimDuration = 0.3f, waitBetweenCards = 0.15f;

    /// <summary>As many seats as the largest table has; the others stay away at smaller ones.</summary>
    public const int SeatCount = 10;

    private const float OptionsWidth = 226, ButtonsWidth = 536;

    // After a lost connection a tournament's table is closed and joined again, which takes a moment.
    private const float SecondsToRejoin = 3;

    private static TexasHoldem? bound;

    private float goneFor;
    private bool isResting;

    // The canvas that was drawn for, and how far that pulls the seats apart; 1 is 4:3.
    private Vector2 drawnFor;
    private float stretch = 1;

    // The model whose events are heard: the bound one may have been replaced meanwhile.
    private TexasHoldem? heard;

    /// <summary>The table that is shown.</summary>
    public static TexasHoldem game
    {
        get => bound!;
        set => PokerControlPanelComponent.game = bound = value;
    }

    /// <summary>Between the options at the left and the player's own buttons.</summary>
    public override NoticePlace NoticePlace =>
        new(Edge.Bottom, (OptionsWidth - ButtonsWidth) / 2, 18, Screen.Units.X - OptionsWidth - ButtonsWidth - NoticePlace.Margins);

    public override bool IsComplete => game.game_state_received && renderStateThread == null;

    public override bool HoldsNotices => !IsGone && (IsWatched(Showdown.IsPlaying) || IsUrgent);

    public override bool IsUrgent => ControlPanel.state is ControlPanelUIState.ACTION or ControlPanelUIState.BLIND_Q or ControlPanelUIState.SHOW_Q;

    private bool IsGone => goneFor >= SecondsToRejoin;

    public override void OnActivated()
    {
        base.OnActivated();
        if (bound == null) throw new InvalidOperationException("No game instance on poker view");
        Log.Plain("Showing poker window for game " + game.iname);
        GameManager.attachGameByIname(game.iname!);
        HideKickPanel();
        foreach (var seat in Seats.All) seat.state = PokerPlayerState.NONE;
        TurnSeats();
        OverlayPanel.Active = Canvas2.Active = true;
        MyPlayerPanel.Active = game.self_sitting_here;
        ApplyBackground();
        DealerButton.Put(game);
        if (InGameMenu.instance?.IsFor(game) != true) ShowMenu();
        RenderState(true);
        CardHandler.InitializeWindow(game, this);
        NameHandBeingPaid();
        if (game.game_state_received) ShowBestHand();
        TournamentOverlays();
        Hear(game);
    }

    /// <summary>May be called again for a window that is closed already.</summary>
    public override void OnDeactivated()
    {
        base.OnDeactivated();
        StopMotions();
        // The next table may be another one, whose players would throw these cards away.
        ClearTable();
        if (CallsAny) EndCallAny();
        Hear(null);
        OverlayPanel.Active = Canvas2.Active = GiftDetailPanel.Node.Active = false;
        HideMenu();
    }

    protected override void OnResized()
    {
        base.OnResized();
        if (heard == null || Rect.Size == drawnFor) return;
        ApplyBackground();
        ReRenderState();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (bound == null) return;
        if (CallsAny && !ControlPanel.IsChoiceInSight) EndCallAny();
        LeaveTableThatIsGone();
        if (isResting != game.IsResting()) PutHandAway();
        // The plate with a tournament's winners would cut their seats in two.
        Seats.Node.Active = !Tournament.End.Active;
        if (!game.self_sitting_here) return;
        foreach (var player in game.players)
            if (player is { gift: not null, chair: >= 0 } && Seats.Of(player.chair) is { GiftImage.Node.Active: false } seat)
                seat.StandGift();
    }

    // The next game in the same program begins without a table.
    protected override void OnDestroyed() => bound = null;

    // Whatever somebody else bets, the player must see it to call it. A fold, or a call of what was seen, can wait out of sight.
    private bool CallsAny =>
        heard?.controlpanel.pre_action_state is ControlPanelPreactionState.PRE_CALL_ANY or ControlPanelPreactionState.PRE_CHECK_CALL_ANY;

    private void EndCallAny() => heard!.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);

    // A table may be broken up, closed while the connection is lost, or given up. A tournament's details tell how it stands.
    private void LeaveTableThatIsGone()
    {
        goneFor = GameManager.open_games.Contains(game) ? 0 : goneFor + Clock.Delta;
        if (!IsGone || TourWinPanel.Instance.IsExpected) return;
        goneFor = 0;
        if (game.is_tournament) PokerTourInfoWindow.Show(game.tour_manager);
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
    }

    private void Hear(TexasHoldem? table)
    {
        subscriptions.Clear();
        heard = table;
        if (table != null)
            foreach (var (name, handler) in events) subscriptions.Add(table, name, handler);
        // Who starts the game in the middle of a tournament is at the table before its name is known.
        if (table is { is_tournament: true }) subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.ADD_MUL, OnTournamentsListed);
    }

    // Before the table's state has come nobody knows where the player sits. When the table turns, everything on it moves.
    private void TurnSeats()
    {
        var before = Seats.Offset;
        if (game.game_state_received) UpdatePlayerChairOffset();
        else Seats.Turn(null);
        if (Seats.Offset != before) RenderState(true);
    }

    private void SpreadSeats()
    {
        Seats.Spread(game, stretch);
        KickPanel.StandOn(Seats);
    }

    // A free seat was clicked: asks for the chair that it shows.
    private void ChooseChair(int place, Widget by)
    {
        var chair = Seats.ChairAt(place);
        if (game.isChairTaken(chair))
        {
            Log.Error("CHAIR ALREADY TAKEN");
            return;
        }
        SeatHint.Show(false);
        game.Ask(MethodName.ChooseChair, [chair], by);
    }
}
