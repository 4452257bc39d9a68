namespace engine.input;

/// <summary>
/// While it is shown, the keyboard belongs to its object and to what lies over that. Afterwards whoever had it goes on where it
/// was, unless somebody else has asked for it meanwhile.
/// </summary>
public sealed class Curtain : Component
{
    // The one that still takes itself for the focused one, and the one that wants to be.
    private Node? held, next;
    private bool byKeys;
    private int order;

    /// <summary>Still hears the Escape key behind it, like a way out.</summary>
    public IHasNode? Spared { get; init; }

    /// <summary>A key belongs to something that covers the game. The one that has just put it away does, too.</summary>
    public static bool IsDrawn => State.Curtains.Count > 0 || State.RaisedIn == Clock.Frame;

    private static FocusState State => App.Current.Part<FocusState>();

    /// <summary>Whether an object lies behind a curtain, and isn't spared.</summary>
    public static bool Covers(Node node) => Over(node) is { } curtain && !IsInside(curtain.Spared?.Node, node);

    /// <summary>Whether an object can't have the focus now.</summary>
    internal static bool IsBefore(Node node) => Over(node) != null;

    /// <summary>The same; the object gets the focus once nothing covers it.</summary>
    internal static bool KeepsFocusFrom(Node node)
    {
        if (Over(node) is not { } curtain) return false;
        curtain.next = node;
        return true;
    }

    /// <summary>What is hidden behind a curtain has lost the focus, and gets it anew if it is there again.</summary>
    internal static void Leave(Node node)
    {
        foreach (var curtain in State.Curtains)
            if (curtain.held == node) (curtain.held, curtain.next) = (null, curtain.next ?? node);
    }

    protected override void OnEnabled()
    {
        order = OrderOf(Node);
        State.Curtains.Add(this);
        if (Focus.Current is { } focus) Hold(focus, State.ByKeys);
        else if (State.Finished is { } finished) KeepsFocusFrom(finished);
    }

    protected override void OnDisabled()
    {
        State.Curtains.Remove(this);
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
        var curtain = Over(focus);
        (State.Node, State.ByKeys) = (curtain == null ? focus : null, byKeys);
        if (curtain != null) (curtain.held, curtain.byKeys) = (focus, byKeys);
    }

    private static Curtain? Over(Node node)
    {
        var curtains = State.Curtains;
        if (curtains.Count == 0) return null;
        var top = curtains[0];
        foreach (var curtain in curtains)
            if (curtain.order >= top.order) top = curtain;
        return OrderOf(node) > top.order || IsInside(top.Node, node) ? null : top;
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
