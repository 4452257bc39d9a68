using core.models.casino;

namespace client.games.casino.roulette.table;

/// <summary>What the table and the wheel are made of.</summary>
internal static class Finish
{
    /// <summary>Just enough shine for a small, sharp gleam.</summary>
    public const float Varnish = 0.55f;

    public static readonly Color Wood = Color.Hex("#54221A"), LightWood = Color.Hex("#703222"), Ebony = Color.Hex("#1E1210");
    public static readonly Color Brass = Color.Hex("#DEB260"), Shadow = Color.Hex("#02080B");
    public static readonly Color Red = Color.Hex("#A62433"), Black = Color.Hex("#18242C"), Green = Color.Hex("#1A7A4B");

    // The room as polished brass mirrors it, from a face that stands upright to one that looks at the lamp.
    private static readonly Color[] room =
        [.. new[] { "#B98A3C", "#6A4716", "#F2CE80", "#FFF0C4", "#C8963E", "#8A6020", "#E8BE6A", "#F6D890" }.Select(Color.Hex)];

    public static Color Of(int number) =>
        number is 0 or RouletteNumbers.DoubleZero ? Green : RouletteNumbers.IsRed(number) ? Red : Black;

    /// <summary>Colours a mesh of brass.</summary>
    public static Color Mirrored(Vector3 point, Vector3 normal) =>
        Between(room, MathF.Asin(Math.Clamp(normal.Y, 0, 1)) / (MathF.PI / 2));

    /// <summary>The colour at a share of the way through a row of them.</summary>
    public static Color Between(ReadOnlySpan<Color> colors, float share)
    {
        var place = Math.Clamp(share, 0, 1) * (colors.Length - 1);
        var before = Math.Min((int)place, colors.Length - 2);
        return Color.Lerp(colors[before], colors[before + 1], place - before);
    }

    /// <summary>A level, round shadow that is even up to a share of its radius and fades from there.</summary>
    /// <param name="hole">The share in its middle that is never seen.</param>
    public static Mesh Shade(float radius, float even, float opacity, int segments = 16, float hole = 0)
    {
        var steps = segments / 6;
        float[] shares = [.. Enumerable.Range(0, steps + 1).Select(i => float.Lerp(1, even, (float)i / steps)), hole];
        return new MeshBuilder().Turned([.. shares.Distinct().Select(share => new Vector2(radius * share, 0))], segments)
            .Build(color: (point, _) => Shadow.WithAlpha(opacity * Ease.SmoothStep(1, 0, (point.Length() / radius - even) / (1 - even))));
    }

    /// <summary>An object that shows a mesh.</summary>
    public static Node Piece(string name, Mesh mesh, Material material) =>
        new MeshRenderer(mesh, material).Node.Named(name);

    /// <summary>For shadows, glows and what is printed: the light does nothing to them.</summary>
    public static Material Flat(Texture? texture = null) => new() { Lit = false, Texture = texture };

    public static T Put<T>(this T it, float x, float y, float z) where T : IHasNode
    {
        it.Node.Position = new Vector3(x, y, z);
        return it;
    }
}
