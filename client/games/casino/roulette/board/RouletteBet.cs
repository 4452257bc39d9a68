using core.api;
using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>
/// The cloth as the player uses it: a tap on a place asks the server for a bet, and the chips stand there
/// once it has agreed. Places that only the American cloth has carry "_US" behind their position.
/// </summary>
public sealed partial class RouletteBet(CameraController controller) : Component, IMeaning
{
    public const int Eraser = -1;

    /// <summary>The opacity of what isn't chosen or can't be used.</summary>
    public const float Dimmed = 0.5f;

    // A press that moves farther than this is a drag.
    private const float TapPixels = 50;

    private static readonly int[] minbetValues =
    [
        10, 20, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000, 50000, 100000, 200000, 500000, 1000000, 2000000, 5000000, 10000000,
        20000000, 50000000,
    ];

    private static readonly int[] timesMinbet = [1, 5, 10, 50];

    // What was pressed while an answer was awaited, and in which stage of the table: a bet counts for the spin it was meant for.
    // A chip also says where it goes.
    private readonly Queue<(int Stage, Action Act, Node? Place, double Value)> turns = [];

    private Routine? animMaxBet;
    private ((Vector2 Pixel, Matrix4x4 Eye) At, Node? Place) meant;

    // Where the press began that may become a tap: none for a drag, and for a press
    // before the cloth lay still and took bets.
    private Vector2? pressedAt;

    public enum WheelState { EU, US }

    [Given] public static RouletteBet? instance => CameraController.instance?.Board;

    /// <summary>What the four chips are worth, the smallest first.</summary>
    public double[] betValues { get; private set; } = ValuesOf(minbetValues[0]);

    /// <summary>The chosen chip, or <see cref="Eraser"/>.</summary>
    public int betValueIdx { get; private set; }

    /// <summary>An answer is awaited, or the player has asked for the spin.</summary>
    public bool betLocked { get; set; }

    /// <summary>A smallest bet that the board has no chips for is ignored.</summary>
    public double minbet
    {
        get => betValues[0];
        set
        {
            Log.Plain("setting minbet to: " + value);
            if (minbetValues.Any(known => known == Math.Round(value))) betValues = ValuesOf(value);
            foreach (var (i, chip) in betValues.Index()) Log.Plain($"bet values {i}: {chip}");
            string[] captions = [.. betValues.Select(chip => chip is >= 1000 and < 100_000 ? Values.Text(chip / 1000) + "K" : chip.MoneyFormat())];
            foreach (var (label, caption) in BetLabels.Zip(captions))
            {
                label.Text = caption;
                label.FitInto(CaptionRoom, CaptionSize);
                label.Lowered();
            }
            chips.Mint(captions);
        }
    }

    /// <summary>Setting it clears the board.</summary>
    public WheelState wheelState
    {
        get;
        set
        {
            field = value;
            EUBetPlaces.Active = value == WheelState.EU;
            USBetPlaces.Active = value == WheelState.US;
            Cloth.Material = (value == WheelState.US ? americanPrint : europeanPrint).Material();
            ClearBets(false);
        }
    }

    public double balance
    {
        get => BalanceText.Value;
        set
        {
            Log.Plain("setting balance to: " + value);
            BalanceText.Value = value;
        }
    }

    public double totalBet
    {
        get => BetText.Value;
        set
        {
            Log.Plain("setting total bet: " + value);
            BetText.Value = value;
        }
    }

    /// <summary>No button and no other window lies between the pointer and the table.</summary>
    public bool IsUnderPointer => Pointer.Over == BetClickAreaButton.Node;

    /// <summary>The pointer is where a tap would lay a chip.</summary>
    public bool IsAiming => TakesTaps && IsUnderPointer && (pressedAt != null || !Pointer.Held());

    /// <summary>What one chip of the chosen kind costs on a position; an announced bet lays several.</summary>
    public double PriceOf(string position) =>
        betValueIdx == Eraser ? 0 : Game.getAddBetAmount(position, betValues[betValueIdx]) - Game.get_bet(position);

