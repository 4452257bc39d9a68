using core.api;
using core.models.casino;
using static core.models.casino.VideoPokerServerState;

namespace client.games.casino.videopoker;

/// <summary>A video-poker machine among the open games.</summary>
public sealed class VideoPokerGamePreview(VideoPoker game, Node display) : MachineEntry(game, display)
{
    /// <summary>Plays the hand to its end with the cards that are held now, all in one go.</summary>
    public override void FinishState()
    {
        var machine = (VideoPoker)Game;
        if (machine.state is not (STATE_DEAL_ANIM or STATE_HOLD or STATE_CHANGE_ANIM)) return;
        if (IsCurrentWindow()) VideoPokerGameWindow.instance?.StopAll();
        if (machine.state == STATE_DEAL_ANIM) machine.Send(MethodName.AnimDone);
        if (machine.state != STATE_CHANGE_ANIM) machine.Send(MethodName.VideoPokerHoldCards, [.. machine.hold_cards_array]);
        machine.Send(MethodName.AnimDone);
        machine.Send(MethodName.Done);
    }
}
