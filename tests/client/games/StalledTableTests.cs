/*
 * Breaks single requests, or all of them, and checks that the client asks again, gives up with a
 * word or leaves cleanly, within the limits of StalledGames. Mishaps are commands to the house,
 * given just before the request that they are to hit. ComeBack cuts the connection and gives the
 * mishap at the moment of the reconnect; GoesOnAfter builds on it and checks that the house counts
 * the player as a watcher of the table again. Limits made of AskAgainSeconds allow for a repeated
 * request, those made of GiveUpSeconds for the end of all attempts.
 */
using client.games.menu;
using client.games.multitable;
using client.games.poker;
using client.lobby.chooser;
using client.lobby.tournaments;
using core.models;
using core.models.players;
using core.state;
using house.games.tournaments;
using tests.client.games.casino;
using tests.client.games.casino.roulette;
using tests.client.games.poker;
using tests.client.lobby.tournaments;

namespace tests.client.games;

/// <summary>The game asks for its tables, as it does after a reconnect, and the house does not answer.</summary>
public sealed class StalledTableTests
{
    /// <summary>
    /// Two requests of the way back, the list of games and the view of a table, each once without
    /// an answer and once with an error.
    /// </summary>
    private static readonly string[] mishaps =
        ["ignore LIST_ACTIVE_GAMES", "reject LIST_ACTIVE_GAMES ERROR", "ignore ATTACH_VIEW", "reject ATTACH_VIEW ERROR"];

