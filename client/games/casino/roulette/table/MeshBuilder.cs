namespace client.games.casino.roulette.table;

/// <summary>
/// Collects turned and flat pieces into one mesh. A profile is a row of radius and
/// height, from the outside over the top inwards.
/// </summary>
internal sealed class MeshBuilder
{
    // Steps of a profile that meet at a flatter angle than this are shaded as one curve.
    private const float Crease = 0.8f;

    private readonly List<Vector3> points = [], normals = [];
    private readonly List<int> triangles = [];

    /// <summary>Where the next pieces go.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>The level direction of a turn: 0 is +z, 90 is +x.</summary>
    public static Vector3 Towards(float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector3(sin, 0, cos);
    }

    /// <summary>A piece of a circle as part of a profile; 0 degrees is its outermost point, 90 its top.</summary>
    public static Vector2[] Arc(float radius, float height, float size, float from, float to,
        int steps = 8) =>
    [
        .. Enumerable.Range(0, steps + 1).Select(i => Towards(float.Lerp(from, to, (float)i / steps)))
            .Select(way => new Vector2(radius + size * way.Z, height + size * way.X)),
    ];

    /// <summary>Turns a profile about the upright axis.</summary>
    public MeshBuilder Turned(Vector2[] profile, int segments) =>
        Swept(profile, [.. Enumerable.Range(0, segments + 1).Select(i => (Vector3.Zero, Towards(360f * i / segments)))]);

    /// <summary>
    /// Draws a profile along a way, of which each stop tells where the profile's
    /// radius begins and where it points.
    /// </summary>
    public MeshBuilder Swept(Vector2[] profile, (Vector3 From, Vector3 Outwards)[] way)
    {
        for (var step = 0; step < profile.Length - 1; step++)
        {
            var own = Slope(profile, step);
            Vector2[] slopes = [Joined(own, Slope(profile, step - 1)), Joined(own, Slope(profile, step + 1))];
            Sheet(way.Length, 2, (stop, end) => (
                way[stop].From + way[stop].Outwards * profile[step + end].X + Vector3.UnitY * profile[step + end].Y,
                way[stop].Outwards * slopes[end].X + Vector3.UnitY * slopes[end].Y));
        }
        return this;
    }

    /// <summary>A surface through so many columns and rows of points.</summary>
    public MeshBuilder Sheet(int columns, int rows, Func<int, int, (Vector3 Point, Vector3 Normal)> at)
    {
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                var (point, normal) = at(column, row);
                var corner = Add(point, normal);
                if (column > 0 && row > 0)
                    triangles.AddRange([corner - rows - 1, corner - 1, corner, corner - rows - 1, corner, corner - rows]);
            }
        return this;
    }

    /// <summary>A flat face that looks more up than down.</summary>
    public MeshBuilder Face(params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        var first = points.Count;
        foreach (var corner in corners) Add(corner, normal.Y < 0 ? -normal : normal);
        for (var i = 2; i < corners.Length; i++) triangles.AddRange([first, first + i - 1, first + i]);
        return this;
    }

    /// <summary>Takes out the triangles whose corners are all hidden.</summary>
    public MeshBuilder Without(Func<Vector3, bool> hidden)
    {
        var kept = triangles.Chunk(3).Where(corners => !corners.All(corner => hidden(points[corner]))).ToList();
        triangles.Clear();
        foreach (var corners in kept) triangles.AddRange(corners);
        return this;
    }

    /// <param name="uv">Where a point lies on the texture.</param>
    /// <param name="color">The colour of a point with its normal.</param>
    public Mesh Build(Func<Vector3, Vector2>? uv = null, Func<Vector3, Vector3, Color>? color = null) =>
        new([.. points], [.. triangles], [.. normals],
            uv == null ? [] : [.. points.Select(uv)], color == null ? [] : [.. points.Zip(normals, color)]);

    /// <summary>Lays a square picture, which reaches so far from the axis, on a mesh from above.</summary>
    public static Func<Vector3, Vector2> FromAbove(float radius) =>
        point => new Vector2(radius + point.X, radius - point.Z) / (2 * radius);

    private int Add(Vector3 point, Vector3 normal)
    {
        points.Add(Vector3.Transform(point, Place));
        normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, Place)));
        return points.Count - 1;
    }

    private static Vector2 Slope(Vector2[] profile, int step)
    {
        if (step < 0 || step >= profile.Length - 1) return Vector2.Zero;
        var way = profile[step + 1] - profile[step];
        return Vector2.Normalize(new Vector2(way.Y, -way.X));
    }

    private static Vector2 Joined(Vector2 own, Vector2 neighbour) =>
        Vector2.Dot(own, neighbour) > Crease ? Vector2.Normalize(own + neighbour) : own;
}
