using client.games.buyin;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.rewards;
using core.models.casino;
using core.net;
using core.state;
using house.games;
using tests.client.harness.elsewhere;

namespace tests.client.games.casino;

/// <summary>A player in the lobby who goes to slot machines and video poker.</summary>
internal sealed class MachinePlayer : IDisposable
{
    public const string Garden = "slot_vantor_jp_night_garden", Jacks = "vpoker_jacks";

    // Until the player has seen the cards.
    private const double DealSeconds = 2.5;

    private double pressed;

    public MachinePlayer(int bots = 0, int? seed = null, SecondCasino? casino = null)
    {
        Client = new HeadlessGame(bots: bots, seed: seed, casino: casino);
        Client.Start();
        Client.LogIn();
        Client.Until(() => Current == WindowID.GameChooser && MultiTable.Instance.AreGamesReady());
        Callback.subscribe(ConnectionManager.Instance.Protocol, GameServerProtocolCallbacks.SEND,
            message => Asked.Add(((string[])message.data!)[1].Replace("CA_MSG_", "")));
    }

    public HeadlessGame Client { get; }

    /// <summary>The commands of all requests on the first connection.</summary>
    public List<string> Asked { get; } = [];

    public static WindowID? Current => WindowManager.Instance.CurrentWindow?.ID;

    public static SlotGameWindow SlotWindow => SlotGameWindow.Instance!;

    public static Slot SlotModel => SlotGameWindow.game!;

    public static VideoPokerGameWindow PokerWindow => VideoPokerGameWindow.instance!;

    public static VideoPoker PokerModel => VideoPokerGameWindow.game!;

    /// <summary>The chips in the machines, as the house counts them.</summary>
    public double HouseChips =>
        (double)Client.House.Ask(casino => casino.Games.Values.OfType<Machine>().SelectMany(game => game.Seats).Sum(seat => seat.Chips));

    /// <summary>Starts a machine as its tile in the lobby does, and brings chips.</summary>
    public void Sit(string manager, int chips = 10_000)
    {
        GameEntry.Enter(manager);
        Bring(chips);
        Assert.Equal(GameEntry.WindowOf(manager), Current);
    }

    public void Bring(int chips)
    {
        Client.Until(() => Current == WindowID.BuyIn);
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited(Values.Text(chips)!);
        dialog.BuyIn();
        Client.Until(() => Current is WindowID.SlotGame or WindowID.VideoPokerGame);
        // The balance counts up to what was brought.
        Pass(1.3);
    }

    public void Do(string command) => Assert.Equal("", Client.House.Do(command));

    /// <summary>Looks what Enter would do, and presses it. First it brings and puts away a reward if there is one.</summary>
    public void Enter()
    {
        var button = Current == WindowID.SlotGame ? SlotWindow.controls.SpinButton : PokerWindow.DealButton;
        while (!button.IsKnown) Client.Pass(0.1);
        // New cards take a glance, too.
        while (Current == WindowID.VideoPokerGame && PokerModel.state == VideoPokerServerState.STATE_HOLD && Clock.Now < pressed + DealSeconds)
            Client.Pass(0.1);
        while (ChestPanel.Instance is { IsExpected: true } or { IsLevelUp: true } || JackpotPanel.Instance.IsExpected) Client.Eyes.Press(Key.Enter);
        Client.Eyes.Press(Key.Enter);
        pressed = Clock.Now;
        Client.Pass(0);
        // A spin waits until the house knows the bet and the lines.
        for (var answers = 0; answers < 2 && Current == WindowID.SlotGame && SlotModel.view_state == SlotClientState.VIEW_STATE_BET; answers++) Client.Pass(0);
    }

    /// <summary>Lets time pass in short frames.</summary>
    public void Pass(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1) Client.Pass(0.1);
    }

    /// <summary>Leaves through the menu, and waits until the house has let the player go.</summary>
    public void Quit()
    {
        var open = GameManager.open_games.Count;
        Client.Eyes.Click(InGameMenu.Instance.MenuButton).Wait(0.4f).Click(Localized.Get("menu", "QUIT_GAME"));
        // Asked when a hand is being played: it is played to its end.
        if (WindowManager.Instance.HasPopup)
        {
            Assert.NotNull(Client.Eyes.Wait(0.4f).TryFind(Localized.Get("menu", "LEAVE_DRAW").Split('\n')[1]));
            Client.Eyes.Click(Localized.Get("menu", "BTN_LEAVE"));
        }
        Client.Until(() => GameManager.open_games.Count < open, 2);
    }

    /// <summary>Cuts the connection, and waits until the game is back.</summary>
    public void Cut()
    {
        Client.Proxy.Cut();
        Client.ComeBack();
        Pass(1.5);
    }

    /// <summary>Nothing went wrong in the game, and the house has lost no chip.</summary>
    public void AssertSound()
    {
        Assert.DoesNotContain(Client.Lines, line => line.StartsWith("Exception") || line.StartsWith("Error") && !line.Contains("disconnect"));
        Assert.True(Client.House.Ask(casino => casino.Ledger.AddsUp));
    }

    public void Dispose() => Client.Dispose();
}
