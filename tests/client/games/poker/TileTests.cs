using client.games.multitable;
using client.games.poker;
using client.games.poker.tile;
using client.ui.kit;
using core.models;
using core.models.players;
using core.models.poker;
using core.net;
using core.state;

namespace tests.client.games.poker;

/// <summary>The register of games, and the tile that stands for a poker table while all games are looked at.</summary>
public sealed class TileTests : IDisposable
{
    private readonly HeadlessGame client = new(bots: 70);
    private readonly List<string> asked = [];

    public TileTests() => client.Start();

    private static MultiTable Tables => MultiTable.Instance;

    public void Dispose()
    {
        Callback.throw_uncatched = false;
        client.Dispose();
    }

    [Fact]
    public void A_tile_answers_each_deal_at_once_while_its_window_is_away()
    {
        client.LogIn();
        Tables.JoinGameByIname("tpoker_holdem_nl_jp-1");
        client.Until(() => WindowManager.Instance.CurrentWindow is PokerGameWindow);
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        Callback.subscribe(ConnectionManager.Instance.Protocol, GameServerProtocolCallbacks.SEND, message =>
        {
            var text = (string[])message.data!;
            asked.Add(text[1].Replace("CA_MSG_", "") + " " + text.ElementAtOrDefault(2));
        });
        var dealt = 0;
        Callback.subscribe(PokerGameWindow.game, TexasHoldemCallbacks.DEAL_FLOP, _ => dealt++);
        Tables.ActivateWindow();
        client.Until(() => dealt == 1, 600);
        Assert.Contains("SET_ANIM_DONE " + PokerGameWindow.game.state_seq, asked);

        Tables.DeactivateWindow();
        Tables.DeactivateWindow();
        asked.Clear();
        client.Until(() => dealt == 2, 600);
        Assert.DoesNotContain(asked, text => text.StartsWith("SET_ANIM_DONE"));
    }

    [Fact]
    public void A_turn_that_begins_anew_counts_once()
    {
        var tile = new PokerMultitableHelper();
        Scenes.Add(Canvas(0, tile.Node));
        client.Pass(0);
        var player = new Player { id = "me" };
        player.start_timer(PlayerTimerType.NORMAL);
        player.set_timer_total(PlayerTimerType.NORMAL, 10);
        player.start_timer(PlayerTimerType.NORMAL);
        player.start_timer(PlayerTimerType.POOL);
        player.set_timer_total(PlayerTimerType.POOL, 20);
        player.start_timer(PlayerTimerType.NORMAL);
        tile.StartTimer(player);
        client.Pass(5);
        player.start_timer(PlayerTimerType.NORMAL);
        tile.StartTimer(player);
        client.Pass(6);
        Assert.Equal(PlayerTimerType.NORMAL, player.timer_state);
        Assert.Equal(24 / 30f, tile.Timer.Fill, 0.02f);
        client.Pass(5);
        client.Pass(0);
        Assert.Equal(PlayerTimerType.POOL, player.timer_state);
        // The bar doesn't begin anew with the time bank.
        Assert.Equal(19 / 30f, tile.Timer.Fill, 0.02f);
        tile.StopTimer();
        Assert.False(tile.Highlight.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_blind_calls_the_player_only_when_it_is_asked_for_and_is_no_check(bool isPosted)
    {
        var tile = new PokerMultitableHelper();
        Scenes.Add(Canvas(0, tile.Node));
        client.Pass(0);
        Player.self.auto_post_blind = isPosted;
        var player = new Player { id = "me", state = PlayerState.PLAYING };
        player.set_timer_total(PlayerTimerType.BLIND, 10);
        player.start_timer(PlayerTimerType.BLIND);
        tile.StartTimer(player);
        Assert.Equal((!isPosted, false), (tile.Highlight.Active, tile.Action.Active));
    }

    [Fact]
    public void A_tile_shows_what_was_dealt_while_the_connection_was_away()
    {
        var game = new TexasHoldem { iname = "tpoker_omaha_nl-1", state = TableState.DEAL_FLOP };
        GameManager.addGame(game);
        var entry = Tables.GetGameEntry(game.iname)!;
        entry.OnActivated();
        game.cards.AddRange([12, 23, 34]);
        game.onGameState();
        Assert.Equal([12, 23, 34], entry.Display.Get<PokerMultitableHelper>()!.TableCards.Take(3).Select(card => ((PlayingCard)card).Card));
    }

    [Fact]
    public void The_tile_of_a_tournament_tells_at_once_that_it_is_over()
    {
        var game = new TexasHoldem { iname = "tpoker_holdem_tour-1", tour_manager = "tour" };
        GameManager.addGame(game);
        var entry = Tables.GetGameEntry(game.iname)!;
        entry.OnActivated();
        game.tour_state = TournamentState.END;
        var tile = entry.Display.Get<PokerMultitableHelper>()!;
        Assert.Equal((true, false), (tile.TournamentEnd.Active, tile.TableCards[0].Node.Active));
    }

    [Fact]
    public void A_game_keeps_its_tile_when_it_moves_and_one_of_an_unknown_kind_has_none()
    {
        var game = new TexasHoldem { iname = "tpoker_omaha_nl-1", name = "One" };
        GameManager.addGame(game);
        GameManager.addGame(new GameCore { iname = "sps-1" });
        Assert.True(Tables.GameExists("sps-1"));
        Assert.True(Tables.IsOnlyGame("tpoker_omaha_nl-1"));

        GameManager.changeName("tpoker_omaha_nl-1", "tpoker_omaha_nl-2", "Two");
        Callback.dispatch(game, GameCoreCallbacks.GAME_NAME_CHANGE.getTag(),
            new Record { ["old_iname"] = "tpoker_omaha_nl-1", ["old_name"] = "One" });
        var entry = Tables.GetGameEntry("tpoker_omaha_nl-2")!;
        Assert.True(Tables.IsOnlyGame("tpoker_omaha_nl-2"));
        Assert.Equal("Two", entry.Display.Get<PokerMultitableHelper>()!.Title.Text);

        GameManager.deleteGameByIname("tpoker_omaha_nl-2");
        Assert.Equal(0, Tables.EntryCount);
        Tables.ClearGamesOnDisconnect();
        Assert.True(Tables.GameExists("sps-1"));
        client.Pass(0.1);
        Assert.False(Tables.GameExists("sps-1"));
    }

    // As long as anybody listens to it, a game stays in memory.
    [Fact]
    public void Nobody_listens_any_more_to_a_table_that_was_left_when_the_connection_went()
    {
        var game = new TexasHoldem { iname = "tpoker_omaha_nl-1", name = "One" };
        GameManager.addGame(game);
        GameManager.detachGameByIname(game.iname);
        Tables.ClearGamesOnDisconnect();
        client.Pass(0.1);
        Callback.throw_uncatched = true;
        Assert.Throws<InvalidOperationException>(() => Callback.dispatch(game, GameCoreCallbacks.GAME_NAME_CHANGE));
    }
}
