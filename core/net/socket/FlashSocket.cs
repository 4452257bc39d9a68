namespace core.net.socket;

/// <summary>Stands in where there is no transport: it never connects.</summary>
[Given]
public sealed class FlashSocket : SocketBase
{
    public override void onIOError(string value)
    {
        base.onIOError(value);
        Closed();
    }
}
