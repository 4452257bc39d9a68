namespace house.people;

/// <summary>Takes lines from one player to another. None is kept once it has been read.</summary>
public sealed class PrivateChat(Casino casino)
{
    // Who has written to whom since the house opened: a VIP or a regular begins a
    // talk, and then both may go on.
    private readonly HashSet<(Account Writer, Account Reader)> begun = [];

    /// <summary>Writer, reader and line.</summary>
    public event Action<Account, Account, string>? Delivered;

    /// <summary>Both sides get the line; a refusal tells the writer why the reader doesn't.</summary>
    public void Send(Account writer, Account reader, string line)
    {
        if (Objection(writer, reader) is { } reason) throw new Refusal(reason, 0, 0, reader.Id, reader.Name);
        begun.Add((writer, reader));
        var message = Wire.Pipe("social", "PRIVATE_CHAT_ACK", writer.Id, writer.Name, reader.Id, reader.Name, line);
        casino.News.Tell(writer, message);
        casino.News.Tell(reader, message);
        Delivered?.Invoke(writer, reader, line);
    }

    /// <summary>A player wants no lines any more, but still hears the answers to new ones.</summary>
    public void Silence(Account reader) => begun.RemoveWhere(talk => talk.Writer == reader);

    /// <summary>Why a line wouldn't arrive; null when it would.</summary>
    public string? Objection(Account writer, Account reader) =>
        writer == reader ? "SELF"
        : writer.Muted.Contains(reader.Id) ? "MUTED_BY_YOU"
        : reader.Muted.Contains(writer.Id) ? "MUTED"
        : !IsHere(reader) ? "OFFLINE"
        : IsUnwanted(writer, reader) ? "DISABLED"
        : !MayWrite(writer, reader) ? "SUBSCRIPTION_EXPIRED"
        : null;

    // Whoever has lost the connection a moment ago reads the line upon coming back. Nobody reads who has confirmed none for so long.
    private bool IsHere(Account reader) =>
        (casino.People.Presence.IsOnline(reader) || casino.GamesOf(reader) != null) && !casino.News.IsFullFor(reader);

    // Whoever has been written to may answer.
    private bool IsUnwanted(Account writer, Account reader) =>
        (!reader.TakesPrivateChat || casino.People.ShutsOut(reader, writer)) && !begun.Contains((reader, writer));

    private bool MayWrite(Account writer, Account reader) =>
        writer.IsBot || writer.IsVip(casino.Now) || begun.Contains((reader, writer)) || begun.Contains((writer, reader));
}
