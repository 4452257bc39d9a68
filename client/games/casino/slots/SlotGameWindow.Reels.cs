using core.api;

namespace client.games.casino.slots;

// The reels. The four pictures of each run down behind its window, and come in again at the top with another symbol.
public sealed partial class SlotGameWindow
{
    // Units a second, and seconds. The slowing down must take more than one turn, so that each row gets its result, and end
    // well before the next one begins: else one reel could go round once more than its neighbour.
    private const float MaxSpeed = 3000, SlowSpeed = 900, AccelerateDuration = 0.5f, PeakDuration = 1;

    private const float StartDelay = 0.1f, SharpUpTo = 0.3f * MaxSpeed;

    // A reel swings past its result by this part of a symbol, and keeps this part of its speed from frame to frame.
    private const float Overshoot = 0.25f, Braking = 0.9f;

    // After a hitch a reel goes on from where it was seen last.
    private const float LongestFrame = 0.1f;

    private readonly List<Routine> reelAnimators = [];
    private float columnHeight = SlotCabinet.Cell;

    // How far the reels have run when they start.
    private float pos;

    public bool IsSpinning => reelAnimators.Exists(routine => routine.IsRunning);

    private static float Delta => MathF.Min(Clock.Delta, LongestFrame);

    /// <summary>The height of a picture above the reel's middle when the reel has run so far; it rests at one symbol.</summary>
    public float CalcPos(float pos, int y)
    {
        var turn = (SlotCabinet.Rows + 1) * columnHeight;
        return 2 * columnHeight - (pos + columnHeight * y) % turn;
    }

    private Steps CheckColumnHeight()
    {
        yield return Wait.Frame;
        columnHeight = MathF.Min(ColumnContainer.Rect.Height / SlotCabinet.Rows, ColumnContainer.Rect.Width);
        foreach (var column in Columns)
        {
            foreach (var image in column.Images) image.Size(columnHeight, columnHeight);
            if (!IsSpinning) PutAtRest(column);
        }
    }

    private Steps PlaySlotAnim()
    {
        yield return Wait.For(ColumnAnim());
        Send(MethodName.AnimDone);
    }

    private Steps ColumnAnim()
    {
        canShowWinLines = false;
        Sounds.StartReels();
        foreach (var column in Columns) column.Images[^1].Show();
        pos = columnHeight;
        for (var x = 0; x < Columns.Length; x++)
        {
            var reel = Run(AnimateSingleColumn(x));
            reelAnimators.Add(reel);
            yield return x < Columns.Length - 1 ? Wait.Seconds(StartDelay) : reel;
        }
        ReelStopped();
    }

    private Steps AnimateSingleColumn(int x)
    {
        var images = Columns[x].Images;
        var run = pos;
        var time = 0f;
        var isLastTurnOver = false;

        while (time < AccelerateDuration) yield return Move(_ => { });
        while (time < AccelerateDuration + PeakDuration) yield return Move(RandomCard);
        while (time < 2 * AccelerateDuration + PeakDuration) yield return Move(image => ShowResult(x, images.IndexOf(image)));
        while (!isLastTurnOver) yield return Move(image => isLastTurnOver |= image == images[0]);

        for (var y = 0; y < images.Length; y++) ShowResult(x, y);
        yield return Wait.For(Settle(images));
        // Uneven frames can let a reel catch up with its neighbour while they settle.
        while (x > 0 && Columns[x - 1].IsRunning) yield return Wait.Frame;
        PutAtRest(Columns[x]);
        ReelStopped();

        Wait Move(Action<Image> onChange)
        {
            // With the speed of the frame's middle every reel goes the same way, however the frames fall.
            var speed = SpeedAt(time + Delta / 2);
            time += Delta;
            run += speed * Delta;
            for (var y = 0; y < images.Length; y++) AnimateCard(images[y], CalcPos(run, y), speed, onChange);
            return Wait.Frame;
        }
    }

    private static float SpeedAt(float time) => time < AccelerateDuration
        ? Ease.SmoothStep(0, MaxSpeed, time / AccelerateDuration)
        : Ease.SmoothStep(MaxSpeed, SlowSpeed, (time - AccelerateDuration - PeakDuration) / AccelerateDuration);

    // Down past the result, and back up to it.
    private Steps Settle(Image[] images)
    {
        const int lowest = SlotCabinet.Rows - 1;
        var speed = SlowSpeed;
        foreach (var below in (float[])[Overshoot * columnHeight, 0])
            while (MathF.Abs(HeightOf(images[lowest]) - (RestHeight(lowest) - below)) > 0.01f)
            {
                foreach (var (y, image) in images.Index()) Lift(image, Ease.Towards(HeightOf(image), RestHeight(y) - below, speed * Delta));
                speed = MathF.Max(speed * Braking, SlowSpeed / 2);
                yield return Wait.Frame;
            }
    }

    /// <param name="onChange">Told when the picture has gone out at the bottom and comes in at the top.</param>
    private static void AnimateCard(Image image, float pos, float speed, Action<Image> onChange)
    {
        if (pos > HeightOf(image)) onChange(image);
        Lift(image, pos);
        // In whole steps, for each step is a drawing of its own.
        image.Blur = MathF.Round(2 * MathF.Max(0, speed - SharpUpTo) / (MaxSpeed - SharpUpTo));
    }

    private void RandomCard(Image image)
    {
        if (skin != null) image.Sprite = skin.Symbols.RandomItem();
    }

    // The spare has no result, and a machine whose state hasn't come yet has no grid.
    private void ShowResult(int x, int y)
    {
        if (y == SlotCabinet.Rows) return;
        var isKnown = y < Machine.symbols.Count && x < Machine.symbols[y].Count;
        Columns[x].Images[y].Sprite = isKnown ? skin!.GetSymbol(Machine.getSymbolByCoords(x + 1, y + 1)) : null;
    }

    private void ReelStopped()
    {
        Sounds.ReelAudio.Stop();
        Sounds.EffectAudio.PlayOnce(SlotSounds.ReelStopSound);
        canShowWinLines = true;
    }

    // Shows the grid at once, and ends a spin that is under way without a word.
    private void StopReels()
    {
        foreach (var routine in reelAnimators) Stop(routine);
        reelAnimators.Clear();
        Sounds.ReelAudio.Stop();
        foreach (var (x, column) in Columns.Index())
        {
            for (var y = 0; y < SlotCabinet.Rows; y++) ShowResult(x, y);
            RandomCard(column.Images[^1]);
            PutAtRest(column);
        }
    }

    private void StartReels()
    {
        reelAnimators.Clear();
        reelAnimators.Add(Run(PlaySlotAnim()));
    }

    private void PutAtRest(SlotColumn column)
    {
        foreach (var (y, image) in column.Images.Index())
        {
            Lift(image, RestHeight(y));
            image.Blur = 0;
        }
        column.Images[^1].Show(false);
    }

    private float RestHeight(int y) => columnHeight - columnHeight * y;

    private static float HeightOf(Image image) => image.Rect.AnchoredPosition.Y;

    private static void Lift(Image image, float height) => image.Rect.AnchoredPosition = image.Rect.AnchoredPosition with { Y = height };
}
