namespace core.models.lobby;

/// <summary>What the lobby shows of one table on request.</summary>
public sealed class TableInfo : CoreObject
{
    public List<TableInfoPlayer> players;
    public int? spects_n;
    public int? plys_playing_n;
    public int? poolT;
    public int? plys_waiting_n;
    public int? plys_satout_n;
    public double buyin_max;
    public double buyin_min;
    public double sblind;
    public double bblind;

    public TableInfo(Record data)
    {
        players = [.. data.Records("players").Select(player => new TableInfoPlayer(player))];
        spects_n = data.Integer("spects_n");
        plys_playing_n = data.Integer("plys_playing_n");
        poolT = data.Integer("poolT");
        plys_waiting_n = data.Integer("plys_waiting_n");
        plys_satout_n = data.Integer("plys_satout_n");
        buyin_max = data.Number("bimax");
        buyin_min = data.Number("bimin");
        sblind = data.Number("sb");
        bblind = data.Number("bb");
    }
}
