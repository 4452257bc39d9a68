using house.net;

namespace house.runtime;

/// <summary>Where the house writes what happens, for whoever runs it. Secrets in the traffic are masked.</summary>
public sealed class Journal(TextWriter? writer)
{
    // The place of the secret among a message's fields, by command.
    private static readonly Dictionary<string, int> Secrets = new()
    {
        ["LOGIN"] = 3,
        ["LOGIN_SEAMLESS"] = 2,
        ["LOGIN_ACK"] = 5,
        ["RECONNECT"] = 3,
        ["RECONNECT_ACK"] = 2,
        ["GOOGLE_IAP_RECEIPT_CHIP"] = 2,
        ["GOOGLE_IAP_RECEIPT_SUBS"] = 2,
        ["APPLE_IAP_RECEIPT_CHIP"] = 2,
        ["APPLE_IAP_RECEIPT_SUBS"] = 2,
    };

    /// <summary>Also writes every message that comes and goes.</summary>
    public bool ShowsTraffic { get; set; }

    public void Write(string line) => writer?.WriteLine(line);

    public void Traffic(string line)
    {
        if (ShowsTraffic) Write(Mask(line));
    }

    private static string Mask(string line)
    {
        var fields = line.Split('|');
        if (fields.Length > 1 && fields[1].StartsWith(Wire.Prefix, StringComparison.Ordinal)
            && Secrets.TryGetValue(fields[1][Wire.Prefix.Length..], out var at) && at < fields.Length) fields[at] = "***";
        return string.Join('|', fields);
    }
}
