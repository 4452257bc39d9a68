using core.messages.poker.tournaments;
using core.models.players;
using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Rebuilds a table from the server's full description, so that one who joins in the middle of a hand sees the hand.</summary>
internal static class Snapshot
{
    public static readonly TableCommands<TexasHoldem> Commands = new() { { "CA_MSG_GAME_STATE", JSON, GameState } };

    private static void GameState(API api, InboundMessage message, TexasHoldem table)
    {
        var data = message.Json;
        var (stage, players) = (StageOf(table), table.players.ToList());
        var (question, raise) = (BetQuestion.At(table), table.controlpanel.raise_value);
        var isAnswered = table.controlpanel.answered_at != null;
        table.removePlayers();
        table.game_state_received = true;
        table.game_state_outdated = false;
        table.creator_id = data.Text("creator_player_hashed_id");
        foreach (var seat in data.Records("players")) Seat(table, seat);
        if (table.self is { cards.Count: > 0 } self) self.hand_rank = self.HandName();
        // Later bets are measured against it, also by an action chosen in advance.
        table.max_bet_in_bet_round = table.players.Select(player => player.bet).DefaultIfEmpty().Max();
        table.controlpanel.to_call = table.self_call_x;
        if (table.max_bet_in_bet_round == 0) table.updateControlPanelBetState(BetState.ST_BET);

        if (data.Nested("game_level_progress") is { } level)
            GameManager.setGameLevel(GameManager.getManagerFromIname(table.iname), level.Integer("level", 0), level.Number("progress", 0));

        Board(table, data);
        Remember(table, players, stage);
        Limits(table, data);
        var asked = ActingSeat(table, data);
        if (table.self is { } own) OwnPanel(table, own, asked);
        // It went while the connection was away.
        else if (players.Find(static player => player.id == Player.self.id) is { } lost) Seating.TellSeatLost(table, lost, "UNKNOWN");
        if (table.is_tournament) Tournament(table, data);
        Background(table, data["table_bg_img_url"]);
        table.onGameState();
        if (BetQuestion.At(table) is { } now)
        {
            // Whoever was choosing a raise goes on choosing. A turn that has begun meanwhile, or whose answer was lost, calls the player.
            if (now == question) table.updateControlPanelRaiseValue(raise);
            if (now != question || isAnswered) table.CallPlayer();
        }
        // Who was leaving when the connection broke goes on with it: the next answer may have been lost.
        if (table.quit_requested) GameManager.quitGame(api, table);
    }

    private static void Seat(TexasHoldem table, Record seat)
    {
        var player = seat.Seat();
        player.bet = seat.Number("current_bet", 0);
        player.folded = seat["fold"] is "1";
        player.timed_out = seat["timeout"] is "1";
        player.kicked = seat["kicked"] is "1";
        player.best_hand_rank = (uint)Reading.Hex(seat["best_hand_rank"]);
        player.last_action =
            player.folded ? LastPlayerActionType.FOLD
            : player.chips == 0 ? LastPlayerActionType.ALLIN
            : player.bet > 0 ? LastPlayerActionType.BET
            : LastPlayerActionType.NONE;
        player.cards.AddRange(seat.Cards("hand"));
        player.best_hand.AddRange(seat.Cards("best_hand"));
        player.set_timer_total(PlayerTimerType.NORMAL, table.normal_time);
        player.set_timer_total(PlayerTimerType.POOL, table.pool_time);
        table.addPlayer(player);
    }

    private static (string? Round, TableState?, double) StageOf(TexasHoldem table) => (table.round_id, table.state, table.max_bet_in_bet_round);

    // The description doesn't tell a player's picture or gift, a check, a call from a bet, what somebody has just won, or how long a chair is kept
    // for a player who sits out.
    private static void Remember(TexasHoldem table, List<Player> before, (string? Round, TableState?, double) stage)
    {
        if (stage.Round != table.round_id) table.ForgetWinningHand();
        // The hand before has ended while nobody listened.
        if (table.game_log.Count > 0 && table.round_id is { Length: > 0 } round && round != stage.Round)
            table.Log(GameLog.Green, "", "START_ROUND", ("round_id", round));
        foreach (var player in table.players)
        {
            // Seats count as folded until the next hand, but after the last one that means nothing.
            if (table.state == TableState.IDLE) player.last_action = LastPlayerActionType.NONE;
            if (before.Find(known => known.id == player.id) is not { } known) continue;
            (player.avatar_url, player.gift) = (known.avatar_url, known.gift);
            if (player.state == PlayerState.SAT_OUT && known.timer_state is PlayerTimerType.SITOUT or PlayerTimerType.BUYIN)
                GoOnWaiting(player, known.timer_state, known.timer);
            if (stage.Round != table.round_id) continue;
            player.kicked |= known.kicked;
            if (stage == StageOf(table) && (known.bet, known.folded) == (player.bet, player.folded))
                (player.last_action, player.won) = (known.last_action, known.won);
        }
    }

    private static void GoOnWaiting(Player player, PlayerTimerType type, PlayerTimer? timer)
    {
        if (timer is not { running: true }) return;
        player.set_timer_total(type, timer.total);
        player.set_timer_elapsed(type, timer.elapsed);
        player.start_timer(type);
    }

    private static void Board(TexasHoldem table, Record data)
    {
        table.acting_idx = data.Integer("acting_player_idx", 0);
        table.round_id = data.Text("round_id");
        table.cards.Clear();
        table.cards.AddRange(data.Cards("cards"));
        Pots.Read(table, data);
        table.dealer_idx = data.Integer("dealer", 0);
        table.state = table.intToState(data.Integer("state", 0));
    }

