namespace engine.input.pointers;

/// <summary>Sends an event to the nearest object upwards that handles its kind.</summary>
internal static class PointerRouter
{
    public static Node? Handler(Node? from, PointerKind kind)
    {
        for (var node = from; node != null; node = node.Parent)
            if (Handles(node, kind)) return node;
        return null;
    }

    public static bool Handles(Node node, PointerKind kind)
    {
        foreach (var component in node.ComponentList)
            if (component.IsLive && Handles(component, kind)) return true;
        return false;
    }

    public static void Send(Node? to, PointerEvent e)
    {
        if (to is not { Destroyed: false }) return;
        // A handler may add components to the object.
        for (var i = 0; i < to.ComponentList.Count; i++)
        {
            var component = to.ComponentList[i];
            if (!component.IsLive && e.Kind is not (PointerKind.Leave or PointerKind.Release or PointerKind.DragEnd or PointerKind.Deselect))
                continue;
            try
            {
                Call(component, e);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"in the {e.Kind} of {component.GetType().Name} of {to.Path}");
            }
        }
    }

    private static bool Handles(Component component, PointerKind kind) => component is PointerTriggers triggers ? triggers.Has(kind) : kind switch
    {
        PointerKind.Enter => component is IPointerEnter,
        PointerKind.Leave => component is IPointerLeave,
        PointerKind.Press => component is IPointerPress,
        PointerKind.Release => component is IPointerRelease,
        PointerKind.Click => component is IPointerClick,
        PointerKind.DragStart or PointerKind.Drag or PointerKind.DragEnd => component is IDrag,
        PointerKind.Wheel => component is IWheel,
        _ => component is ISelect,
    };

    private static void Call(Component component, PointerEvent e)
    {
        if (component is PointerTriggers triggers)
        {
            triggers.Call(e);
            return;
        }
        switch (e.Kind)
        {
            case PointerKind.Enter: (component as IPointerEnter)?.OnPointerEnter(e); break;
            case PointerKind.Leave: (component as IPointerLeave)?.OnPointerLeave(e); break;
            case PointerKind.Press: (component as IPointerPress)?.OnPointerPress(e); break;
            case PointerKind.Release: (component as IPointerRelease)?.OnPointerRelease(e); break;
            case PointerKind.Click: (component as IPointerClick)?.OnPointerClick(e); break;
            case PointerKind.DragStart: (component as IDrag)?.OnDragStart(e); break;
            case PointerKind.Drag: (component as IDrag)?.OnDrag(e); break;
            case PointerKind.DragEnd: (component as IDrag)?.OnDragEnd(e); break;
            case PointerKind.Wheel: (component as IWheel)?.OnWheel(e); break;
            case PointerKind.Select: (component as ISelect)?.OnSelect(); break;
            case PointerKind.Deselect: (component as ISelect)?.OnDeselect(); break;
        }
    }
}
