using System.Text;
using System.Text.RegularExpressions;
using core.api;
using core.net;

namespace house.runtime;

/// <summary>Where the house writes what happens, for whoever runs it. Secrets in the traffic are masked.</summary>
public sealed partial class HouseLog(TextWriter? writer)
{
    private const int LongestLine = 4000;

    /// <summary>Also writes every message that comes and goes.</summary>
    public bool ShowsTraffic { get; set; }

    /// <summary>
    /// Writes one line, whatever a player has sent that is told in it. One that can't be written is dropped: the house matters more
    /// than its log.
    /// </summary>
    public void Write(string line)
    {
        try
        {
            writer?.WriteLine(Unprintable().Replace(line.Length > LongestLine ? line[..LongestLine] + "…" : line, " "));
        }
        catch (IOException)
        {
        }
    }

    public void Received(IReadOnlyList<string> fields)
    {
        if (ShowsTraffic) Write("> " + Secrets.Text(fields.ToArray()));
    }

    public void Sent(string text)
    {
        if (ShowsTraffic) Write("< " + InboundMessage.Read("", Encoding.UTF8.GetBytes(text)));
    }

    // Line breaks, the escapes of a terminal, and what turns the direction of writing.
    [GeneratedRegex(@"[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]+")]
    private static partial Regex Unprintable();
}
