namespace client.lobby.tournaments.poker;

/// <summary>
/// A player of a poker tournament: with chips while still in, with the time of
/// falling out after that, and with the place's prize.
/// </summary>
public sealed class TourInfoPlayerListItem : PlayerRow
{
    /// <summary>Place, face, name, chips, prize, buttons.</summary>
    public static readonly Columns Columns = new(0.01f, 0.08f, 0.18f, 0.42f, 0.6f, 0.85f);

    private string satellite = "";

    public Label ChipText = null!, EliminatedText = null!, PrizeText = null!;
    public Button SatelliteButton = null!, InfoButton = null!;

    public void Setup(int rank, PlayerListItemObj data, PayoutItemObj? prize, double balance)
    {
        SetupSimple(data);
        RankText.Show().Text = TourTexts.Rank(rank);
        if (balance > 0) ShowChips(balance);
        var payout = prize ?? data.payout;
        satellite = payout?.satellite_iname ?? "";
        SatelliteButton.Show(satellite != "");
        PrizeText.Text = TourTexts.Prize(payout);
        PrizeText.Show(PrizeText.Text != "");
        EliminatedText.Show(data.fell_out).Text = TourTexts.Date(data.date);
    }

    /// <summary>Somebody who has registered: the name alone.</summary>
    public void SetupSimple(PlayerListItemObj data) =>
        ShowName(data.id, data.name, data.avatar_url);

    /// <summary>Somebody at a table: name and chips.</summary>
    [Given]
    public void SetupSimple(PlayerItemObj data)
    {
        ShowName(data.id, data.name, data.avatar_url);
        ShowChips(data.chips);
    }

    protected override void Build()
    {
        base.Build();
        BuildPlayer(Columns);
        this.OnClick(ShowProfile);
        Compose(
            Columns.Put(3, Row(9, Picture("chips/coin").Size(26, 26), ChipText = Kit.Amount().Lowered())),
            EliminatedText = Columns.Put(3, Kit.Note("", 16)),
            PrizeText = Columns.Put(4, Kit.Line("", 17)),
            Row(8,
                SatelliteButton = IconButton("icons/trophy", ShowSatellite),
                InfoButton = IconButton("icons/user", ShowProfile)).Size(0, 48).At(Edge.Right, 18));
    }

    private void ShowName(string id, string name, string picture)
    {
        Introduce(id, name, picture);
        foreach (var part in (Node[])[RankText, ChipText.Node.Parent!, EliminatedText, PrizeText, SatelliteButton])
            part.Show(false);
    }

    private void ShowChips(double chips)
    {
        ChipText.Node.Parent!.Show();
        ChipText.Text = chips.WholeChips();
    }

    private void ShowSatellite() => PokerTourInfoWindow.Show(satellite);
}
