namespace client.shell.records.tours;

/// <summary>What a place brings: chips, a seat elsewhere or a prize.</summary>
public sealed class PayoutItemObj : QuorraObj
{
    public double chips;

    /// <summary>So many of the chips come in place of a seat.</summary>
    public double for_seat;
    public string satellite_iname = "";
    public LocaleObj? satellite_name;
    public SpecialPrizeItemObj? spec_prize;
}
