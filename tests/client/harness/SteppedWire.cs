using System.Threading.Channels;
using core.net.cs_ext;
using house;
using house.net;

namespace tests.client.harness;

/// <summary>
/// Stands in for the sockets between game and house. Nothing moves on it by itself, so the same test always
/// hears the same answers in the same frames. It counts packets, not bytes: their lengths differ with the
/// random keys and ids in them.
/// </summary>
internal sealed class SteppedWire(House house, TimeProvider clock)
{
    private readonly List<Line> lines = [];
    private long packetsLeft = long.MaxValue;

    /// <summary>All that is said is lost, and nobody is told.</summary>
    public bool IsDead { get; set; }

    /// <summary>The house hears the game, but whatever it says is lost, and nobody is told.</summary>
    public bool LosesAnswers { get; set; }

    /// <summary>Nobody answers at the house's door: a new connection can't be made.</summary>
    public bool Refuses { get; set; }

    /// <summary>All that is said stays on its way, until this ends.</summary>
    public bool IsJammed { get; set; }

    /// <summary>How long whatever the house says is on its way.</summary>
    public TimeSpan Lag { get; set; }

    /// <summary>Something that the house has said, or would say now, comes late.</summary>
    public bool IsSlow => Lag > TimeSpan.Zero || lines.Exists(line => line.ToGame.TryPeek(out var next) && next.Due > clock.GetUtcNow());

    /// <summary>Something that was said is still on its way, or will never come.</summary>
    public bool HoldsBack => IsDead || LosesAnswers || lines.Exists(line => line.ToHouse.Count + line.ToGame.Count > 0);

    /// <summary>What the game says stays on its way, until this ends, and the house goes on speaking.</summary>
    public bool HoldsRequests { get; set; }

    /// <summary>The game has yet to read or to write something; it takes one packet a frame.</summary>
    public bool KeepsGameBusy => lines.Exists(line => line.KeepsGameBusy);

    /// <summary>The game's end of a new connection.</summary>
    public EngineSocket NewSocket()
    {
        lines.Add(new Line(() => clock.GetUtcNow() + Lag));
        return lines[^1];
    }

    public void Cut()
    {
        packetsLeft = long.MaxValue;
        foreach (var line in lines) line.Cut();
    }

    /// <summary>Lets so many packets through, in whichever direction, and cuts in the middle of the next.</summary>
    public void CutAfter(long packets) => packetsLeft = packets;

    /// <summary>
    /// Takes the game's packets to the house, and the house's to the game. False when nothing happened.
    /// </summary>
    public bool Carry()
    {
        if (IsJammed) return false;
        var happened = false;
        foreach (var line in lines) happened |= Carry(line);
        lines.RemoveAll(line => line.IsOver);
        return happened;
    }

    private bool Carry(Line line)
    {
        if (Refuses) line.Refuse();
        var happened = line.IsDialling || line.ToHouse.Count > 0 && !HoldsRequests;
        if (happened)
        {
            house.Ask(_ => Deliver(line));
            do house.Ask(_ => true);
            while (!line.IsAnswered);
        }
        while (line.ToGame.TryPeek(out var next) && next.Due <= clock.GetUtcNow())
        {
            happened = true;
            var (packet, _) = line.ToGame.Dequeue();
            if (!LosesAnswers || packet.Length == 0) Pass(packet, line.GiveToGame);
        }
        return happened;
    }

    private bool Deliver(Line line)
    {
        if (line.IsDialling)
        {
            house.Admit(line);
            line.Answer();
        }
        while (line.ToHouse.TryDequeue(out var packet)) Pass(packet, line.GiveToHouse);
        return true;
    }

    private void Pass(byte[] packet, Action<byte[]> give)
    {
        if (packet.Length == 0) give(packet);
        else if (IsDead) return;
        else if (packetsLeft-- > 0) give(packet);
        else
        {
            give(packet[..(packet.Length / 2)]);
            Cut();
        }
    }

    /// <summary>Both ends of one connection. An empty packet says that the other side has hung up.</summary>
    private sealed class Line(Func<DateTimeOffset> due) : EngineSocket, ILine
    {
        private readonly Channel<byte[]> arrived = Channel.CreateUnbounded<byte[]>(new() { AllowSynchronousContinuations = true });
        private ReadOnlyMemory<byte> unread;
        private volatile bool isClosedAtHouse, isRead;

        public Queue<byte[]> ToHouse { get; } = [];

        public Queue<(byte[] Packet, DateTimeOffset Due)> ToGame { get; } = [];

        public bool IsDialling { get; private set; }

        public bool IsOver => isClosedAtHouse && !connected;

        /// <summary>The house has done all that it was asked through this line, and listens for more.</summary>
        public bool IsAnswered => isClosedAtHouse || isRead;

        public bool KeepsGameBusy => connected && messageQueue.Count + sendBytesQueue.Count > 0;

        public string Address => "127.0.0.1";

        public void Answer()
        {
            IsDialling = false;
            connected = true;
            Opened();
        }

        public void Refuse()
        {
            if (!IsDialling) return;
            GiveUp();
            onError?.Invoke(this, "Connection refused");
        }

        public void Cut()
        {
            if (!connected) return;
            ToHouse.Clear();
            ToHouse.Enqueue([]);
            ToGame.Clear();
            ToGame.Enqueue(([], default));
        }

        public void GiveToHouse(byte[] packet)
        {
            isRead = false;
            if (packet.Length == 0) arrived.Writer.TryComplete();
            else arrived.Writer.TryWrite(packet);
        }

        public void GiveToGame(byte[] packet)
        {
            if (!connected) return;
            if (packet.Length == 0) onClose?.Invoke(this);
            else messageQueue.Enqueue(new(packet));
        }

        async ValueTask<int> ILine.Receive(Memory<byte> buffer)
        {
            if (unread.IsEmpty)
            {
                var more = arrived.Reader.WaitToReadAsync();
                if (!more.IsCompleted) isRead = true;
                if (await more) unread = await arrived.Reader.ReadAsync();
            }
            var count = Math.Min(unread.Length, buffer.Length);
            unread[..count].CopyTo(buffer);
            unread = unread[count..];
            return count;
        }

        ValueTask ILine.Send(byte[] bytes)
        {
            ToGame.Enqueue((bytes, due()));
            return ValueTask.CompletedTask;
        }

        void ILine.HangUp() => ToGame.Enqueue(([], due()));

        void IDisposable.Dispose() => isClosedAtHouse = true;

        protected override void Open() => IsDialling = true;

        protected override void Send(byte[] data) => ToHouse.Enqueue(data);

        protected override void Shut() => ToHouse.Enqueue([]);

        protected override void GiveUp()
        {
            isClosedAtHouse |= IsDialling;
            IsDialling = false;
        }
    }
}
