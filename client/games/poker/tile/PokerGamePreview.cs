using core.api;
using core.models;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.games.poker.tile;

/// <summary>
/// The tile of a poker table. While the overview of all games is shown, the tile answers the table in place of its window:
/// it shows each deal at once, and says so.
/// </summary>
public sealed class PokerGamePreview : MultiTableEntry
{
    private readonly PokerMultitableHelper helper;
    private readonly Subscriptions subscriptions = new();

    public PokerGamePreview(TexasHoldem game, Node display) : base(game, display)
    {
        helper = display.Get<PokerMultitableHelper>()!;
        SetTitle(game.name ?? "");
    }

    /// <summary>In a tournament the seat plays on, whoever looks.</summary>
    public override string? Warning => Table switch
    {
        { self_sitting_here: false } or { tour_state: TournamentState.END } => null,
        { is_tournament: true } => "LEAVE_TOURNAMENT",
        { self: { state: PlayerState.PLAYING, folded: false, cards.Count: > 0, bet: var bet }, state: > TableState.IDLE and < TableState.WINNINGS }
            when bet > 0 || Table.pots.Count > 0 => IsDecidedByCards ? "LEAVE_SHOWDOWN" : "LEAVE_HAND",
        _ => null,
    };

    private TexasHoldem Table => (TexasHoldem)Game;

    private string? Awaited => Table.is_asleep ? "BTN_IM_BACK" : BuyIns.IsWantedBy(Table) ? "BTN_REBUY" : null;

    // Whoever is all in, or has only the showdown to come, stays in the hand without doing anything.
    private bool IsDecidedByCards => Table.self_chips == 0 || Table.early_showdown_in_progress || Table.state >= TableState.SINGLE_SHOWDOWN;

    public override void SetTitle(string title) => helper.Title.AtMost(320).Text = title;

    public override void OnActivated()
    {
        Log.Plain("Showing game " + Game.iname);
        SetTitle(Table.name ?? "");
        OnGameState(null);
        if (MultiTable.Instance.Poker.Shown() is { } last) helper.WasActiveObject.Active = last.iname == Game.iname;
        subscriptions.Add(Game, GameCoreCallbacks.GAME_STATE, OnGameState);
        subscriptions.Add(Game, GameCoreCallbacks.REBUY, OnRebuy);
        subscriptions.Add(Game, GameCoreCallbacks.NEW_ROUND, OnNewRound);
        subscriptions.Add(Game, TexasHoldemCallbacks.WINNINGS, OnWinnings);
        subscriptions.Add(Game, TexasHoldemCallbacks.DEAL, OnDeal);
        subscriptions.Add(Game, TexasHoldemCallbacks.DEAL_FLOP, OnDeal);
        subscriptions.Add(Game, TexasHoldemCallbacks.DEAL_TURN, OnDeal);
        subscriptions.Add(Game, TexasHoldemCallbacks.DEAL_RIVER, OnDeal);
        subscriptions.Add(Game, TexasHoldemCallbacks.TIMER_START, OnTimerStart);
        subscriptions.Add(Game, TexasHoldemCallbacks.TIMER_STOP, OnTimerStop);
        subscriptions.Add(Game, TexasHoldemCallbacks.CONTROLPANEL_STATE_CHANGE, OnControlPanelStateChange);
        subscriptions.Add(Game, TexasHoldemCallbacks.TOUR_STATE_CHANGE, OnTourState);
    }

    public override void OnDeactivated()
    {
        helper.StopTimer();
        subscriptions.Clear();
    }

    public override void Update() => helper.ShowAwaited(Awaited);

    public override bool IsActionRequired() => IsUrgent || Awaited != null;

    /// <summary>Of a blind that isn't answered the table makes a seat that sits out.</summary>
    public override bool IsUrgent => Table is { self: { } self, controlpanel: { pre_action_state: ControlPanelPreactionState.PRE_NONE } panel } table
        && (table.IsActing(self) || IsAskedForBlind(self, panel)) && table.tour_state is TournamentState.NONE or TournamentState.PLAYING;

    public void OnGameState(Message? message)
    {
        helper.UpdateCards(Table);
        OnControlPanelStateChange(null);
        helper.StopTimer();
        if (Game.players.Find(player => player.id == Player.self.id) is { timer.running: true } self) helper.StartTimer(self);
    }

    public void OnControlPanelStateChange(Message? message)
    {
        if (Table is { self_sitting_here: true, controlpanel: { state: ControlPanelState.ST_ACTION } panel }) helper.ShowAction(panel.to_call);
    }

    public void OnNewRound(Message message) => helper.UpdateCards(Table);

    public void OnDeal(Message message)
    {
        helper.UpdateCards(Table);
        Game.Send(MethodName.AnimDone, Game.state_seq);
    }

    public void OnTourState(Message message)
    {
        if (Table.tour_state == TournamentState.END) helper.UpdateCards(Table);
    }

    public void OnWinnings(Message message) => Game.Send(MethodName.AnimDone, Game.state_seq);

    public void OnRebuy(Message message) => Game.Send(MethodName.Done);

    public void OnTimerStart(Message message)
    {
        if (IsOwn(message)) helper.StartTimer(Game.getPlayerByChair(Game.self_chair));
    }

    public void OnTimerStop(Message message)
    {
        if (!IsOwn(message)) return;
        helper.StopTimer();
        // Whoever has run out of time has folded.
        if (Table.self_folded) helper.UpdateCards(Table);
    }

    private static bool IsAskedForBlind(Player self, ControlPanel panel) => self.timer is { running: true }
        && panel is { state: ControlPanelState.ST_BLIND_Q or ControlPanelState.ST_MISSED_BLIND_Q, answered_at: null };

    private bool IsOwn(Message message) => Game.self_chair >= 0 && ((Record)message.data!).Integer("chair", 0) == Game.self_chair;
}
