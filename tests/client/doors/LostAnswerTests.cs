/*
 * Loses requests or their answers on the way and checks that the player then sees what the house
 * has done. The theory leaves pressing and judging to Presser.LoseAnswers, which gathers faults
 * over a whole wing. The two facts take one way each: LostAnswer.Lose runs the step,
 * LostAnswer.Return brings the player back, and the current window tells whether it counted.
 */
using client.games.multitable;
using tests.client.doors.connection;

namespace tests.client.doors;

/// <summary>Behind every door each kind of request is lost once, and then its answer.</summary>
public sealed class LostAnswerTests
{
    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void What_the_house_has_done_is_shown_and_not_done_again(string wing)
    {
        using var visitor = new Visitor();
        var presser = new Presser(visitor);

        foreach (var door in visitor.DoorsOf(wing)) presser.LoseAnswers(door);

        Assert.True(presser.Faults.Count == 0, string.Join('\n', presser.Faults));
        // Exceptions stand in the client's lines and not among the presser's faults, so they are
        // looked for separately.
        Assert.True(!visitor.Client.Lines.Exists(line => line.StartsWith("Exception")), visitor.Client.Lines.Find(line => line.StartsWith("Exception")));
    }

    [Fact]
    public void Whoever_has_brought_chips_to_roulette_stands_at_the_cloth()
    {
        using var visitor = new Visitor();
        visitor.Enter(visitor.DoorsOf("Casino").First(door => door.Window == WindowID.RouletteChooser));
        visitor.Click("Stake10");
        visitor.Until(() => Visitor.Current == WindowID.BuyIn, "the question for chips");
        // Null would mean that no request was lost, and the window reached afterwards would prove
        // nothing.
        Assert.NotNull(LostAnswer.Lose(visitor.Client, () => visitor.Click("SendButton")));
        LostAnswer.Return(visitor.Client);
        Assert.Equal(WindowID.RouletteGame, Visitor.Current);
    }

    [Fact]
    public void An_omaha_table_is_joined_although_its_answer_was_lost()
    {
        using var visitor = new Visitor();
        visitor.Enter(visitor.DoorsOf("Lobby").First(door => door.Window == WindowID.GameChooser));
        var table = visitor.Client.House.Ask(casino => casino.Games.Keys.First(name => name.StartsWith("tpoker_omaha_nl_jp")));
        Assert.NotNull(LostAnswer.Lose(visitor.Client, () => MultiTable.Instance.JoinGameByIname(table)));
        // Coming back must not tell the player that the joining was undone.
        Assert.DoesNotContain(Localized.Get("errors", "UNDONE"), LostAnswer.Return(visitor.Client));
        Assert.Equal(WindowID.PokerGame, Visitor.Current);
    }
}
