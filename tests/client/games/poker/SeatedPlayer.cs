using System.Runtime.CompilerServices;
using client.games.buyin;
using client.games.multitable;
using client.games.poker;
using core.models.poker;
using core.net;
using core.state;
using house.games.poker;
using tests.client.harness.elsewhere;

namespace tests.client.games.poker;

/// <summary>A player who has come through the lobby to a poker table, and plays there with the pointer.</summary>
internal sealed class SeatedPlayer : IDisposable
{
    // Frames are long, so that a hundred hands take seconds.
    private const float Frame = 0.25f;

    public SeatedPlayer(int table = 1, int? seed = null, SecondCasino? casino = null)
    {
        Client = new HeadlessGame(bots: 70, seed: seed, casino: casino);
        Client.Start();
        Client.LogIn();
        MultiTable.Instance.JoinGameByIname($"tpoker_holdem_nl_jp-{table}");
        Until(() => IsAtTable && Table.game_state_received);
        Listen();
    }

    public HeadlessGame Client { get; }

    public static PokerGameWindow Window =>
        (PokerGameWindow)WindowManager.Instance.GetWindow(WindowID.PokerGame)!;

    public static TexasHoldem Table => PokerGameWindow.game;

    public static ControlPanel Panel => Table.controlpanel;

    public static bool IsAtTable => WindowManager.Instance.CurrentWindow == Window;

    public static bool IsAskedForChips => WindowManager.Instance.CurrentWindow is BuyInWindow;

    /// <summary>Called when the window tells the house that a stage has been shown.</summary>
    public Action? StageShown { get; set; }

    /// <summary>Errors of the game and the house.</summary>
    public IEnumerable<string> Complaints => Client.Lines.Where(line => line.StartsWith("Error") || line.StartsWith("Exception"))
        .Concat(Client.HouseOutput.ToString().Split('\n').Where(line => line.Contains("went wrong")));

    /// <summary>Takes a free chair, up to the question for chips.</summary>
    public void TakeSeat()
    {
        Client.Eyes.Click("EmptySeatState");
        Until(() => IsAskedForChips);
    }

    /// <summary>Takes a free chair and brings the chips that the dialog suggests.</summary>
    public void Sit()
    {
        TakeSeat();
        BringChips();
    }

    /// <summary>Says yes to what the dialog suggests.</summary>
    public void BringChips()
    {
        Client.Eyes.Click(((BuyInWindow)WindowManager.Instance.CurrentWindow!).SendButton);
        Until(() => IsAtTable && Table.self_chips > 0 && !WindowManager.Instance.LoadingPanel.Active);
    }

    /// <summary>
    /// Clicks one of the buttons of the own turn: mostly a check or call, sometimes a raise or a fold.
    /// </summary>
    public void Act(int dice)
    {
        var (round, stage) = (Table.round_id, Table.state);
        var panel = Window.ControlPanel;
        var call = panel.GetStateButtonByName("Action", "CheckCallButton")!;
        if (dice == 0) Client.Eyes.Click(panel.GetStateButtonByName("Action", "FoldButton")!);
        else if (call.Node.Active && (dice < 8 || !Panel.raise_enabled)) Client.Eyes.Click(call);
        else Client.Eyes.Click(panel.RaiseButton).Click(panel.RaiseButton);
        Until(() => Panel.state != ControlPanelState.ST_ACTION || Table.state != stage || Table.round_id != round, 10);
    }

    public void Until(Func<bool> done, double seconds = 300, [CallerArgumentExpression(nameof(done))] string awaited = "") =>
        Client.Until(done, seconds, Frame, awaited);

    public void Wait(double seconds)
    {
        for (var left = seconds; left > 0; left -= Frame) Client.Pass(Frame);
    }

    /// <summary>The connection breaks just as the house has done something, and its answer is lost; then it comes back.</summary>
    public void LoseAnswer(Action act, Func<PokerTable, PokerSeat?, bool> isDone)
    {
        var table = Table.iname!;
        Client.Interrupted(act, (casino, me) => casino.Games[table] is PokerTable laid && isDone(laid, laid.SeatOf(me)));
        Until(() => !GameManager.is_outdated);
        Wait(1);
    }

    public void OnSend(Message message)
    {
        if (((string[])message.data!)[1].EndsWith("SET_ANIM_DONE")) StageShown?.Invoke();
    }

    public void Dispose() => Client.Dispose();

    private void Listen() => CallbackEx.Subscribe(ConnectionManager.Instance.gameProtocol, GameServerProtocolCallbacks.SEND, OnSend);
}
