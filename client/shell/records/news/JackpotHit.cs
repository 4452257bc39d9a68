namespace client.shell.records.news;

/// <summary>Somebody has won a jackpot.</summary>
public sealed class JackpotHit : QuorraObj
{
    public string group = "";
    public double jackpot;
    public double won;
    public string id = "";
    public string name = "";
}
