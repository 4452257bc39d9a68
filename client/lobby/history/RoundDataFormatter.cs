using System.Text;
using System.Text.RegularExpressions;
using core.models.players;
using core.state;

namespace client.lobby.history;

/// <summary>Turns the server's record of one round into coloured lines. One formatter serves one round.</summary>
public abstract class RoundDataFormatter
{
    private const string Invalid = "Invalid round data";

    private readonly Dictionary<int, string> playerNames = [];

    /// <summary>The chair of the player who reads it.</summary>
    protected int playerChair { get; private set; }

    /// <summary>
    /// The text of a round; only Hold'em has one. A document that is no round is an
    /// <see cref="ArgumentException"/>.
    /// </summary>
    public static string GetGameFormat(string data)
    {
        var round = Parse(data);
        var game = round.Nested("game")!.Text("name", "");
        if (Is(GameManager.HOLDEM)) return new PokerFormatter().Format(round);
        if (Is("vpoker_")) return new VideoPokerFormatter().Format(round);
        if (Is("slot_")) return new SlotFormatter().Format(round);
        Log.Plain("No appropriate game data formatter found for game " + game);
        return "";

        bool Is(string kind) => game.StartsWith(kind, StringComparison.Ordinal);
    }

    /// <summary>Gives each card such as ♠A or ♥10 the colour of its suit.</summary>
    public static string AddCardColorTags(string text)
    {
        var four = Switch.ColorCards.IsOn;
        text = AddCardColor(text, '♠', "000");
        text = AddCardColor(text, '♣', four ? "3b805b" : "000");
        text = AddCardColor(text, '♥', "b92025");
        return AddCardColor(text, '♦', four ? "4d59a8" : "b92025");
    }

    public static string AddCardColor(string text, char suit, string hexColor) =>
        Regex.Replace(text, suit + "(1.|.)", card => $"<color=#{hexColor}>{card.Value}</color>");

    [Given] public string Format(string json) => Format(Parse(json));

    public string Format(Record round)
    {
        Validate(round);
        foreach (var player in round.Records("players"))
        {
            var chair = player.Integer("chair", -1);
            playerNames[chair] = Markup.Plain(player.Text("display_name")).ReplaceLineEndings(" ");
            if (player.Text("hashed_id") == Player.self.id) playerChair = chair;
        }
        var text = new StringBuilder();
        foreach (var happening in round.Records("events")) ProcessEventNode(happening, text);
        return text.ToString();
    }

    /// <summary>Appends the lines of one event.</summary>
    protected abstract void ProcessEventNode(Record node, StringBuilder builder);

    /// <summary>Who sat in a chair, safe to stand in coloured text.</summary>
    protected string NameAt(int chair) => playerNames.GetValueOrDefault(chair, "");

    private static Record Parse(string data)
    {
        try
        {
            return Validate(Record.Parse(data));
        }
        catch (FormatException e)
        {
            throw new ArgumentException(Invalid, e);
        }
    }

    private static Record Validate(Record round) =>
        round.Nested("game") != null && round.Has("players") && round.Has("events") ? round : throw new ArgumentException(Invalid);
}