    private bool IsOpen => controller.state == CameraController.GameState.Bet;

    private bool TakesTaps => IsOpen && !controller.inAnimation;

    private static Roulette Game => CameraController.game!;

    public static string PositionOf(Node place) => place.Name.Replace(American, "", StringComparison.Ordinal);

    [Given]
    public void SetMinbet(int idx)
    {
        Log.Plain("minbet changed to: " + minbetValues[idx]);
        minbet = minbetValues[idx];
    }

    public void SetBetValueIdx(int idx)
    {
        if (idx != betValueIdx) audio.PlayOnce(BetClickSound);
        betValueIdx = idx;
        for (var i = 0; i < BetButtons.Length; i++) BetButtons[i].Choose(i == idx + 1);
        CameraController.game?.bet_value_idx = idx;
    }

    /// <summary>Bets are open: the board shows what the model holds, and takes taps again.</summary>
    /// <param name="isNew">A press that has begun before was meant for something else.</param>
    public void Open(bool isNew)
    {
        ClearBets(false);
        RefreshAllBets();
        betLocked = false;
        if (isNew) pressedAt = null;
    }

    public void ShowTray(bool on, float seconds)
    {
        var from = Tray.Alpha;
        Tray.TakesClicks = on;
        Tween.StopAll(Tray);
        if (seconds > 0) Tween.Run(Tray, seconds, part => Tray.Alpha = float.Lerp(from, on ? 1 : 0, part), Ease.InOut);
        else Tray.Alpha = on ? 1 : 0;
    }

    /// <summary>The place under a point of the screen.</summary>
    public Node? PlaceAt(Vector2 pixel) => controller.cam.Ray(pixel).Nearest()?.Node;

    // Betting opens, and the camera moves, under a pointer that rests.
    object? IMeaning.MeaningAt(Vector2 pixel)
    {
        if (!TakesTaps || !IsUnderPointer && !FocusScope.IsDrawn) return null;
        var now = (pixel, controller.cam.Node.World);
        if (now != meant.At) meant = (now, PlaceAt(pixel));
        return meant.Place;
    }

    /// <summary>Where a point of the cloth is on the screen.</summary>
    public Vector2 PixelOf(Vector2 point) =>
        controller.cam.ToScreen(Vector3.Transform(new Vector3(point.X, 0, point.Y), Places.World)).AsVector2();

    public void OnBetClick()
    {
        FollowPress();
        Log.Plain($"state {controller.state} ispinching {controller.isPinching} wontbet {pressedAt == null}");
        var isTap = pressedAt != null;
        pressedAt = null;
        if (!isTap || controller.isPinching || !TakesTaps) return;
        if (PlaceAt(Pointer.Position) is not { } place) return;
        Log.Plain(place.Name);
        if (betValueIdx == Eraser)
        {
            InTurn(() => CallClearBet(place));
            return;
        }
        var value = betValues[betValueIdx];
        InTurn(() => AddBet(place, value), place, value);
    }

    /// <summary>Does it at once, or when everything has been answered that was pressed before.</summary>
    public void InTurn(Action act, Node? place = null, double value = 0)
    {
        if (controller.HasAskedForSpin || CameraController.IsTooLate) Refuse("NO_MORE_BETS");
        else if (!betLocked && turns.Count == 0) act();
        else
        {
            turns.Enqueue((Game.state_seq, act, place, value));
            audio.PlayOnce(BetClickSound);
        }
    }

    /// <summary>Lays a chip, and with it those that wait next for the same place, as far as they fit.</summary>
    public void AddBet(Node place, double value)
    {
        var position = PositionOf(place);
        while (turns.TryPeek(out var next) && next.Place == place && WhyNot(position, value + next.Value) == null)
            value += turns.Dequeue().Value;
        if (WhyNot(position, value) is { } reason)
        {
            Refuse(reason);
            return;
        }
        var amount = Game.getAddBetAmount(position, value);
        bets[place.Name] = amount;
        Ask(MethodName.SetBet, position, amount);
    }

