using System.Collections;
using core.models.players;
using core.models.poker;
using core.net;
using core.runtime;

namespace core.messages.poker;

/// <summary>
/// What to do for each command: the form it must have, and one operation. An operation that takes a table runs only for an
/// open one, and one that takes a player only when somebody sits on the chair that the message names.
/// </summary>
internal sealed class PokerCommands : IEnumerable
{
    private const int ChairItem = 2;

    private readonly record struct Command(DataFormats? Format, bool NeedsTable, Action<PokerMessage, TexasHoldem?> Run);

    private readonly Dictionary<string, Command> commands = [];

    public PokerCommands(params ReadOnlySpan<PokerCommands> groups)
    {
        foreach (var group in groups)
            foreach (var (name, command) in group.commands) commands.Add(name, command);
    }

    public void Add(string name, DataFormats? format, Action<PokerMessage> run) =>
        commands.Add(name, new(format, NeedsTable: false, (message, _) => run(message)));

    public void Add(string name, DataFormats? format, Action<PokerMessage, TexasHoldem> run) =>
        commands.Add(name, new(format, NeedsTable: true, (message, table) => run(message, table!)));

    public void Add(string name, DataFormats? format, Action<PokerMessage, TexasHoldem, Player> run) => Add(name, format, ChairItem, run);

    /// <summary>For the few commands whose chair does not come first.</summary>
    public void Add(string name, DataFormats? format, int chairItem, Action<PokerMessage, TexasHoldem, Player> run) =>
        Add(name, format, (message, table) =>
        {
            var chair = format == DataFormats.JSON ? message.Data.Integer("chair") : runtime.Values.Integer(message.Text(chairItem));
            if (message.PlayerAt(table, chair) is { } player) run(message, table, player);
        });

    /// <summary>Runs the message's command; what it can't be applied to stays as it is.</summary>
    public void Run(PokerMessage message, TexasHoldem? table)
    {
        if (!commands.TryGetValue(message.Command, out var command)) message.Dropped("is not known to the poker tables");
        else if (command.Format is { } format && format != message.Message.format) message.Dropped("came in the wrong form");
        else if (command.NeedsTable && table == null) message.Dropped("names no table");
        else command.Run(message, table);
    }

    IEnumerator IEnumerable.GetEnumerator() => commands.Keys.GetEnumerator();
}
