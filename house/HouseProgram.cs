using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using house.web;

namespace house;

/// <summary>The house alone, without a game window: it says where it listens and takes operator commands.</summary>
public static class HouseProgram
{
    private const string Usage = """
        The options of the house:

          --web-port N       where the web service listens (8480)
          --game-ports N,N   where the game server listens (7000,7001)
          --seed N           deal the same cards every time
          --accounts FILE    keep the accounts there; without it they end with the house
          --keys FOLDER      keep the keys there (out/house)
          --tickets FOLDER   play the tracker, too, and put bug reports there
          --tracker-port N   where the tracker listens (a free port)
          --bots N           how many bots play (70)
          --trial-accounts   open the accounts player (password Player1) and guest (Guest1)
        """;

    /// <returns>The program's exit code.</returns>
    public static int Run(string[] args)
    {
        if (args.Any(arg => arg is "--help" or "-h"))
        {
            Console.WriteLine(Usage);
            return 0;
        }
        try
        {
            Keep(Read(args));
            return 0;
        }
        catch (Exception e) when (e is ArgumentException or IOException or SocketException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The house can't open: {e.Message}");
            return 1;
        }
    }

    private static HouseOptions Read(string[] args)
    {
        var options = new HouseOptions { WebPort = 8480, GamePorts = [7000, 7001], KeysFolder = Path.Combine("out", "house"), Log = Console.Out };
        options = options with { HasStore = false, GivesPresents = true, TrialAccounts = args.Contains("--trial-accounts") };
        foreach (var option in args.Where(arg => arg != "--trial-accounts").Chunk(2))
            options = option switch
            {
                ["--web-port", var port] => options with { WebPort = Port(port) },
                ["--game-ports", var ports] =>
                    options with { GamePorts = [.. ports.Split(',').Select(Port)] },
                ["--seed", var seed] => options with { Seed = Number(seed, int.MinValue, int.MaxValue) },
                ["--accounts", var file] => options with { AccountsFile = file },
                ["--keys", var folder] => options with { KeysFolder = folder },
                ["--tickets", var folder] => options with { TicketsFolder = folder },
                ["--tracker-port", var port] => options with { TrackerPort = Port(port) },
                ["--bots", var bots] => options with { Bots = Number(bots, 0, int.MaxValue) },
                _ => throw new ArgumentException($"{option[0]} is no option, or lacks its value. Try --help."),
            };
        return options;

        static int Port(string text) => Number(text, 0, ushort.MaxValue);

        static int Number(string text, int least, int greatest) =>
            int.TryParse(text, out var number) && number >= least && number <= greatest
                ? number
                : throw new ArgumentException($"{text} is no number from {least} to {greatest}.");
    }

    private static void Keep(HouseOptions options)
    {
        // A polite end from outside is the same as "close": the accounts are written before the house goes.
        var closing = new TaskCompletionSource();
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);

        using var open = House.Start(options);
        var certificate = Path.GetFullPath(Path.Combine(options.KeysFolder!, "house.pem"));
        Directory.CreateDirectory(options.KeysFolder!);
        File.WriteAllText(certificate, open.Certificate);
        Console.WriteLine($"""
            The house is open. Type help for what you can do, close to shut it.
              web service   {open.WebAddress}
              game server   127.0.0.1, ports {string.Join(" and ", open.GamePorts)}
              certificate   {certificate}
            """);
        if (open.Tracker is { } tracker)
            Console.WriteLine($"  tracker       {tracker.Address}, for a brand: {Describe(tracker, options.KeysFolder!)}");
        open.Ask(casino =>
        {
            casino.Emptied += () => closing.TrySetResult();
            return true;
        });
        _ = Task.Run(() => Obey(open, closing));
        closing.Task.Wait();

        void Close(PosixSignalContext signal)
        {
            signal.Cancel = true;
            closing.TrySetResult();
        }
    }

    // What a brand record needs of the tracker goes into a file, because the password is among it.
    private static string Describe(Tracker tracker, string folder)
    {
        var path = Path.GetFullPath(Path.Combine(folder, "tracker.json"));
        var settings = new Record
        {
            ["BaseURL"] = tracker.Address,
            ["Username"] = Tracker.Username,
            ["Password"] = tracker.Password,
            ["certString"] = tracker.PublicKey,
        };
        PrivateFile.Write(path, Encoding.UTF8.GetBytes(settings.ToJson()));
        return path;
    }

    // When the input ends the house stays open, so that it can run as a service.
    private static void Obey(House open, TaskCompletionSource closing)
    {
        while (Console.ReadLine() is { } line)
        {
            if (line == "close")
            {
                closing.TrySetResult();
                return;
            }
            if (open.Do(line) is { Length: > 0 } answer) Console.WriteLine(answer);
        }
    }
}
