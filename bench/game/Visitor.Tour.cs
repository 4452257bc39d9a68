using client.games.casino.roulette;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.tournaments.poker;
using client.shell.login;
using client.shop.ads;
using client.shop.gifts;
using client.shop.prizes;
using client.social;
using client.ui.windows;
using core.models.players;
using core.state.shop;

namespace bench.game;

// The way through the windows.
internal sealed partial class Visitor
{
    private const float IdleTime = 5;

    // A lobby that is left alone soon has all its code compiled.
    private const float LonelyTime = 60;

    // These need nothing but a login.
    private static readonly WindowID[] plainWindows =
    [
        WindowID.Settings, WindowID.BugReport, WindowID.Help, WindowID.MenuNotifications, WindowID.MenuChat, WindowID.MenuFriends,
        WindowID.InviteFriends, WindowID.SearchPlayer, WindowID.Leaderboards, WindowID.BuyChips, WindowID.BuyVIP, WindowID.BonusShop,
        WindowID.DeliveryItems, WindowID.History,
    ];

    private static double Megabytes => Environment.WorkingSet / 1024.0 / 1024;

    private IEnumerable<Wait> Tour() => Arrival().Concat(Lobby()).Concat(FiveGames()).Concat(History());

    private IEnumerable<Wait> Arrival()
    {
        yield return Show(WindowID.Register);
        yield return Show(WindowID.RegisterSocialUsername);
        yield return Show(WindowID.ForgotPassword);
        yield return Show(WindowID.Login);
        yield return Open(WindowID.GameChooser, () => LoginController.Instance.Login("player", "Player1"));
        yield return Wait.Seconds(LonelyTime);
        foreach (var step in Load(Figures.LobbyLoad)) yield return step;
        Figures.Tell(Figures.LobbyMemory, Megabytes);
    }

    private IEnumerable<Wait> Lobby()
    {
        foreach (var window in plainWindows) yield return Show(window);
        yield return Open(WindowID.DeliveryForm, () => DeliveryFormWindow.Show(new DeliveryItem { name = "A prize" }));
        yield return Open(WindowID.SendChips, () => SendChipsWindow.SendChipsTo(Player.self.id!, "Somebody"));
        yield return Show(WindowID.VIPRequestWindow);
        yield return Show(WindowID.GameChooser);

        // A promotion lies over the lobby, which stays the current window.
        longest = TimeSpan.Zero;
        AdWindow.ForceShow();
        yield return Await(() => AdWindow.Instance!.IsLive, "A promotion");
        yield return Wait.Seconds(Stay);
        TellOpening(WindowID.Ad);
        yield return Click("CloseAd", WindowID.GameChooser);
        yield return Open(WindowID.Profile, () => Scenes.All<ProfileHeader>().Single().UserProfileButton.Clicked.Invoke());
        yield return Enter("slot*", WindowID.CasinoTour);
        yield return Click("DetailsButton", WindowID.CasinoTourInfo);
        yield return Enter("tpoker_holdem_tour_sched", WindowID.PokerTourLobby);
        yield return Open(WindowID.PokerTourLobby, () => Scenes.All<PokerTourListItem>().First().Button.Clicked.Invoke());
        yield return Click("DetailsButton", WindowID.PokerTourInfo);
        yield return Show(WindowID.GameChooser);
    }

    private IEnumerable<Wait> FiveGames()
    {
        yield return Enter("tpoker_holdem_nl_jp", WindowID.PokerLobby);
        var beside = new[] { ("Filters", WindowID.PokerFilter), ("Info", WindowID.PokerInfo), ("Players", WindowID.PokerPlayers) };
        foreach (var (button, window) in beside)
        {
            yield return Click(button + "Button", window);
            yield return Show(WindowID.PokerLobby);
        }
        foreach (var step in SitAtOwnTable()) yield return step;
        foreach (var window in new[] { WindowID.TableChat, WindowID.TableHistory, WindowID.BackgroundChooser })
        {
            yield return Show(window);
            yield return Show(WindowID.PokerGame);
        }
        foreach (var (button, window) in new[] { ("GiftIcon", WindowID.SendGift), ("ScreenShotButton", WindowID.ShareScreenshot) })
        {
            yield return Click(button, window);
            yield return Show(WindowID.PokerGame);
        }
        yield return Show(WindowID.GameChooser);
        yield return Enter("tpoker_omaha_nl_jp", WindowID.PokerLobby);
        foreach (var step in SitAtOwnTable()) yield return step;
        foreach (var (game, window) in new[] { ("slot_vantor_jp_night_garden", WindowID.SlotGame), ("vpoker_jacks", WindowID.VideoPokerGame) })
        {
            yield return Show(WindowID.GameChooser);
            yield return Enter(game, WindowID.BuyIn);
            yield return Click("SendButton", window);
        }
        yield return Show(WindowID.GameChooser);
        yield return Enter("roulette", WindowID.RouletteChooser);
        yield return Click("Stake10", WindowID.BuyIn);
        yield return Open(WindowID.RouletteGame, () => Run(Press("SendButton")), IdleTime);
        foreach (var step in Spin()) yield return step;
        yield return Click("MultiTableButton", WindowID.MultiTable);
        yield return Await(() => MultiTable.Instance.EntryCount == 5, "The fifth game");
        yield return Wait.Seconds(IdleTime);
        Figures.Tell(Figures.GamesMemory, Megabytes);
    }

    // It gives the history a round to show.
    private IEnumerable<Wait> Spin()
    {
        var view = CameraController.Instance;
        yield return Await(() => view is { state: CameraController.GameState.Bet, inAnimation: false }, "The cloth");
        var place = view.cam.ToScreen(view.Board.PlaceOf("z12_4")!.WorldPosition);
        App.Current.Input.Move(place.X, place.Y);
        App.Current.Input.Add(new InputEvent(InputKind.Press));
        App.Current.Input.Add(new InputEvent(InputKind.Release));
        yield return Await(() => CameraController.game!.self_total_bet > 0, "A bet");
        yield return Wait.For(Press("SpinButton"));
        yield return Await(() => view.state != CameraController.GameState.Bet, "The spin");
        yield return Await(() => view.state == CameraController.GameState.Bet, "The next round");
    }

    private IEnumerable<Wait> History()
    {
        yield return Show(WindowID.History);
        foreach (var window in new[] { WindowID.HistoryGameSessions, WindowID.HistoryRounds, WindowID.HistoryRoundData })
            yield return Click("Item0", window);
    }

    private IEnumerable<Wait> SitAtOwnTable()
    {
        yield return Click("CreateTableButton", WindowID.PokerCreateTable);
        yield return Click("CreateButton", WindowID.PokerGame);
        yield return Click("EmptySeatState", WindowID.BuyIn);
        yield return Click("SendButton", WindowID.PokerGame);
    }

    private Wait Enter(string game, WindowID window) => Open(window, () => GameEntry.Enter(game));
}
