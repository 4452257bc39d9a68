using core.models;
using core.models.casino;
using core.models.players;

namespace core.messages.casino;

/// <summary>
/// Follows what the server says about roulette tables: the bets, the spin and what it pays. Here is what they do otherwise than machines.
/// </summary>
internal sealed partial class MsgRoulette() : CasinoMessages<Roulette, RouletteServerState, RouletteClientState>(
    Commands(), RouletteClientState.VIEW_STATE_BUYIN, RouletteClientState.VIEW_STATE_BET, RouletteClientState.VIEW_STATE_REBUY)
{
    private static readonly MsgRoulette Handler = new();

    protected override MethodName FirstRequest => MethodName.AttachView;

    protected override int AnyChair => -1;

    public static void process(API api, InboundMessage msg, string mgr) => Handler.Run(api, msg, mgr);

    protected override void Describe(Roulette table, IReadOnlyDictionary<string, string> items)
    {
        var american = GameManager.getManagerFromIname(table.iname).Contains(GameManager.ROULETTE_US);
        table.name = Money.format(table.minbet, true);
        table.name_type = GameNameType.PrependLocale;
        table.variant = american ? RouletteVariant.US : RouletteVariant.EU;
        table.localized_name_key = american ? "ROULETTE00" : "ROULETTE";
        table.seats = Values.Integer(items.GetValueOrDefault("seats")) ?? 0;
        table.is_attached = true;
    }

    protected override void ShowState(Roulette table) => table.view_state = table.state switch
    {
        RouletteServerState.STATE_BET => RouletteClientState.VIEW_STATE_BET,
        RouletteServerState.STATE_WAITING_ANIM => RouletteClientState.VIEW_STATE_SPIN,
        RouletteServerState.STATE_PAY => RouletteClientState.VIEW_STATE_WINNINGS,
        RouletteServerState.STATE_REBUY => RouletteClientState.VIEW_STATE_REBUY,
        _ => RouletteClientState.VIEW_STATE_BUYIN,
    };

    // The spin, the winnings and the rebuy are announced by commands of their own.
    protected override void EnterState(Roulette table)
    {
        ShowState(table);
        if (table.is_between_rounds) table.onViewStateChange();
        if (table.state != RouletteServerState.STATE_PAY) return;
        table.prev_bet_total = table.self_total_bet;
        table.bets = [];
    }

    protected override void ReadState(Roulette table, Record state)
    {
        table.recallNumbers();
        // The last spin may have fallen into a lost connection.
        if (state.Integer("winner_num", NoNumber) is not NoNumber and var last && last != table.win_history.LastOrDefault(NoNumber)) table.noteNumber(last);
        table.state_seconds = state.Integer("state_time_left", 0);
        table.state_seconds_at = CoreClock.Provider.GetTimestamp();
        table.players_n = state.Integer("bet_players_n", 0);
        table.total_bet = state.Number("bet_total", 0);
    }

    protected override void ReadSeat(Roulette table, Player player, Record seat)
    {
        player.bet = seat.Number("bet_total", 0);
        player.chips += player.bet;
    }

    protected override void StateRead(Roulette table)
    {
        base.StateRead(table);
        table.onTotalBetChange();
    }

    // How it is left depends on the bets, which follow.
    protected override void GoOnLeaving(API api, Roulette table)
    {
    }

    protected override void NewRound(API api, InboundMessage msg, Roulette table)
    {
        table.newRound();
        table.onNewRound();
    }

    protected override void BoughtIn(API api, InboundMessage msg, Roulette table, Player player)
    {
        table.buyin_sending = false;
        base.BoughtIn(api, msg, table, player);
    }

    protected override void SatIn(API api, InboundMessage msg, Roulette table, Player player)
    {
        if (player.chair != table.self_chair) return;
        table.quit_requested = false;
        base.SatIn(api, msg, table, player);
    }

    protected override void SatOut(API api, InboundMessage msg, Roulette table)
    {
        if (Seated(table, msg.Field(2)) is not { } player) return;
        var own = player.chair == table.self_chair;
        // Whoever is leaving goes on from here, also when the next answer is lost.
        player.state = PlayerState.SAT_OUT;
        if (own && GameManager.isLeaving(api, table, MethodName.SitOut)) return;
        table.onSatOut(player.chair);
        if (!own) return;
        table.keepChair(msg.Integer(4));
        table.clearBets();
        table.view_state = RouletteClientState.VIEW_STATE_REBUY;
        if (table.is_attached) table.onBuyinRange();
        else Ask(api, table, MethodName.LeaveChair);
    }

    protected override void LeftChair(API api, InboundMessage msg, Roulette table)
    {
        if (Seated(table, msg.Field(2)) is not { } player) return;
        var own = player.chair == table.self_chair;
        table.removePlayer(player);
        if (own && GameManager.isLeaving(api, table, MethodName.LeaveChair)) return;
        if (own) table.onBuyinClose();
        table.onChairLeft(player.chair);
    }

    // What lies on the table still belongs to its player.
    protected override void SetChips(API api, InboundMessage msg, Roulette table) => Chips(msg, table);

    private static void Chips(InboundMessage msg, Roulette table) =>
        PutChips(msg, table, entry => entry.Amount("chips") + entry.Number("bet_total", 0));
}
