/*
 * Accepts whole numbers for its double amounts through Convert; a missing ts stays null.
 */
namespace client.shell.records.shop;

/// <summary>A purchase of the past.</summary>
public sealed class PaymentTransaction : QuorraObj
{
    public DateTime? ts;
    public string currency = "";
    public double gr_amount;
    public string item = "";
    public double chips;
    public double bonus;
}
