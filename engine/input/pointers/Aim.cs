namespace engine.input.pointers;

/// <summary>
/// Knows what the player aims at. What has just come, moved or changed its meaning under a resting pointer
/// takes no click for a moment, and the second half of a double click is for nothing but what the first half
/// hit.
/// </summary>
internal sealed class Aim
{
    // In seconds: nobody has read a new button earlier, and a slow hand takes longer over a double click.
    private const double Glance = 0.3, DoubleClick = 0.5;

    // Whoever moves on to a place known by heart is quicker than one who reads.
    private const double Arrival = 0.2;

    // What has come so long after it was called may have come by itself.
    private const double LongestWay = 1.5;

    // How many pixels a hand moves that means to rest.
    private const float Tremble = 10;

    private Sight aimed, seen;
    private Vector2 place;
    private double since, lastPress = double.NegativeInfinity;

    // What the player has called, where and when that was, and until when a press near there is for nothing.
    private (Node What, Vector2 From, Vector2 Near, double At, double Until)? brought;

    // Where the pointer has gone to, if that had only just come.
    private Node? goal;

    /// <summary>Counts how often something else has come under the resting pointer.</summary>
    public int Surprises { get; private set; }

    private bool IsMeant => seen.Target == null || seen == aimed;

    private double SeenFor => Earliest - since;

    /// <summary>What lies under the pointer has been there long enough for any click.</summary>
    public bool IsSettled(Node? over, Vector2 point) => !IsAgain(over, point) && !HasJustCome(goal) && (IsMeant || SeenFor >= DoubleClick);

    /// <summary>The pointer has stayed: what is new under it came by itself.</summary>
    public void Rest(Node? over, Vector2 point)
    {
        var now = Sight.Of(over, point);
        // What a waiting sign covers is aimed at still, however long it stays.
        if (now == seen || IsCovered(now)) return;
        if (SeenFor >= Glance) aimed = seen;
        // What only says something else by now wasn't called.
        if (now.Target == seen.Target) brought = null;
        (seen, place, since) = (now, point, Clock.RealNow);
        Surprises++;
    }

    /// <summary>The pointer has moved on purpose, unless it only trembles over something new.</summary>
    public void Move(Node? over, Vector2 point)
    {
        var (now, isFar) = (Sight.Of(over, point), Vector2.Distance(place, point) > Tremble);
        if (IsCovered(now))
        {
            // One aims through the sign, too.
            if (isFar) Choose(HitTest.Behind(point), point);
        }
        else if (IsMeant || isFar) Arrive(over, point);
        else seen = now;
    }

    /// <summary>The player has brought this under the pointer.</summary>
    public void Choose(Node? over, Vector2 point) => (aimed, place) = (seen = Sight.Of(over, point), point);

    /// <summary>Whether a press at this time is meant for what lies under the pointer.</summary>
    public bool Press(double time, Node? over, Vector2 point)
    {
        if (IsAgain(over, point)) return false;
        if (IsBrought(over, point, isNear: false)) Arrive(over, point);
        if (HasJustCome(goal) || !IsMeant && (SeenFor < Glance || time - lastPress < DoubleClick)) return false;
        (aimed, lastPress, goal) = (seen, time, null);
        if (seen.Target != null) brought = null;
        return true;
    }

    /// <inheritdoc cref="Pointer.Brings"/>
    public void Bring(Node what, Vector2 point, Vector2 near, double seconds) =>
        brought = (what, point, near * Screen.PixelsPerUnit, Clock.RealNow, Clock.RealNow + seconds);

    private bool IsAgain(Node? over, Vector2 point) => IsBrought(over, point, isNear: true) && Clock.RealNow < brought!.Value.Until;

    private bool IsBrought(Node? over, Vector2 point, bool isNear)
    {
        if (brought is not var (what, from, near, at, _) || Clock.RealNow - at > LongestWay || !FocusScope.IsInside(what, over)) return false;
        var way = Vector2.Abs(point - from);
        return (way.X < near.X && way.Y < near.Y) == isNear;
    }

    // Whoever goes to a place can't have read what has come there only since.
    private void Arrive(Node? over, Vector2 point)
    {
        var before = aimed;
        Choose(over, point);
        if (aimed != before) goal = HasJustCome(over) ? over : null;
    }

    // A press that comes with this frame may be as old as the frame before it is long.
    private static double Earliest => Clock.RealNow - Clock.RealDelta;

    private static bool HasJustCome(Node? over)
    {
        for (var node = over; node != null; node = node.Parent)
            foreach (var part in node.ComponentList)
                if (part is IMeaning it && it.Since > Earliest - Arrival) return true;
        return false;
    }

    private static bool IsCovered(Sight now) => now.Target == null && FocusScope.IsDrawn;

    /// <summary>What a click would hit, and what that would be about.</summary>
    private readonly record struct Sight(Node? Target, int Meaning)
    {
        public static Sight Of(Node? over, Vector2 point)
        {
            Node? target = null;
            var meaning = 0;
            for (var node = over; node != null; node = node.Parent)
            {
                if (target == null && (PointerRouter.Handles(node, PointerKind.Click) || PointerRouter.Handles(node, PointerKind.Press)))
                    target = node;
                foreach (var part in node.ComponentList)
                    if (part is IMeaning it) meaning = HashCode.Combine(meaning, it.MeaningAt(point));
            }
            return target == null ? default : new Sight(target, meaning);
        }
    }
}
