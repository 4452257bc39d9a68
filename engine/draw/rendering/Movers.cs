namespace engine.draw.rendering;

/// <summary>
/// Graphics on the move that nothing else hangs on: their pieces follow in the picture without a look at the
/// objects. Those lie all over the memory, and with thousands of them reading it would take most of the time;
/// these lie in a row.
/// </summary>
internal static class Movers
{
    private static Mover[] all = new Mover[64];
    private static int count, scene;

    public static bool Any => count > 0;

    /// <summary>
    /// Takes in a graphic whose pieces are where its object is; false when more than its place may change.
    /// </summary>
    public static bool Add(Drawn drawn)
    {
        var node = drawn.Graphic.Node;
        if (drawn.Mask != null || drawn.Graphic != node.Graphic || !node.CanDrift) return false;
        if (count == all.Length) Array.Resize(ref all, count * 2);
        scene = Scenes.Version;
        node.Mover = count;
        all[count++] = new Mover { Node = node, Drawn = drawn, FirstCorner = drawn.FirstCorner, Corners = drawn.Corners };
        return true;
    }

    /// <summary>
    /// Notes that an object was shifted; false when it isn't among these, or the scene has changed since.
    /// </summary>
    public static bool Shift(Node node, Vector2 by)
    {
        if (node.Mover >= count || scene != Scenes.Version) return false;
        ref var mover = ref all[node.Mover];
        if (mover.Node != node) return false;
        mover.Ahead += by;
        return true;
    }

    /// <summary>Lets the pieces follow. False when one has come to rest: it is to be drawn anew.</summary>
    public static bool Follow(Pieces pieces)
    {
        var on = true;
        foreach (ref var mover in all.AsSpan(0, count))
        {
            if (mover.Ahead == Vector2.Zero)
            {
                mover.Drawn.Stale = true;
                on = false;
                continue;
            }
            pieces.Move(mover.FirstCorner, mover.Corners, new Vector3(mover.Ahead, 0));
            mover.Way += mover.Ahead;
            mover.Ahead = Vector2.Zero;
        }
        return on;
    }

    /// <summary>Leaves all to be looked at one by one again; false when there were none.</summary>
    public static bool Release()
    {
        if (count == 0) return false;
        foreach (ref var mover in all.AsSpan(0, count)) mover.Drawn.Moved(mover.Way);
        Array.Clear(all, 0, count);
        count = 0;
        return true;
    }

    private struct Mover
    {
        public Node Node;
        public Drawn Drawn;
        public int FirstCorner, Corners;

        // How far the object is ahead of its pieces, and how far these have gone since they were taken in.
        public Vector2 Ahead, Way;
    }
}
