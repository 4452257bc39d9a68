using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.games.poker;
using client.games.poker.actions;
using core.models;
using core.models.casino;
using core.models.poker;
using core.state;
using tests.client.doors.connection;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>Somebody at a game who goes on pressing in the first second in which a lost connection is back.</summary>
internal sealed class Returns(Watchdog dog, Hands hands, Errands errands, FaultInjection faults, Random random)
{
    private const double SecondsToCount = 4;

    private static GameCore? InFront => GameManager.open_games.Find(game => MultiTable.Instance.IsInFront(game));

    private static bool IsOnTurn => PokerGameWindow.game is { controlpanel.state: ControlPanelState.ST_ACTION };

    /// <summary>What is pressed then counts once.</summary>
    public void Press()
    {
        if (random.Next(3) == 0) errands.SitAtPoker();
        else errands.OpenGame(bringsChips: random.Next(3) > 0);
        faults.Rest();
        // At a table the own turn takes its time.
        for (var until = dog.Now + 40; dog.Now < until && Presses().Count == 0; dog.Pass(0.5)) if (Manager.HasPopup) hands.UseAny(Controls());
        var window = Current;
        if (Presses().Count == 0 || !faults.CutAndReturn()) return;
        dog.Pass(random.Next(11) / 10.0);
        if (Current != window || Presses() is not { Count: > 0 } presses) return;

        var (name, point, isAsking) = random.Pick(presses);
        var (game, question) = (InFront, QuestionOf(InFront));
        using var deeds = new Deeds();
        hands.ClickAt(point, name);
        dog.Pass(SecondsToCount);
        foreach (var deed in deeds.All.Where(deed => Deeds.AddsUp(deed) && deed.EndsWith($"@{game?.iname}")).CountBy(deed => deed).Where(deed => deed.Value > 1))
            dog.Fault($"Pressed upon the return, {name}: asks {deed.Value} times for {deed.Key}");
        if (isAsking && deeds.All.Count == 0 && Current == window && InFront == game && Equals(QuestionOf(game), question) && !Manager.HasPopup)
            dog.Fault($"Pressed upon the return, {name}: nothing comes of it");
    }

    // As long as it is equal, a button means the same.
    private static object? QuestionOf(GameCore? game) => game switch
    {
        TexasHoldem table => BetQuestion.At(table) ?? (object)(table.controlpanel.state, table.round_id),
        Slot slot => (slot.round_id, slot.state),
        VideoPoker machine => (machine.round_id, machine.state),
        _ => game?.round_id,
    };

    // Where to press, and whether the house is asked for something then.
    private static List<(string Name, Vector2 Point, bool IsAsking)> Presses()
    {
        if (Manager.HasPopup) return [];
        if (Manager.CurrentWindow is RouletteGameWindow)
        {
            var view = CameraController.Instance;
            if (view is not { state: CameraController.GameState.Bet, inAnimation: false }) return [];
            return [("Ered", view.cam.ToScreen(view.Board.PlaceOf("Ered")!.WorldPosition).AsVector2(), false)];
        }
        IEnumerable<Button> buttons = Manager.CurrentWindow switch
        {
            BuyInWindow question => [question.SendButton],
            SlotGameWindow slot => [slot.controls.SpinButton, slot.controls.AddChipsButton],
            VideoPokerGameWindow machine => [machine.DealButton, machine.AddChipsButton],
            PokerGameWindow => Scenes.All<BetButton>().Select(button => button.Button),
            _ => [],
        };
        return [.. buttons.Where(CanUse).Select(button => (Describe(button.Node), Hands.Middle(button.Node), IsAsking(button)))];
    }

    private static bool IsAsking(Button button) => Manager.CurrentWindow switch
    {
        // Some only prepare an answer, and those for the coming turn may still be sliding away.
        PokerGameWindow => IsOnTurn && button.Node.Name is not "RaiseButton" && !button.Node.Name.StartsWith("Pre"),
        // A machine doesn't give a whole hand away at the first glance.
        VideoPokerGameWindow machine when button == machine.DealButton =>
            InFront is not VideoPoker { state: VideoPokerServerState.STATE_HOLD } hand || hand.cards_held.Contains(true),
        _ => true,
    };
}
