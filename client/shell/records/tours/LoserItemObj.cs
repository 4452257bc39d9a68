/*
 * Carries one knocked-out player for the fallout_players and losers arrays of TourListItemObj;
 * date may be null.
 */
namespace client.shell.records.tours;

/// <summary>Somebody who is out.</summary>
public sealed class LoserItemObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public DateTime? date;
}
