using System.Diagnostics.CodeAnalysis;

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
        var element = LayoutElement.Of(it.Node);
        if (width > 0) element.Width = element.MinWidth = width;
        if (height > 0) element.Height = element.MinHeight = height;
        Vector2 min = rect.AnchorMin, max = rect.AnchorMax, position = rect.AnchoredPosition;
        if (min.X != max.X) (min.X, max.X, position.X) = (0.5f, 0.5f, 0);
        if (min.Y != max.Y) (min.Y, max.Y, position.Y) = (0.5f, 0.5f, 0);
        rect.Place(min, max, rect.Pivot, position, new Vector2(width, height));
        (rect.FitWidth, rect.FitHeight) = (width <= 0, height <= 0);
        return it;
    }

    /// <summary>Places it at an edge, a corner or the centre of its parent, moved inwards by x and y.</summary>
    public static T At<T>(this T it, Edge edge, float x = 0, float y = 0) where T : IHasNode
    {
        var rect = it.Node.Rect;
        var point = edge.Point();
        // What filled its parent before is as large as its content now.
        if (rect.AnchorMin.X != rect.AnchorMax.X) rect.FitWidth = true;
        if (rect.AnchorMin.Y != rect.AnchorMax.Y) rect.FitHeight = true;
        var position = new Vector2(point.X > 0.5f ? -x : x, point.Y > 0.5f ? -y : y);
        rect.Place(point, point, point, position, rect.SizeDelta);
        return it;
    }

    /// <summary>Fills the parent, up to these distances from its edges.</summary>
    public static T Stretch<T>(this T it, float left = 0, float top = 0,
        float right = 0, float bottom = 0) where T : IHasNode => it.Between(0, 1, left, top, right, bottom);

    /// <summary>The same between two parts of the parent's width.</summary>
    public static T Between<T>(this T it, float from, float to, float left = 0, float top = 0,
        float right = 0, float bottom = 0) where T : IHasNode
    {
        var rect = it.Node.Rect;
        var size = new Vector2(-left - right, -top - bottom);
        rect.FitWidth = rect.FitHeight = false;
        rect.Place(new Vector2(from, 0), new Vector2(to, 1), new Vector2(0.5f), new Vector2(left - right, bottom - top) / 2, size);
        return it;
    }

    /// <summary>
    /// Fills the width of its parent, and the middle 768 units of its height: for
    /// what is laid out for that height alone.
    /// </summary>
    public static T OnStage<T>(this T it) where T : IHasNode
    {
        var rect = it.Node.Rect;
        rect.FitWidth = rect.FitHeight = false;
        rect.Place(new Vector2(0, 0.5f), new Vector2(1, 0.5f), new Vector2(0.5f), Vector2.Zero, new Vector2(0, Screen.UnitsHigh));
        return it;
    }

    public static T Show<T>(this T it, bool on = true) where T : IHasNode
    {
        it.Node.Active = on;
        return it;
    }

    /// <summary>There, and not destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this IHasNode? it) => it is { Node.Destroyed: false };

    /// <summary>Takes a share of the room that is left in its row or column.</summary>
    public static T Grow<T>(this T it, float share = 1) where T : IHasNode
    {
        LayoutElement.Of(it.Node).Grow = share;
        return it;
    }

    /// <summary>The row, column or grid around it neither counts nor places it.</summary>
    public static T Apart<T>(this T it) where T : IHasNode
    {
        LayoutElement.Of(it.Node).Ignored = true;
        return it;
    }

    /// <summary>Where the children of a row, column or grid stand, or a text in its rectangle.</summary>
    public static T Align<T>(this T it, Edge edge) where T : IHasNode
    {
        if (it.Node.Get<LayoutGroup>() is { } group) group.Align = edge;
        else if (it.Node.Get<Label>() is { } label) label.Align = edge;
        return it;
    }

    /// <summary>Room between the edges of a row, column or grid and its children.</summary>
    public static T Pad<T>(this T it, float left, float top, float right, float bottom) where T : IHasNode
    {
        if (it.Node.Get<LayoutGroup>() is { } group) group.Padding = new Padding(left, top, right, bottom);
        return it;
    }

    public static T Pad<T>(this T it, float all) where T : IHasNode => it.Pad(all, all, all, all);

    /// <summary>The children of a row take its whole height, those of a column its whole width.</summary>
    public static T Fill<T>(this T it) where T : IHasNode
    {
        if (it.Node.Get<RowColumn>() is { } group) group.Stretch = true;
        return it;
    }

    /// <summary>
    /// Another look: that of a <see cref="ButtonLook"/> for buttons; "switch", "tab" for toggles; "bar" for sliders.
    /// </summary>
    public static T Look<T>(this T it, string look) where T : Widget
    {
        Looks.Put(it, look);
        return it;
    }

    /// <summary>Makes anything with a picture a button that is tinted while the pointer is on it.</summary>
    public static T OnClick<T>(this T it, Action act) where T : IHasNode
    {
        (it.Node.Get<Button>() ?? it.Node.Add(new Button())).Clicked.Add(act);
        return it;
    }

    /// <summary>Hangs children below it, as their parent's last ones.</summary>
    public static T Holding<T>(this T it, params ReadOnlySpan<Node> children) where T : IHasNode
    {
        foreach (var child in children) child?.SetParent(it.Node);
        return it;
    }

    /// <summary>In the middle of its parent, as large as its content.</summary>
    public static T Loose<T>(this T it) where T : IHasNode
    {
        it.Node.Rect.FitWidth = it.Node.Rect.FitHeight = true;
        return it.At(Edge.Centre);
    }
}
