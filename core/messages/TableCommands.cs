using System.Collections;
using core.models;
using core.models.players;

namespace core.messages;

/// <summary>
/// What to do for each command of the games' managers. An operation that takes a table runs only for an open
/// one, and one that takes a player only when somebody sits on the chair that the message names. Otherwise
/// nothing changes.
/// </summary>
internal sealed class TableCommands<TGame> : IEnumerable<string> where TGame : GameCore
{
    // The manager and the command go before it.
    private const int ChairField = 2;

    public CommandTable Table { get; } = new();

    public void Add(string name) => Table.Add(name);

    public void Add(string name, DataFormats? format, Action<InboundMessage> run) =>
        Table.Add(name, format, run);

    public void Add(string name, DataFormats? format, Action<API, InboundMessage> run) =>
        Table.Add(name, format, run);

    public void Add(string name, DataFormats? format, Action<InboundMessage, TGame> run) =>
        Add(name, format, (_, msg, table) => run(msg, table));

    public void Add(string name, DataFormats? format, Action<API, InboundMessage, TGame> run) => Table.Add(name, format, (api, msg) =>
    {
        if (GameManager.getGameCoreByIname(msg.manager) is TGame table) run(api, msg, table);
        else CoreLog.WarningOnce($"{name} names no open table");
    });

    /// <summary>The chair stands in a field, as a rule the first one, or is the member "chair".</summary>
    public void Add(string name, DataFormats? format, Action<InboundMessage, TGame, Player> run,
        int field = ChairField) =>
        Add(name, format, (_, msg, table, player) => run(msg, table, player), field);

    /// <inheritdoc cref="Add(string, DataFormats?, Action{InboundMessage, TGame, Player}, int)"/>
    public void Add(string name, DataFormats? format, Action<API, InboundMessage, TGame, Player> run,
        int field = ChairField) =>
        Add(name, format, (api, msg, table) =>
    {
        var chair = msg.format == DataFormats.JSON ? msg.Json["chair"] : msg.Field(field);
        if (table.PlayerAt(chair, msg) is { } player) run(api, msg, table, player);
    });

    IEnumerator<string> IEnumerable<string>.GetEnumerator() => ((IEnumerable<string>)Table).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<string>)this).GetEnumerator();
}
