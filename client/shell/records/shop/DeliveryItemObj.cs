using core.state.shop;

namespace client.shell.records.shop;

/// <summary>A prize that is waiting for an address, or on its way.</summary>
[Given]
public sealed class DeliveryItemObj : QuorraObj
{
    public double id;
    public string name = "";
    public LocaleObj? description;
    public double price;
    public bool is_pending;
    public bool is_filled;
    public bool is_email_only;
    public string img_url_str = "";
    public LocaleObj? img_url_locale;
    public string click_url = "";
    public DeliveryItemType type;
    public DateTime? date;
    public FormDataObj? form_data;
}
