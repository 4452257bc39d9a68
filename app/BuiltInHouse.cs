using client.shell.brand;
using house;

namespace app;

/// <summary>Starts the practice server for a brand whose web address begins with "house:", and leads the brand to it.</summary>
public static class BuiltInHouse
{
    public static House? OpenFor(ClientData brand)
    {
        if (!brand.APIURL.StartsWith("house:", StringComparison.Ordinal)) return null;
        var house = House.Start(new HouseOptions
        {
            AccountsFile = Files.Persistent.PathOf("house/accounts.json"),
            KeysFolder = Files.Persistent.PathOf("house/keys"),
        });
        brand.APIURL = house.WebAddress;
        brand.AssetURL = house.AssetAddress;
        Assets.AddText("tarvokapi_pubkey", house.Certificate);
        return house;
    }
}
