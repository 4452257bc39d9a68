/*
 * Lists the player's own gifts and lets one be shown at the seat, hidden or removed.
 * RebuildMyGifts recreates the tiles from the player's data and ends in SelectMyGift, which fills
 * the details and sets the buttons. The buttons act on the gift selected there and send its number
 * to the server.
 */
using core.api;
using core.models.players;

namespace client.shop.gifts;

// The gifts that the player has got: one of them may stand at the seat.
public sealed partial class SendGiftWindow
{
    private readonly List<(Gift Gift, GiftTile Tile)> myGifts = [];
    private Gift? selectedMyGift;

    // By its number: of two roses only one stands at the seat.
    private static bool IsActive(Gift? gift) => gift != null && gift.id == game.self_gift?.id;

    /// <summary>
    /// Number 0 stands for no gift at the seat; unlike ActivateGift, this leaves the window open.
    /// </summary>
    private static void HideGift() => Send(MethodName.SetActiveGift, game.iname, 0);

    private static string Details(Gift gift) => string.Join('\n',
        Localized.Get("gifts", "FROM", new LParams { ["name"] = gift.from }),
        Localized.Get("gifts", "DATE", new LParams { ["date"] = Localized.DateAndTime(gift.when) }),
        Localized.Get("gifts", "ROUNDS_TOTAL", new LParams { ["count"] = gift.lifetime_total }),
        Localized.Get("gifts", "ROUNDS_LEFT", new LParams { ["count"] = gift.lifetime_left }));

    private void RebuildMyGifts()
    {
        GiftsContent.DestroyChildren();
        myGifts.Clear();
        var gifts = Player.self.sorted_gifts;
        foreach (var gift in gifts)
        {
            var tile = GiftTile.Add(GiftsContent, gift.name ?? "", gift.from ?? "", () => SelectMyGift(gift));
            tile.Text.In(Look.Ivory).FitInto(GiftTile.Width - 16, 21);
            if (IsActive(gift)) tile.Mark.Show().SpriteName = "shop/tick";
            myGifts.Add((gift, tile));
        }
        MyGiftsScroll.Show(gifts.Count > 0);
        NoGiftsText.Show(gifts.Count == 0);
        // Found again by number, so a choice outlives a rebuild. Without one the gift at the seat
        // is taken; if the chosen gift is gone, nothing is.
        SelectMyGift(selectedMyGift is { } chosen ? gifts.Find(gift => gift.id == chosen.id) : gifts.Find(IsActive));
    }

    private void SelectMyGift(Gift? gift)
    {
        selectedMyGift = gift;
        foreach (var (own, tile) in myGifts) tile.Chosen = own == gift;
        DetailText.Text = gift == null ? "" : Details(gift);
        // Hidden without a gift, so ActivateGift and RemoveGift can count on a selected one.
        foreach (var button in (Button[])[ActivateButton, HideButton, RemoveButton])
            button.Show(gift != null);
        ActivateButton.Interactable = !IsActive(gift);
        HideButton.Interactable = IsActive(gift);
    }

    private void ActivateGift()
    {
        Send(MethodName.SetActiveGift, game.iname, selectedMyGift!.id);
        WindowManager.Instance.Back();
    }

    private void RemoveGift() =>
        Requests.Ask(MethodName.DeleteGift, [game.iname, selectedMyGift!.id], "gifts", by: RemoveButton, onAnswer: _ =>
        {
            // Checked only once the answer is in; with the last gift gone, the catalogue takes
            // over.
            if (Player.self.gifts.Count == 0) OnTabChanged(BuyTab);
        });
}
