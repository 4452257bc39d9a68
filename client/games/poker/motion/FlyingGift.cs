using client.shop.gifts;
using core.models.players;

namespace client.games.poker.motion;

/// <summary>A gift on its way from the giver's seat to the other's.</summary>
internal static class FlyingGift
{
    private const float Time = 0.5f;

    public static Steps Fly(PokerGameWindow window, Gift gift)
    {
        if (gift.to_chair >= PokerGameWindow.SeatCount) yield break;
        var to = window.Seats.Of((int)gift.to_chair);
        var from = gift.from_chair < PokerGameWindow.SeatCount ? window.Seats.Of((int)gift.from_chair) : to;
        // What one player gives to the whole table leaves piece by piece.
        var delay = from == to ? 0 : gift.to_chair * PokerGameWindow.waitBetweenCards;
        to.GiftLands = Clock.Now + delay + Time;
        if (delay > 0) yield return Wait.Seconds(delay);
        var image = window.Flights.New(window.Flights.GiftAnimPrefab);
        image.Get<Image>()!.SpriteName = GiftTile.PictureOf(gift.name);
        var begin = from.GiftImage.Node.WorldPosition;
        yield return Wait.For(Flights.Move(image, Time, part => Ease.Arc(begin, to.GiftImage.Node.WorldPosition, part)));
        window.Flights.Drop(image);
        window.UpdatePlayer((int)gift.to_chair, false);
    }
}
