using client.lobby.history;
using core.models.players;
using tests.client.ui;

namespace tests.client.lobby;

public sealed class RoundTextTests : UiTest
{
    private const string Hand = """
        {"game": {"name": "tpoker_holdem_nl_jp"},
         "players": [{"chair": 1, "display_name": "Wren", "hashed_id": "w"}, {"chair": 2, "display_name": "Me", "hashed_id": "me"},
                     {"chair": 4, "display_name": "Pebble", "hashed_id": "p"}, {"chair": 5, "display_name": "Moth", "hashed_id": "m"}],
         "events": [
          {"name": "small_blind", "player": 2, "amount": "5"},
          {"name": "deal_players", "players": [{"chair": 1, "human": "♠2 ♠3"}, {"chair": 2, "human": "♠A ♥10"}]},
          {"name": "bet", "type": "RAISE", "player": 1, "amount": "1500"}, {"name": "bet", "type": "ANTE", "player": 1},
          {"name": "fold", "player": 2}, {"name": "early_showdown"}, {"name": "show_rej", "player": 4, "chair": 4},
          {"name": "winnings", "players": [
            {"chair": 1, "won": "30", "folded": 0, "best_hand_rank": "0x5e9742", "best_hand": ["0e", "0a"]},
            {"chair": 2, "won": 0, "folded": 1, "best_hand_rank": "0x0ea000", "best_hand": ["2e"]},
            {"chair": 4, "won": 0, "folded": 0}, {"chair": 5, "won": 0, "folded": 1}]}]}
        """;

    public RoundTextTests() => Player.self.id = "me";

    [Fact]
    public void A_hand_is_told_line_by_line_with_only_the_readers_own_cards()
    {
        var text = RoundDataFormatter.GetGameFormat(Hand);
        Assert.Contains("<color=#000>♠A</color> <color=#b92025>♥10</color>", text);
        Assert.Equal("""
            Me pays the small blind: 5
            Your cards: "♠A ♥10"
            Wren raises: 1,500
            Me folds
            Pebble doesn’t show
            Showdown
            Wren wins 30: Flush ♥A ♥10
            Me doesn’t win: High card ♠A
            Pebble doesn’t win and doesn’t show

            """, Shown(text));
    }

    [Theory]
    [InlineData("<color=#f00>W")]
    [InlineData("W♠")]
    [InlineData("%(cards)")]
    public void A_name_is_shown_letter_for_letter(string name) =>
        Assert.Contains($"\n{name} raises: 1,500\n", Shown(RoundDataFormatter.GetGameFormat(Hand.Replace("Wren", name))));

    [Theory]
    [InlineData("tpoker_omaha_nl_jp")]
    [InlineData("roulette")]
    [InlineData("slot_one")]
    public void Other_games_have_no_text(string game) =>
        Assert.Equal("", RoundDataFormatter.GetGameFormat(Hand.Replace("tpoker_holdem_nl_jp", game)));

    [Theory]
    [InlineData("no round")]
    [InlineData("""{"game": {"name": "roulette"}, "players": [], "other": []}""")]
    public void What_is_no_round_is_refused(string data) => Assert.Throws<ArgumentException>(() => RoundDataFormatter.GetGameFormat(data));

    private static string Shown(string markup) =>
        string.Concat(System.Text.RegularExpressions.Regex.Replace(markup, "<color=#[0-9a-f]+>|</color>", "").Where(letter => letter != '\u2060'));
}
