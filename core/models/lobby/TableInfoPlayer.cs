namespace core.models.lobby;

/// <summary>A player seated at a table that the lobby describes.</summary>
public sealed class TableInfoPlayer : CoreObject
{
    public string? id;

    /// <summary>The account's own note on the player.</summary>
    public TableInfoNote? comment;
    public int? chair;
    public string? avatar_url;
    public string? name;
    public bool subscribed;
    public double chips;

    public TableInfoPlayer(Record data)
    {
        id = data.Text("hashed_id");
        comment = data.Nested("player_comment") is { } note ? new TableInfoNote(note) : null;
        chair = data.Integer("chair");
        avatar_url = data.Text("avatar_url");
        name = data.Text("display_name");
        subscribed = data.Text("subscribed") == "1";
        chips = data.Number("chips");
    }
}
