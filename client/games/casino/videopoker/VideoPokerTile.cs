using core.models;

namespace client.games.casino.videopoker;

/// <summary>A video-poker machine in small, on the felt of its variant.</summary>
public sealed class VideoPokerTile : MachineTile
{
    protected override void Dress(GameCore machine)
    {
        Ground.SpriteName = "videopoker/felt";
        Ground.Color = VideoPokerSkinData.Of(machine.manager).Background;
    }
}
