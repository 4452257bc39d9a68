namespace engine.layout;

/// <summary>Finds out which size an object would like to have.</summary>
internal static class Wishes
{
    /// <summary>
    /// From its layout element, else its text, picture or group, else the size it
    /// was given, else what it holds.
    /// </summary>
    public static void Find(Node node, int axis, bool hasGroup)
    {
        var rect = node.Rect;
        if (!hasGroup)
        {
            rect.Least[axis] = 0;
            var wish = Own(node, axis);
            if (wish <= 0 && rect.Asked[axis] is >= 0 and var asked) rect.Least[axis] = wish = asked;
            if (wish <= 0) (rect.Least[axis], wish) = Content(node, axis);
            rect.Wish[axis] = wish;
        }
        if (node.Element is not { } element) return;
        if (element.Wish(axis) is >= 0 and var wished)
        {
            rect.Wish[axis] = wished;
            rect.Least[axis] = MathF.Min(rect.Least[axis], wished);
        }
        if (element.Least(axis) is >= 0 and var least)
        {
            rect.Least[axis] = least;
            rect.Wish[axis] = MathF.Max(rect.Wish[axis], least);
        }
    }

    public static bool IsInGroup(Node node) =>
        node.Parent?.Group is { Enabled: true } && node.Element is not { Ignored: true };

    /// <summary>The topmost object whose layout depends on the size that this one wishes for.</summary>
    public static Node TopOf(Node node)
    {
        var top = node;
        for (var above = node.Parent; above is { HasRect: true }; above = above.Parent)
        {
            if (above.Group != null || above.Rect.Fits) top = above;
            if (above.Element is { Width: >= 0, Height: >= 0 }) break;
        }
        return top;
    }

    // A widget knows better than the pictures it consists of.
    private static float Own(Node node, int axis)
    {
        float best = 0;
        foreach (var component in node.ComponentList)
        {
            if (component is not IWish it) continue;
            if (component is not Graphic) return it.Wish[axis];
            best = MathF.Max(best, it.Wish[axis]);
        }
        return best;
    }

    // So large that every child is inside, at the place it has.
    private static (float Least, float Wish) Content(Node node, int axis)
    {
        float least = 0, wish = 0;
        foreach (var child in node.ChildList)
        {
            if (child is not { Active: true, HasRect: true }) continue;
            var rect = child.Rect;
            float low = rect.AnchorMin[axis], span = rect.AnchorMax[axis] - low;
            if (span > 0)
            {
                least = MathF.Max(least, (rect.Least[axis] - rect.SizeDelta[axis]) / span);
                wish = MathF.Max(wish, (rect.Wish[axis] - rect.SizeDelta[axis]) / span);
                continue;
            }
            var size = (axis == 0 ? rect.FitWidth : rect.FitHeight) ? rect.Wish[axis] : rect.SizeDelta[axis];
            float at = rect.AnchoredPosition[axis], pivot = rect.Pivot[axis], whole = 0;
            if (low < 1) whole = (at + (1 - pivot) * size) / (1 - low);
            if (low > 0) whole = MathF.Max(whole, (pivot * size - at) / low);
            least = MathF.Max(least, whole);
            wish = MathF.Max(wish, whole);
        }
        return (least, wish);
    }
}
