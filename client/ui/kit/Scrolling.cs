namespace client.ui.kit;

/// <summary>Where a list stands when something is added to it or chosen in it.</summary>
internal static class Scrolling
{
    /// <summary>Shows the newest line, which was only just added.</summary>
    public static void ShowEnd(this ScrollView view)
    {
        Layout.Now();
        view.Position = Vector2.Zero;
    }

    /// <summary>Whoever reads the newest line goes on to the next; whoever has scrolled back goes on reading there.</summary>
    public static void Follow(this ScrollView view, Action add)
    {
        var follows = view.IsAtEnd;
        add();
        if (follows) view.ShowEnd();
    }

    /// <summary>Scrolls as little as is needed to see one of its rows.</summary>
    public static void ShowRow(this ScrollView view, IHasNode row)
    {
        Layout.Now();
        var top = view.Content!.Rect.Max.Y - row.Node.Position.Y - row.Node.Rect.Max.Y;
        var highest = top + row.Node.Rect.Height - view.Viewport!.Rect.Height;
        view.Offset = view.Offset with { Y = Math.Clamp(view.Offset.Y, MathF.Min(highest, top), top) };
    }
}
