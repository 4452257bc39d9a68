using System.Net;
using System.Net.Sockets;
using client.shell.brand;
using house;

namespace app;

/// <summary>Starts the practice server for a brand whose web address begins with "house:", and leads the brand to it.</summary>
public static class BuiltInHouse
{
    private const string PortKey = "house_port";

    public static House? OpenFor(ClientData brand)
    {
        if (!brand.APIURL.StartsWith("house:", StringComparison.Ordinal)) return null;
        var house = House.Start(new HouseOptions
        {
            WebPort = LastPort(),
            AccountsFile = Files.Persistent.PathOf("house/accounts.json"),
            KeysFolder = Files.Persistent.PathOf("house/keys"),
        });
        Preferences.Set(PortKey, new Uri(house.WebAddress).Port);
        brand.APIURL = house.WebAddress;
        brand.AssetURL = house.AssetAddress;
        Assets.AddText("tarvokapi_pubkey", house.Certificate);
        return house;
    }

    // Under the same address as last time the game finds the pictures that it has kept. 0 takes any free one.
    private static int LastPort()
    {
        try
        {
            using var trial = new TcpListener(IPAddress.Loopback, Preferences.GetInteger(PortKey));
            trial.Start();
            return Preferences.GetInteger(PortKey);
        }
        catch (SocketException)
        {
            return 0;
        }
    }
}
