/*
 * Supplies its fields to FormDataObj too, since FieldsOf collects those of each base class.
 */
namespace client.shell.records.shop;

/// <summary>Where somebody can be reached.</summary>
public class ContactDataObj : QuorraObj
{
    public string name = "";
    public string country = "";
    public string city = "";
    public string zip = "";
    public string street = "";
    public string email = "";
}
