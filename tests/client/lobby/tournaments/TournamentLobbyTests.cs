using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using core.models.players;
using core.tours;
using house.games.tournaments;
using house.net;
using static tests.client.lobby.tournaments.Entrant;

namespace tests.client.lobby.tournaments;

/// <summary>The lists of poker tournaments and their details.</summary>
public sealed class TournamentLobbyTests : IDisposable
{
    private readonly Entrant player = new();

    private Robot Eyes => player.Client.Eyes;

    private static IEnumerable<string> Names => Lobby.Tours.Select(tour => tour.LocalizedName);

    public void Dispose() => player.Dispose();

    [Fact]
    public void The_first_click_on_a_column_sorts_downwards_and_the_order_is_kept()
    {
        player.OpenLobby(SitAndGo);
        Assert.Equal(Names.Order(StringComparer.InvariantCultureIgnoreCase), Names);
        Eyes.Click(Lobby.HeaderSitngo.GetActiveChild(1)!);
        Assert.Equal("The back room", Names.First());
        Eyes.Click(Lobby.HeaderSitngo.GetActiveChild(1)!);
        Assert.Equal("Bonus cup", Names.First());

        WindowManager.Instance.Back();
        player.OpenLobby(Scheduled);
        Assert.Equal(Lobby.Tours.OrderBy(tour => tour.start_date), Lobby.Tours);
        Assert.Equal(HoldemTourState.COMPLETED, Lobby.Tours[0].state);
        WindowManager.Instance.Back();
        player.OpenLobby(SitAndGo);
        Assert.Equal("Bonus cup", Names.First());
    }

    [Fact]
    public void The_list_takes_only_its_own_kind_and_a_deleted_selection_loses_its_buttons()
    {
        player.OpenLobby(SitAndGo);
        var count = Lobby.Tours.Count;
        HoldemTourList.onAdd(Tour("other", scheduled: true));
        HoldemTourList.onAdd(Tour("own"));
        Assert.Equal(count + 1, Lobby.Tours.Count);
        player.Select("own");
        Assert.True(Lobby.Registration.RegisterButton.IsLive);

        HoldemTourList.onDelete("own");

        Assert.Equal(count, Lobby.Tours.Count);
        Assert.False(Lobby.Registration.RegisterButton.IsLive || Lobby.DetailsButton.IsLive);
    }

    [Fact]
    public void The_list_keeps_its_place_and_the_choice_while_the_details_are_read()
    {
        foreach (var _ in Enumerable.Range(0, 6)) player.Client.House.Ask(casino => casino.Tournaments.Announce(TournamentList.Brisk));
        player.OpenLobby(SitAndGo);
        var last = Lobby.Tours[^1].iname;
        player.Select(last);
        var place = Lobby.Scroller.ScrollPosition;
        Assert.True(place > 0);

        Eyes.Click(Lobby.DetailsButton);
        player.Until(() => Current == Details);
        player.Wait(1);
        WindowManager.Instance.Back();
        player.Wait(1);

        Assert.Equal(place, Lobby.Scroller.ScrollPosition);
        Assert.True(PokerTourLobbyWindow.IsSelected(last) && Lobby.Registration.RegisterButton.IsLive);
    }

    [Theory]
    [InlineData(23, true)]
    [InlineData(25, false)]
    public void A_finished_tournament_is_listed_for_a_day(int hoursAgo, bool listed)
    {
        player.OpenLobby(SitAndGo);
        var tour = Tour("old");
        HoldemTourList.onAdd(tour);
        tour["state"] = "COMPLETED";
        tour["end_date"] = Wire.Text(player.Client.Clock.GetUtcNow().AddHours(-hoursAgo));
        HoldemTourList.onUpdateCompleted(tour);
        Assert.Equal(listed, Lobby.GetByIname("old") != null);
    }

    [Fact]
    public void Points_are_paid_and_come_back()
    {
        var points = Player.self.xp;
        player.Register(TournamentList.Points);
        Assert.Equal(points - 100, Player.self.xp);
        player.Unregister();
        player.Wait(0.25);
        Assert.Equal(points, Player.self.xp);
        Assert.True(Lobby.Registration.RegisterButton.IsLive);
        player.AssertSound();
    }

