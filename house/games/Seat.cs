namespace house.games;

/// <summary>A taken chair: who sits there, and with how many chips.</summary>
public class Seat(int chair, Account player)
{
    public int Chair => chair;

    public Account Player => player;

    public SeatState State { get; set; } = SeatState.SatOut;

    /// <summary>The chips in front of the player, without what has been bet.</summary>
    public decimal Chips { get; set; }

    /// <summary>Everything put into the running round. It is the player's until the round has been decided.</summary>
    public decimal Paid { get; set; }

    /// <summary>Wants out of the running round as soon as the rules allow it.</summary>
    public bool GivesUp { get; set; }

    /// <summary>Wants to leave the chair as soon as the round allows it.</summary>
    public bool Leaves { get; set; }

    /// <summary>What is due unless the player does something first: the chair is lost, for example.</summary>
    public IDisposable? Patience { get; set; }

    /// <summary>What every snapshot says of a player.</summary>
    public Record Describe() => new()
    {
        ["hashed_id"] = Player.Id,
        ["display_name"] = Player.Name,
        ["chair"] = Chair,
        ["chips"] = Wire.Text(Chips),
        ["state"] = (int)State,
        ["platform"] = "android",
        ["privileges_raw"] = "0",
        ["streaming_enabled"] = "0",
        ["md5_ip_address"] = "",
    };
}
