namespace engine.build;

/// <summary>Chained words that name, size and place anything with an object.</summary>
public static class Place
{
    public static T Named<T>(this T it, string name) where T : IHasNode
    {
        it.Node.Name = name;
        return it;
    }

    /// <summary>Gives it a size, in a group as well as outside; a side of 0 follows the content.</summary>
    public static T Size<T>(this T it, float width, float height) where T : IHasNode
    {
        var rect = it.Node.Rect;
        Collapse(rect, width > 0, height > 0);
        rect.SizeDelta = new Vector2(width, height);
        return it;
    }

    /// <summary>Places it at an edge, a corner or the centre of its parent, moved inwards by x and y.</summary>
    public static T At<T>(this T it, Edge edge, float x = 0, float y = 0) where T : IHasNode
    {
        var rect = it.Node.Rect;
        var point = edge.Point();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = point;
        rect.AnchoredPosition = new Vector2(point.X > 0.5f ? -x : x, point.Y > 0.5f ? -y : y);
        return it;
    }

    /// <summary>Fills the parent, up to these distances from its edges.</summary>
    public static T Stretch<T>(this T it, float left = 0, float top = 0, float right = 0, float bottom = 0) where T : IHasNode
    {
        var rect = it.Node.Rect;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return it;
    }

    public static T Show<T>(this T it, bool on = true) where T : IHasNode
    {
        it.Node.Active = on;
        return it;
    }

    /// <summary>There, and not destroyed.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this IHasNode? it) => it is { Node.Destroyed: false };

    private static void Collapse(Rect rect, bool x, bool y)
    {
        if (x && rect.AnchorMin.X != rect.AnchorMax.X) (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = 0.5f }, rect.AnchorMax with { X = 0.5f });
        if (y && rect.AnchorMin.Y != rect.AnchorMax.Y) (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { Y = 0.5f }, rect.AnchorMax with { Y = 0.5f });
    }
}
