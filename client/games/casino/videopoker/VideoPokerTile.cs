using core.models.casino;

namespace client.games.casino.videopoker;

/// <summary>A video-poker machine in small: its five cards on its felt, those that are held a little higher.</summary>
public sealed class VideoPokerTile : MachineTile
{
    private const float CardWidth = 82, CardStep = 90, Lift = 16;
    private const int Unknown = -1;

    private int[] drawn = [];

    public Image Felt = null!;
    public Image[] Cards = [];

    protected override Node BuildContent()
    {
        Cards = [.. Enumerable.Range(0, VideoPoker.NUM_CARDS)
            .Select(_ => new Image { TakesClicks = false }.Size(CardWidth, CardWidth * 1.4f).At(Edge.Centre))];
        Felt = new Image("videopoker/felt") { Corners = 14, TakesClicks = false }.Stretch();
        return Felt.Holding([.. Cards.Select(card => card.Node)]);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        drawn = [.. Cards.Select(_ => Unknown)];
        Ground.Color = Look.Night900;
        if (Machine != null) Felt.Color = VideoPokerSkin.Felt(Machine.manager);
    }

    protected override void Follow()
    {
        var machine = (VideoPoker)Machine!;
        for (var i = 0; i < Cards.Length; i++)
        {
            var card = i < machine.cards.Count ? machine.cards[i] : 0;
            if (drawn[i] != card) Cards[i].Sprite = VideoPokerCard.PictureOf(card, machine.manager);
            drawn[i] = card;
            Cards[i].Rect.AnchoredPosition = new Vector2((i - Cards.Length / 2) * CardStep, machine.cards_held[i] ? 0 : -Lift);
        }
    }
}
