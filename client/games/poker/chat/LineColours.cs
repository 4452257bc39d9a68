using System.Text.RegularExpressions;

namespace client.games.poker.chat;

/// <summary>The server chooses the colours of the lines. Here they are made to suit the room, and to be read in it.</summary>
internal static partial class LineColours
{
    public static string Legible(string markup) => Mark().Replace(markup, mark =>
    {
        var colour = Look.Legible(Color.Hex(mark.Value));
        return $"#{Byte(colour.R):x2}{Byte(colour.G):x2}{Byte(colour.B):x2}";
    });

    private static int Byte(float part) => (int)MathF.Round(part * 255);

    [GeneratedRegex("(?<=<color=)#[0-9a-f]{6}(?=>)")]
    private static partial Regex Mark();
}
