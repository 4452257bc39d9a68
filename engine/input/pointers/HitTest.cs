namespace engine.input.pointers;

/// <summary>Finds what lies under the pointer, as the canvases are seen from their eye.</summary>
public static class HitTest
{
    /// <summary>The topmost object at a point of the screen whose graphic takes clicks.</summary>
    public static Node? At(Vector2 pixel) => Find(pixel, static _ => true);

    /// <summary>The same behind what covers the game now.</summary>
    internal static Node? Behind(Vector2 pixel) => Find(pixel, FocusScope.IsBefore);

    /// <summary>Tells whether a click on the middle of an object would get there, or something covers it.</summary>
    public static bool Reaches(IHasNode it)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        it.Node.Rect.Corners(corners);
        for (var hit = At(ScreenPoint((corners[0] + corners[2]) / 2)); hit != null; hit = hit.Parent)
            if (hit == it.Node) return true;
        return false;
    }

    /// <summary>
    /// A point of the screen in the space of an object, seen from its pivot; none
    /// when it is turned out of sight.
    /// </summary>
    public static Vector2? ToLocal(Node node, Vector2 pixel)
    {
        var point = pixel / Screen.PixelsPerUnit;
        ref readonly var world = ref node.World;
        if (world is { M11: 1, M12: 0, M13: 0, M21: 0, M22: 1, M23: 0, M43: 0 })
            return new Vector2(point.X - world.M41, point.Y - world.M42);

        // Where the line from the eye through the point meets the object's plane.
        if (!Matrix4x4.Invert(Flat(world), out var back)) return null;
        var eye = Vector3.Transform(Canvas.Eye, back);
        var through = Vector3.Transform(new Vector3(point, 0), back);
        var way = through - eye;
        if (MathF.Abs(way.Z) < 1e-9f) return null;
        var part = -eye.Z / way.Z;
        return part > 0 ? new Vector2(eye.X + way.X * part, eye.Y + way.Y * part) : null;
    }

    /// <summary>Tells whether a point of the screen lies on the rectangle of an object.</summary>
    public static bool Covers(IHasNode it, Vector2 pixel) =>
        ToLocal(it.Node, pixel) is { } local && it.Node.Rect.Contains(local);

    private static Node? Find(Vector2 pixel, Func<Node, bool> counts)
    {
        if (pixel.X < 0 || pixel.Y < 0 || pixel.X > Screen.Width || pixel.Y > Screen.Height) return null;
        var all = Canvas.All;
        for (var i = all.Count - 1; i >= 0; i--)
            if (Search(all[i].Node, pixel) is { } hit && counts(hit)) return hit;
        return null;
    }

    private static Vector2 ScreenPoint(Vector3 world)
    {
        var eye = Canvas.Eye;
        var part = -eye.Z / (world.Z - eye.Z);
        return (new Vector2(eye.X, eye.Y) + new Vector2(world.X - eye.X, world.Y - eye.Y) * part) * Screen.PixelsPerUnit;
    }

    // A z scale of 0 leaves a flat picture flat, but would make the matrix impossible to turn back.
    private static Matrix4x4 Flat(Matrix4x4 world)
    {
        if (new Vector3(world.M31, world.M32, world.M33) != Vector3.Zero) return world;
        var across = Vector3.Cross(new Vector3(world.M11, world.M12, world.M13), new Vector3(world.M21, world.M22, world.M23));
        (world.M31, world.M32, world.M33) = (across.X, across.Y, across.Z);
        return world;
    }

    // Children lie over their parent, later ones over earlier ones.
    private static Node? Search(Node node, Vector2 pixel)
    {
        if (!node.ActiveInScene
            || node.Veil is { Enabled: true } veil && (veil.Alpha <= 0 || !veil.TakesClicks))
            return null;
        if (node.Mask is not { Enabled: true } || Covers(node, pixel))
        {
            var children = node.ChildList;
            for (var i = children.Count - 1; i >= 0; i--)
                if (children[i].Canvas == null && Search(children[i], pixel) is { } hit) return hit;
        }
        return node.Graphic != null && IsHit(node, pixel) ? node : null;
    }

    private static bool IsHit(Node node, Vector2 pixel)
    {
        foreach (var part in node.ComponentList)
            if (part is Graphic { TakesClicks: true, Enabled: true } graphic
                && ToLocal(node, pixel) is { } local && graphic.Hit(local))
                return true;
        return false;
    }
}
