using System.Security.Cryptography;
using System.Text;

namespace house.shop;

/// <summary>
/// The practice store's receipts: the house signs them, and credits each once. The order is saved in the same
/// file and the same moment as its chips, so no crash can part the two.
/// </summary>
public sealed class Orders(Casino casino)
{
    /// <summary>What receipts are signed with. A house that keeps its keys puts a lasting one here.</summary>
    public byte[] Key { private get; set; } = RandomNumberGenerator.GetBytes(32);

    /// <summary>A receipt under a new order number.</summary>
    public string Sign(Package package)
    {
        var order = package.Name + "." + Identifiers.Token();
        return order + "." + Signature(order);
    }

    /// <summary>Credits what a receipt names, or has done so before: a player who sends it again has missed the answer.</summary>
    /// <param name="product">The product that it names, truly or not.</param>
    /// <returns>Why this player has nothing for it, INVALID or ALREADY; else null.</returns>
    public string? Redeem(Account player, string receipt, out string product)
    {
        var parts = receipt.Split('.');
        product = parts[0];
        if (parts is not [var name, var number, var signature] || Package.Find(name) is not { } package)
            return "INVALID";
        var expected = Signature(name + "." + number);
        if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(expected)))
            return "INVALID";
        // A receipt names no player, so it mustn't work a second time under another account.
        if (casino.Accounts.All.FirstOrDefault(account => account.Belongings.Orders.Exists(order => order.Number == number)) is { } owner)
            return owner == player ? null : "ALREADY";

        var bonus = casino.Shop.Bonuses.Use(player, package);
        player.Belongings.Orders.Add(new Order(number, package.Kind, casino.Now, package.Price, package.Amount, bonus));
        if (package.IsChips) casino.Ledger.Give(player, package.Amount + bonus, Reason.Purchase);
        else casino.Ledger.GiveVipDays(player, package.Amount, Reason.Purchase);
        return null;
    }

    private string Signature(string order) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Key, Encoding.UTF8.GetBytes(order)));
}
