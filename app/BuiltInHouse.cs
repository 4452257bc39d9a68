using System.Net;
using System.Net.Sockets;
using client.shell.brand;
using house;
using house.web;

namespace app;

/// <summary>
/// The practice server of a brand whose web address begins with "house:". It opens beside the game, which needs
/// nothing of it but the address until the first picture is there.
/// </summary>
public sealed class BuiltInHouse : IDisposable
{
    private const string PortFile = "house/port";

    private readonly ClientData brand;
    private readonly HouseOptions? options;
    private Task<House>? opening;

    /// <summary>Takes its address, and leads the brand and the running app there; for any other brand there is no house.</summary>
    public BuiltInHouse(ClientData brand, DataFolder kept, bool trialAccounts = false)
    {
        this.brand = brand;
        if (!brand.APIURL.StartsWith("house:", StringComparison.Ordinal)) return;
        var door = FindDoor(kept);
        options = new HouseOptions
        {
            GivesPresents = true,
            TrialAccounts = trialAccounts,
            WebDoor = door,
            AccountsFile = kept.PathOf("house/accounts.json"),
            KeysFolder = kept.PathOf("house/keys"),
            TicketsFolder = kept.PathOf("house/tickets"),
            Log = new HouseLogWriter(),
            Warn = trouble => App.Post(() => Scenes.Add(new TroubleNotice(trouble))),
        };
        brand.HasBuiltInHouse = true;
        brand.APIURL = $"http://127.0.0.1:{PortOf(door)}/";
        brand.AssetURL = brand.APIURL + "assets/";

        // The menus offer a bug report only to a brand with a tracker; where and how to get in follows when it is open.
        brand.Tracker.LeadToHouse("https://127.0.0.1/", Tracker.Username, "", "", options.TicketsFolder);
        client.shop.practice.PracticeServices.Install();
    }

    /// <summary>Begins to open it, on another thread.</summary>
    public void Open() => opening ??= options == null ? null : Task.Run(() => House.Start(options));

    /// <summary>Returns when players can come in.</summary>
    public void WaitUntilOpen()
    {
        Open();
        try
        {
            if (opening?.GetAwaiter().GetResult() is { } open)
                Assets.AddText("tarvokapi_pubkey", open.Certificate);
        }
        catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException)
        {
            throw new StartException($"The house can't open: {e.Message}");
        }
    }

    /// <summary>
    /// Opens the desk for bug reports on another thread, and then tells the brand
    /// how to get in. One can play without it.
    /// </summary>
    public void OpenTracker() => opening?.ContinueWith(open =>
    {
        try
        {
            var tracker = open.Result.Tracker!;
            App.Post(() => brand.Tracker.LeadToHouse(tracker.Address, Tracker.Username, tracker.Password, tracker.PublicKey, tracker.Folder));
        }
        catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException)
        {
            Log.Error($"The house can't take bug reports: {e.Message}");
        }
    }, TaskScheduler.Default);

    public void Dispose()
    {
        if (opening is { IsCompletedSuccessfully: true }) opening.Result.Dispose();
    }

    // Under the same address as last time the game finds the pictures that it has kept. The door is held from here on, so that
    // nobody else can take it before the house is open.
    private static Socket FindDoor(DataFolder kept)
    {
        Socket? door = null;
        try
        {
            if (kept.Has(PortFile) && int.TryParse(kept.ReadText(PortFile), out var last)) door = TryDoor(last);
            if (door != null) return door;
            door = TryDoor(0);
            if (door != null) kept.WriteText(PortFile, $"{PortOf(door)}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The pictures are fetched again.
        }
        return door ?? TryDoor(0) ?? throw new StartException("The house can't open: this computer has no address 127.0.0.1.");
    }

    private static Socket? TryDoor(int port)
    {
        var door = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            door.Bind(new IPEndPoint(IPAddress.Loopback, port));
            // Until somebody listens, others may bind the same port.
            door.Listen();
            return door;
        }
        catch (Exception e) when (e is SocketException or ArgumentOutOfRangeException)
        {
            door.Dispose();
            return null;
        }
    }

    private static int PortOf(Socket door) => ((IPEndPoint)door.LocalEndPoint!).Port;
}
