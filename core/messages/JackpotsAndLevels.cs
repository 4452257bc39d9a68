using core.models;
using core.models.players;
using static core.net.DataFormats;

namespace core.messages;

/// <summary>The jackpots, and the player's level in each kind of game: every game's manager speaks of them.</summary>
internal static class JackpotsAndLevels
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GET_JACKPOT_ACK", JSON, Jackpot },
        { "CA_MSG_JACKPOT_HIT", JSON, Hit },
        { "CA_MSG_GET_GAME_LEVEL_ACK", DELIMITED, Level },
    };

    public static void Progress(InboundMessage msg, GameCore table) =>
        GameManager.setGameLevel(GameManager.getManagerFromIname(table.iname), msg.Integer(2), msg.Amount(3));

    public static void LevelUp(InboundMessage msg, GameCore table)
    {
        var manager = GameManager.getManagerFromIname(table.iname);
        var level = msg.Integer(3);
        GameManager.setGameLevel(manager, level, 0);
        if (GameManager.getBonusLevels().Contains(level)) Player.self.announced_chips += GameManager.getBonus(level).chips;
        GameManager.onLevelUp(manager);
    }

    public static void Jackpot(InboundMessage msg)
    {
        GameManager.setJackpot(msg.Json.Text("jackpot_group", ""), msg.Json.Amount("jackpot"));
        GameManager.evaluateGameLevelJackpotInit();
    }

    public static void Hit(InboundMessage msg)
    {
        var group = msg.Json.Text("jackpot_group", "");
        var jackpot = msg.Json.Amount("jackpot");
        var winner = msg.Json.Object("player");
        GameManager.setJackpot(group, jackpot);
        GameManager.jackpotHit(group, jackpot, winner.Number("won", 0), winner.Text("hashed_id", ""), winner.Text("display_name", ""),
            winner.Text("avatar_url", ""));
    }

    public static void Level(InboundMessage msg)
    {
        GameManager.setGameLevel(msg.manager ?? "", msg.Integer(2), msg.Amount(3));
        GameManager.evaluateGameLevelJackpotInit();
    }
}