    [Fact]
    public void A_fee_taken_back_right_after_a_lost_connection_is_not_told_as_a_win()
    {
        player.Register(TournamentList.Brisk);
        player.Client.Proxy.Cut();
        player.Client.ComeBack();
        player.Unregister();
        player.Wait(3);
        Assert.Equal((true, false), (Lobby.Registration.RegisterButton.IsLive, HeadlessGame.TellsOfChipsMeanwhile));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("frontdoor", false)]
    [InlineData("backroom", true)]
    public void A_private_tournament_asks_for_its_password(string typed, bool taken)
    {
        player.Register(TournamentList.Private);
        Eyes.Type(typed).Wait(0.5f).Press(Key.Enter);
        player.Wait(0.5);
        Assert.Equal(taken, Lobby.Registration.UnregisterButton.IsLive);
        Assert.Equal(!taken, player.Client.Sees("alert", "TOUR_REG_PASSWORD"));
    }

    [Fact]
    public void Back_returns_through_the_visited_tournaments_each_with_its_tab()
    {
        var satellite = player.Next(TournamentList.Satellite);
        player.OpenLobby(SitAndGo);
        player.Select(satellite.Name);
        Eyes.Click(Lobby.Scroller.Visible.Single(row => row.Get<PokerTourListItem>()!.Chosen));
        player.Wait(0.5);
        Eyes.Click(Details.Tabs.GetActiveChild(3)!).Click("TourDetailButton");
        player.Wait(0.5);
        Assert.Equal(("Grand final", true), (Details.TitleText.Text, Details.TourInfoPanel.Active));

        WindowManager.Instance.Back();
        player.Wait(0.5);
        Assert.Equal(("Key to the final", true), (Details.TitleText.Text, Details.PrizeStructurePanel.Active));
        Eyes.Click("TourDetailButton");
        player.Wait(0.5);
        Assert.True(Details.TourInfoPanel.Active);

        WindowManager.Instance.Back();
        WindowManager.Instance.Back();
        Assert.Same(Lobby, Current);
        player.AssertSound();
    }

    [Fact]
    public void News_of_another_tournament_does_not_turn_the_page()
    {
        var cup = player.Next(TournamentList.Evening);
        PokerTourInfoWindow.Show(cup.Name);
        player.Wait(0.5);
        HoldemTourList.onUpdate(Tour("other"));

        Eyes.Click(Details.RegisterButton);
        player.Wait(0.25);

        Assert.Equal("Evening cup", Details.TitleText.Text);
        Assert.Contains(player.Client.House.Ask(_ => cup.Players.ToList()), entrant => entrant.Name == "player");
    }

    [Fact]
    public void The_tabs_follow_a_tournament_from_its_start_to_its_result()
    {
        var next = player.Client.House.Ask(casino => casino.Tournaments.NextOf(TournamentList.Free)!);
        PokerTourInfoWindow.Show(next.Name);
        player.Wait(0.5);
        Assert.Equal(["Information", "Players", "Blinds", "Prizes"], Tabs());

        player.Client.House.Ask(casino =>
        {
            casino.Tournaments.Start(next);
            return true;
        });
        player.Until(() => Tabs().Contains("Tables"));
        Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        Details.PlayerScroller.ScrollPosition = 300;
        player.Wait(60);
        Assert.Equal((12, 300), (Details.PlayerScroller.RowCount, Details.PlayerScroller.ScrollPosition));

        player.Do("tour end");
        player.Until(() => Tabs().Count() == 3, 120);
        Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        Assert.Equal("2,250 chips", Details.PlayerScroller.Visible[0].Get<TourInfoPlayerListItem>()!.PrizeText.Text);
        player.AssertSound();

        static IEnumerable<string> Tabs() =>
            Details.Tabs.Node.Children.Where(tab => tab.Active).Select(tab => tab.Below<Label>()!.Text);
    }

    [Theory]
    [InlineData(30, "Break: 30 s")]
    [InlineData(90, "Break: 1 min")]
    [InlineData(300, "Break: 5 min")]
    public void A_break_is_told_in_its_own_unit(int seconds, string text)
    {
        var plan = TournamentList.ThreeTables with { BreakSeconds = seconds };
        PokerTourInfoWindow.Show(player.Client.House.Ask(casino => casino.Tournaments.Announce(plan).Name));
        player.Wait(0.5);
        Eyes.Click(Details.Tabs.GetActiveChild(2)!);
        Assert.Equal(text, Details.BetStructureListContainer.FindChildRecursive("BreakText")!.Get<Label>()!.Text);
    }

