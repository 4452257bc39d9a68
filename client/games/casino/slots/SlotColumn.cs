namespace client.games.casino.slots;

/// <summary>
/// One reel. Four pictures run down behind its window and come in again at the top with another symbol; at rest the first
/// three are the rows, and the fourth waits above them.
/// </summary>
public sealed class SlotColumn : Component
{
    /// <summary>In units a second.</summary>
    public const float MaxSpeed = 3000, SlowSpeed = 1100;
    public const float AccelerateDuration = 0.4f;

    private const float Cell = SlotCabinet.Cell, Turn = 4 * Cell, BrakingDistance = 1.5f * Turn, SymbolSize = 120;
    private const float Overshoot = Cell / 4, SettleSeconds = 0.24f, SharpUpTo = 0.4f * MaxSpeed;

    // After a hitch the reel goes on from where it was seen last.
    private const float LongestFrame = 0.1f;

    private readonly int[] turns = new int[SlotCabinet.Rows + 1];
    private IReadOnlyList<Sprite> symbols = [];
    private Sprite?[] result = [];

    // How far the reel has run, and where it will stop.
    private float pos, stop;

    /// <summary>The rows from the top, then the spare.</summary>
    public Image[] Images = [];

    private static float Delta => MathF.Min(Clock.Delta, LongestFrame);

    /// <summary>The height of a picture above the reel's middle when the reel has run so far; it rests at one cell.</summary>
    public static float CalcPos(float pos, int y) => 2 * Cell - (pos + Cell * y - Turn * TurnOf(pos, y));

    /// <summary>Shows these rows, at rest.</summary>
    public void Put(IReadOnlyList<Sprite?> rows)
    {
        pos = Cell;
        for (var y = 0; y < SlotCabinet.Rows; y++) Images[y].Sprite = rows[y];
        Images[^1].Show(false).Sprite = null;
        Place(0, 0);
    }

    /// <summary>Speeds up, runs, slows down onto the result, swings past it and settles. It tells when the result strikes home.</summary>
    public Steps Spin(IReadOnlyList<Sprite> passing, Sprite?[] rows, int wholeTurns, Action struck)
    {
        (symbols, result) = (passing, rows);
        pos = Cell;
        stop = Cell + wholeTurns * Turn;
        for (var y = 0; y < turns.Length; y++) turns[y] = TurnOf(pos, y);
        Images[^1].Show().Sprite = RandomCard();

        for (var time = 0f; pos < stop; time += Delta)
        {
            var rising = Ease.SmoothStep(0, MaxSpeed, time / AccelerateDuration);
            var falling = Ease.SmoothStep(SlowSpeed, MaxSpeed, (stop - pos) / BrakingDistance);
            Move(MathF.Min(rising, falling));
            yield return Wait.Frame;
        }
        struck();

        // It leaves its stop as fast as it came.
        const float swingSeconds = 2 * Overshoot / SlowSpeed;
        pos = Cell;
        for (var time = Delta; time < swingSeconds + SettleSeconds; time += Delta)
        {
            Place(Overshoot * (time < swingSeconds ? Ease.Out(time / swingSeconds) : 1 - Ease.InOut((time - swingSeconds) / SettleSeconds)), 0);
            yield return Wait.Frame;
        }
        Put(result);
    }

    protected override void Build()
    {
        Node.Add(new Mask());
        Images = [.. turns.Select(_ => new Image { TakesClicks = false }.Size(SymbolSize, SymbolSize).At(Edge.Centre))];
        foreach (var image in Images) Compose(image);
    }

    private static int TurnOf(float pos, int y) => (int)MathF.Floor((pos + Cell * y) / Turn);

    private Sprite RandomCard() => symbols.RandomItem();

    // Turns are counted, not seen: however long a frame is, the last one of each row brings its result.
    private void Move(float speed)
    {
        pos = MathF.Min(pos + speed * Delta, stop);
        for (var y = 0; y < turns.Length; y++)
        {
            var turn = TurnOf(pos, y);
            if (turn == turns[y]) continue;
            turns[y] = turn;
            var isLast = y < SlotCabinet.Rows && turn == TurnOf(stop, y);
            Images[y].Sprite = isLast ? result[y] : RandomCard();
        }
        Place(0, speed);
    }

    private void Place(float lower, float speed)
    {
        // In whole steps, for each step is a drawing of its own.
        var blur = MathF.Ceiling(2 * MathF.Max(0, speed - SharpUpTo) / (MaxSpeed - SharpUpTo));
        for (var y = 0; y < Images.Length; y++)
        {
            Images[y].Rect.AnchoredPosition = new Vector2(0, CalcPos(pos, y) - lower);
            Images[y].Blur = blur;
        }
    }
}
