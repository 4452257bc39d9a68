namespace client.shop.ads;

/// <summary>The server's permission for one video.</summary>
public sealed class AdViewParams : QuorraObj
{
    public int id;
    public double chips;
    public string chksum = "";

    /// <summary>How many views the present period has had.</summary>
    public int cnt_id;
}
