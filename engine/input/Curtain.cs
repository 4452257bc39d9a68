namespace engine.input;

/// <summary>
/// While it is shown, the keyboard belongs to its object and to what lies over that. Afterwards it goes back to whoever had it
/// before, or asked for it in the meantime.
/// </summary>
public sealed class Curtain : Component
{
    private Node? next;
    private int order;

    /// <summary>Stays in reach behind it, like a way out.</summary>
    public IHasNode? Spared { get; init; }

    /// <summary>A key belongs to something that covers the game. The one that has just put it away does, too.</summary>
    public static bool IsDrawn => State.Curtains.Count > 0 || State.RaisedIn == Clock.Frame;

    private static FocusState State => App.Current.Part<FocusState>();

    protected override void OnEnabled()
    {
        order = OrderOf(Node);
        State.Curtains.Add(this);
        if ((Focus.Current ?? State.Finished) is not { } focus || !KeepsFocusFrom(focus)) return;
        Focus.Set(null);
    }

    protected override void OnDisabled()
    {
        State.Curtains.Remove(this);
        State.RaisedIn = Clock.Frame;
        var last = next;
        next = null;
        if (last is { ActiveInScene: true }) Focus.Set(last);
    }

    /// <summary>Whether an object lies behind a curtain.</summary>
    public static bool Covers(Node node) => Over(node) != null;

    /// <summary>The same; the object gets the focus once nothing covers it.</summary>
    internal static bool KeepsFocusFrom(Node node)
    {
        if (Over(node) is not { } curtain) return false;
        curtain.next = node;
        return true;
    }

    private static Curtain? Over(Node node)
    {
        var curtains = State.Curtains;
        if (curtains.Count == 0) return null;
        var top = curtains[0];
        foreach (var curtain in curtains)
            if (curtain.order >= top.order) top = curtain;
        return OrderOf(node) > top.order || IsInside(top.Node, node) || IsInside(top.Spared?.Node, node) ? null : top;
    }

    private static int OrderOf(Node node) => node.Above<Canvas>()?.Order ?? 0;

    private static bool IsInside(Node? outer, Node? node)
    {
        if (outer == null) return false;
        for (; node != null; node = node.Parent)
            if (node == outer) return true;
        return false;
    }
}
