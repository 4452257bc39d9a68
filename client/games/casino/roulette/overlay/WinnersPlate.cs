using core.models.casino;

namespace client.games.casino.roulette.overlay;

/// <summary>Tells after a spin what the player has won, and who else.</summary>
public sealed class WinnersPlate : Component
{
    private const int InARow = 3;

    /// <summary>The line about the own win.</summary>
    public Node YouWon = null!;
    public Label YouWonAmountText = null!;

    /// <summary>The heading above the list, when others have won, too.</summary>
    public Node Winners = null!;
    public Node WinnerList = null!;

    /// <summary>Shows the round's winners, the largest win first.</summary>
    public void Show(Roulette table)
    {
        var winners = table.getWinners(false);
        this.Show();
        YouWon.Active = table.self_winnings > 0;
        YouWonAmountText.Text = table.self_winnings.MoneyFormat(reduce: false);
        Winners.Active = table.getWinners(true).Count > 0;
        WinnerList.DestroyChildren();
        WinnerList.Get<Grid>()!.Columns = Math.Min(winners.Count, InARow);
        foreach (var winner in winners) WinnerRow.Add(WinnerList, winner);
    }

    protected override void Build()
    {
        YouWonAmountText = Kit.Amount("", 64).Lowered();
        YouWon = Row(20, Kit.Title("", 46).Key("roulette", "YOU_WON").Lowered(), YouWonAmountText).Pad(24, 0, 24, 0);
        WinnerList = Grid(InARow, WinnerRow.Width, WinnerRow.Height, 8);
        Winners = Column(8, Kit.Title("", 22).Key("roulette", "WINNERS"), WinnerList).Align(Edge.Centre);
        Node.Add(new Image("plate"));
        Node.Add(new RowColumn { Vertical = true, Gap = 2, Padding = new Padding(24, 18, 24, 22), Align = Edge.Centre });
        Node.Add(new Group());
        Compose(YouWon, Winners);
        var appear = new Clip("appear").Scale("", Curve.Smooth((0, 0.96f), (0.14f, 1))).Opacity("", Curve.Straight((0, 0), (0.14f, 1)));
        Node.Add(new Animator(new StateMachine().State("Appear", appear)));
    }
}
