using System.Globalization;
using System.Text;
using core.runtime.utils;

namespace client.lobby.history;

/// <summary>Tells a hand of Hold'em in the words of the table's log.</summary>
public sealed class PokerFormatter : RoundDataFormatter
{
    // The chairs that didn't show their cards.
    private readonly HashSet<int> muckers = [];

    protected override void ProcessEventNode(Record node, StringBuilder builder)
    {
        var kind = node.Text("name");
        if (kind == "winnings")
        {
            builder.Append(Localized.Get("gamelog", "WINNINGS")).Append('\n');
            foreach (var player in node.Records("players")) AppendResult(player, builder);
            return;
        }
        if (kind == "show_rej") muckers.Add(node.Integer("chair", -1));
        var cards = kind == "deal_players"
            ? node.Records("players").FirstOrDefault(player => player.Integer("chair") == playerChair)
            : node;
        if (KeyOf(node) is not { } key || cards == null) return;
        var name = node.Integer("player") is { } chair ? $"<color=#ff0>{NameAt(chair)}</color>" : "";
        var human = cards.Has("human") ? Markup.Plain(Json.Write(cards["human"])) : "";
        Append(builder, key, name, Amount(node, kind == "one_wins_all" ? "won" : "amount"), human);
    }

    private static string? KeyOf(Record node) => (node.Text("name"), node.Text("type")) switch
    {
        ("small_blind", _) => "POSTS_SMALL_BLIND",
        ("big_blind", _) => "POSTS_BIG_BLIND",
        ("missed_blind", _) => "MISSED_BLIND",
        ("dealer", _) => "DEALER",
        ("deal_players", _) => "DEAL_PLAYER",
        ("deal_flop", _) => "DEAL_FLOP",
        ("deal_turn", _) => "DEAL_TURN",
        ("deal_river", _) => "DEAL_RIVER",
        ("fold", _) => "FOLDED",
        ("timeout_pool", _) => "TIMEOUT_POOL",
        ("timeout_normal", _) => "TIMEOUT_NORMAL",
        ("bet", "CHECK") => "CHECKED",
        ("bet", "CALL") => "CALLS",
        ("bet", "BET") => "BETS",
        ("bet", "RAISE") => "RAISES",
        ("bet", "ALLIN") => "ALLIN",
        ("show", _) => "SHOWS",
        ("show_rej", _) => "SHOW_REJ",
        ("one_wins_all", _) => "ONE_WINS_ALL",
        _ => null,
    };

    private static string Amount(Record node, string field) =>
        node.Has(field) ? node.Number(field, 0).MoneyFormat() : "";

    // The name comes last: whatever a player has put into it is taken neither for a
    // card nor for a placeholder.
    private static void Append(StringBuilder builder, string key, string name, string money, string cards)
    {
        var line = AddCardColorTags(Localized.Get("gamelog", key, new LParams { ["money"] = money, ["cards"] = cards }));
        builder.Append(line.Replace("%(name)", name)).Append('\n');
    }

    // "Flush ♥A ♥9 ♥7 ♥4 ♥2"; the rank is written as "0x5e9742", and its first digit is the kind of hand.
    private static string HandText(Record player)
    {
        var words = new List<string>();
        if (player.Text("best_hand_rank") is [_, _, >= '0' and <= '9' and var kind, ..])
            words.Add(Localized.Get("game", HandRank.hand_defs[kind - '0']));
        foreach (var card in player.List("best_hand"))
            if (int.TryParse(Values.Text(card)?.Replace("0x", ""), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
                words.Add(HandRank.getColorValue(value));
        return string.Join(' ', words);
    }

    private void AppendResult(Record player, StringBuilder builder)
    {
        var chair = player.Integer("chair", -1);
        var isOther = chair != playerChair;
        if (isOther && player.Integer("folded", 0) != 0) return;
        var key = (player.Number("won", 0) != 0 ? "WON" : "NOT_WON") + (isOther && muckers.Contains(chair) ? "_MUCK" : "_SHOW");
        Append(builder, key, NameAt(chair), Amount(player, "won"), HandText(player));
    }
}
