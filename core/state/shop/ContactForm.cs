namespace core.state.shop;

/// <summary>Where to send a prize.</summary>
public sealed class ContactForm : CoreObject
{
    public string name = "";
    public string country = "";
    public string city = "";
    public string zip = "";
    public string street = "";
    public string email = "";
    public string note = "";
}
