namespace core.state.shop;

/// <summary>A prize that is sent to the player, and the address they gave for it.</summary>
public sealed class DeliveryItem : CoreObject
{
    /// <summary>Names the prize when its address is sent.</summary>
    public long id;
    public string name = "";
    public LocaleReference? description;

    /// <summary>In experience points; -1 for prizes that cost none.</summary>
    public double price = -1;
    public bool is_pending;
    public bool is_filled;

    /// <summary>Only a name and an e-mail address are needed.</summary>
    public bool is_email_only;
    public string? img_url_str;
    public LocaleReference? img_url_locale;
    public string? click_url;
    public DeliveryItemType type;

    /// <summary>When it was won or bought, by the device's clock.</summary>
    public DateTime date;
    public ContactForm form_data = new();
}
