namespace house.net;

/// <summary>What carries the bytes between the house and one client.</summary>
public interface ILine : IDisposable
{
    /// <summary>Where the client is.</summary>
    string Address { get; }

    /// <summary>Waits for bytes and tells how many came; 0 when the client has hung up.</summary>
    ValueTask<int> Receive(Memory<byte> buffer);

    ValueTask Send(byte[] bytes);

    /// <summary>Tells the client that nothing more will come.</summary>
    void HangUp();
}
