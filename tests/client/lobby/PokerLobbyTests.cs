using client.games.multitable;
using client.lobby.chooser;
using client.lobby.tables;
using core.models.poker;
using core.net;
using core.state;

namespace tests.client.lobby;

public sealed class PokerLobbyTests : IDisposable
{
    private readonly HeadlessGame client = new();

    public PokerLobbyTests()
    {
        client.Start();
        client.LogIn();
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        // The lobby remembers its kind of poker, also from an earlier test.
        GameEntry.Enter("tpoker_holdem_nl_jp");
        client.Until(() => Lobby.Games.Count > 0);
    }

    private static PokerLobbyWindow Lobby => PokerLobbyWindow.Instance;

    [Fact]
    public void Tables_to_play_at_come_first_then_by_their_blinds()
    {
        client.Pass(30);
        Assert.Equal(Lobby.Games.OrderByDescending(row => row.playable).ThenByDescending(row => row.full).ThenBy(row => row.stake_lo)
            .Select(row => row.iname),
            Lobby.Games.Select(row => row.iname));
    }

    [Fact]
    public void The_note_about_an_empty_list_comes_and_goes_with_the_rows()
    {
        var first = new Record { ["iname"] = "tpoker_holdem_nl_jp-99", ["ename"] = "New" };
        TexasHoldem.list.clear();
        Assert.True(Lobby.NoItems.Active);
        TexasHoldem.list.pushObj(first);
        Assert.False(Lobby.NoItems.Active);
        TexasHoldem.list.remove("tpoker_holdem_nl_jp-99");
        Assert.True(Lobby.NoItems.Active);
    }

    [Fact]
    public void Only_the_answer_for_this_list_shows_its_tables()
    {
        WindowManager.Instance.Back();
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        GameEntry.Enter("tpoker_omaha_nl_jp");
        // What the lobby before had asked for comes late, and the tables known until then are those of Hold'em.
        GameManager.onListSubscribed(GameManager.TOURNAMENT);
        Assert.Empty(Lobby.Games);
        client.Until(() => Lobby.Games.Count > 0);
        Assert.All(Lobby.Games, row => Assert.StartsWith("tpoker_omaha", row.iname));
    }

    [Fact]
    public void Filters_count_at_once_and_are_kept_for_the_list()
    {
        WindowManager.Instance.ShowWindow(WindowID.PokerFilter);
        var filter = (PokerFilterWindow)WindowManager.Instance.CurrentWindow!;
        client.Pass(0.1);
        filter.SeatsField.Value = 2;
        Assert.Equal("6", Lobby.filter_seats);
        Assert.Equal(TexasHoldem.list.getItems().Count.ToString(), filter.TablesMatched.Number.Text);

        filter.FastOnlyField.IsOn = true;
        filter.NormalOnlyField.IsOn = true;
        Assert.Equal((false, true, false), (Lobby.filter_fast_only, Lobby.filter_normal_only, filter.FastOnlyField.IsOn));

        // Opened again it shows the same, and a choice still counts once.
        WindowManager.Instance.Back();
        client.Until(() => Lobby.Games.Count > 0);
        Assert.All(Lobby.Games, row => Assert.Equal((6, false), (row.max_plys_n, row.fast)));
        WindowManager.Instance.ShowWindow(WindowID.PokerFilter);
        Assert.Equal((2, true), (filter.SeatsField.Value, filter.NormalOnlyField.IsOn));
        filter.SeatsField.Value = 0;
        Assert.Null(Lobby.filter_seats);
    }

