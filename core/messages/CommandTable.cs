using System.Collections;

namespace core.messages;

/// <summary>
/// What to do for each command of a manager: one short operation, run only for messages in the form it reads.
/// A message that no operation fits changes nothing.
/// </summary>
internal sealed class CommandTable : IEnumerable<string>
{
    private readonly Dictionary<string, (DataFormats? Format, Action<API, InboundMessage>? Run)> commands = [];

    public CommandTable(params ReadOnlySpan<CommandTable> groups)
    {
        foreach (var group in groups)
            foreach (var (name, command) in group.commands) commands.Add(name, command);
    }

    /// <summary>Without a format, messages of every form are taken.</summary>
    public void Add(string name, DataFormats? format, Action<API, InboundMessage> run) =>
        commands.Add(name, (format, run));

    /// <inheritdoc cref="Add(string, DataFormats?, Action{API, InboundMessage})"/>
    public void Add(string name, DataFormats? format, Action<InboundMessage> run) =>
        commands.Add(name, (format, (_, msg) => run(msg)));

    /// <summary>A command that is known and asks for nothing.</summary>
    public void Add(string name) => commands.Add(name, (null, null));

    public void Run(API api, InboundMessage msg)
    {
        var name = msg.command ?? "";
        if (!commands.TryGetValue(name, out var command))
        {
            // Some replies are read by nobody but their request's own callback.
            if (!API.methods_by_msg.ContainsKey(name))
                CoreLog.WarningOnce($"{name} of {msg.manager} is not known");
        }
        else if (command.Format is { } format && format != msg.format)
        {
            CoreLog.WarningOnce($"{name} came in the wrong form");
        }
        else
        {
            command.Run?.Invoke(api, msg);
        }
    }

    IEnumerator<string> IEnumerable<string>.GetEnumerator() => commands.Keys.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => commands.Keys.GetEnumerator();
}