    // What the player is asked for, if it is the own seat that the table waits for.
    private static ControlPanelState? ActingSeat(TexasHoldem table, Record data)
    {
        if (table.state is null or TableState.IDLE || !table.players_chair_h.TryGetValue(table.acting_idx, out var player)) return null;
        player.set_timer_elapsed(PlayerTimerType.NORMAL, player.get_timer_total(PlayerTimerType.NORMAL) - data.Integer("normal_time_left", 0));
        player.set_timer_elapsed(PlayerTimerType.POOL, player.get_timer_total(PlayerTimerType.POOL) - data.Integer("pool_time_left", 0));

        var (timer, panel) = table.state switch
        {
            TableState.BIG_BLIND or TableState.SMALL_BLIND or TableState.MISSED_AND_NEW_PLAYER_BLIND =>
                (PlayerTimerType.BLIND, ControlPanelState.ST_BLIND_Q),
            TableState.BET_FIRST or TableState.BET_FLOP or TableState.BET_TURN or TableState.BET_RIVER =>
                (Turn.RunningTimer(player), ControlPanelState.ST_ACTION),
            TableState.SINGLE_SHOWDOWN or TableState.SHOWDOWN => (PlayerTimerType.SHOW, ControlPanelState.ST_EMPTY),
            TableState.REBUY => (PlayerTimerType.BUYIN, ControlPanelState.ST_BUYIN),
            _ => ((PlayerTimerType?)null, ControlPanelState.ST_EMPTY),
        };
        if (panel == ControlPanelState.ST_BLIND_Q) AskedBlind(table, player);
        if (timer is { } type) table.startPlayerTimer(player.chair, type);
        return player.id == Player.self.id ? panel : null;
    }

    // The stage tells which blind the seat has been asked for, and an answer has to name it.
    private static void AskedBlind(TexasHoldem table, Player player)
    {
        (player.blind_type, var blind) = table.state switch
        {
            TableState.BIG_BLIND => (BlindType.BLIND_BIG, table.bblind),
            TableState.SMALL_BLIND => (BlindType.BLIND_SMALL, table.sblind),
            // Nobody has said how many were missed.
            _ => (BlindType.BLIND_MISSED, 0),
        };
        player.blind_value = Math.Min(blind, player.chips);
    }

    // What was offered before the connection broke may have been answered meanwhile, or be gone.
    private static void OwnPanel(TexasHoldem table, Player own, ControlPanelState? asked)
    {
        var panel = table.controlpanel;
        panel.in_im_back_state = own.timed_out;
        panel.in_rebuy_state = false;
        // Who sits out is offered the way back, and of what a table may ask only the blinds.
        if (own.state is PlayerState.SAT_OUT or PlayerState.WAITING_TO_PLAY && asked != ControlPanelState.ST_BLIND_Q) asked = null;
        if (own.state == PlayerState.SAT_OUT) panel.sitout_next_hand = false;
        table.updateControlPanelState(asked ?? own.state switch
        {
            PlayerState.SAT_OUT when panel.waiting_for_bb => ControlPanelState.ST_CANCEL_WAIT_BLIND,
            // Whoever has just taken the chair is still asked for chips.
            PlayerState.SAT_OUT when own.chips == 0 && panel.state == ControlPanelState.ST_BUYIN => panel.state,
            PlayerState.SAT_OUT => ControlPanelState.ST_SITOUT,
            PlayerState.WAITING_TO_PLAY => ControlPanelState.ST_WAITING,
            _ when own.folded => ControlPanelState.ST_FOLDED,
            _ => ControlPanelState.ST_EMPTY,
        }, force: asked != null);
    }

    private static void Tournament(TexasHoldem table, Record data)
    {
        if (data["in_warmup"] is "1") TexasHoldem.forget_tour_winners(table.tour_manager);
        table.tour_in_bubble = data["in_bubble"] is "1";
        var inBreak = data["in_break"] is "1";
        var breakEnds = data.Integer("break_end_secs", -1);

        if (inBreak && breakEnds >= 1) Phase(table, TournamentState.BREAK, breakEnds);
        else if (inBreak && breakEnds == 0) Phase(table, TournamentState.WAITING_BREAK);
        else if (data["in_warmup"] is "1") Phase(table, TournamentState.WARMUP, data.Integer("warmup_end_secs", 0));
        else if (table.state == TableState.IDLE && table.tour_in_bubble) Phase(table, TournamentState.WAITING_BUBBLE);
        else Phase(table, TournamentState.PLAYING, data.Integer("bet_level_end_secs", 0));

        TournamentClock.NextLevel(table, data);
    }

    private static void Phase(TexasHoldem table, TournamentState state, int? seconds = null)
    {
        table.tour_state = state;
        if (seconds is { } total)
        {
            table.tour_timer.total = total;
            table.tour_timer.start();
        }
        else table.tour_timer.stop();
    }

    private static void Background(TexasHoldem table, object? address)
    {
        table.table_bg_img_url_str = address is Record ? null : Values.Text(address);
        table.table_bg_img_url_locale = address is Record addresses ? Localization.addLocaleObject(addresses, null) : null;
    }

    private static void Limits(TexasHoldem table, Record data)
    {
        var panel = table.controlpanel;
        if (table.IsSelfInHand()) panel.pot_sum = table.pot_sum;
        panel.raise_min = data.Number("min_raise_bet", panel.raise_min);
        panel.raise_max = data.Number("max_raise_bet", panel.raise_max);
    }
}
