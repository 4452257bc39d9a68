namespace house.net;

/// <summary>One connected client. What it is told while the house does one thing leaves in one packet.</summary>
public sealed class Guest(Connection connection) : IWatcher
{
    private readonly List<string> outbox = [];
    private Account? account;

    public Connection Connection => connection;

    public IInterpreter? Interpreter { get; init; }

    /// <summary>Who logged in; asking before that is an error.</summary>
    public Account Account
    {
        get => account ?? throw new InvalidOperationException("Nobody has logged in here");
        set => account = value;
    }

    public bool IsLoggedIn => account != null;

    /// <summary>The key to come back with after a lost connection.</summary>
    public string Session { get; set; } = "";

    /// <summary>
    /// The key that this client came back with. The answer may have been lost with the new one in it, so both are good until it has asked for something.
    /// </summary>
    public string? FormerSession { get; set; }

    /// <summary>The games this player has joined, to play or to watch; the latest is the last.</summary>
    public List<GameInstance> Games { get; } = [];

    /// <summary>The table that will seat this player by itself, once the client shows it.</summary>
    public GameInstance? SeatAt { get; set; }

    /// <summary>The manager whose list of tables this client follows.</summary>
    public string? ListOf { get; set; }

    /// <summary>The table whose details this client follows.</summary>
    public string? DetailsOf { get; set; }

    /// <summary>This client has asked what its player may have missed.</summary>
    public bool AsksForNews { get; set; }

    /// <summary>It has asked more along with that, which is still to be answered.</summary>
    public bool HasAskedMore { get; set; }

    /// <summary>It has been told, so what is new may follow.</summary>
    public bool HearsNews { get; set; }

    /// <summary>In the <see cref="Scheduler.Uptime"/>, as all that waits.</summary>
    public TimeSpan LastHeard { get; set; }

    /// <summary>Until then nothing is sent, as if the connection were dead.</summary>
    public TimeSpan MutedUntil { get; set; }

    /// <summary>The line is cut, and nobody has noticed yet: whatever either side says now is lost.</summary>
    public bool IsCutOff { get; private set; }

    public bool IsGone { get; private set; }

    private IEnumerable<IReadOnlyList<string>> Packets => Interpreter?.Tell(this, outbox) ?? [outbox];

    public void Send(string text)
    {
        if (!IsGone && !IsCutOff) outbox.Add(text);
    }

    /// <param name="saved">Nothing leaves before this has ended.</param>
    public void Flush(TimeSpan uptime, Action<string> log, Task saved)
    {
        if (outbox.Count == 0 || uptime < MutedUntil) return;
        foreach (var packet in Packets)
        {
            foreach (var text in packet) log(text);
            connection.Send(packet, saved);
        }
        outbox.Clear();
    }

    /// <inheritdoc cref="IsCutOff"/>
    public void CutOff()
    {
        IsCutOff = true;
        outbox.Clear();
    }

    /// <summary>Sends what is still waiting, then closes the connection.</summary>
    public void Close(Task saved)
    {
        if (IsGone) return;
        if (outbox.Count > 0)
            foreach (var packet in Packets) connection.Send(packet, saved);
        outbox.Clear();
        IsGone = true;
        connection.Close();
    }
}
