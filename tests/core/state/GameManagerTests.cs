using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace tests.core.state;

public class GameManagerTests
{
    private const string Me = "0123456789abcdef0123456789abcdef";

    private readonly Connected server = new();
    private readonly Events events = new(typeof(GameManager));

    public GameManagerTests() => Player.self.id = Me;

    [Theory]
    [InlineData("roulette-7", "roulette")]
    [InlineData("roulette", "roulette")]
    [InlineData("/a/b/slot_x/1", "slot_x")]
    [InlineData("/a/b", "")]
    [InlineData(null, "")]
    [InlineData("/a/b/tpoker_holdem_nl_tour/20/table", "/a/b/tpoker_holdem_nl_tour/20")]
    [InlineData("tpoker_omaha_tour-3", "tpoker_omaha_tour")]
    public void An_instance_name_tells_its_manager(string? iname, string manager) => Assert.Equal(manager, GameManager.getManagerFromIname(iname));

    [Fact]
    public void The_registry_keeps_order_and_announces_what_comes_and_goes()
    {
        foreach (var name in (string[])["@a", "b", "c"]) GameManager.addGame(new GameCore { iname = name });
        Assert.Throws<InvalidOperationException>(() => GameManager.addGame(new GameCore { iname = "@b" }));
        Assert.Null(GameManager.getGameCoreByIname("@a"));

        GameManager.deleteGameByIname("@a");
        GameManager.attachGameByIname("c");
        GameManager.changeName("c", "d", "Fourth");
        GameManager.detachGameByIname("b");

        Assert.Equal(["ADD_GAME", "ADD_GAME", "ADD_GAME", "DELETING_GAME", "DELETE_GAME", "DETACH_GAME"], events.Names);
        Assert.Equal((0, 1, -1), (GameManager.getGameIndex("b"), GameManager.getGameIndex("d"), GameManager.getGameIndex("c")));
        Assert.True(GameManager.getGameCoreByIname("d") is { is_attached: true, name: "Fourth" });
        Assert.Throws<InvalidOperationException>(() => GameManager.deleteGameByIname("a"));
    }

    [Fact]
    public void Joining_asks_the_server_unless_the_game_is_still_open()
    {
        Assert.True(GameManager.joinGame(server.Api, "t-1", "t", ""));
        Assert.True(GameManager.joinGame(server.Api, "t-1", "t", "secret"));
        Assert.Equal(["@t|CHOOSE_GAME|t-1", "@t|CHOOSE_GAME|t-1|secret"], server.Sent);

        var table = Seated(new TexasHoldem(), PlayerState.PLAYING);
        table.controlpanel.sitout_next_hand = true;
        Assert.True(GameManager.joinGame(server.Api, "g-1", "g"));
        Assert.Empty(server.Sent);
        table.quit_requested = true;
        Assert.False(GameManager.joinGame(server.Api, "g-1", "g"));
        Assert.Equal(["@g-1|SIT_OUT_NEXT_ROUND|N", "@g-1|IM_BACK"], server.Sent);
        Assert.False(table.quit_requested);
    }

    [Theory]
    [InlineData(PlayerState.NONE, "QUIT_GAME")]
    [InlineData(PlayerState.SAT_OUT, "LEAVE_CHAIR")]
    [InlineData(PlayerState.WAITING_TO_PLAY, "SIT_OUT")]
    [InlineData(PlayerState.PLAYING, null)]
    public void A_machine_is_left_by_the_state_of_the_own_seat(PlayerState state, string? request)
    {
        GameManager.quitGame(server.Api, Seated(new Slot(), state));
        Assert.Equal(request == null ? [] : ["@g-1|" + request], server.Sent);
        Assert.DoesNotContain("DETACH_GAME", events.Names);
    }

    [Theory]
    [InlineData(ControlPanelState.ST_EMPTY, null, "SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_FOLDED, null, "SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_ACTION, null, "FOLD SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_BLIND_Q, BlindType.BLIND_BIG, "BIG_BLIND_A|N SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_BLIND_Q, BlindType.BLIND_SMALL, "SMALL_BLIND_A|N SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_BLIND_Q, BlindType.BLIND_MISSED, "MISSED_AND_NEW_PLAYER_BLIND_A|N SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_CANCEL_WAIT_BLIND, null, "SIT_IN_NEXT_BIG_BLIND|N SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_SHOW_Q, null, "SHOW_A|N SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_BUYIN, null, "SET_DONE SIT_OUT_NEXT_ROUND|Y DETACH")]
    [InlineData(ControlPanelState.ST_SITOUT, null, "LEAVE_CHAIR")]
    [InlineData(ControlPanelState.ST_WAITING, null, "SIT_OUT")]
    public void A_hand_is_left_by_what_the_table_asks(ControlPanelState panel, BlindType? blind, string steps)
    {
        var table = Seated(new TexasHoldem(), PlayerState.PLAYING);
        table.controlpanel.state = panel;
        table.self!.blind_type = blind;

        GameManager.quitGame(server.Api, table);

        var taken = server.Sent.Select(request => request["@g-1|".Length..]).Concat(events.Names.Contains("DETACH_GAME") ? ["DETACH"] : []);
        Assert.Equal(steps, string.Join(' ', taken));
    }

