using System.Net;
using System.Net.Sockets;

namespace client.shell.connection;

/// <summary>Host names and their addresses, by family.</summary>
public static class IPv6Resolver
{
    public enum ADDRESSFAM { IPv4, IPv6 }

    public enum IPTYPE { LOCAL_IP, PUBLIC_IP }

    /// <summary>A desktop needs no translation: the socket takes the name itself.</summary>
    [Given]
    public static ADDRESSFAM ResolveIP(string hostName, out string result)
    {
        result = hostName;
        return ADDRESSFAM.IPv4;
    }

    /// <summary>
    /// The last address of this family that a host, or this machine, has; empty when
    /// it has none, null when it can't be asked.
    /// </summary>
    public static string? getIPAddress(string hostName, IPTYPE ipType, ADDRESSFAM Addfam)
    {
        if (Addfam == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6) return null;
        var host = ipType == IPTYPE.LOCAL_IP ? Dns.GetHostName() : ipType == IPTYPE.PUBLIC_IP ? hostName : "";
        if (string.IsNullOrEmpty(host)) return null;
        var family = Addfam == ADDRESSFAM.IPv6 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
        return Dns.GetHostAddresses(host).LastOrDefault(address => address.AddressFamily == family)?.ToString() ?? "";
    }
}
