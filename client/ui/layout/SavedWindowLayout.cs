namespace client.ui.layout;

/// <summary>A snapshot of the rectangles of a whole tree of objects. It finds them again by their names.</summary>
public sealed class SavedWindowLayout
{
    /// <summary>Whatever its author wants to remember.</summary>
    public string Notes = "";

    /// <summary>Parents come before their children.</summary>
    public RectTransformSettings[] savedChildren = [];

    /// <summary>The names from below the root down to the child, joined by "/".</summary>
    public static string GetRelativePath(Node child, Node? root)
    {
        if (root == null) throw new InvalidOperationException("Transform root cannot be null in GetRelativePath!");
        if (child == root) return "";
        var parent = child.Parent ?? throw new ArgumentException($"'{child.Name}' is not below '{root.Name}'.", nameof(child));
        return parent == root ? child.Name : GetRelativePath(parent, root) + "/" + child.Name;
    }

    public void Save(Node rt) => savedChildren = [.. Visit(rt, rt, 0).OrderBy(saved => saved.Depth)];

    public void Load(Node root)
    {
        foreach (var saved in savedChildren)
        {
            if ((saved.ChildPath == "" ? root : root.Find(saved.ChildPath)) is { } child) saved.PutOn(child);
            else Log.Plain($"Loading window layout -- unable to find child \"{saved.ChildPath}\"!");
        }
    }

    private static IEnumerable<RectTransformSettings> Visit(Node rt, Node root, int depth) =>
        rt.Children.Where(child => child.HasRect).SelectMany(child => Visit(child, root, depth + 1))
            .Prepend(RectTransformSettings.Create(rt, root, depth));

    /// <summary>One object's place. Its font size is -1 when it has no text.</summary>
    public readonly record struct RectTransformSettings(
        string ChildPath, int Depth, Vector2 LocalScale, Vector2 OffsetMin, Vector2 OffsetMax, Vector2 Pivot, Vector2 SizeDelta,
        Vector2 AnchoredPosition, Vector2 AnchorMax, Vector2 AnchorMin, int FontSize)
    {
        public static RectTransformSettings Create(Node rt, Node root, int depth)
        {
            var rect = rt.Rect;
            var fontSize = rt.Get<Label>() is { } text ? (int)MathF.Round(text.Size) : -1;
            return new(GetRelativePath(rt, root), depth, new Vector2(rt.Scale.X, rt.Scale.Y), rect.OffsetMin, rect.OffsetMax, rect.Pivot,
                rect.SizeDelta, rect.AnchoredPosition, rect.AnchorMax, rect.AnchorMin, fontSize);
        }

        internal void PutOn(Node child)
        {
            child.Scale = new Vector3(LocalScale, 0);
            var rect = child.Rect;
            rect.OffsetMin = OffsetMin;
            rect.OffsetMax = OffsetMax;
            rect.Pivot = Pivot;
            rect.SizeDelta = SizeDelta;
            rect.AnchorMin = AnchorMin;
            rect.AnchorMax = AnchorMax;
            rect.AnchoredPosition = AnchoredPosition;
            if (FontSize > 0 && child.Get<Label>() is { } text) text.Size = FontSize;
        }
    }
}
