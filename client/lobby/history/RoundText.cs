using System.Text.RegularExpressions;

namespace client.lobby.history;

/// <summary>The moves of a past hand, line by line as in a table's log.</summary>
public sealed partial class RoundText : LogLines
{
    public RoundText() => Line = static () => new() { Width = Tray.RoomBeside - 54 };

    /// <summary>As the formatter wrote it.</summary>
    public string Text { get; private set; } = "";

    public void Put(string text)
    {
        var isKnown = text == Text;
        Text = text;
        // Cards are drawn, so their names need neither colours nor quotes; and the room's yellow is brass.
        ShowLines(AroundCard().Replace(text, "$1").Replace("<color=#ff0>", "<color=#ebcb85>"), keepPlace: isKnown);
    }

    [GeneratedRegex("\"?<color=#[0-9a-f]+>([♥♦♠♣]..?)</color>\"?")]
    private static partial Regex AroundCard();
}
