using System.Net;
using System.Net.Sockets;

namespace client.diagnostics.scenes;

/// <summary>Shows the addresses of some hosts, in both families. The game stands still while they are looked up.</summary>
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

    /// <summary>The last address of a family that a host has; without a name, that this machine has.</summary>
    public static IPAddress? AddressOf(string? host, AddressFamily family) =>
        family == AddressFamily.InterNetworkV6 && !Socket.OSSupportsIPv6
            ? null
            : Dns.GetHostAddresses(host ?? Dns.GetHostName()).LastOrDefault(address => address.AddressFamily == family);

    protected override void OnCreated()
    {
        List<string> lines = [];
        foreach (var host in Hosts)
        {
            Log.Plain($"Testing IP addresses for \"{host}\"");
            lines.Add(Line(host, "IPv4", AddressFamily.InterNetwork));
            lines.Add(Line(host, "IPv6", AddressFamily.InterNetworkV6));
            TestLines.Text = string.Join('\n', lines);
        }
    }

    private static string Line(string host, string version, AddressFamily family)
    {
        try
        {
            if (AddressOf(host, family) is { } address) return $"{host} {version}: {address}";
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            Log.Error($"{version} address not found: {error.Message}");
        }
        return $"{host} {version}: <color=#ff0000>NOT FOUND</color>";
    }
}
