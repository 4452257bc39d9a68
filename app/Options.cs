using client.diagnostics;

namespace app;

/// <summary>What was asked for on the command line.</summary>
public sealed record Options(string Brand, bool HouseOnly, bool Help, string[] HouseArguments)
{
    public const string Usage = """
        Usage: ./play [options]

          --brand FILE   play with another brand record (the built-in one: brand/brand.json)
          --house        run the practice server alone, without a window; its own options may follow
          --scene NAME   open a developer's scene or a switched-off panel; without a name, list them
          --help         show this help

        What happens in the game is written to game.log in the folder that your desktop gives its applications;
        game.previous.log tells of the run before.
        """;

    /// <summary>
    /// What to open in the lobby. Such a run has a folder and a house of its own, so
    /// that it can't harm the player's.
    /// </summary>
    public NamedScene? Scene { get; init; }

    public bool ListsScenes { get; init; }

    /// <summary>Reads the arguments; one that isn't known raises a <see cref="StartException"/>.</summary>
    public static Options Read(string[] arguments)
    {
        var options = new Options(Path.Combine(AppContext.BaseDirectory, "brand", "brand.json"), false, false, []);
        for (var i = 0; i < arguments.Length; i++)
            switch (arguments[i])
            {
                case "--brand" when i + 1 < arguments.Length: options = options with { Brand = arguments[++i] }; break;
                case "--scene" when i + 1 < arguments.Length: options = options with { Scene = SceneCalled(arguments[++i]) }; break;
                case "--scene": return options with { ListsScenes = true };
                case "--house": return options with { HouseOnly = true, HouseArguments = arguments[(i + 1)..] };
                case "--help" or "-h": return options with { Help = true };
                default: throw new StartException($"{arguments[i]} is no option, or lacks its value. Try --help.");
            }
        return options;
    }

    private static NamedScene SceneCalled(string name) =>
        NamedScenes.Find(name) ?? throw new StartException($"There is no scene {name}. These are there:\n{NamedScenes.List}");
}
