namespace client.shell.records.wire;

/// <summary>One field of a delimited message.</summary>
public sealed class GSMData : QuorraObj
{
    public string data = "";

    public override void Initialize(object? source) => data = Values.Text(source) ?? "";
}
