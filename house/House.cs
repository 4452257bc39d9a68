using house.web;

namespace house;

/// <summary>The practice server: a small web service and a game server on loopback, with bots at the tables.</summary>
/// <example><code>using var house = House.Start(new HouseOptions { Seed = 7 });</code></example>
public sealed class House : IDisposable
{
    private readonly Keys keys;

    private House(HouseOptions options)
    {
        keys = Keys.Open(options.KeysFolder);
        GamePorts = options.GamePorts;
        WebAddress = $"http://127.0.0.1:{options.WebPort}/";
    }

    /// <summary>The web service's address, ending in "/": what a brand record calls its API address.</summary>
    public string WebAddress { get; }

    /// <summary>Where the archive of texts lies: what a brand record calls its asset address.</summary>
    public string AssetAddress => WebAddress + "assets/";

    /// <summary>The ports the game server really listens on.</summary>
    public IReadOnlyList<int> GamePorts { get; }

    /// <summary>The certificate, as PEM text, under which clients encrypt passwords.</summary>
    public string Certificate => keys.Certificate;

    /// <summary>Opens the doors and returns when both services listen.</summary>
    public static House Start(HouseOptions? options = null) => new(options ?? new HouseOptions());

    /// <summary>Runs an operator command, such as "log on" or "balance 5000", and returns what it has to say.</summary>
    public string Do(string command) => "";

    public void Dispose()
    {
    }
}
