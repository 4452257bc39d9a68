/*
 * Copies tags element by element unless they already are a string array; without any in the source
 * they stay null.
 */
namespace client.shell.records.shop;

/// <summary>Something to buy with bonus points.</summary>
public sealed class BonusShopStockObj : QuorraObj
{
    public string[]? tags;
    public int count;
    public string name = "";
    public int price;
    public int priority;
    public string img_url = "";
    public string click_url = "";
    public DateTime? date;
    public LocaleObj? description;
}
