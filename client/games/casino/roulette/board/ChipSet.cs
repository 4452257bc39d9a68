using client.games.casino.roulette.table;

namespace client.games.casino.roulette.board;

/// <summary>
/// The four chips of a table. Their faces share one picture, side by side, and carry the table's values.
/// </summary>
internal sealed class ChipSet
{
    public const float Thickness = 0.013f;

    private const float Radius = 0.07f;
    private const int Side = 160;

    /// <summary>Their drawings, the smallest chip first.</summary>
    public static readonly string[] Faces = ["chips/top-1", "chips/top-5", "chips/top-10", "chips/top-500"];

    private readonly Material shade = Finish.Flat();

    public Material ChipMaterial { get; } = new() { Shine = 0.1f };

    // The largest chip first.
    private Mesh[] ChipPrefabs => field ??= [.. Faces.Select((_, i) => Disc(i)).Reverse()];
    private Mesh Shadow => field ??= Finish.Shade(Radius * 1.35f, 0.65f, 0.55f);

    /// <summary>Writes the values on the faces.</summary>
    public void Mint(string[] values) => (ChipMaterial.Texture ??= new Texture(Side * Faces.Length, Side)).Paint(canvas =>
    {
        foreach (var (face, value) in Faces.Zip(values))
        {
            Assets.Picture(face)?.DrawOn(canvas, new Vector2(Side));
            new Pen(canvas).Write(value, Side / 2f, Side / 2f, Side * 0.38f, Look.Paper, Font.Get(FontName.Amount, true), Side * 0.56f);
            canvas.Translate(Side, 0);
        }
    });

    public Node NewChip(int index) => Finish.Piece("Chip", ChipPrefabs[^(index + 1)], ChipMaterial);

    public Node NewShadow() => Finish.Piece("Shadow", Shadow, shade).Put(0.008f, 0.002f, -0.01f);

    // The edge takes its colours from the face's rim, so the spots run down it.
    private static Mesh Disc(int index)
    {
        const float bevel = 0.0025f;
        var onFace = MeshBuilder.FromAbove(Radius / 0.945f);
        return new MeshBuilder()
            .Turned([new(Radius - bevel, 0), new(Radius, Thickness - bevel), new(Radius - bevel, Thickness), new(0, Thickness)], 32)
            .Build(point => (onFace(point) + new Vector2(index, 0)) / new Vector2(Faces.Length, 1));
    }
}
