using house.games.poker;
using house.games.poker.hands;

namespace house.bots;

/// <summary>Answers a table's questions the way a bot does.</summary>
public static class BotPlay
{
    public static void Answer(PokerTable table, Question question, Brain brain)
    {
        // While the bot was thinking, the question may have been settled otherwise.
        if (table.Hand is not { } hand || hand.Question != question || question.Answer != null) return;
        var player = question.Seat.Player;
        if (question.Kind != QuestionKind.Turn)
            table.Reply(player, question.Kind, question.Kind != QuestionKind.Show);
        else if (brain.Decide(hand, question.Seat, table.Rules) is { } amount) table.Bet(player, amount);
        else table.Fold(player);
    }
}
