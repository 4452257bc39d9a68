using client.games.casino.roulette.board;
using client.games.casino.roulette.wheel;
using core.models.casino;

namespace client.games.casino.roulette;

/// <summary>What is laid on the table for one kind of roulette: its cloth, and its wheel at rest and in motion.</summary>
public sealed class TableSetting
{
    internal TableSetting(RouletteVariant variant)
    {
        Kind = WheelKind.Of(variant);
        Cloth = new ClothPrint(variant);
        var meshes = new WheelMeshes(Kind);
        Resting = new RestingWheel(meshes).Named($"Wheel{variant}");
        Spinning = new SpinningWheel(meshes).Named($"SpinningWheel{variant}");
        Hide();
    }

    public WheelKind Kind { get; }
    public Node Resting { get; }
    public SpinningWheel Spinning { get; }

    /// <summary>The spin that was played last, from 1; 0 before the first.</summary>
    public int PreviousSpin { get; set; }

    internal ClothPrint Cloth { get; }

    public void Hide() => Resting.Active = Spinning.Node.Active = false;
}
