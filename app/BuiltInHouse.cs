using System.Net;
using System.Net.Sockets;
using client.shell.brand;
using house;
using house.web;

namespace app;

/// <summary>
/// The practice server of a brand whose web address begins with "house:". It opens beside the first picture, for that
/// needs nothing of it but the address.
/// </summary>
public sealed class BuiltInHouse : IDisposable
{
    private const string PortKey = "house_port";

    private readonly ClientData brand;
    private readonly Task<House>? opening;

    /// <summary>Begins to open it, and leads the brand to it; for any other brand there is no house.</summary>
    public BuiltInHouse(ClientData brand, bool trialAccounts = false)
    {
        this.brand = brand;
        if (!brand.APIURL.StartsWith("house:", StringComparison.Ordinal)) return;
        var options = new HouseOptions
        {
            GivesPresents = true,
            TrialAccounts = trialAccounts,
            WebPort = FreePort(),
            AccountsFile = Files.Persistent.PathOf("house/accounts.json"),
            KeysFolder = Files.Persistent.PathOf("house/keys"),
            TicketsFolder = Files.Persistent.PathOf("house/tickets"),
            Log = new HouseLogWriter(),
            Warn = trouble => App.Post(() => Scenes.Add(new TroubleNotice(trouble))),
        };
        Preferences.Set(PortKey, options.WebPort);
        brand.HasBuiltInHouse = true;
        brand.APIURL = $"http://127.0.0.1:{options.WebPort}/";
        brand.AssetURL = brand.APIURL + "assets/";
        client.shop.practice.PracticeServices.Install();
        opening = Task.Run(() => House.Start(options));
    }

    /// <summary>Returns when players can come in.</summary>
    public void WaitUntilOpen()
    {
        try
        {
            if (opening?.GetAwaiter().GetResult() is not { Tracker: { } tracker } open) return;
            Assets.AddText("tarvokapi_pubkey", open.Certificate);
            brand.Tracker.LeadToHouse(tracker.Address, Tracker.Username, tracker.Password, tracker.PublicKey, tracker.Folder);
        }
        catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException)
        {
            throw new StartException($"The house can't open: {e.Message}");
        }
    }

    public void Dispose()
    {
        if (opening is { IsCompletedSuccessfully: true }) opening.Result.Dispose();
    }

    // Under the same address as last time the game finds the pictures that it has kept.
    private static int FreePort() => TryPort(Preferences.GetInteger(PortKey)) ?? TryPort(0)!.Value;

    private static int? TryPort(int port)
    {
        try
        {
            using var trial = new TcpListener(IPAddress.Loopback, port);
            trial.Start();
            return ((IPEndPoint)trial.LocalEndpoint).Port;
        }
        catch (Exception e) when (e is SocketException or ArgumentOutOfRangeException)
        {
            return null;
        }
    }
}
