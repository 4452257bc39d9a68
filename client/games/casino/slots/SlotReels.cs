using core.models.casino;

namespace client.games.casino.slots;

/// <summary>The five reels in their frame. They show the server's grid, and spin to it.</summary>
public sealed class SlotReels : Component
{
    private const float StartDelay = 0.1f;

    // Each reel runs one turn more than the one before it, so that they stop one by one.
    private const int FewestTurns = 5;

    private int running;

    public SlotColumn[] Columns = [];

    public bool IsSpinning => running > 0;

    /// <summary>Shows the grid at once, and ends a spin that is under way without a word.</summary>
    public void Put(Slot machine, SlotSkinControls skin)
    {
        StopAll();
        running = 0;
        for (var x = 0; x < Columns.Length; x++) Columns[x].Put(Rows(machine, skin, x));
    }

    /// <param name="struck">Told of each reel that reaches its result.</param>
    /// <param name="done">Told when the last one rests.</param>
    public void ColumnAnim(Slot machine, SlotSkinControls skin, Action struck, Action done)
    {
        StopAll();
        running = Columns.Length;
        for (var x = 0; x < Columns.Length; x++) Run(AnimateSingleColumn(x));

        Steps AnimateSingleColumn(int x)
        {
            if (x > 0) yield return Wait.Seconds(x * StartDelay);
            yield return Wait.For(Columns[x].Spin(skin.Symbols, Rows(machine, skin, x), FewestTurns + x, struck));
            if (--running == 0) done();
        }
    }

    /// <summary>Lets go of the skin's drawings.</summary>
    public void Empty()
    {
        foreach (var column in Columns) column.Put(new Sprite?[SlotCabinet.Rows]);
    }

    protected override void Build()
    {
        Columns = [.. Enumerable.Range(0, SlotCabinet.Reels).Select(x =>
            new SlotColumn().Built().Size(SlotCabinet.Cell, SlotCabinet.Rows * SlotCabinet.Cell).At(Edge.Centre, SlotCabinet.Middle(x, 0).X))];
        foreach (var column in Columns) Compose(column);
    }

    // A machine whose state hasn't come yet has no grid.
    private static Sprite?[] Rows(Slot machine, SlotSkinControls skin, int x) => [.. Enumerable.Range(0, SlotCabinet.Rows)
        .Select(y => y < machine.symbols.Count && x < machine.symbols[y].Count ? skin.GetSymbol(machine.getSymbolByCoords(x + 1, y + 1)) : null)];
}
