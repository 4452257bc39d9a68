using System.Text.RegularExpressions;
using core.messages.poker;

namespace client.games.poker.chat;

/// <summary>
/// One line of a table's log. A new hand is a heading, and the cards that a line
/// ends with are shown as cards.
/// </summary>
public sealed partial class TableLogLine : Component
{
    private const float CardWidth = 30;
    private const string Suits = "♥♦♠♣", Ranks = "23456789TJQKA";

    public float Width = 690;
    public Label Text = null!;
    public Node Cards = null!, Rule = null!;

    public static float HeightOf(string line) => IsHeading(line) ? 52 : LastCards().IsMatch(line) ? 48 : 27;

    /// <summary>The cards that a line ends with.</summary>
    public static int[] CardsOf(string line)
    {
        var names = LastCards().Match(line).Groups;
        return [.. names["suit"].Captures.Zip(names["rank"].Captures,
            (suit, rank) => Suits.IndexOf(suit.Value[0]) << 4 | Ranks.IndexOf(rank.Value == "10" ? 'T' : rank.Value[0]) + 2)];
    }

    public void Put(string line)
    {
        var cards = LastCards().Match(line);
        var heading = IsHeading(line);
        Cards.DestroyChildren();
        foreach (var card in CardsOf(line)) Cards.Holding(Kit.Card(card, CardWidth));
        Rule.Show(heading);
        Text.Font(heading ? FontName.Title : default).In(heading ? Look.Brass : Look.Ivory);
        Text.Text = heading ? line[(line.IndexOf('>') + 1)..line.LastIndexOf('<')]
            : LineColours.WithSuits(LineColours.Legible(line.Remove(cards.Index, cards.Length)));
        Text.FitInto(Width - cards.Groups["suit"].Captures.Count * (CardWidth + 4), heading ? 27 : 17);
    }

    protected override void Build()
    {
        Compose(Row(10, Text = Kit.Line(), Cards = Row(4), Rule = Kit.Rule().Grow()).Align(Edge.Left).Stretch(20, 0, 24, 0));
        Text.Markup = true;
    }

    private static bool IsHeading(string line) =>
        line.StartsWith($"<color=#{GameLog.Green:x6}>", StringComparison.Ordinal);

    [GeneratedRegex("( ?(?<suit>[♥♦♠♣])(?<rank>10|[2-9TJQKA]),?)+(?=(</color>)?$)")]
    private static partial Regex LastCards();
}
