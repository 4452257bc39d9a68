using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;

namespace core.state;

/// <summary>
/// Leaving a game, which may take several steps: the first is here, the message handlers take the next ones.
/// </summary>
public static partial class GameManager
{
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
        if (poker is { controlpanel.sitout_next_hand: true })
        {
            detachGameByIname(g.iname!);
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
