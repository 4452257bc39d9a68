namespace client.shell.records.shop;

/// <summary>Where to send a prize.</summary>
public sealed class FormDataObj : ContactDataObj
{
    public string note = "";
}
