using System.Globalization;

namespace gallery;

/// <summary>What the command line asks for.</summary>
public sealed record Options(string? Shots, string Page, int Width, int Height)
{
    private const string Usage = "Usage: gallery [--shots DIR] [--page NAME] [--size 1366x768]";

    /// <summary>None when it asks for something unknown.</summary>
    public static Options? Read(string[] args)
    {
        var options = new Options(null, "", 1366, 768);
        for (var i = 0; i < args.Length; i += 2)
        {
            var next = i + 1 < args.Length ? args[i + 1] : "";
            var read = args[i] switch
            {
                "--shots" when next != "" => options with { Shots = next },
                "--page" when next != "" => options with { Page = next },
                "--size" => Size(options, next),
                _ => null,
            };
            if (read == null)
            {
                Console.Error.WriteLine(Usage);
                return null;
            }
            options = read;
        }
        return options;
    }

    private static Options? Size(Options options, string text) =>
        text.Split('x') is [var width, var height]
        && int.TryParse(width, CultureInfo.InvariantCulture, out var w) && int.TryParse(height, CultureInfo.InvariantCulture, out var h)
            ? options with { Width = w, Height = h }
            : null;
}
