/*
 * Shows the gifts at the seats and their details, and asks the server for a chair when a free seat
 * is clicked. StandGift puts a small picture at a seat, and ShowGift fills one shared panel that
 * CloseGift hides again. ChooseChair turns the clicked seat back into the server's chair number
 * before it sends the request.
 */
using client.games.poker.seats;
using core.api;
using core.models.players;

namespace client.games.poker;

// What a click on the table does: free seats and gifts.
public sealed partial class PokerGameWindow
{
    public Node GiftDetailPanel = null!;
    public Label GiftDetailFromText = null!, GiftDetailDateText = null!, GiftDetailRoundsLeftText = null!, GiftDetailRoundsTotalText = null!;
    public Image GiftDetailImage = null!;
    public Button GiftDetailCloseButton = null!;

    /// <summary>
    /// Starts hidden. The click handler is on the dimmed picture that covers everything, so a click
    /// beside the plate closes the details too.
    /// </summary>
    private Node BuildGiftDetails() => GiftDetailPanel = Picture("").In(Look.Dimmer).Named("GiftDetailPanel").Stretch().Show(false)
        .Holding(Kit.Plate(
            GiftDetailImage = new Image { TakesClicks = false, KeepShape = true }.Size(96, 108).At(Edge.Left, 44),
            Column(8,
                GiftDetailFromText = Kit.Strong("", 20),
                GiftDetailDateText = Kit.Note("", 16),
                GiftDetailRoundsLeftText = Kit.Line(),
                GiftDetailRoundsTotalText = Kit.Line())
            .Align(Edge.Left).Stretch(170, 30, 60, 30),
            GiftDetailCloseButton = Kit.FlatIcon("icons/close").At(Edge.TopRight, 14, 14))
        .Size(520, 220)).OnClick(CloseGift);

    private static void PutGift(Image image, Gift gift) => image.SpriteName = shop.gifts.GiftTile.PictureOf(gift.name);

    // A gift that is still in the air doesn't stand at its seat yet.
    private static void StandGift(PokerPlayerComponent seat, Player player)
    {
        // Only somebody who sits at the table sees gifts. At the very moment of GiftLands the gift
        // counts as landed.
        var gift = game.self_sitting_here && Clock.Now >= seat.GiftLands ? player.gift : null;
        seat.GiftImage.Node.Active = gift != null;
        if (gift != null) PutGift(seat.GiftImage, gift);
    }

    private void CloseGift() => GiftDetailPanel.Active = false;

    private void ShowGift(Gift gift)
    {
        GiftDetailPanel.Active = true;
        PutGift(GiftDetailImage, gift);
        GiftDetailFromText.Text = Localized.Get("gifts", "FROM", new LParams { ["name"] = gift.from });
        GiftDetailDateText.Text = Localized.Get("gifts", "DATE", new LParams { ["date"] = gift.when });
        GiftDetailRoundsLeftText.Text = Localized.Get("gifts", "ROUNDS_LEFT", new LParams { ["count"] = gift.lifetime_left });
        GiftDetailRoundsTotalText.Text = Localized.Get("gifts", "ROUNDS_TOTAL", new LParams { ["count"] = gift.lifetime_total });
    }

    // A free seat was clicked: asks for the chair that it shows.
    private void ChooseChair(int seat)
    {
        // Undoes ApplyPlayerOffset. With 9 seats and an offset of 4, seat 1 gives 1 - 4 + 9 = 6,
        // so chair 6. Adding SeatCount keeps the sum from going below zero, where % would give a
        // negative chair.
        var chair = (seat - playerChairOffset % SeatCount + SeatCount) % SeatCount;
        // The chair may have been taken since the seat was drawn; then nothing is sent.
        if (game.isChairTaken(chair))
        {
            Log.Error("CHAIR ALREADY TAKEN");
            return;
        }
        // Only the hint goes at once. The seat itself is drawn when CHAIR_CHOSEN arrives.
        SeatHint.Show(false);
        ConnectionManager.Instance.gameProtocol.api.callMethod(MethodName.ChooseChair, [chair], game.iname!);
    }
}
