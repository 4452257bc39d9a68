namespace core.models.account;

/// <summary>One purchase of the account.</summary>
public sealed class Transaction : CoreObject
{
    public DateTime? ts;
    public string currency = "";

    /// <summary>What was bought.</summary>
    public string item = "";
    public double gr_amount;
    public double chips;
    public double bonus;
}
