using client.games.casino.roulette.wheel;

namespace client.games.casino.roulette.table;

/// <summary>
/// The felt in its pools of lamp light, and the padded rail around it. It is made when it is first shown, or shortly before.
/// </summary>
public sealed class TableModel : Component
{
    private const float Left = -1.25f, Right = 5.4f, Near = -4.1f, Far = -1.62f, Corner = 0.3f;

    private bool isMade;

    public void Make()
    {
        if (isMade) return;
        isMade = true;
        var wheel = WheelShape.Centre;
        var shadow = Finish.Shade(WheelShape.Radius * 1.24f, 0.7f, 0.85f, segments: 42, hole: 0.7f);
        Vector2[] cushion =
        [
            new(0.21f, -0.3f), new(0.21f, 0), new(0.2f, 0.035f), new(0.175f, 0.06f), new(0.14f, 0.072f), new(0.1f, 0.072f), new(0.06f, 0.06f),
            new(0.035f, 0.038f), new(0.024f, 0),
        ];
        var leather = Around(cushion).Build(color: (point, _) => Finish.Between([Finish.Ebony, Finish.Wood, Finish.LightWood], point.Y / 0.075f));
        Compose(
            Finish.Piece("Felt", Felt(), Finish.Flat(Weave())),
            Finish.Piece("Floor", Around([new(25, -0.3f), new(0.2f, -0.3f)]).Build(color: (_, _) => Look.Night900), Finish.Flat()),
            Finish.Piece("Rail", leather, new Material { Shine = 0.25f }),
            Finish.Piece("Bead", Around(MeshBuilder.Arc(0.012f, 0, 0.013f, 0, 180, 6)).Build(color: Finish.Mirrored), new Material { Shine = 1 }),
            Finish.Piece("WheelShadow", shadow, Finish.Flat()).Put(wheel.X + 0.03f, 0.0004f, wheel.Z - 0.04f));
    }

    protected override void OnCreated() => Make();

    private static Mesh Felt()
    {
        const int columns = 57, rows = 23;
        Color[] light = [Look.FeltLight, Color.Hex("#1A6B68"), Color.Hex("#14595A"), Color.Hex("#0D4144"), Color.Hex("#072A2E")];
        return new MeshBuilder()
            .Sheet(columns, rows, (x, z) =>
                (new Vector3(float.Lerp(Left, Right, x / (columns - 1f)), 0, float.Lerp(Near, Far, z / (rows - 1f))), Vector3.UnitY))
            .Without(point => Vector3.Distance(point, WheelShape.Centre) < WheelShape.Radius * 0.96f)
            .Build(point => new Vector2(point.X, point.Z) * 2.4f, (point, _) => Finish.Between(light, Darkness(point)));

        // One lamp hangs over the cloth, a weaker one over the wheel.
        static float Darkness(Vector3 point) =>
            Math.Min(Vector3.Distance(point, new Vector3(2, 0, -2.6f)) / 2.7f, 0.12f + Vector3.Distance(point, WheelShape.Centre) / 2.3f);
    }

    private static Texture Weave()
    {
        const int side = 128;
        var random = new Random(1);
        var weave = new Texture(side, side) { Repeats = true };
        var greys = Enumerable.Range(0, side * side).Select(_ => 1 - 0.08f * random.NextSingle());
        weave.SetPixels([.. greys.Select(grey => new Color(grey, grey, grey))]);
        return weave;
    }

    /// <summary>Draws a profile around the felt; its radius counts from the felt's edge.</summary>
    private static MeshBuilder Around(Vector2[] profile)
    {
        const int steps = 8;
        Vector3[] corners =
        [
            new(Right - Corner, 0, Far - Corner), new(Right - Corner, 0, Near + Corner), new(Left + Corner, 0, Near + Corner),
            new(Left + Corner, 0, Far - Corner),
        ];
        var way = corners.SelectMany((centre, quarter) => Enumerable.Range(0, steps + 1)
            .Select(step => MeshBuilder.Towards(90 * (quarter + (float)step / steps)))
            .Select(outwards => (centre + outwards * Corner, outwards))).ToList();
        return new MeshBuilder().Swept(profile, [.. way, way[0]]);
    }
}
