namespace house;

/// <summary>The house alone, without a game window: it says where it listens and takes operator commands.</summary>
public static class HouseProgram
{
    public static void Run(string[] args)
    {
        var keys = Path.Combine("out", "house");
        var options = new HouseOptions { WebPort = 8480, GamePorts = [7000, 7001], Log = Console.Out };
        for (var i = 0; i + 1 < args.Length; i += 2)
        {
            var value = args[i + 1];
            options = args[i] switch
            {
                "--web-port" => options with { WebPort = int.Parse(value) },
                "--game-ports" => options with { GamePorts = [.. value.Split(',').Select(int.Parse)] },
                "--seed" => options with { Seed = int.Parse(value) },
                "--accounts" => options with { AccountsFile = value },
                "--keys" => options with { KeysFolder = keys = value },
                "--bots" => options with { Bots = int.Parse(value) },
                _ => throw new ArgumentException($"There is no option {args[i]}"),
            };
        }

        using var open = House.Start(options with { KeysFolder = keys });
        var certificate = Path.GetFullPath(Path.Combine(keys, "house.pem"));
        File.WriteAllText(certificate, open.Certificate);
        Console.WriteLine($"""
            The house is open. Type help for what you can do, close to shut it.
              web service   {open.WebAddress}
              game server   127.0.0.1, ports {string.Join(" and ", open.GamePorts)}
              certificate   {certificate}
            """);
        while (Console.ReadLine() is { } line && line != "close")
            if (open.Do(line) is { Length: > 0 } answer) Console.WriteLine(answer);
    }
}
