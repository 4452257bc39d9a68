using client.lobby.tables;
using core.models.players;

namespace client.lobby.tournaments.poker;

/// <summary>A table of a running tournament, with the ways to its players and to the table itself.</summary>
public sealed class TourInfoTableListItem : ListRow
{
    /// <summary>With the gap below it.</summary>
    public const float Height = 80;

    /// <summary>Name, most chips, fewest chips, buttons.</summary>
    public static readonly Columns Columns = new(0.025f, 0.3f, 0.49f, 0.69f);

    private TableItemObj table = new();

    public Label NameText = null!, LargestStackText = null!, SmallestStackText = null!;
    public Button PlayersButton = null!, JoinButton = null!;

    public void Setup(TableItemObj table)
    {
        this.table = table;
        NameText.Text = table.ename;
        LargestStackText.Text = table.max_chips.MoneyFormat(false);
        SmallestStackText.Text = table.min_chips.MoneyFormat(false);
        PlayersButton.Text!.Show().Text = TourTexts.Number(table.num_players);
        // The own seat stays the player's when its table is closed.
        Chosen = table.players?.Any(player => player.id == Player.self.id) == true;
        JoinButton.Text!.Show().Text = TourTexts.Of(Chosen ? "JOIN" : "WATCH");
        JoinButton.Look = Chosen ? "brass" : "slate";
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            NameText = Columns.Put(0, Kit.Strong()),
            LargestStackText = Columns.Put(1, Kit.Amount()),
            SmallestStackText = Columns.Put(2, Kit.Amount().In(Look.Ivory)),
            Row(8,
                PlayersButton = Button("", ShowPlayers).Icon("icons/friends").Size(96, 48),
                JoinButton = Button("", Join).Size(146, 48)).Size(0, 48).At(Edge.Right, 14));
    }

    private void ShowPlayers() => PokerPlayersWindow.Show(table.players ?? []);

    private void Join() => MultiTable.Instance.JoinGameByIname(table.iname, by: JoinButton);
}
