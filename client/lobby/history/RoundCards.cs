using core.models.players;

namespace client.lobby.history;

/// <summary>
/// A past hand at a glance, on a piece of felt: the pot, the board as far as it
/// came, and the reader's own cards.
/// </summary>
public sealed class RoundCards : Component
{
    private const float BoardCard = 48, OwnCard = 104;

    public MoneyLabel Pot = null!;
    public Node Board = null!, Own = null!;

    public void Put(Record round)
    {
        var events = round.Records("events").ToLookup(happening => happening.Text("name"));
        var winners = events["winnings"].SelectMany(end => end.Records("players")).Concat(events["one_wins_all"]);
        Pot.Value = winners.Sum(winner => winner.Number("won", 0));

        var board = events["deal_flop"].Concat(events["deal_turn"]).Concat(events["deal_river"]).SelectMany(CardsOf).ToList();
        Board.DestroyChildren();
        for (var i = 0; i < 5; i++)
            Board.Holding(i < board.Count ? Kit.Card(board[i], BoardCard) : EmptyPlace());

        var chair = round.Records("players").FirstOrDefault(player => player.Text("hashed_id") == Player.self.id)?.Integer("chair");
        var hands = events["deal_players"].SelectMany(deal => deal.Records("players"));
        Own.DestroyChildren();
        foreach (var card in hands.Where(hand => hand.Integer("chair") == chair).SelectMany(CardsOf))
            Own.Holding(Kit.Card(card, OwnCard));
    }

    protected override void Build() => Compose(Picture("felt-tray",
        (Pot = Kit.Money(size: 34)).At(Edge.Top, 0, 52),
        Board = Row(5).Loose().At(Edge.Top, 0, 112),
        Kit.Flourish(Tray.Width - 72).At(Edge.Top, 0, 204),
        Own = Row(10).Loose().At(Edge.Top, 0, 256)).Stretch());

    private static int[] CardsOf(Record deal) => TableLogLine.CardsOf(deal.Text("human", ""));

    private static Node EmptyPlace() =>
        new Image { Corners = 4 }.In(Look.FeltDark.WithAlpha(0.6f)).Size(BoardCard, BoardCard * 1.4f);
}
