/*
 * Carries one row for CasinoTourInfoData.ranked_players, holding the prize both as text and as an
 * amount of chips.
 */
namespace client.shell.records.tours;

/// <summary>A row of the ranking.</summary>
public sealed class RankedPlayer : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public double points;
    public string prize = "";
    public double prize_chips;
}
