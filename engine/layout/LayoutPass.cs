namespace engine.layout;

/// <summary>Gives sizes and places to what changed, once a frame.</summary>
internal sealed class LayoutPass
{
    // Listeners of OnResized may change things again; more rounds than this would be a circle.
    private const int MostRounds = 8;

    private readonly List<Node> changed = [], moved = [];
    private readonly List<Node> work = [];
    private readonly HashSet<Node> failing = [];

    /// <summary>The content of this object must be laid out anew.</summary>
    public void Change(Node top)
    {
        if (top.InLayout) return;
        top.InLayout = true;
        changed.Add(top);
    }

    /// <summary>This object's size may have become another one.</summary>
    public void Move(Node node) => moved.Add(node);

    public void Run()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            Settle();
            if (!App.Current.Frames.TellSizes()) return;
        }
    }

    private void Settle()
    {
        for (var round = 0; round < MostRounds && (changed.Count > 0 || moved.Count > 0); round++)
        {
            work.AddRange(changed);
            changed.Clear();
            foreach (var top in work) top.InLayout = false;
            foreach (var top in work)
                if (top is { ActiveInScene: true, HasRect: true })
                    Arrange(top);
            work.Clear();

            work.AddRange(moved);
            moved.Clear();
            foreach (var node in work)
                if (node is { ActiveInScene: true, HasRect: true } && node.Rect.Size != node.Rect.LaidOut)
                    Arrange(node);
            work.Clear();
        }
    }

    private void Arrange(Node top)
    {
        try
        {
            Measure(top, 0);
            Place(top, 0);
            Measure(top, 1);
            Place(top, 1);
            if (failing.Count > 0) failing.Remove(top);
        }
        catch (Exception error)
        {
            if (failing.Add(top)) Log.Exception(error, "while laying out " + top.Path);
            top.Rect.LaidOut = top.Rect.Size;
        }
    }

    private static void Measure(Node node, int axis)
    {
        var children = node.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { Active: true, HasRect: true })
                Measure(children[i], axis);

        var group = node.Group is { Enabled: true } on ? on : null;
        group?.Measure(axis);
        Wishes.Find(node, axis, group != null);
    }

    private static void Place(Node node, int axis)
    {
        var rect = node.Rect;
        if (axis == 0 ? rect.FitWidth : rect.FitHeight)
            if (!Wishes.IsInGroup(node)) rect.FitTo(axis, rect.Wish[axis]);
        if (node.Aspect is { Enabled: true } aspect) aspect.Apply();
        if (node.Group is { Enabled: true } group) group.Place(axis);
        if (axis == 1) rect.LaidOut = rect.Size;

        var children = node.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { Active: true, HasRect: true })
                Place(children[i], axis);
    }
}