    [Fact]
    public void A_tournament_that_is_over_is_closed_without_asking()
    {
        var table = Seated(new TexasHoldem(), PlayerState.PLAYING, "/a/b/tpoker_holdem_nl_tour/20/1");
        table.tour_state = TournamentState.END;
        GameManager.quitGame(server.Api, table);
        Assert.Empty(server.Sent);
        Assert.Empty(GameManager.open_games);
    }

    [Theory]
    [InlineData(RouletteServerState.STATE_BET, 5.0, "CLEAR_BET")]
    [InlineData(RouletteServerState.STATE_BET, 0.0, "SIT_OUT")]
    [InlineData(RouletteServerState.STATE_PAY, 5.0, null)]
    public void A_roulette_table_is_left_by_the_round(RouletteServerState state, double bet, string? request)
    {
        var table = Seated(new Roulette { state = state }, PlayerState.PLAYING);
        table.bets["z0"] = bet;
        GameManager.quitGame(server.Api, table);
        Assert.Equal(request == null ? [] : ["@g-1|" + request], server.Sent);
        Assert.Equal(request == null, events.Names.Contains("DETACH_GAME"));
    }

    [Fact]
    public void The_lobby_is_complete_when_the_last_jackpot_and_level_have_come_and_says_so_once()
    {
        GameManager.jackpot_init_group_q = ["slot"];
        GameManager.game_level_init_iname_q = ["roulette"];
        GameManager.setJackpot("slot", 500);
        GameManager.evaluateGameLevelJackpotInit();
        GameManager.setGameLevel("roulette", 3, 0.5);
        GameManager.evaluateGameLevelJackpotInit();
        GameManager.evaluateGameLevelJackpotInit();

        Assert.Equal(["JACKPOT_CHANGE", "GAME_LEVEL_CHANGE", "JACKPOT_GAME_LEVEL_INIT"], events.Names);
        Assert.Equal((500, -1, 3, 0.5), (GameManager.getJackpot("slot"), GameManager.getJackpot("vpoker"), GameManager.getGameLevel("roulette"),
            GameManager.getGameProgress("roulette")));
    }

    [Fact]
    public void Only_what_the_server_runs_stays_in_the_catalogue()
    {
        var names = (string[])["roulette", "slot_a", "tpoker_omaha_tour", "roulette*"];
        GameManager.setAvailableGames([.. names.Select(name => new Record { ["manager"] = name, ["category"] = "C" })], []);
        GameManager.server_games = ["roulette"];
        GameManager.onPluginListLoaded();

        Assert.Equal(["roulette", "tpoker_omaha_tour", "roulette*"], GameManager.getAvailableGames("C").Select(game => game.manager_iname));
        Assert.True(GameManager.isGameAvailable("tpoker_holdem_nl_tour") && !GameManager.isGameAvailable("slot_a"));
        Assert.Same(GameManager.available_games, GameManager.getAvailableGames());
    }

    [Fact]
    public void A_withdrawn_gift_leaves_every_seat()
    {
        var seats = new Events[2];
        for (var i = 0; i < 2; i++)
        {
            var game = new GameCore { iname = "g-" + i };
            game.addPlayer(new Player { id = "p" + i, chair = i, gift = new Gift { id = 9 } });
            GameManager.addGame(game);
            seats[i] = new Events(game);
        }
        GameManager.deleteGift(9);
        Assert.All(GameManager.open_games, game => Assert.Null(game.players[0].gift));
        Assert.All(seats, seat => Assert.Equal(["DELETE_GIFT"], seat.Names));
    }

    [Fact]
    public void The_level_rewards_are_read_from_texts()
    {
        GameManager.setBonusTable([new List<object?> { "3", "1500.5", "7", "40" }, new List<object?> { "broken" }]);
        var bonus = GameManager.getBonus(3);
        Assert.Equal((1500.5, 7u, 40u), (bonus.chips, bonus.days, bonus.xp));
        Assert.Equal("No bonus at level: 4", Assert.Throws<KeyNotFoundException>(() => GameManager.getBonus(4)).Message);
    }

    private static T Seated<T>(T game, PlayerState state, string iname = "g-1") where T : GameCore
    {
        game.iname = iname;
        GameManager.addGame(game);
        game.addPlayer(new Player { id = Me, chair = 2, chips = 100, state = state });
        return game;
    }
}
