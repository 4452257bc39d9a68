using System.Buffers;
using Microsoft.AspNetCore.Connections;

namespace house.web;

/// <summary>
/// Buffers for a web server that is seldom asked. The server's own pool would keep,
/// pinned, as much as its largest request has needed.
/// </summary>
internal sealed class Unpooled : MemoryPool<byte>, IMemoryPoolFactory<byte>
{
    public override int MaxBufferSize => 4096;

    public MemoryPool<byte> Create(MemoryPoolOptions? options = null) => this;

    public override IMemoryOwner<byte> Rent(int minBufferSize = -1) =>
        new Block(new byte[Math.Max(minBufferSize, MaxBufferSize)]);

    protected override void Dispose(bool disposing) { }

    private sealed class Block(byte[] bytes) : IMemoryOwner<byte>
    {
        public Memory<byte> Memory => bytes;

        public void Dispose() { }
    }
}
