using System.Runtime.InteropServices;

namespace engine.space;

/// <summary>A solid shape of triangles. It never changes; whoever wants another shape makes another mesh.</summary>
public sealed class Mesh
{
    public const int MostPoints = ushort.MaxValue;

    /// <summary>
    /// Takes the corners and, three by three, which of them make a triangle, clockwise as seen from outside.
    /// Missing normals are worked out.
    /// </summary>
    public Mesh(ReadOnlySpan<Vector3> points, ReadOnlySpan<int> triangles,
        ReadOnlySpan<Vector3> normals = default,
        ReadOnlySpan<Vector2> uvs = default, ReadOnlySpan<Color> colors = default)
    {
        if (points.Length > MostPoints)
            throw new ArgumentException($"A mesh holds at most {MostPoints} points, not {points.Length}.", nameof(points));
        if (triangles.Length % 3 != 0)
            throw new ArgumentException("Triangles take their corners three by three.", nameof(triangles));

        Corners = new Corner[points.Length];
        Triangles = new ushort[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
            Triangles[i] = triangles[i] >= 0 && triangles[i] < points.Length ? (ushort)triangles[i]
                : throw new ArgumentException($"A triangle asks for point {triangles[i]} of {points.Length}.", nameof(triangles));
        for (var i = 0; i < points.Length; i++)
            Corners[i] = new Corner(points[i], normals.IsEmpty ? default : normals[i], uvs.IsEmpty ? default : uvs[i],
                (colors.IsEmpty ? Color.White : colors[i]).Packed(1));
        if (normals.IsEmpty)
            AddNormals();
        foreach (var point in points) (Low, High) = (Vector3.Min(Low, point), Vector3.Max(High, point));
    }

    /// <summary>The smallest box that holds it, from this corner to the other.</summary>
    internal Vector3 Low { get; } = new(float.PositiveInfinity);

    internal Vector3 High { get; } = new(float.NegativeInfinity);

    internal Corner[] Corners { get; }
    internal ushort[] Triangles { get; }

    /// <summary>What the graphics card knows of it; kept by whoever draws the space.</summary>
    internal MeshesRaylib.Loaded? Uploaded;

    private void AddNormals()
    {
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            ref var a = ref Corners[Triangles[i]];
            ref var b = ref Corners[Triangles[i + 1]];
            ref var c = ref Corners[Triangles[i + 2]];
            var normal = Vector3.Cross(b.At - a.At, c.At - a.At); // its length is the area: large faces count more
            a.Normal += normal;
            b.Normal += normal;
            c.Normal += normal;
        }
        foreach (ref var corner in Corners.AsSpan())
            corner.Normal = corner.Normal.LengthSquared() > 0
                ? Vector3.Normalize(corner.Normal)
                : Vector3.UnitY;
    }

    /// <summary>A corner as the graphics card gets it.</summary>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    internal record struct Corner(Vector3 At, Vector3 Normal, Vector2 Uv, uint Color)
    {
        public const int Size = 36;
    }
}
