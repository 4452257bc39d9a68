namespace app;

/// <summary>What was asked for on the command line.</summary>
public sealed record Options(string Brand, bool HouseOnly, bool Help, string[] HouseArguments)
{
    public const string Usage = """
        Usage: ./play [options]

          --brand FILE   play with another brand record (the built-in one: brand/brand.json)
          --house        run the practice server alone, without a window; its own options may follow
          --help         show this help

        What happens in the game is written to game.log in the folder that your desktop gives its applications;
        game.previous.log tells of the run before.
        """;

    /// <summary>Reads the arguments; one that isn't known raises a <see cref="StartException"/>.</summary>
    public static Options Read(string[] arguments)
    {
        var options = new Options(Path.Combine(AppContext.BaseDirectory, "brand", "brand.json"), false, false, []);
        for (var i = 0; i < arguments.Length; i++)
            switch (arguments[i])
            {
                case "--brand" when i + 1 < arguments.Length: options = options with { Brand = arguments[++i] }; break;
                case "--house": return options with { HouseOnly = true, HouseArguments = arguments[(i + 1)..] };
                case "--help" or "-h": return options with { Help = true };
                default: throw new StartException($"{arguments[i]} is no option, or lacks its value. Try --help.");
            }
        return options;
    }
}
