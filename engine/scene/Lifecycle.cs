namespace engine.scene;

/// <summary>Brings objects alive and puts them to sleep, and calls the hooks of their components in order.</summary>
internal static class Lifecycle
{
    /// <summary>Runs a piece of building; an error is logged and stays inside.</summary>
    public static void Build(Component component)
    {
        component.Built = true;
        try
        {
            component.CallBuild();
        }
        catch (Exception error)
        {
            Log.Exception(error, "while building " + component.Node.Path);
        }
        FieldNames.Give(component);
    }

    /// <summary>Compares whether the object should be alive with whether it is.</summary>
    public static void Check(Node node)
    {
        var alive = node is { Active: true, Destroyed: false }
            && (node.Parent?.ActiveInScene ?? node.Scene is { Alive: true });
        if (alive == node.ActiveInScene) return;
        Scenes.Changed();
        if (alive) Wake(node);
        else Sleep(node);
    }

    /// <summary>Brings a subtree alive: first every OnCreated, then every OnEnabled, parents before children.</summary>
    public static void Wake(Node top) => Wake([top]);

    public static void Wake(IReadOnlyList<Node> tops)
    {
        var nodes = Pool.Take();
        foreach (var top in tops) Gather(top, nodes);
        for (var i = 0; i < nodes.Count; i++)
        {
            var list = nodes[i].ComponentList;
            for (var k = 0; k < list.Count && nodes[i].ActiveInScene; k++)
            {
                if (list[k].Created) continue;
                list[k].Created = true;
                Call(list[k], "OnCreated", static c => c.CallCreated());
            }
        }
        for (var i = 0; i < nodes.Count; i++)
        {
            var list = nodes[i].ComponentList;
            for (var k = 0; k < list.Count && nodes[i].ActiveInScene; k++) Switch(list[k]);
        }
        Pool.Give(nodes);
        foreach (var top in tops) top.Rearrange();
    }

    private static void Gather(Node node, List<Node> into)
    {
        if (!node.Active || node.Destroyed) return;
        var children = node.ChildList;
        node.ActiveInScene = true;
        into.Add(node);
        for (var i = 0; i < children.Count; i++) Gather(children[i], into);
    }

    private static void Sleep(Node top)
    {
        var nodes = Pool.Take();
        GatherAlive(top, nodes);
        for (var i = 0; i < nodes.Count; i++)
            for (var k = 0; k < nodes[i].ComponentList.Count; k++)
                Switch(nodes[i].ComponentList[k]);
        Pool.Give(nodes);
    }

    private static void GatherAlive(Node node, List<Node> into)
    {
        if (!node.ActiveInScene) return;
        node.ActiveInScene = false;
        into.Add(node);
        var children = node.ChildList;
        for (var i = 0; i < children.Count; i++) GatherAlive(children[i], into);
    }

    /// <summary>Calls OnEnabled or OnDisabled if the component's state differs from what it was told last.</summary>
    public static void Switch(Component component)
    {
        var on = component.IsLive && component.Created;
        // Also what was started while it was created ends when it is hidden before it was enabled.
        if (!on) component.StopAll();
        if (on == component.On) return;
        component.On = on;
        if (on)
        {
            App.Current.Frames.Add(component);
            Call(component, "OnEnabled", static c => c.CallEnabled());
        }
        else
        {
            Call(component, "OnDisabled", static c => c.CallDisabled());
        }
    }

    /// <summary>Takes a subtree out of the scene at once, and leaves its last hooks for the end of the frame.</summary>
    public static void Destroy(Node top)
    {
        top.Detach();
        var nodes = new List<Node>();
        GatherAll(top, nodes);
        foreach (var node in nodes)
            foreach (var component in node.ComponentList)
                component.StopAll();
        if (App.Running is { } app) app.Frames.Bury(nodes);
    }

    private static void GatherAll(Node node, List<Node> into)
    {
        node.Destroyed = true;
        node.ActiveInScene = false;
        into.Add(node);
        foreach (var child in node.ChildList) GatherAll(child, into);
    }

    /// <summary>The last hooks of destroyed objects.</summary>
    public static void Finish(List<Node> nodes)
    {
        foreach (var node in nodes)
            foreach (var component in node.ComponentList)
                Switch(component);
        foreach (var node in nodes)
            foreach (var component in node.ComponentList)
                if (component.Created)
                    Call(component, "OnDestroyed", static c => c.CallDestroyed());
    }

    /// <summary>Calls a hook; an error is logged with the object's path and stays inside.</summary>
    public static bool Call(Component component, string hook, Action<Component> call)
    {
        try
        {
            call(component);
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, $"in {component.GetType().Name}.{hook} of {component.Node.Path}");
            return false;
        }
    }

    private static class Pool
    {
        private static readonly Stack<List<Node>> free = new();

        public static List<Node> Take() => free.TryPop(out var list) ? list : [];

        public static void Give(List<Node> list)
        {
            list.Clear();
            free.Push(list);
        }
    }
}