    public void CallClearBet(Node place)
    {
        if (bets.GetValueOrDefault(place.Name) <= 0) return;
        bets[place.Name] = 0;
        Ask(MethodName.SetBet, PositionOf(place), 0);
    }

    public void CallClearBets() => InTurn(() =>
    {
        if (!(Game.self_total_bet > 0)) Explain("NO_BETS");
        Ask(MethodName.ClearBets);
    });

    public void Rebet() => InTurn(() => Ask(MethodName.Rebet));

    public void CantBet() => audio.PlayOnce(CantBetSound);

    /// <summary>Tells for a moment why a press has changed nothing.</summary>
    public void Explain(string key)
    {
        maxBetText.Text = Localized.Get("roulette", key);
        Stop(animMaxBet);
        animMaxBet = Run(ShowRefusal());
    }

    /// <summary>The same for one that was to lay something.</summary>
    public void Refuse(string key)
    {
        CantBet();
        Explain(key);
    }

    protected override void OnFrame()
    {
        if (!Pointer.Held()) pressedAt = null;
        FollowPress();
        TakeTurns();
    }

    // Nobody sees any more what would be laid.
    protected override void OnDisabled() => turns.Clear();

    private static double[] ValuesOf(double minbet) => [.. timesMinbet.Select(times => times * minbet)];

    private static string? WhyNot(string position, double value)
    {
        if (!Game.canBet(position, value)) return "MAX_BET_EXCEEDED";
        var others = Game.self_total_bet - Game.get_bet(position);
        return others + Game.getAddBetAmount(position, value) > Game.self_chips ? "LOW_BALANCE" : null;
    }

    private void TakeTurns()
    {
        // Nothing is kept over a lost connection.
        if (turns.Count > 0 && !Game.is_known) turns.Clear();
        if (turns.TryPeek(out var first) && (first.Stage != Game.state_seq || Game.state != RouletteServerState.STATE_BET))
        {
            turns.Clear();
            Refuse("NO_MORE_BETS");
        }
        while (!betLocked && turns.TryDequeue(out var next)) next.Act();
    }

    private void FollowPress()
    {
        if (pressedAt is not { } from) return;
        var distance = Vector2.Distance(Pointer.Position, from);
        if (distance <= TapPixels) return;
        Log.Plain($"distance is {distance} setting wontbet to true");
        pressedAt = null;
    }

    // Takes nothing else until the answer has come. The model shows what it has changed.
    private void Ask(MethodName request, params object?[] parameters)
    {
        var table = Game;
        betLocked = true;
        table.Ask(request, parameters, words: refusal => WordsFor(table, refusal), onRefusal: _ =>
        {
            if (Game == table) betLocked = false;
        }, onAnswer: answer =>
        {
            // The table tells a returning player the sum of the bets, and may leave it at that.
            if (answer.data != null) return;
            if (request == MethodName.SetBet) table.bets[(string)parameters[0]!] = Values.Number(parameters[1]);
            else if (request == MethodName.ClearBets) table.bets = [];
            table.onSelfBetsChange();
        });
    }

    // Why the table doesn't take a bet is told on the cloth, while the player looks there.
    private string? WordsFor(Roulette table, Refusal refusal)
    {
        if (refusal.IsUnanswered) return null;
        if (Game == table && IsLive) Explain(refusal.Reason switch
        {
            "BALANCE" => "LOW_BALANCE",
            "AMOUNT" => "MAX_BET_EXCEEDED",
            _ when refusal.Method != MethodName.Rebet || !IsOpen => "NO_MORE_BETS",
            _ => table.prev_bet_total > table.self_chips ? "LOW_BALANCE" : "NO_REBET",
        });
        return "";
    }

    private Steps ShowRefusal()
    {
        refusal.Show().Alpha = 1;
        try
        {
            yield return Wait.Seconds(1);
            for (; refusal.Alpha > 0; refusal.Alpha = Math.Max(0, refusal.Alpha - Clock.Delta))
                yield return Wait.Frame;
        }
        finally
        {
            refusal.Show(false);
        }
    }
}
