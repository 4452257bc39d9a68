namespace engine.input;

/// <summary>The object that hears the keyboard.</summary>
public static class Focus
{
    private static FocusState State => App.Current.Part<FocusState>();

    public static Node? Current => State.Node is { ActiveInScene: true } node ? node : null;

    /// <summary>It came with the Tab key, so the object should show it.</summary>
    public static bool ByKeys => State.ByKeys;

    public static void Set(IHasNode? it) => Set(it, false);

    /// <param name="byKeys">The player is at the keyboard, so the object should show it.</param>
    public static void Set(IHasNode? it, bool byKeys)
    {
        var (state, next) = (State, it?.Node);
        state.Finished = null;
        if (next != null && FocusScope.KeepsFocusFrom(next)) return;
        state.ByKeys = byKeys;
        if (state.Node == next) return;
        var last = state.Node;
        state.Node = next;
        Tell(last, PointerKind.Deselect);
        if (state.Node == next) Tell(next, PointerKind.Select);
    }

    /// <summary>Gives it to the next or last one that a click could reach, in scene order.</summary>
    public static void Step(bool back)
    {
        var all = new List<Node>();
        foreach (var canvas in Canvas.All) Collect(canvas.Node, all);
        if (all.Count == 0) return;
        var at = Current is { } now ? all.IndexOf(now) : -1;
        var next = at < 0 ? back ? all.Count - 1 : 0 : (at + (back ? -1 : 1) + all.Count) % all.Count;
        Set(all[next], true);
    }

    /// <summary>
    /// Takes it from a field in which Enter has ended the typing. A box that comes of that gives it back there, and so does the next
    /// frame when nobody else has asked for it.
    /// </summary>
    internal static void Finish()
    {
        var (state, last) = (State, State.Node);
        (state.Node, state.Finished) = (null, last);
        Tell(last, PointerKind.Deselect);
    }

    /// <summary>Goes on in the field where Enter has led nowhere else.</summary>
    internal static void Resume()
    {
        if (State is { Node: null, Finished: { ActiveInScene: true } field } && field.Get<ISelect>() is { TakesFocus: true }) Set(field);
    }

    /// <summary>Takes it from an object that is hidden, without a word.</summary>
    internal static void Leave(Node node)
    {
        if (State.Node == node) State.Node = null;
        FocusScope.Leave(node);
    }

    /// <summary>Tells an object that it has lost the focus for good.</summary>
    internal static void End(Node node) => Tell(node, PointerKind.Deselect);

    private static void Tell(Node? node, PointerKind kind)
    {
        if (node is { ActiveInScene: true }) PointerRouter.Send(node, new PointerEvent(kind, node, 0, Pointer.Position, default));
    }

    private static void Collect(Node node, List<Node> into)
    {
        if (!node.ActiveInScene) return;
        if (node.Get<ISelect>() is Component { IsLive: true } and ISelect { TakesFocus: true }
            && HitTest.Reaches(node) && !FocusScope.IsBefore(node))
            into.Add(node);
        foreach (var child in node.ChildList)
            if (child.Canvas == null) Collect(child, into);
    }
}
