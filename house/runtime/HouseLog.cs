using System.Text;
using core.api;
using core.net;

namespace house.runtime;

/// <summary>Where the house writes what happens, for whoever runs it. Secrets in the traffic are masked.</summary>
public sealed class HouseLog(TextWriter? writer)
{
    /// <summary>Also writes every message that comes and goes.</summary>
    public bool ShowsTraffic { get; set; }

    /// <summary>A line that can't be written is dropped: the house matters more than its log.</summary>
    public void Write(string line)
    {
        try
        {
            writer?.WriteLine(line);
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
}
