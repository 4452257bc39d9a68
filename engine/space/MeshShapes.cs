namespace engine.space;

/// <summary>Ready meshes. They stand around the origin, and their upper side is the one towards +y.</summary>
public static class MeshShapes
{
    public static Mesh Box(Vector3 size)
    {
        var points = new List<Vector3>();
        var normals = new List<Vector3>();
        var uvs = new List<Vector2>();
        var triangles = new List<int>();
        foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            var up = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitZ;
            var right = Vector3.Cross(up, -normal);
            AddQuad(triangles, points.Count);
            foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            {
                points.Add((normal + right * x + up * y) * size / 2);
                normals.Add(normal);
                uvs.Add(new Vector2(x + 1, 1 - y) / 2);
            }
        }
        return new Mesh([.. points], [.. triangles], [.. normals], [.. uvs]);
    }

    /// <summary>A flat sheet. A texture lies on it with its top towards +z.</summary>
    public static Mesh Plane(float width, float depth)
    {
        float x = width / 2, z = depth / 2;
        return new Mesh([new(-x, 0, -z), new(-x, 0, z), new(x, 0, z), new(x, 0, -z)], [0, 1, 2, 0, 2, 3],
            [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], [new(0, 1), new(0, 0), new(1, 0), new(1, 1)]);
    }

    /// <summary>A flat disc. A texture lies on it with its top towards +z.</summary>
    public static Mesh Disc(float radius, int segments = 64)
    {
        var points = new Vector3[segments + 1];
        var uvs = new Vector2[segments + 1];
        var triangles = new int[segments * 3];
        uvs[segments] = new Vector2(0.5f);
        for (var i = 0; i < segments; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / segments);
            points[i] = new Vector3(sin, 0, cos) * radius;
            uvs[i] = new Vector2(1 + sin, 1 - cos) / 2;
            (triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]) = (segments, i, (i + 1) % segments);
        }
        return new Mesh(points, triangles, Enumerable.Repeat(Vector3.UnitY, segments + 1).ToArray(), uvs);
    }

    public static Mesh Ball(float radius, int segments = 32)
    {
        var profile = new Vector2[segments / 2 + 1];
        for (var i = 0; i < profile.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / (profile.Length - 1));
            profile[i] = new Vector2(sin, -cos) * radius;
        }
        return Turned(profile, segments, smooth: true);
    }

    /// <summary>
    /// Turns a profile of radius and height about the upright axis, as on a lathe. The profile runs from the
    /// outer foot over the top to the middle. Each step may have a colour of its own, and in each segment
    /// another one: segments are counted from +z in the direction of a positive turn.
    /// </summary>
    public static Mesh Turned(ReadOnlySpan<Vector2> profile, int segments = 64,
        Func<int, int, Color>? color = null, bool smooth = false)
    {
        var steps = profile.Length - 1;
        var slopes = Slopes(profile, smooth);
        var points = new Vector3[steps * segments * 4];
        var normals = new Vector3[points.Length];
        var colors = new Color[points.Length];
        var triangles = new List<int>(steps * segments * 6);
        for (var step = 0; step < steps; step++)
            for (var segment = 0; segment < segments; segment++)
            {
                var first = (step * segments + segment) * 4;
                AddQuad(triangles, first);
                for (var corner = 0; corner < 4; corner++)
                {
                    var end = corner / 2;
                    var (sin, cos) = MathF.SinCos(MathF.Tau * (segment + (corner is 1 or 2 ? 1 : 0)) / segments);
                    var place = profile[step + end];
                    var slope = slopes[step * 2 + end];
                    points[first + corner] = new Vector3(place.X * sin, place.Y, place.X * cos);
                    normals[first + corner] = new Vector3(slope.X * sin, slope.Y, slope.X * cos);
                    colors[first + corner] = color?.Invoke(step, segment) ?? Color.White;
                }
            }
        return new Mesh(points, [.. triangles], normals, default, colors);
    }

    /// <summary>The way outwards at both ends of each step; a smooth profile has no edges between them.</summary>
    private static Vector2[] Slopes(ReadOnlySpan<Vector2> profile, bool smooth)
    {
        var slopes = new Vector2[(profile.Length - 1) * 2];
        for (var i = 0; i < slopes.Length; i += 2)
        {
            var way = profile[i / 2 + 1] - profile[i / 2];
            slopes[i] = slopes[i + 1] = way == default ? Vector2.UnitY : Vector2.Normalize(new Vector2(way.Y, -way.X));
        }
        for (var i = 1; smooth && i < slopes.Length - 1; i += 2)
            slopes[i] = slopes[i + 1] = Vector2.Normalize(slopes[i] + slopes[i + 1]);
        return slopes;
    }

    private static void AddQuad(List<int> triangles, int first) =>
        triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
}
