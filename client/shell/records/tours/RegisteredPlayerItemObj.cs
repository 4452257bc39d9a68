/*
 * Carries the identity of one entrant for TourListItemObj.registered_players, without chips or
 * table.
 */
namespace client.shell.records.tours;

/// <summary>Somebody who takes part.</summary>
public sealed class RegisteredPlayerItemObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
}
