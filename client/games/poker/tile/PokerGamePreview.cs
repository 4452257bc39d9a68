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
    private readonly (string Event, CallbackEx.CallbackFunction Handler)[] subscriptions;

    // The overview may be left twice.
    private bool hears;

    public PokerGamePreview(TexasHoldem game, Node display) : base(game, display)
    {
        helper = display.Get<PokerMultitableHelper>()!;
        subscriptions =
        [
            (nameof(GameCoreCallbacks.REBUY), OnRebuy),
            (nameof(TexasHoldemCallbacks.WINNINGS), OnWinnings),
            (nameof(TexasHoldemCallbacks.DEAL), OnDeal),
            (nameof(TexasHoldemCallbacks.DEAL_FLOP), OnDeal),
            (nameof(TexasHoldemCallbacks.DEAL_TURN), OnDeal),
            (nameof(TexasHoldemCallbacks.DEAL_RIVER), OnDeal),
            (nameof(TexasHoldemCallbacks.TIMER_START), OnTimerStart),
            (nameof(TexasHoldemCallbacks.TIMER_STOP), OnTimerStop),
            (nameof(TexasHoldemCallbacks.CONTROLPANEL_STATE_CHANGE), OnControlPanelStateChange),
        ];
        SetTitle(game.name ?? "");
    }

    private TexasHoldem Table => (TexasHoldem)Game;

    public override void SetTitle(string title) => helper.Title.AtMost(320).Text = title;

    public override void OnActivated()
    {
        Log.Plain("Showing game " + Game.iname);
        helper.UpdateCards(Table);
        OnControlPanelStateChange(null);
        helper.StopTimer();
        if (Game.players.Find(player => player.id == Player.self.id) is { timer.running: true } self) helper.StartTimer(self);
        if (MultiTable.Instance.Poker.Shown() is { } last) helper.WasActiveObject.Active = last.iname == Game.iname;
        Hear(true);
    }

    public override void OnDeactivated()
    {
        helper.StopTimer();
        Hear(false);
    }

    public override bool IsActionRequired() =>
        Table is { self_sitting_here: true, controlpanel.pre_action_state: ControlPanelPreactionState.PRE_NONE } table
        && table.acting_idx == table.self_chair && table.tour_state is TournamentState.NONE or TournamentState.PLAYING;

    public override void CloseGame()
    {
        if (!Game.quit_requested) GameManager.quitGame(Api, Game);
    }

    public void OnControlPanelStateChange(Message? message)
    {
        if (Table is { self_sitting_here: true, controlpanel: { state: ControlPanelState.ST_ACTION } panel }) helper.ShowAction(panel.to_call);
    }

    public void OnDeal(Message message)
    {
        helper.UpdateCards(Table);
        Tell(MethodName.AnimDone, Game.state_seq);
    }

    public void OnWinnings(Message message) => Tell(MethodName.AnimDone, Game.state_seq);

    public void OnRebuy(Message message) => Tell(MethodName.Done);

    public void OnTimerStart(Message message)
    {
        if (IsOwn(message)) helper.StartTimer(Game.getPlayerByChair(Game.self_chair));
    }

    public void OnTimerStop(Message message)
    {
        if (IsOwn(message)) helper.StopTimer();
    }

    private bool IsOwn(Message message) => Game.self_chair >= 0 && ((Record)message.data!).Integer("chair", 0) == Game.self_chair;

    private void Hear(bool on)
    {
        if (hears == on) return;
        hears = on;
        foreach (var (name, handler) in subscriptions)
        {
            if (on) CallbackEx.Subscribe(Game, name, handler);
            else CallbackEx.Unsubscribe(Game, name, handler);
        }
    }

    // A table that is already gone needs no answer.
    private void Tell(MethodName method, params object?[] parameters)
    {
        if (GameManager.getGameCoreByIname(Game.iname) != null) Api.callMethod(method, parameters, Game.iname);
    }
}
