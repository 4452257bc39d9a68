namespace engine.input;

/// <summary>
/// Traps the focus: while it is shown, the keyboard belongs to its object and to what lies over that. Afterwards whoever had it goes on
/// where it was, unless somebody else has asked for it meanwhile.
/// </summary>
public sealed class FocusScope : Component
{
    // The one that still takes itself for the focused one, and the one that wants to be.
    private Node? held, next;
    private bool byKeys;
    private int order;

    /// <summary>Still hears the Escape key behind it, like a way out.</summary>
    public IHasNode? Spared { get; init; }

    /// <summary>A key belongs to something that covers the game. The one that has just put it away does, too.</summary>
    public static bool IsDrawn => State.Scopes.Count > 0 || State.RaisedIn == Clock.Frame;

    private static FocusState State => App.Current.Part<FocusState>();

    /// <summary>Whether an object lies behind such a scope, and isn't spared.</summary>
    public static bool Covers(Node node) => Over(node) is { } scope && !IsInside(scope.Spared?.Node, node);

    /// <summary>Whether an object can't have the focus now.</summary>
    internal static bool IsBefore(Node node) => Over(node) != null;

    internal static bool IsInside(Node? outer, Node? node)
    {
        if (outer == null) return false;
        for (; node != null; node = node.Parent)
            if (node == outer) return true;
        return false;
    }

    /// <summary>The same; the object gets the focus once nothing covers it.</summary>
    internal static bool KeepsFocusFrom(Node node)
    {
        if (Over(node) is not { } scope) return false;
        scope.next = node;
        return true;
    }

    /// <summary>What is hidden behind such a scope has lost the focus, and gets it anew if it is there again.</summary>
    internal static void Leave(Node node)
    {
        foreach (var scope in State.Scopes)
            if (scope.held == node) (scope.held, scope.next) = (null, scope.next ?? node);
    }

    protected override void OnEnabled()
    {
        order = OrderOf(Node);
        State.Scopes.Add(this);
        if (Focus.Current is { } focus) Hold(focus, State.ByKeys);
        else if (State.Finished is { } finished) KeepsFocusFrom(finished);
    }

    protected override void OnDisabled()
    {
        State.Scopes.Remove(this);
        State.RaisedIn = Clock.Frame;
        var (last, wish) = (held, next);
        held = next = null;
        if (last != null)
        {
            if (wish == null && Focus.Current == null) Hold(last, byKeys);
            else Focus.End(last);
        }
        if (wish is { ActiveInScene: true }) Focus.Set(wish);
    }

    // Without a word, so that a half-written number isn't taken for the whole one.
    private static void Hold(Node focus, bool byKeys)
    {
        var scope = Over(focus);
        (State.Node, State.ByKeys) = (scope == null ? focus : null, byKeys);
        if (scope != null) (scope.held, scope.byKeys) = (focus, byKeys);
    }

    private static FocusScope? Over(Node node)
    {
        var scopes = State.Scopes;
        if (scopes.Count == 0) return null;
        var top = scopes[0];
        foreach (var scope in scopes)
            if (scope.order >= top.order) top = scope;
        return OrderOf(node) > top.order || IsInside(top.Node, node) ? null : top;
    }

    private static int OrderOf(Node node) => node.Above<Canvas>()?.Order ?? 0;
}
