using core.models;
using core.models.players;

namespace core.messages;

/// <summary>
/// Finds the players whom messages speak of by their chairs, and reads new ones
/// from a table's full description.
/// </summary>
internal static class SeatReading
{
    /// <summary>Who sits on a chair; nobody on an empty one, which is noted once.</summary>
    public static Player? PlayerAt(this GameCore table, object? chair, InboundMessage msg)
    {
        if (Values.Integer(chair) is { } at && table.players_chair_h.TryGetValue(at, out var player))
            return player;
        CoreLog.WarningOnce($"{msg.command} names an empty chair");
        return null;
    }

    /// <summary>
    /// The records of a list that each name a chair, with the player who sits there;
    /// empty chairs are passed over.
    /// </summary>
    public static IEnumerable<(Record record, Player player)> Seats(this InboundMessage msg, string list,
        GameCore table)
    {
        foreach (var record in msg.Json.Records(list))
            if (table.PlayerAt(record["chair"], msg) is { } player) yield return (record, player);
    }

    /// <summary>
    /// Gives a player the chair. Whoever the table still holds there or under that
    /// id makes room, so that nobody sits twice.
    /// </summary>
    public static void Seat(this GameCore table, Player player)
    {
        if (table.players_chair_h.TryGetValue(player.chair, out var before)) table.removePlayer(before);
        if (player.id != null && table.players_id_h.TryGetValue(player.id, out before))
            table.removePlayer(before);
        table.addPlayer(player);
    }

    public static Player Seat(this Record seat)
    {
        var player = new Player
        {
            id = seat.Text("hashed_id", ""),
            name = seat.Text("display_name", ""),
            chair = seat.Integer("chair", -1),
            chips = seat.Number("chips", 0),
            platform = seat.Text("platform", ""),
            state = Enums.FromIndex<PlayerState>(seat.Integer("state")) ?? PlayerState.NONE,
            privs = seat.Integer("privileges_raw", 0),
            stream_enabled = seat.Flag("streaming_enabled"),
            md5_ip_address = seat.Text("md5_ip_address"),
        };
        player.stream_playing = player.stream_enabled && player.is_celeb && player.id != Player.self.id;
        return player;
    }
}
