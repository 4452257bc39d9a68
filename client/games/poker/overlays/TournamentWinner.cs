using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using client.social;
using client.social.profile;

namespace client.games.poker.overlays;

/// <summary>One of the first three of a tournament, with what was won.</summary>
public sealed class TournamentWinner : Component
{
    private const float Width = 208;

    private WinnerItemObj shown = new();

    public AvatarComponent Avatar = null!;
    public Label NameLabel = null!, Prize = null!;

    /// <summary>Both lead to windows: the player's profile, and the tournament that a seat was won in.</summary>
    public Button ViewProfileButton = null!, SatelliteButton = null!;

    public void Setup(WinnerItemObj winner)
    {
        shown = winner;
        Avatar.Setup(winner.avatar_url, 0, false, false);
        Avatar.SetOnlineState(false, false);
        if (winner.place == 1) Avatar.Portrait.Note(Look.Brass);
        NameLabel.Text = TourTexts.Rank(winner.place) + " " + winner.name;
        ViewProfileButton.Clicked.RemoveAll();
        ViewProfileButton.Clicked.Add(() => ProfileWindow.ShowProfileWindow(winner.id));
        SatelliteButton.Show(winner.payout?.satellite_iname is { Length: > 0 });
        var prize = TourTexts.Prize(winner.payout);
        Prize.Show(prize != "").Text = prize;
    }

    protected override void Build()
    {
        this.Size(Width, 0);
        Node.Add(new RowColumn { Vertical = true, Gap = 8 });
        Compose(
            ViewProfileButton = Kit.FlatButton().Pad(0).Size(104, 104),
            NameLabel = Kit.Strong().AtMost(Width),
            Prize = Kit.Amount("", 21).Wrap(190).Align(Edge.Centre),
            SatelliteButton = Button("…", ShowSatellite).Key("game", "TOUR_SATELLITE_LINK").Pad(0).Size(Width, 40));
        SatelliteButton.Text!.Size = 14;
        ViewProfileButton.Compose((Avatar = new AvatarComponent()).Size(96, 96));
    }

    private void ShowSatellite() => PokerTourInfoWindow.Show(shown.payout!.satellite_iname);
}
