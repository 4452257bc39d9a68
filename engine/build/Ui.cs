namespace engine.build;

/// <summary>The words from which windows are written.</summary>
public static class Ui
{
    /// <summary>An object that only holds others.</summary>
    public static Node Box(params ReadOnlySpan<Node> children) => With(new Node(), children);

    private static Node With(Node node, ReadOnlySpan<Node> children)
    {
        _ = node.Rect;
        foreach (var child in children) child?.SetParent(node);
        return node;
    }
}
