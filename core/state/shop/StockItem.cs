namespace core.state.shop;

/// <summary>An article of the bonus-point shop.</summary>
public sealed class StockItem : CoreObject
{
    /// <summary>Names the article in requests; unique in the stock.</summary>
    public string name = "";

    /// <summary>In experience points.</summary>
    public int price;
    public int count;
    public int priority;
    public double chips;
    public int subs_days;
    public DateTime date;
    public string? img_url;
    public string? click_url;
    public List<string> tags = [];
    public LocaleReference? description;
}
