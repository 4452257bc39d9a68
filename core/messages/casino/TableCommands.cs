using System.Collections;
using core.api;
using core.models;
using core.models.players;
using core.net;
using core.runtime;
using core.state;

namespace core.messages.casino;

/// <summary>What to do for each command about an open table. A message that names no open table, or an empty chair, changes nothing.</summary>
internal sealed class TableCommands<TGame> : IEnumerable<string> where TGame : GameCore
{
    // The manager and the command go before it.
    private const int ChairField = 2;

    public CommandTable Table { get; } = new();

    public void Add(string name, DataFormats? format, Action<API, InboundMessage, TGame> run) => Table.Add(name, format, (api, msg) =>
    {
        if (GameManager.getGameCoreByIname(msg.manager) is TGame table) run(api, msg, table);
    });

    public void Add(string name, DataFormats? format, Action<InboundMessage, TGame> run) => Add(name, format, (_, msg, table) => run(msg, table));

    /// <summary>For a command whose first value is a chair: the player who sits there comes with it.</summary>
    public void Add(string name, DataFormats? format, Action<API, InboundMessage, TGame, Player> run) => Add(name, format, (api, msg, table) =>
    {
        if (table.players_chair_h.TryGetValue(msg.Integer(ChairField), out var player)) run(api, msg, table, player);
        else CoreLog.WarningOnce($"{name} names an empty chair");
    });

    IEnumerator<string> IEnumerable<string>.GetEnumerator() => ((IEnumerable<string>)Table).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<string>)this).GetEnumerator();
}
