/*
 * Answers the "cashier" commands of a client: package lists, bonus terms, past orders and purchase
 * receipts. Open ties each command to a handler, which builds its answer from the casino's shop
 * and the asking player and keeps nothing between calls. Only Redeem can change what a player
 * owns, by handing the receipt to the shop's orders; the others just read. Redeem is also the one
 * with two outcomes, an acknowledgement or a message ending in "_REJ".
 */
using System.Text;
using house.shop;

namespace house.desks.shop;

/// <summary>The cashier's packages, their bonuses, and the receipts for them.</summary>
public static class PurchaseDesk
{
    private const int ListedOrders = 10;

    private static readonly string[] Header = ["id", "name", "price", "curr", "amount", "amount_bonus"];

    public static void Open(Casino casino, Reception reception)
    {
        On("LIST_CHIP_PACKAGES", request => ListPackages(casino, request, chips: true));
        On("LIST_SUBS_PACKAGES", request => ListPackages(casino, request, chips: false));
        On("GET_DEPOSIT_BONUS", request => request.Acknowledge(new Record { ["bonus_active"] = "0", ["secs_left"] = "0", ["bonus_perc"] = "0" }));
        On("LIST_PERSONAL_DEPOSIT_BONUSES", request => request.Acknowledge(Bonuses(casino, request.Player)));
        // Takes the end of the order list and turns it round: of 12 orders, the 12th down to the
        // 3rd are sent. A shorter list is sent whole.
        On("LIST_LAST_TXNS", request => request.Acknowledge(new Record
        {
            ["txns"] = request.Player.Belongings.Orders.TakeLast(ListedOrders).Reverse().Select(Describe),
        }));
        On("GOOGLE_IAP_RECEIPT_CHIP", request => Redeem(casino, request));
        On("GOOGLE_IAP_RECEIPT_SUBS", request => Redeem(casino, request));

        void On(string command, Action<Request> answer) => reception.On("cashier", command, answer);
    }

    /// <summary>
    /// The id is the place in Package.All counted from 1, not the place in the filtered list: the
    /// third package keeps id 3 even when listed first. Reordering that array therefore changes the
    /// ids. A provider other than Package.Provider gets an empty list.
    /// </summary>
    private static void ListPackages(Casino casino, Request request, bool chips) => request.Acknowledge(new Record
    {
        ["provider"] = request[0],
        ["country"] = request[1],
        ["packages_header"] = Header,
        ["packages"] = Package.All.Where(package => package.IsChips == chips && request[0] == Package.Provider).Select(package => new object[]
        {
            Array.IndexOf(Package.All, package) + 1, package.Name, package.Price, Package.Currency, package.Amount,
            package.Amount + casino.Shop.Bonuses.On(request.Player, package),
        }.Select(Wire.Text)),
    });

    private static Record Bonuses(Casino casino, Account player)
    {
        var offer = casino.Shop.Bonuses.Offer;
        return new Record
        {
            ["bonus_tokens"] = casino.Shop.Bonuses.TokensOf(player).Select(token =>
            {
                var terms = Terms(token, token.From);
                terms["provider"] = Package.Provider;
                terms["type"] = token.Type;
                terms["bonus_base_perc"] = token.Percent;
                terms["bonus_extra_perc"] = 0;
                return terms;
            }),
            ["available_bonuses"] = new[] { new object[] { Package.Provider, new[] { Terms(offer, casino.Now) } } },
        };

        // Both times round up, so a started hour or second counts in full. A token running from
        // 10:00 to 11:30 has bonus_hours 2 throughout, while secs_left at 11:00 is 1800.
        Record Terms(ChipBonus bonus, DateTimeOffset since) => new()
        {
            ["bonus_perc"] = bonus.Percent,
            ["bonus_hours"] = (int)Math.Ceiling((bonus.Until - since).TotalHours),
            ["secs_left"] = (int)Math.Ceiling((bonus.Until - casino.Now).TotalSeconds),
            ["chip_lo"] = bonus.LeastChips,
            ["chip_hi"] = bonus.MostChips,
        };
    }

    private static Record Describe(Order order) => new()
    {
        ["provider"] = Package.Provider,
        ["ts"] = Wire.Text(order.When),
        ["currency"] = Package.Currency,
        ["item"] = order.Kind,
        ["gr_amount"] = Wire.Text(order.Price),
        ["bonus"] = order.Bonus,
        ["chips"] = order.Amount,
    };

    private static void Redeem(Casino casino, Request request)
    {
        var player = request.Player;
        // The receipt arrives as Base64 of UTF-8 text; malformed Base64 throws here, before the
        // orders see it. A null result means success.
        var refusal = casino.Shop.Orders.Redeem(player, Encoding.UTF8.GetString(Convert.FromBase64String(request[0])), out var product);
        // Built before the outcome is known, since both answers name the product. One that
        // Package.Find doesn't know gets an empty type.
        var item = new Record { ["type"] = Package.Find(product)?.Kind ?? "", ["product_id"] = product };
        if (refusal == null)
        {
            // The balance and VIP state are read after redeeming. Without a running subscription,
            // its end is given as now.
            request.Acknowledge(new Record
            {
                ["items"] = new[] { item },
                ["main_balance"] = Wire.Text(player.Balance),
                ["subscribed"] = Wire.Text(player.IsVip(casino.Now)),
                ["subscription_end"] = Wire.Text(player.IsVip(casino.Now) ? player.VipUntil : casino.Now),
                ["now"] = Wire.Text(casino.Now),
            });
            return;
        }
        item["reason"] = refusal;
        request.Guest.Send(Wire.Json(request.Manager, request.Command + "_REJ", new Record { ["items"] = new[] { item } }));
    }
}
