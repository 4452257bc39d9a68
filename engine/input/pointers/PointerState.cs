namespace engine.input.pointers;

/// <summary>Follows the pointer: what it is over, what it presses, and whether it drags.</summary>
internal sealed class PointerState
{
    private const double DoubleClick = 0.35;
    private const int FramesOfRest = 8;

    // How many pixels it must move while pressed to drag.
    private const float DragThreshold = 10;

    private readonly Press?[] presses = new Press?[3];
    private readonly int[] wentDown = new int[3];
    private readonly Aim aim = new();
    private Node? over, entered, selected;
    private double lastPress;
    private Vector2 lastPoint;
    private int clicks, idle;
    private Vector2 lookedAt = new(-1);
    private (int, int, int) seen;
    private bool turned;

    public Vector2 Point { get; private set; } = new(-1);
    public Vector2 Wheel { get; private set; }
    public Node? Over => over;
    public Signal<Node> Clicked { get; } = new();

    /// <summary>What lies under it has been there long enough to be read: a click counts now.</summary>
    public bool IsSettled
    {
        get
        {
            Settle();
            return aim.IsSettled(over, Point) && !App.Current.IsPictureKept;
        }
    }

    public bool Held(int button) => presses[button] != null;
    public bool WentDown(int button) => wentDown[button] > 0;

    public void Forget()
    {
        Wheel = default;
        Array.Clear(wentDown);
    }

    /// <summary>Before a frame's events. While nothing changes, it is enough to look now and then.</summary>
    public void Begin()
    {
        if (Picture != seen || ++idle >= FramesOfRest) Settle();
        else aim.Rest(over, Point);
        turned = false;
    }

    public void Move(Vector2 to)
    {
        // What a click has just brought here came before the pointer went on.
        if (Picture != seen) Settle();
        Point = to;
        foreach (var press in presses)
            if (press != null && Vector2.Distance(press.Start, to) > DragThreshold) press.Far = true;
    }

    /// <summary>At the end of a frame's events.</summary>
    public void Follow()
    {
        if (Point != lookedAt || Picture != seen) Settle();
    }

    /// <summary>Tells the objects where the pointer is now, and whom it drags.</summary>
    public void Settle()
    {
        Hover();
        for (var i = 0; i < presses.Length; i++)
        {
            if (presses[i] is not { } press) continue;
            if (press is { Far: true, Dragging: null, Drags: { } drags }) StartDrag(press, drags);
            if (press.Dragging == null || press.Last == Point) continue;
            var moved = Point - press.Last;
            press.Last = Point;
            Send(press.Dragging, PointerKind.Drag, press.Hit, press.Button, moved);
        }
    }

    /// <inheritdoc cref="Pointer.Brings"/>
    public void Bring(Node what, Vector2 near, double seconds) => aim.Bring(what, Point, near, seconds);

    public void Down(int button, double time)
    {
        if (button is < 0 or > 2 || presses[button] != null) return;
        Settle();
        wentDown[button]++;
        CountClicks(button, time);
        // One that isn't meant for what it hits can still become a drag.
        var drags = PointerRouter.Handler(over, PointerKind.Drag);
        if (!aim.Press(time, over, Point))
        {
            presses[button] = new Press(button, Point, over, null, null, null, drags, 0);
            return;
        }
        var press = presses[button] = new Press(button, Point, over, PointerRouter.Handler(over, PointerKind.Press),
            PointerRouter.Handler(over, PointerKind.Release), PointerRouter.Handler(over, PointerKind.Click), drags, aim.Surprises);
        // The second half of a double click leaves the keyboard to what the first has brought.
        var selects = PointerRouter.Handler(over, PointerKind.Select);
        if (button == 0 && (clicks == 1 || (selects != null && selects != selected))) Focus.Set(selects);
        if (button == 0) selected = selects;
        Send(press.Presses, PointerKind.Press, over, button);
    }

    public void Up(int button)
    {
        if (button is < 0 or > 2 || presses[button] is not { } press) return;
        Settle();
        presses[button] = null;
        Send(press.Releases, PointerKind.Release, press.Hit, button);
        if (press.Dragging != null) Send(press.Dragging, PointerKind.DragEnd, press.Hit, button);
        else if (press.Clicks is { ActiveInScene: true } target && PointerRouter.Handler(over, PointerKind.Click) == target
            && press.Surprises == aim.Surprises)
        {
            Clicked.Invoke(target);
            Send(target, PointerKind.Click, over, button);
        }
    }

    public void Turn(Vector2 by)
    {
        Settle();
        Wheel += by;
        Send(PointerRouter.Handler(over, PointerKind.Wheel), PointerKind.Wheel, over, 0, by);
        // Until the next frame has laid out what it moved.
        turned = true;
    }

    private void CountClicks(int button, double time)
    {
        var again = button == 0 && time - lastPress <= DoubleClick
            && Vector2.Distance(lastPoint, Point) <= DragThreshold;
        clicks = again ? clicks + 1 : 1;
        (lastPress, lastPoint) = (time, Point);
    }

    private void StartDrag(Press press, Node drags)
    {
        press.Dragging = drags;
        // Whoever was pressed only on the way to the drag learns that it won't be clicked.
        if (press.Releases != drags)
        {
            Send(press.Releases, PointerKind.Release, press.Hit, press.Button);
            press.Releases = null;
        }
        press.Last = press.Start;
        Send(drags, PointerKind.DragStart, press.Hit, press.Button, Point - press.Start);
    }

    private void Hover()
    {
        if (App.Current.IsPictureKept)
        {
            // What the older picture shows elsewhere is gone.
            if (Vector2.Distance(lookedAt, Point) > DragThreshold) over = null;
            return;
        }
        over = HitTest.At(Point);
        if (turned) aim.Choose(over, Point);
        else if (Point == lookedAt) aim.Rest(over, Point);
        else aim.Move(over, Point);
        (lookedAt, seen, idle) = (Point, Picture, 0);
        var target = Nearest(over);
        if (target == entered) return;
        var left = entered;
        entered = target;
        Send(left, PointerKind.Leave, left, 0);
        Send(target, PointerKind.Enter, over, 0);
    }

    // Rises with everything that may have put something else under the pointer.
    private static (int, int, int) Picture => (Node.Moves + Node.Drifts, Scenes.Version, Renderer.Looks);

    private static Node? Nearest(Node? from)
    {
        for (var node = from; node != null; node = node.Parent)
            if (PointerRouter.Handles(node, PointerKind.Enter)
                || PointerRouter.Handles(node, PointerKind.Leave))
                return node;
        return null;
    }

    private void Send(Node? to, PointerKind kind, Node? hit, int button, Vector2 moved = default)
    {
        if (to != null) PointerRouter.Send(to, new PointerEvent(kind, hit ?? to, button, Point, moved, clicks));
    }

    private sealed class Press(int button, Vector2 start, Node? hit, Node? presses, Node? releases,
        Node? clicks, Node? drags, int surprises)
    {
        public int Button => button;
        public Vector2 Start { get; } = start;
        public Node? Hit => hit;
        public Node? Presses => presses;
        public Node? Releases { get; set; } = releases;
        public Node? Clicks => clicks;
        public Node? Drags => drags;
        public int Surprises => surprises;
        public Node? Dragging { get; set; }
        public bool Far { get; set; }
        public Vector2 Last { get; set; } = start;
    }
}
