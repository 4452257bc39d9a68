using System.Text;

namespace core.net;

/// <summary>One message from the server: who sent it, its command and its data.</summary>
public sealed class InboundMessage(string uid, string? command, string? manager, object? data,
    DataFormats format) : CoreObject
{
    private static readonly Record Nothing = [];

    /// <summary>The id of the connection it came on.</summary>
    public string uid { get; set; } = uid;

    public string? command { get; set; } = command;

    /// <summary>The server's manager, or the instance name of the table it is about.</summary>
    public string? manager { get; set; } = manager;

    /// <summary>
    /// The JSON object as a <see cref="Record"/>, or all fields of a delimited text as an array of texts.
    /// </summary>
    public object? data { get; set; } = data;

    public DataFormats format { get; set; } = format;

    /// <summary>An alert has told the player about it.</summary>
    public bool IsTold { get; internal set; }

    /// <summary>The JSON object; empty for a delimited message.</summary>
    public Record Json => data as Record ?? Nothing;

    /// <summary>The fields of a delimited text, manager and command first; none for a JSON message.</summary>
    public IReadOnlyList<string> Fields => data as string[] ?? [];

    /// <summary>One field of a delimited text; null behind the last.</summary>
    public string? Field(int at) => at < Fields.Count ? Fields[at] : null;

    /// <summary>
    /// Reads one received text; null for one in a format that nobody speaks, and a
    /// <see cref="FormatException"/> for one that can't be read.
    /// </summary>
    public static InboundMessage? Read(string uid, ReadOnlySpan<byte> text)
    {
        if (text is [(byte)GameServerProtocol.FORMAT_JSON, ..])
        {
            var json = Record.Parse(text);
            return new(uid, json.Text("__cmd"), json.Text("__mod"), json, DataFormats.JSON);
        }
        if (text is [(byte)GameServerProtocol.FORMAT_XML, ..]) return null;
        var pipe = Encoding.UTF8.GetString(text);
        if (pipe is not [Pipe.MODULE_PREFIX, ..]) pipe = "@default|" + pipe;
        var fields = Pipe.decode(pipe);
        return new(uid, fields.Length > 1 ? fields[1] : null, fields[0][1..], fields, DataFormats.DELIMITED);
    }

    /// <summary>For logs: without secrets.</summary>
    public override string ToString() => Secrets.Text(this);
}
