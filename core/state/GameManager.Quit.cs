using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state.alerts;

namespace core.state;

/// <summary>
/// Leaving a game: the wish for it, and every step until the server has let the player go. The first one depends on how they sit there; each
/// of the others is asked for when the one before it has been granted.
/// </summary>
public static partial class GameManager
{
    private static readonly Dictionary<MethodName, MethodName> stepAfter = new()
    {
        [MethodName.ClearBets] = MethodName.SitOut,
        [MethodName.SitOut] = MethodName.LeaveChair,
        [MethodName.LeaveChair] = MethodName.QuitGame,
    };

    /// <summary>The first step at a table, or the next one.</summary>
    public static void quitGame(API api, GameCore g)
    {
        g.quit_requested = true;
        var poker = g as TexasHoldem;
        if (poker is { is_tournament: true, tour_state: TournamentState.END })
        {
            deleteGameByIname(g.iname!);
            return;
        }
        if (!g.self_sitting_here)
        {
            send(api, g, MethodName.QuitGame);
            return;
        }
        switch (g.self_playerstate)
        {
            case PlayerState.NONE:
                send(api, g, MethodName.QuitGame);
                break;
            case PlayerState.SPECTATING:
                send(api, g, MethodName.QuitGame);
                throw new InvalidOperationException("invalid self state (spectating)");
            case PlayerState.SAT_OUT:
                send(api, g, MethodName.LeaveChair);
                break;
            case PlayerState.WAITING_TO_PLAY:
                send(api, g, MethodName.SitOut);
                break;
            case PlayerState.PLAYING when poker != null:
                quitHand(api, poker);
                break;
            case PlayerState.PLAYING when g is Roulette roulette:
                quitSpin(api, roulette);
                break;
                // A slot machine or video poker is left when its round is over.
        }
    }

    /// <summary>Leaves a game of any kind, or goes on with it where the answer to a step may have been lost.</summary>
    public static void leaveGame(API api, GameCore g)
    {
        if (g is Slot or VideoPoker)
        {
            finishRound(api, g);
            quitMachine(api, g);
        }
        else quitGame(api, g);
    }

    /// <summary>
    /// Ends the round of a slot machine or video poker, all in one go and with the cards that are held now: before that the server lets nobody go.
    /// </summary>
    private static void finishRound(API api, GameCore g)
    {
        if (g is Slot { state: SlotServerState.STATE_ANIM } or Slot { view_state: SlotClientState.VIEW_STATE_SPIN }) send(api, g, MethodName.AnimDone);
        if (g is not VideoPoker { state: VideoPokerServerState.STATE_DEAL_ANIM or VideoPokerServerState.STATE_HOLD or VideoPokerServerState.STATE_CHANGE_ANIM } machine) return;
        if (machine.state == VideoPokerServerState.STATE_DEAL_ANIM) send(api, g, MethodName.AnimDone);
        if (machine.state != VideoPokerServerState.STATE_CHANGE_ANIM) send(api, g, MethodName.VideoPokerHoldCards, [.. machine.hold_cards_array]);
        send(api, g, MethodName.AnimDone);
        send(api, g, MethodName.Done);
    }

    /// <summary>Leaves a slot machine or video poker whose round is over: nobody else waits there, so the steps go at once.</summary>
    internal static void quitMachine(API api, GameCore g)
    {
        if (g.self is { state: not PlayerState.SAT_OUT }) send(api, g, MethodName.SitOut);
        leaveChair(api, g);
    }

    /// <summary>The same where nothing has been played yet.</summary>
    public static void leaveChair(API api, GameCore g)
    {
        g.quit_requested = true;
        send(api, g, g.self_sitting_here ? MethodName.LeaveChair : MethodName.QuitGame);
    }

    /// <summary>The server has granted the own player one of the steps.</summary>
    /// <returns>Whether they are leaving, and the next step is asked for: then the seat needs no other change.</returns>
    internal static bool isLeaving(API api, GameCore g, MethodName granted)
    {
        if (g.quit_requested) send(api, g, stepAfter[granted]);
        return g.quit_requested;
    }

    /// <summary>Only a chair that is still there can be refused: a step may have been asked for twice.</summary>
    internal static void refuseChair(API api, GameCore g)
    {
        if (g.self_sitting_here) refuseLeaving(api, g);
    }

    /// <summary>A step was refused. The wish ends, and the player hears of it: else it would be carried out when nobody thinks of it any more.</summary>
    internal static void refuseLeaving(API api, GameCore g)
    {
        if (!g.quit_requested) return;
        g.quit_requested = false;
        // The steps that succeeded have changed the seat, perhaps taken it away.
        send(api, g, MethodName.AttachView);
        Alert.basicAlert(AlertID.QUIT_GAME_REJ, null, AlertIconType.ERROR);
    }

    private static void quitSpin(API api, Roulette g)
    {
        if (g.state != RouletteServerState.STATE_BET) detachGameByIname(g.iname!);
        else send(api, g, g.self_total_bet > 0 ? MethodName.ClearBets : MethodName.SitOut);
    }

    // In the middle of a hand the player answers whatever the table asks with no,
    // and sits out from the next hand on.
    private static void quitHand(API api, TexasHoldem g)
    {
        var panel = g.controlpanel;
        switch (panel.state)
        {
            case ControlPanelState.ST_ACTION:
                send(api, g, MethodName.Fold);
                break;
            case ControlPanelState.ST_BLIND_Q:
                send(api, g, g.self?.blind_type switch
                {
                    BlindType.BLIND_BIG => MethodName.PostBigBlind,
                    BlindType.BLIND_SMALL => MethodName.PostSmallBlind,
                    _ => MethodName.PostMissedBlind,
                }, "N");
                break;
            case ControlPanelState.ST_MISSED_BLIND_Q:
                send(api, g, MethodName.PostMissedBlind, "N");
                break;
            case ControlPanelState.ST_CANCEL_WAIT_BLIND:
                send(api, g, MethodName.SitInNextBigBlind, "N");
                break;
            case ControlPanelState.ST_SHOW_Q:
                send(api, g, MethodName.Show, "N");
                break;
            case ControlPanelState.ST_BUYIN:
                declineRebuy(api, g);
                break;
            case ControlPanelState.ST_SITOUT:
                send(api, g, MethodName.LeaveChair);
                return;
            case ControlPanelState.ST_WAITING:
                send(api, g, MethodName.SitOut);
                return;
        }
        if (!panel.sitout_next_hand) send(api, g, MethodName.SitOutNextRound, "Y");
        detachGameByIname(g.iname!);
    }

    private static void declineRebuy(API api, TexasHoldem g)
    {
        var panel = g.controlpanel;
        var asked = panel.in_rebuy_state;
        panel.in_rebuy_state = false;
        if (asked && g.state != TableState.REBUY) g.updateControlPanelState(panel.state, true);
        else send(api, g, MethodName.Done);
    }

    private static void send(API api, GameCore g, MethodName method, params object?[] parameters) =>
        api.callM(method, parameters, g.iname);
}
