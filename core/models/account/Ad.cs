namespace core.models.account;

/// <summary>One advert of the server's list.</summary>
public sealed class Ad : CoreObject
{
    /// <summary>Relative chance when one of the start-up adverts is drawn.</summary>
    public int weight;
    public string? hashed_id;
    public int is_timed;
    public string? click_url;
    public string? image_url;
    public string? name;

    /// <summary>"popup" or "banner".</summary>
    public string? type;
    public string? click_xp;
}