    [Fact]
    public void A_tournament_that_the_house_has_forgotten_does_not_bar_the_way_back()
    {
        player.OpenLobby(Scheduled);
        PokerTourInfoWindow.Show(Tournament.Path + "999");
        player.Until(() => Current == Lobby, 15);
        WindowManager.Instance.ClosePopup();

        PokerTourInfoWindow.Show(player.Next(TournamentList.Evening).Name);
        player.Wait(0.5);
        WindowManager.Instance.Back();
        Assert.Same(Lobby, Current);
    }

    [Fact]
    public void After_a_lost_connection_the_details_keep_their_tab_and_follow_the_house()
    {
        var cup = player.Next(TournamentList.Evening);
        PokerTourInfoWindow.Show(cup.Name);
        player.Wait(0.5);
        Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        var rows = Details.PlayerScroller.RowCount;

        player.LoseConnection();
        Eyes.Click(Details.RegisterButton);
        player.Wait(0.5);

        Assert.Equal((true, rows + 1), (Details.PlayersPanel.ActiveInScene, Details.PlayerScroller.RowCount));
        WindowManager.Instance.Back();
        Assert.Equal(WindowID.GameChooser, Current!.ID);
    }

    [Fact]
    public void Requirements_are_told_and_a_banner_that_fails_gives_way_to_the_picture()
    {
        var name = player.Next(TournamentList.Evening).Name;
        var web = player.Client.House.Ask(casino => casino.WebAddress);
        var tour = Tour(name, scheduled: true);
        tour["min_reg_age_days"] = 7;
        tour["rounds_n_limit"] = new Record { ["min"] = 100, ["max"] = 900 };
        tour["efficiency_limit"] = new Record { ["min"] = 15, ["max"] = 40 };
        tour["desc_banner_url"] = web + "nothing.png";
        tour["desc_img_url"] = web + "pic/Wren.png";
        PokerTourInfoWindow.Show(name);
        // The house tells of no pictures, a later update does.
        player.Wait(0.5);
        Assert.True(Details.TourInfoPanel.Active);
        HoldemTourList.onUpdate(tour);

        var rows = Details.InfoContainer.Children.Select(row => row.Get<InfoRow>()!);
        var lines = rows.Single(row => row.KeyText.Text == TourTexts.Of("REQUIREMENTS")).ValueText.Text.Split('\n');
        Assert.Equal(["1", "100", "900", "15", "40"], lines.Select(line => string.Concat(line.Where(char.IsDigit))));
        player.Client.Until(() => Details.Banner.InfoImage.IsLive, step: 0.001);
        Assert.Contains(player.Client.Lines, line => line.Contains("Invalid tournament banner!"));
    }

    [Fact]
    public void A_picture_that_could_not_be_fetched_is_tried_again_with_the_next_news()
    {
        using var web = new FakeWebService();
        var name = player.Next(TournamentList.Evening).Name;
        var tour = Tour(name, scheduled: true);
        tour["desc_img_url"] = web.Address + "cup.png";
        PokerTourInfoWindow.Show(name);
        player.Wait(0.5);
        HoldemTourList.onUpdate(tour);
        player.Client.Until(() => player.Client.Lines.Any(line => line.Contains("Unable to download image!")), step: 0.001);

        web.Answers["/cup.png"] = new Texture(4, 4).ToPng();
        player.Wait(11);
        HoldemTourList.onUpdate(tour);
        player.Client.Until(() => Details.Banner.InfoImage.IsLive, step: 0.001);
        // A picture of another shape would cut the name that stands there without one.
        Assert.False(Details.Banner.Title.IsLive);
    }

    [Fact]
    public void Whoever_unregisters_too_late_reads_why_that_is_impossible()
    {
        player.Register(TournamentList.Brisk);
        player.Do("reject UNREGISTER STATE");
        player.Unregister();
        player.Wait(0.5);
        Assert.True(player.Client.Sees("errors", "UNREGISTER_REJ_STATE"));
    }

    private static Record Tour(string iname, bool scheduled = false) => new()
    {
        ["iname"] = iname,
        ["is_scheduled"] = scheduled ? "1" : "0",
        ["state"] = "REGISTERING",
        ["description"] = new Record { ["en_US"] = new Record { ["short"] = iname } },
    };
}
