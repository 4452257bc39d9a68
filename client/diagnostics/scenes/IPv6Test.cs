using System.Net.Sockets;
using static client.shell.connection.IPv6Resolver;

namespace client.diagnostics.scenes;

/// <summary>
/// Shows the addresses of some hosts, in both families. The game stands still while they are looked up.
/// </summary>
public sealed class IPv6Test : Component
{
    public Label TestLines = null!;
    public string[] Hosts = [];

    public static void Open()
    {
        var lines = Kit.Line("", 18).Airy();
        lines.Markup = true;
        var test = new IPv6Test { TestLines = lines, Hosts = [new Uri(ClientConfig.Current.APIURL).Host, "localhost", "::1"] };
        SceneSheet.Show("Name resolution", test.Holding(lines));
    }

    protected override void OnCreated()
    {
        List<string> lines = [];
        foreach (var host in Hosts)
        {
            Log.Plain($"Testing IP addresses for \"{host}\"");
            lines.Add(Line(host, ADDRESSFAM.IPv4));
            lines.Add(Line(host, ADDRESSFAM.IPv6));
            TestLines.Text = string.Join('\n', lines);
        }
    }

    private static string Line(string host, ADDRESSFAM version)
    {
        try
        {
            if (getIPAddress(host, IPTYPE.PUBLIC_IP, version) is { Length: > 0 } address)
                return $"{host} {version}: {address}";
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            Log.Error($"{version} address not found: {error.Message}");
        }
        return $"{host} {version}: <color=#ff0000>NOT FOUND</color>";
    }
}
