using System.Text;
using core.net;

namespace tests.client.harness.elsewhere;

/// <summary>One message on its way: who says it, its command, and either its fields or its members.</summary>
/// <param name="Manager">Null when it doesn't say.</param>
/// <param name="Command">Without its prefix.</param>
/// <param name="Fields">What follows the command in a delimited text.</param>
/// <param name="Members">What a JSON object has beside manager and command.</param>
internal sealed record Said(string? Manager, string Command, IReadOnlyList<string> Fields, Record? Members = null)
{
    private const string Prefix = "CA_MSG_";

    public string this[int field] => Fields.ElementAtOrDefault(field) ?? "";

    /// <summary>It comes from a poker table or from the manager of poker tables.</summary>
    public bool IsOfPoker => Manager?.Contains("tpoker", StringComparison.Ordinal) == true;

    public static Said Read(string text)
    {
        var message = InboundMessage.Read("", Encoding.UTF8.GetBytes(text))!;
        var command = message.command![Prefix.Length..];
        if (message.format == DataFormats.DELIMITED) return new Said(message.manager, command, [.. message.Fields.Skip(2)]);
        var members = message.Json.Copy();
        members.Remove("__mod");
        members.Remove("__cmd");
        return new Said(message.manager, command, [], members);
    }

    public string Write()
    {
        if (Members == null) return string.Join('|', [.. Manager == null ? (string[])[] : ["@" + Manager], Prefix + Command, .. Fields]);
        var message = new Record { ["__mod"] = Manager ?? "default", ["__cmd"] = Prefix + Command };
        foreach (var (name, value) in Members) message[name] = value;
        return message.ToJson();
    }

    public bool Is(params ReadOnlySpan<string> commands) => commands.Contains(Command);

    /// <summary>The same with other fields.</summary>
    public Said With(params IReadOnlyList<string> fields) => this with { Fields = fields };
}
