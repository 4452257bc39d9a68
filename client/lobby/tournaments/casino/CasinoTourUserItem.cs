namespace client.lobby.tournaments.casino;

/// <summary>A player in the ranking of a casino tournament; the whole row leads to the profile.</summary>
public sealed class CasinoTourUserItem : PlayerRow
{
    /// <summary>Place, face, name, points, prize.</summary>
    public static readonly Columns Columns = new(0.01f, 0.08f, 0.18f, 0.46f, 0.64f);

    public Label PointsText = null!, PrizeText = null!;

    public void Setup(RankedPlayer player, int rank)
    {
        Introduce(player.id, player.name, player.avatar_url);
        RankText.Text = TourTexts.Rank(rank);
        PointsText.Text = player.points.MoneyFormat(false);
        PrizeText.Text = player.prize_chips <= 0 ? "-"
            : player.prize == "" ? TourTexts.Chips(player.prize_chips)
            : player.prize + " + " + TourTexts.Chips(player.prize_chips);
    }

    protected override void Build()
    {
        base.Build();
        BuildPlayer(Columns);
        Compose(PointsText = Columns.Put(3, Kit.Amount()), PrizeText = Columns.Put(4, Kit.Line("", 17)));
        this.OnClick(ShowProfile);
    }
}
