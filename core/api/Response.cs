namespace core.api;

/// <summary>Which reply a request waits for, with the reply's command.</summary>
public sealed record Response
{
    private Response(string tag, string msg) => (this.tag, this.msg) = (tag, msg);

    public string tag { get; }

    public string msg { get; }

    public static Response ACK(string msg) => new(nameof(ACK), msg);

    public static Response REJ(string msg) => new(nameof(REJ), msg);

    [Given] public string getTag() => tag;
}
