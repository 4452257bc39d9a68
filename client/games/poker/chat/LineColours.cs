using System.Text.RegularExpressions;

namespace client.games.poker.chat;

/// <summary>
/// The server chooses the colours of the lines. Here they are made to suit the room, and to be read in it.
/// </summary>
internal static partial class LineColours
{
    public static string Legible(string markup) => Mark().Replace(markup, mark =>
    {
        var colour = Look.Legible(Color.Hex(mark.Value));
        return $"#{Byte(colour.R):x2}{Byte(colour.G):x2}{Byte(colour.B):x2}";
    });

    /// <summary>
    /// At the size of a line clubs and spades look alike, so cards take the colours of the four-colour deck.
    /// </summary>
    public static string WithSuits(string markup) => CardName().Replace(markup, card =>
    {
        var colour = card.Value.Contains('♥') ? "#FF9C8C"
            : card.Value.Contains('♦') ? "#8DBDF5" : card.Value.Contains('♣') ? "#7FD89B" : "#F4ECD8";
        return $"<color={colour}>{card.Value}</color>";
    });

    /// <summary>Shows a table's chat in colours that can be read.</summary>
    public static void ShowLines(this Label history, string lines) =>
        history.Text = Legible(lines.Trim('\n'));

    /// <summary>The same for a log, whose cards take the colours of their suits.</summary>
    public static void ShowLog(this Label history, string lines) =>
        history.Text = WithSuits(Legible(lines.Trim('\n')));

    private static int Byte(float part) => (int)MathF.Round(part * 255);

    [GeneratedRegex("(?<=<color=)#([0-9a-f]{3}){1,2}(?=>)")]
    private static partial Regex Mark();

    [GeneratedRegex("(10|[2-9TJQKA])[♥♦♠♣]|[♥♦♠♣](10|[2-9TJQKA])?")]
    private static partial Regex CardName();
}
