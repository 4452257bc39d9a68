using house.shop;

namespace house.desks.shop;

/// <summary>Gifts at the tables: the catalogue, buying, and what a player does with their own.</summary>
public static class GiftDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        var gifts = casino.Shop.Gifts;
        On("LIST_AVAILABLE_GIFTS", request => request.Acknowledge(new Record { ["gifts"] = Gift.All.Select(gift => Describe(casino, gift)) }));
        On("LIST_MY_GIFTS", request =>
            request.Acknowledge(new Record { ["my_gifts"] = request.Player.Belongings.Gifts.Select(gift => gift.Describe()) }));
        On("BUY_GIFT", request => gifts.Buy(Table(request), request.Player, request[1], [.. request.Arguments.Skip(2).Select(int.Parse)]));
        On("SET_ACTIVE_GIFT", request =>
        {
            if (Table(request)?.SeatOf(request.Player) == null
                || !gifts.Show(request.Player, request.Integer(1)))
                throw Refused(request);
        });
        On("DELETE_GIFT", request =>
        {
            if (!gifts.Remove(request.Player, request.Integer(1))) throw Refused(request);
        });
        On("GET_ACTIVE_GIFT", request =>
        {
            request.Acknowledge();
            if (Table(request) is { } table && table.SeatOf(request.Player) is { } seat
                && TableGifts.ShownBy(request.Player) != null)
                TableGifts.Announce(table, seat);
        });
        On("GIFT_AUTOSHOW_ENABLE", request =>
        {
            if (request[0] != "")
            {
                request.Player.ShowsGifts = request.Flag(0);
                casino.Accounts.MarkChanged();
            }
            request.Acknowledge(request.Player.ShowsGifts);
        });

        void On(string command, Action<Request> answer) => reception.On("gifts", command, answer);

        GameInstance? Table(Request request) => casino.Games.GetValueOrDefault(request[0]);
    }

    // These refusals name the table and the gift, and no reason.
    private static Refusal Refused(Request request) => new(request[0], request[1]);

    private static Record Describe(Casino casino, Gift gift) => new()
    {
        ["category"] = gift.Category,
        ["name"] = gift.Name,
        ["image"] = casino.Shop.Picture(gift.Drawing),
        ["price"] = gift.Price,
        ["count"] = -1,
        ["priority"] = 0,
        ["lifetime"] = gift.Hands,
        ["for_subscribers"] = gift.IsForVips ? "1" : "0",
        ["is_animated"] = "0",
        ["is_anim_looped"] = "0",
    };
}
