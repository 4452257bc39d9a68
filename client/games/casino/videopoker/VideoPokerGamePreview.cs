using core.models.casino;
using static core.models.casino.VideoPokerServerState;

namespace client.games.casino.videopoker;

/// <summary>A video-poker machine among the open games.</summary>
public sealed class VideoPokerGamePreview(VideoPoker game, Node display) : MachineEntry(game, display)
{
    /// <summary>Plays the hand to its end with the cards that are held now, all in one go.</summary>
    public override void FinishState()
    {
        if (IsCurrentWindow() && Game is VideoPoker { state: STATE_DEAL_ANIM or STATE_HOLD or STATE_CHANGE_ANIM }) VideoPokerGameWindow.instance?.StopAll();
    }
}
