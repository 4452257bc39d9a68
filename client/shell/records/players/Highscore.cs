namespace client.shell.records.players;

/// <summary>A row of the ranking by balance.</summary>
public class Highscore : QuorraObj
{
    public int rank;
    public string id = "";
    public string name = "";
    public double rounds;
    public bool subscribed;
    public string avatar_url = "";
}