    [Fact]
    public void A_poker_table_goes_on()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        // The mishaps follow one another at the same table, so each starts from what the recovery
        // before it has left.
        foreach (var mishap in mishaps) GoesOnAfter(mishap, player.Client, SeatedPlayer.Table);
    }

    [Fact]
    public void A_roulette_table_goes_on()
    {
        using var player = new RoulettePlayer(bots: 6);
        player.Sit();
        foreach (var mishap in mishaps) GoesOnAfter(mishap, player.Game, RoulettePlayer.Table);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("ignore LEAVE_CHAIR")]
    public void A_player_who_has_left_in_the_middle_of_a_hand_gets_the_chips_back_whatever_is_lost(string mishap)
    {
        using var player = new SeatedPlayer();
        player.Sit();
        // Two cards in hand and still playing: the player leaves while the hand is going on.
        player.Until(() => SeatedPlayer.Table.self is { state: PlayerState.PLAYING, cards.Count: 2 });
        player.Client.House.Do(mishap);
        GameManager.quitGame(ConnectionManager.Instance.Protocol.api, SeatedPlayer.Table);

        player.Until(() => GameManager.open_games.Count == 0, 60);

        // The client has closed its table by now; this asks the house whether chips of the player
        // are left in any of its games.
        Assert.Equal(0, player.Client.House.Ask(casino => casino.Games.Values.Sum(game => game.ChipsOf(casino.Accounts.Find("player")!))));
    }

    [Fact]
    public void Who_leaves_a_table_that_has_not_been_described_again_hears_that_the_chair_is_free()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        ComeBack("ignore ATTACH_VIEW", player.Game);

        GameManager.quitGame(ConnectionManager.Instance.Protocol.api, RoulettePlayer.Table);

        // Half the time for giving up: the table must close because the house has answered, not
        // because the client has lost patience.
        player.Game.Until(() => GameManager.open_games.Count == 0, StalledGames.GiveUpSeconds / 2);
    }

    [Fact]
    public void A_table_that_never_answers_again_is_closed_with_a_word()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        ComeBack("ignore ATTACH_VIEW", player.Client);
        // Only now, since ComeBack needs a house that answers. From here on repeated requests get
        // nowhere either.
        player.Client.House.Do("fickle 100");

        player.Until(() => GameManager.open_games.Count == 0, StalledGames.GiveUpSeconds + 2);

        player.Until(() => !SeatedPlayer.IsAtTable && player.Client.Sees("errors", "REQUEST_PROCESS_ERROR"), 5);
    }

    [Fact]
    public void A_joined_table_whose_state_never_comes_is_given_up_with_a_word()
    {
        using var player = new SeatedPlayer();
        player.Client.House.Do("ignore ATTACH_VIEW");
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-3");
        // SeatedPlayer has one table open already, so the joined one is the second. At the end one
        // must be left: giving up may not touch the first.
        player.Until(() => GameManager.open_games.Count == 2 && SeatedPlayer.IsAtTable, 5);
        player.Until(() => player.Client.Sees("generic", "LOAD_WAIT"), 2);
        player.Client.House.Do("fickle 100");

        player.Until(() => GameManager.open_games.Count == 1, StalledGames.GiveUpSeconds + 2);

        player.Until(() => player.Client.Sees("errors", "REQUEST_PROCESS_ERROR"), 5);
    }

    [Fact]
    public void Nobody_waits_for_ever_for_a_table_that_has_never_answered()
    {
        using var player = new RoulettePlayer();
        player.Game.House.Do("ignore ATTACH_VIEW");
        player.Choose();
        player.Game.Until(() => GameManager.open_games.Count == 1, 5);
        // One command is used up by one request. The first has hit the first view, this one hits
        // the repeated request, and the next does the same to leaving.
        player.Game.House.Do("ignore ATTACH_VIEW");
        player.Game.House.Do("ignore QUIT_GAME");
        GameManager.quitGame(ConnectionManager.Instance.Protocol.api, GameManager.open_games[0]);

        player.Game.Until(() => GameManager.open_games.Count == 0, StalledGames.GiveUpSeconds + 2);
    }

    [Theory]
    [InlineData("ignore ATTACH_VIEW", true)]
    [InlineData("fickle 100", false)]
    public void Whoever_has_chosen_a_roulette_table_that_does_not_answer_gets_there_or_hears_why_not(string mishap, bool getsThere)
    {
        using var player = new RoulettePlayer();
        player.Game.House.Do("ignore ATTACH_VIEW");
        player.Choose();
        player.Game.Until(() => GameManager.open_games.Count == 1, 5);
        player.Game.House.Do(mishap);

        // One more ignored request only delays the player, who reaches the buy-in at a later
        // attempt; with a house that keeps failing, the error must be shown instead.
        player.Game.Until(() => getsThere ? RoulettePlayer.Showing == WindowID.BuyIn : player.Game.Sees("errors", "REQUEST_PROCESS_ERROR"),
            StalledGames.GiveUpSeconds + 2);
    }

    [Theory]
    [InlineData("GET_PARAMS")]
    [InlineData("CHOOSE_CHAIR")]
    public void A_machine_whose_first_answer_was_lost_is_asked_again(string request)
    {
        using var player = new MachinePlayer();
        player.Do("ignore " + request);
        GameEntry.Enter(MachinePlayer.Jacks);

        player.Client.Until(() => MachinePlayer.Current == WindowID.BuyIn, StalledGames.AskAgainSeconds + 2);
    }

    [Fact]
    public void A_table_that_was_cleared_away_for_a_new_login_waits_for_it()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        player.Client.Proxy.Cut();
        player.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 5);
        MultiTable.Instance.ClearGamesOnDisconnect();

        // Time in which the reconnect could bring the tables back, which it may not do before the
        // new login.
        player.Wait(1.5);

        Assert.Equal(0, MultiTable.Instance.EntryCount);
    }

    [Fact]
    public void A_seat_in_a_tournament_comes_back()
    {
        using var player = new Entrant();
        player.Start(TournamentList.ThreeTables);
        ComeBack("ignore CHOOSE_GAME", player.Client);
        // Shows that the mishap has taken hold; otherwise the wait below would end at once and
        // prove nothing.
        Assert.True(GameManager.active_games_awaited);

        player.Until(() => !GameManager.active_games_awaited, StalledGames.AskAgainSeconds + 2);

        Assert.True(Entrant.IsAtTable && Entrant.Table.self_sitting_here);
    }

    [Fact]
    public void A_tournament_that_ends_before_its_table_has_answered_is_left()
    {
        using var player = new Entrant();
        player.Register(TournamentList.ThreeTables);
        // Given before the start, because the start itself takes the entrant to the table.
        player.Do("ignore ATTACH_VIEW");
        player.Do("tour start");
        player.Until(() => Entrant.Current is PokerGameWindow);
        // The name is noted while the client still has the table; afterwards it serves to ask the
        // house whether the table is gone.
        var table = Entrant.Table.iname!;
        player.Client.House.Do("fickle 100");
        player.Do("tour end");
        player.Until(() => !player.Client.House.Ask(casino => casino.Games.ContainsKey(table)), 300);
        // The house answers again, but only after the table has gone, so the client can no longer
        // get a description of it.
        player.Client.House.Do("fickle 0");
        player.Until(() => TourWinPanel.Instance.IsShowing, 5);

        player.Until(() => GameManager.open_games.Count == 0, StalledGames.GiveUpSeconds);
        player.Wait(2);
        Assert.False(WindowManager.Instance.LoadingPanel.Active);
        TourWinPanel.Instance.Hide();
        player.Until(() => Entrant.Current is not PokerGameWindow, 5);
    }

    [Fact]
    public void A_machine_that_is_given_up_leaves_the_game_in_front_its_menu()
    {
        using var player = new MachinePlayer();
        player.Sit(MachinePlayer.Garden);
        // Kept now, because the poker table joined next takes the front and the machine must be
        // deleted from behind it.
        var machine = MachinePlayer.SlotModel;
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-1");
        player.Client.Until(() => SeatedPlayer.IsAtTable && SeatedPlayer.Table.game_state_received);

        GameManager.deleteGameByIname(machine.iname!);

        Assert.True(InGameMenu.Instance.MenuButton.IsLive);
    }

    private static void GoesOnAfter(string mishap, HeadlessGame game, GameCore table)
    {
        ComeBack(mishap, game);
        // Without this check a mishap that missed its request would go unnoticed, and the wait
        // below would pass at once.
        Assert.False(IsWatched());

        game.Until(IsWatched, StalledGames.AskAgainSeconds + 2, 0.25);

        Assert.Contains(table, GameManager.open_games);
        // Asks the house and not the client, whose own list may hold a table that the house no
        // longer sends news to.
        bool IsWatched() => game.House.Ask(casino => casino.Games[table.iname!].Audience.Has(casino.Accounts.Find("player")!));
    }

    private static void ComeBack(string mishap, HeadlessGame game)
    {
        var isBack = false;
        // The operator can only name a player who is connected, so the word is given
        // as the game hears that it is back.
        Callback.subscribe(typeof(Global), GlobalCallbacks.RECONNECT, _ =>
        {
            // The subscription outlasts this method, so a later reconnect calls the handler again;
            // isBack keeps it from giving an old mishap a second time.
            if (!isBack) game.House.Do(mishap);
            isBack = true;
        });
        game.Proxy.Cut();
        game.Until(() => isBack, 10);
        // Lets the requests of the reconnect go out and meet the mishap, so that the caller finds
        // the table stalled.
        game.Pass(1);
    }
}
