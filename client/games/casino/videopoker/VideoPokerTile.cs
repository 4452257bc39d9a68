using core.models;
using core.models.casino;

namespace client.games.casino.videopoker;

/// <summary>A video-poker machine in small, on the felt of its variant.</summary>
public sealed class VideoPokerTile : MachineTile
{
    private const float CardWidth = 100, CardHeight = 140, CardStep = 106;

    protected override void Dress(GameCore machine)
    {
        Ground.SpriteName = "videopoker/felt";
        Ground.Color = VideoPokerSkinData.Of(machine.manager).Background;
    }

    protected override Sprite? Draw(GameCore machine)
    {
        var told = (VideoPoker)machine;
        if (told.cards.Count == 0) return null;
        Sprite[] cards = [.. VideoPokerGameWindow.CardsOf(told).Select(card => VideoPokerGameWindow.FaceOf(told, card))];
        return new("video poker cards", (cards.Length - 1) * CardStep + CardWidth, CardHeight, canvas =>
        {
            foreach (var card in cards)
            {
                card.DrawOn(canvas, new Vector2(CardWidth, CardHeight));
                canvas.Translate(CardStep, 0);
            }
        });
    }
}
