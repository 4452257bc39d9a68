/*
 * Builds the bowl and the rotor of a wheel from the profiles in WheelShape and the textures of
 * WheelPaint. NewBowl and NewRotor put together new pieces around meshes and materials that are
 * made once and kept, so a change to one of these materials shows on both wheels that were given
 * this object. Shape, paint and the ball's path rely on the same measures and angles, and must be
 * changed together.
 */
using client.games.casino.roulette.table;
using static client.games.casino.roulette.wheel.WheelShape;

namespace client.games.casino.roulette.wheel;

/// <summary>
/// The meshes and materials of one kind of wheel. The wheel at rest and the one that spins share them.
/// </summary>
internal sealed class WheelMeshes(WheelKind kind)
{
    private const int Round = 112, Pixels = 1280;

    /// <summary>
    /// Runs from the outside in, up the outer edge and over the top, so that the points of Bowl can
    /// follow on directly. The arc's middle at 0.962 and its radius of 0.038 make the wheel exactly
    /// 1 wide.
    /// </summary>
    private static readonly Vector2[] rim =
        [new(0.97f, 0), new(0.995f, 0.04f), .. MeshBuilder.Arc(0.962f, 0.118f, 0.038f, 0, 90, 6), new(0.91f, 0.154f), new(Rim, 0.148f)];

    private readonly Material brass = new() { Shine = 1 };

    // Each is made when a wheel first asks for it.
    private Mesh BowlMesh =>
        field ??= new MeshBuilder().Turned([.. rim, .. Bowl], Round).Build(MeshBuilder.FromAbove(1));

    /// <summary>
    /// The added first point lies under the edge of the bowl, which closes the gap between the two.
    /// FromAbove takes the same reach as the texture's Pen.Square, here Apron and for the bowl 1;
    /// otherwise paint and shape would not meet.
    /// </summary>
    private Mesh RotorMesh => field ??= new MeshBuilder().Turned([new(Apron + 0.01f, 0.066f), .. Rotor], Round).Build(MeshBuilder.FromAbove(Apron));
    private Mesh DiamondsMesh => field ??= MakeDiamonds();
    private Mesh FittingsMesh => field ??= MakeFittings();
    private Material BowlWood =>
        field ??= new() { Shine = Finish.Varnish, Texture = Pen.Square(Pixels, 1, WheelPaint.Bowl) };
    private Material RotorWood => field ??= new() { Shine = Finish.Varnish, Texture = Pen.Square(Pixels, Apron, pen => WheelPaint.Rotor(pen, kind)) };

    public WheelKind Kind => kind;

    public Node NewBowl() =>
        Finish.Piece("Bowl", BowlMesh, BowlWood).Holding(Finish.Piece("Diamonds", DiamondsMesh, brass));

    public Node NewRotor() =>
        Finish.Piece("Disc", RotorMesh, RotorWood).Holding(Finish.Piece("Fittings", FittingsMesh, brass));

    private static Mesh MakeDiamonds()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < Diamonds; i++)
        {
            // One stands at every 45 degrees from 0. SpinPath rounds its strike to the same
            // angles, so the ball would bounce off nothing if these were shifted.
            mesh.Place = Matrix4x4.CreateRotationY(MathF.Tau * i / Diamonds);
            var size = WheelPaint.DiamondSize(i);
            Vector3[] foot = [OnApron(-size.X, 0), OnApron(0, size.Y), OnApron(size.X, 0), OnApron(0, -size.Y)];
            for (var side = 0; side < 4; side++)
                mesh.Face(foot[side], foot[(side + 1) % 4], OnApron(0, 0) + Vector3.UnitY * 0.011f);
        }
        return mesh.Build(color: (_, _) => Look.Brass);

        static Vector3 OnApron(float along, float outwards) =>
            new(along, HeightAt(DiamondsAt + outwards), DiamondsAt + outwards);
    }

    // The frets between the pockets, and the turret with its four arms.
    private Mesh MakeFittings()
    {
        var mesh = new MeshBuilder().Turned(
        [
            new(0.128f, 0.122f), .. MeshBuilder.Arc(0.112f, 0.13f, 0.016f, 0, 80, 6), new(0.092f, 0.15f), new(0.068f, 0.161f), new(0.05f, 0.178f),
            new(0.038f, 0.2f), new(0.034f, 0.222f), .. MeshBuilder.Arc(0.036f, 0.25f, 0.022f, -70, 90, 10), new(0.024f, 0.276f),
            new(0.017f, 0.286f), .. MeshBuilder.Arc(0, 0.318f, 0.03f, -55, 90, 14),
        ], 32);
        Vector2[] arm =
            [new(0.014f, 0.04f), new(0.009f, 0.12f), new(0.0075f, 0.215f), new(0.013f, 0.226f), .. MeshBuilder.Arc(0, 0.26f, 0.025f, -70, 90, 10)];
        for (var i = 0; i < 4; i++)
        {
            // The steps apply from left to right: the upright profile is laid along Z, lifted to
            // the height of the arms, then turned to its quarter. Place holds for what is added
            // after it, so the turret above stays where it is.
            mesh.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.25f, 0)
                * Matrix4x4.CreateRotationY(MathF.PI / 2 * i);
            mesh.Turned(arm, 14);
        }
        Vector2[] fret =
            [new(0.0036f, PocketFloor), new(0.003f, FretTop - 0.002f), new(0, FretTop), new(-0.003f, FretTop - 0.002f), new(-0.0036f, PocketFloor)];
        for (var i = 0; i < kind.Numbers.Length; i++)
        {
            // Number i is centred on i steps, so the frets stand at the halves, as the hops count
            // them. On the European wheel the first is at 4.86 degrees.
            mesh.Place = Matrix4x4.CreateRotationY(float.DegreesToRadians((i + 0.5f) * kind.Step));
            mesh.Swept(fret, [(Vector3.UnitZ * Pockets, Vector3.UnitX), (Vector3.UnitZ * Numbers, Vector3.UnitX)]);
        }
        return mesh.Build(color: Finish.Mirrored);
    }
}
