using System.Text.RegularExpressions;

namespace house.web;

/// <summary>Draws everybody a face, always the same one for the same name.</summary>
public static partial class Faces
{
    // Whoever isn't listed has one of the first faces.
    private const int ForEverybody = 14, Size = 200;

    // The regulars, by the number of their face, five in a row.
    private static readonly string[][] Cast =
    [
        ["Quill", "Kavics"], ["Tamarind", "Fülemüle"], ["Wren", "Vadrózsa"], ["Old Pilot", "Béla bátyám"], ["Domino", "Mókus"],
        ["Juniper", "Sorrel"], ["Cobalt", "Vándor"], ["Moha", "Inkwell"], ["Mistral", "Thistle"], ["Pebble", "Hiúz"],
        ["Lantern", "Kormorán"], ["Pitypang", "Velvet"], ["Harkály", "Mrs Finch"], ["Bodza", "Lady Juno"], ["Aunt Clementine", "Ilka néni"],
        ["Captain Fern", "Vadkacsa"], ["Győző bácsi", "Barley"], ["Árvalány", "Thimble"], ["Nutmeg", "Galagonya"], ["Plum", "Kökény"],
        ["Bramble", "Fecske"], ["Saffron", "Gesztenye"], ["Tinker", "Csuka"], ["Pipitér", "Cinder"], ["Figaro", "Kakukk"],
        ["Sárika néni", "Teaspoon"], ["Rigó", "Sixpence"], ["Pipacska", "Zsálya"], ["Rook", "Kestrel"], ["Bagoly", "Cinege"],
        ["Sün Samu", "Bogáncs"], ["Badger", "Nyest"], ["Magpie", "Szarka"], ["Hazelnut", "Mogyoró"], ["Half Moon", "Holdfény"],
        ["Otter"],
    ];

    private static readonly Dictionary<string, int> Known =
        Cast.Index().SelectMany(face => face.Item.Select(name => (name, face.Index))).ToDictionary();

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
        Known.TryGetValue(name, out var face) ? face : (int)(Number(name) % ForEverybody);

    public static int Of(Account player) => Of(player.LoginName ?? player.Name);

    public static byte[] Draw(string name)
    {
        var face = $"faces/{Of(name):00}";
        var drawing = Drawings.Read(face + ".svg")!;
        if (Cast[Of(name)][0] != name)
        {
            var (light, dark) = Walls[Number(name) / ForEverybody % Walls.Length];
            drawing = Stop().Replace(drawing, $"<stop stop-color=\"{light}\"/><stop offset=\"1\" stop-color=\"{dark}\"/>", 1);
            face += light;
        }
        return Drawings.ToPng(face, drawing, Size);
    }

    private static uint Number(string name) => name.Aggregate(17u, (sum, c) => sum * 31 + c);

    [GeneratedRegex("<stop stop-color=\"[^\"]*\"/><stop offset=\"1\" stop-color=\"[^\"]*\"/>")]
    private static partial Regex Stop();
}
