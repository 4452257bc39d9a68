using core.models.players;
using core.runtime;

namespace core.messages;

/// <summary>Reads a seated player from a table's full description, as every kind of table sends it.</summary>
internal static class SeatReading
{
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
