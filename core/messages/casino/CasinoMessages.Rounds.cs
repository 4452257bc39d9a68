using core.models.players;

namespace core.messages.casino;

// The table's state: whole when it is joined, then step by step.
internal abstract partial class CasinoMessages<TGame, TServer, TClient>
{
    /// <summary>How a player without a chair asks for one.</summary>
    protected virtual int AnyChair => 0;

    /// <summary>Lets the view follow the server's state, as one who joins sees it.</summary>
    protected abstract void ShowState(TGame table);

    /// <summary>The same while the player is there; some states are announced by commands of their own.</summary>
    protected abstract void EnterState(TGame table);

    protected abstract void ReadState(TGame table, Record state);

    /// <summary>Takes what a seat tells beyond its player.</summary>
    protected virtual void ReadSeat(TGame table, Player player, Record seat)
    {
    }

    /// <summary>The state has just changed, and its view is still the old one's.</summary>
    protected virtual void StateTaken(TGame table)
    {
    }

    protected virtual void NewRound(API api, InboundMessage msg, TGame table)
    {
        // With each round a machine forgets that its player wants to leave.
        var leaving = table.quit_requested;
        table.newRound();
        table.onNewRound();
        if (leaving) GameManager.quitMachine(api, table);
    }

    protected virtual void StateRead(TGame table) => table.onViewStateChange();

    /// <summary>The player was leaving when the connection broke, and the wish may have been lost with it.</summary>
    protected virtual void GoOnLeaving(API api, TGame table) => GameManager.leaveGame(api, table);

    private void WholeState(API api, InboundMessage msg, TGame table)
    {
        var state = msg.Json;
        if (table.intToState(state.Integer("state", -1)) is not { } now) return;
        table.state = now;
        table.game_state_received = true;
        table.game_state_outdated = false;
        table.spectators_n = (uint)state.Integer("spectators_n", 0);
        table.round_id = state.Text("round_id");
        ReadState(table, state);

        // The own seat goes with the others, or the player would seem to sit here for ever.
        table.removePlayers();
        foreach (var seat in state.Records("players"))
        {
            var player = seat.Seat();
            ReadSeat(table, player, seat);
            table.addPlayer(player);
        }

        if (table.self_sitting_here && table.self_chips > 0) ShowState(table);
        else table.view_state = buyIn;
        if (table.quit_requested) GoOnLeaving(api, table);
        else if (!table.self_sitting_here) Ask(api, table, MethodName.ChooseChair, AnyChair);
        else if (table.self_playerstate == PlayerState.SAT_OUT) Ask(api, table, MethodName.SitIn);
        table.onGameState();
        StateRead(table);
    }

    private void NextState(InboundMessage msg, TGame table)
    {
        if (table.intToState(Values.Integer(msg.Field(2)) ?? -1) is not { } now) return;
        table.state = now;
        StateTaken(table);
        table.state_seq = msg.Integer(4);
        if (table.self_sitting_here && (table.self_chips != 0 || !table.is_between_rounds))
        {
            EnterState(table);
            return;
        }
        table.view_state = buyIn;
        table.onViewStateChange();
    }
}