    [Fact]
    public void A_private_table_needs_a_password_and_nobody_reads_it_in_the_log()
    {
        string[]? sent = null;
        Callback.subscribe(ConnectionManager.Instance.Protocol, GameServerProtocolCallbacks.SEND, message =>
        {
            if (message.data is string[] words && words[1].EndsWith("CREATE_GAME")) sent = words;
        });
        Lobby.CreateTable();
        var form = (PokerCreateTableWindow)WindowManager.Instance.CurrentWindow!;
        foreach (var (access, password, possible) in new[] { (0, "", true), (3, "", false), (3, "abcd", false), (3, "abcde", true),
            (3, new string('x', 31), false), (0, "abcd", true) })
        {
            form.TableAccessField.Value = access;
            form.PasswordField.Text = password;
            Assert.Equal((possible, access == 3), (form.CreateButton.Interactable, form.PasswordPanel.Node.Active));
        }

        form.TableAccessField.Value = 3;
        form.PasswordField.Text = "larkspur";
        form.StakesField.Value = 10;
        form.SeatsField.Value = 2;
        form.MinEfficiencyField.Value = 1;
        client.Eyes.Wait(1).Click(form.PasswordField).Press(Key.Enter);
        client.Until(() => sent != null);
        Assert.Equal(
            ["seats=6", "sb=2500", "normT=16", "privacy_level=private", "ename=player", "pwd=larkspur", "sl_ef=0", "ip_restrict=0"], sent![2..]);
        Assert.DoesNotContain("larkspur", client.Tail());

        // The next one begins with the same password, but for the next player.
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.PokerGame);
        WindowManager.Instance.ShowWindow(WindowID.PokerCreateTable);
        Assert.Equal((0, "larkspur"), (form.TableAccessField.Value, form.PasswordField.Text));
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        Assert.Equal("", form.PasswordField.Text);
    }

    [Fact]
    public void A_table_that_wants_a_password_after_all_asks_for_it()
    {
        var table = Lobby.Games[0].iname!;
        client.House.Do("reject CHOOSE_GAME PWD");
        MultiTable.Instance.JoinGameByIname(table);
        client.Until(() => client.Sees("alert", "CHOOSE_GAME_REJ_PWD"));
        client.Eyes.Wait(1).Press(Key.Enter);
        client.Until(() => client.Sees("lobby", "ENTER_PASS"));
        client.Eyes.Type("juniper").Wait(0.5f).Press(Key.Enter);
        client.Until(() => MultiTable.Instance.IsValidGame(table));
    }

    [Fact]
    public void A_password_of_any_length_that_a_private_table_does_not_know_is_refused_in_words()
    {
        Lobby.filter_access = "PRIVATE";
        Lobby.UpdateFilters();
        client.Until(() => Lobby.Games.Count == 1 && Lobby.Scroller.Visible.Count == 1);
        client.Eyes.Click(Lobby.Scroller.Visible[0].Get<PokerLobbyListItem>()!.JoinButton);
        client.Until(() => client.Sees("lobby", "ENTER_PASS"));
        client.Eyes.Type(new string('x', 600)).Wait(0.5f).Press(Key.Enter);
        client.Until(() => !client.Sees("lobby", "ENTER_PASS") && WindowManager.Instance.HasPopup);
        Assert.False(MultiTable.Instance.GameExists(Lobby.Games[0].iname!));
    }

    [Fact]
    public void The_list_stands_where_it_stood_when_the_player_is_back_from_a_table()
    {
        client.Pass(0.1);
        Lobby.Scroller.ScrollPosition = 400;
        client.Pass(0.1);
        var row = Lobby.Scroller.Visible[3].Get<PokerLobbyListItem>()!;
        var name = row.NameLabel.Text;
        client.Eyes.Click(row.JoinButton);
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.PokerGame);
        WindowManager.Instance.ShowWindow(WindowID.PokerLobby);
        client.Until(() => Lobby.Games.Count > 0);
        client.Pass(0.2);
        Assert.Equal(400, Lobby.Scroller.ScrollPosition, 1);
        var again = Lobby.Scroller.Visible.Select(view => view.Get<PokerLobbyListItem>()!).Single(view => view.NameLabel.Text == name);
        // Whoever only watches has no chair there.
        Assert.Equal((true, false), (again.Chosen, again.SittingImage.Active));

        // The same from the lobby, for each kind of poker, until somebody else comes in.
        Assert.Equal((0, 400), (PlaceOf("tpoker_omaha_nl_jp"), PlaceOf("tpoker_holdem_nl_jp")));
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.LogIn("guest", "Guest1");
        Assert.Equal(0, PlaceOf("tpoker_holdem_nl_jp"));

        float PlaceOf(string manager)
        {
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            GameEntry.Enter(manager);
            client.Until(() => Lobby.Games.Count > 0);
            client.Pass(0.2);
            return MathF.Round(Lobby.Scroller.ScrollPosition);
        }
    }

    [Fact]
    public void Details_and_players_follow_the_table_that_was_asked_for()
    {
        var row = Lobby.Games[0];
        (PokerInfoWindow.manager, PokerInfoWindow.iname) = (PokerLobbyWindow.manager, row.iname!);
        WindowManager.Instance.ShowWindow(WindowID.PokerInfo);
        var details = (PokerInfoWindow)WindowManager.Instance.CurrentWindow!;
        client.Until(() => details.ListContent.Children.Count == 18);
        client.Pass(60);
        Assert.Equal(18, details.ListContent.Children.Count);

        // A server has no figures of a table that hasn't played.
        TexasHoldem.list.updateInfoObj(new Record
        {
            ["iname"] = row.iname,
            ["players"] = new List<object?>(),
            ["stat_avgpot"] = "-",
            ["stat_ppfp"] = "-",
            ["stat_hph"] = "-",
        }, true);
        Assert.Equal(3, details.ListContent.AllBelow<Label>().Count(label => label.Text == "-"));

        PokerPlayersWindow.Show(PokerLobbyWindow.manager, row.iname!);
        var players = (PokerPlayersWindow)WindowManager.Instance.CurrentWindow!;
        client.Until(() => players.ListContent.Children.Count > 0);
        Assert.Equal(TexasHoldem.list.getItemByIname(row.iname).info!.players.Count, players.ListContent.Children.Count);
    }

    public void Dispose() => client.Dispose();
}
