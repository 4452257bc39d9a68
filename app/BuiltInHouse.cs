using System.Net;
using System.Net.Sockets;
using client.shell.brand;
using house;
using house.web;

namespace app;

/// <summary>
/// The practice server of a brand whose web address begins with "house:". It opens beside the window and the
/// first picture, for these need nothing of it but the address.
/// </summary>
public sealed class BuiltInHouse : IDisposable
{
    private const string PortFile = "house/port";

    private readonly ClientData brand;
    private readonly Task<House>? opening;

    /// <summary>
    /// Begins to open it, and leads the brand and the running app to it; for any
    /// other brand there is no house.
    /// </summary>
    public BuiltInHouse(ClientData brand, DataFolder kept, bool trialAccounts = false)
    {
        this.brand = brand;
        if (!brand.APIURL.StartsWith("house:", StringComparison.Ordinal)) return;
        var options = new HouseOptions
        {
            GivesPresents = true,
            TrialAccounts = trialAccounts,
            WebPort = FreePort(kept),
            TrackerPort = TryPort(0)!.Value,
            AccountsFile = kept.PathOf("house/accounts.json"),
            KeysFolder = kept.PathOf("house/keys"),
            TicketsFolder = kept.PathOf("house/tickets"),
            Log = new HouseLogWriter(),
            Warn = trouble => App.Post(() => Scenes.Add(new TroubleNotice(trouble))),
        };
        brand.HasBuiltInHouse = true;
        brand.APIURL = $"http://127.0.0.1:{options.WebPort}/";
        brand.AssetURL = brand.APIURL + "assets/";

        // The menus offer a bug report only to a brand with a tracker; its password
        // and its key follow when it is open.
        brand.Tracker.LeadToHouse($"https://127.0.0.1:{options.TrackerPort}/", Tracker.Username, "", "", options.TicketsFolder);
        opening = Task.Run(() => House.Start(options));
        client.shop.practice.PracticeServices.Install();
    }

    /// <summary>Returns when players can come in.</summary>
    public void WaitUntilOpen()
    {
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

    // Under the same address as last time the game finds the pictures that it has kept.
    private static int FreePort(DataFolder kept)
    {
        var port = TryPort(0)!.Value;
        try
        {
            if (kept.Has(PortFile) && int.TryParse(kept.ReadText(PortFile), out var last)
                && TryPort(last) is { } same)
                return same;
            kept.WriteText(PortFile, $"{port}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The pictures are fetched again.
        }
        return port;
    }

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
