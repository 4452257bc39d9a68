using System.Text.RegularExpressions;

namespace house.web;

/// <summary>Draws everybody a face, always the same one for the same name.</summary>
public static partial class Faces
{
    private const int Count = 14, Size = 200;

    // The regulars whose faces everyone knows, and those whose names ask for a certain one.
    private static readonly Dictionary<string, int> Known = new()
    {
        ["Wren"] = 2,
        ["Old Pilot"] = 3,
        ["Bodza"] = 13,
        ["Mistral"] = 8,
        ["Tamarind"] = 1,
        ["Pebble"] = 9,
        ["Juniper"] = 5,
        ["Moha"] = 7,
        ["Cobalt"] = 6,
        ["Harkály"] = 12,
        ["Captain Fern"] = 3,
        ["Béla bátyám"] = 3,
        ["Győző bácsi"] = 0,
        ["Mrs Finch"] = 12,
        ["Ilka néni"] = 5,
        ["Sárika néni"] = 7,
        ["Aunt Clementine"] = 2,
        ["Lady Juno"] = 13,
        ["Figaro"] = 8,
        ["Sün Samu"] = 4,
    };

    // The first of a face has the wall it was drawn with. Behind the others hangs another one, so that two
    // people with one face can still be told apart.
    private static readonly (string Light, string Dark)[] Walls =
    [
        ("#2F6E78", "#143B45"), ("#55609E", "#2C3268"), ("#8E3B42", "#571B22"), ("#5C7F4F", "#2E4A28"), ("#A6604A", "#6A3324"),
        ("#7A6AA6", "#43376E"),
        ("#4D6C86", "#233C52"), ("#B98B4E", "#7A5420"), ("#6E8E84", "#35564E"),
    ];

    /// <summary>The number of the face that belongs to a name.</summary>
    public static int Of(string name) =>
        Known.TryGetValue(name, out var face) ? face : (int)(Number(name) % Count);

    public static byte[] Draw(string name)
    {
        var drawing = Drawings.Read($"faces/{Of(name):00}.svg")!;
        if (Known.FirstOrDefault(known => known.Value == Of(name)).Key != name)
        {
            var (light, dark) = Walls[Number(name) / Count % Walls.Length];
            drawing = Stop().Replace(drawing, $"<stop stop-color=\"{light}\"/><stop offset=\"1\" stop-color=\"{dark}\"/>", 1);
        }
        return Drawings.ToPng(drawing, Size);
    }

    private static uint Number(string name) => name.Aggregate(17u, (sum, c) => sum * 31 + c);

    [GeneratedRegex("<stop stop-color=\"[^\"]*\"/><stop offset=\"1\" stop-color=\"[^\"]*\"/>")]
    private static partial Regex Stop();
}
