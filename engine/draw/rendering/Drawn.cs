namespace engine.draw.rendering;

/// <summary>What is remembered of a graphic's last drawing: where its pieces lie, and what they depended on.</summary>
internal sealed class Drawn(Graphic graphic)
{
    private readonly Node node = graphic.Node;
    private Vector3 place;
    private int pose, shape, looks;
    private float alpha;
    private Mask? cutBy;
    private Cut cut;
    private bool broken, bound;

    public Graphic Graphic { get; } = graphic;
    public Group? Group;
    public Mask? Mask;
    public bool Stale = true;

    /// <summary>Its pieces were moved since they were drawn.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>The last picture it was part of; its pieces are found in that one only.</summary>
    public int Picture { get; private set; }

    public int FirstCorner { get; private set; }
    public int Corners { get; private set; }
    public int FirstRun { get; private set; }
    public int Runs { get; private set; }

    private float Alpha => (Group?.Total ?? 1) * Graphic.FadeAlpha;

    /// <summary>
    /// Finds out whether it must be drawn anew, and marks it then. When it only stands at another place, its
    /// pieces in the picture are moved there instead.
    /// </summary>
    public bool Check(Pieces pieces, int picture, bool looksToo)
    {
        if (Stale) return true;
        var now = node.World.Translation;
        if (Picture != picture || (looksToo && (looks != Graphic.LooksVersion || alpha != Alpha))
            || Mask != cutBy
            || (Mask != null && Mask.Seen != cut))
            return Stale = true;
        // At rest again it is drawn once more, or the rounding errors of the way would stay.
        if (pose == node.PoseStamp) return Stale = IsMoving;
        if (bound || shape != node.ShapeStamp) return Stale = true;
        pieces.Move(FirstCorner, Corners, now - place);
        (place, pose, IsMoving) = (now, node.PoseStamp, Corners > 0);
        return false;
    }

    public void Draw(Painter painter, int picture)
    {
        ref readonly var world = ref node.World;
        (place, pose, shape) = (world.Translation, node.PoseStamp, node.ShapeStamp);
        (looks, alpha) = (Graphic.LooksVersion, Alpha);
        (cutBy, cut) = (Mask, Mask?.Seen ?? default);
        (bound, IsMoving) = (false, false);
        Stale = false;
        MoveTo(painter.Pieces.CornerCount, painter.Pieces.RunCount, picture);
        if (alpha > 0 && (cutBy == null || !cut.Empty))
        {
            painter.Begin(world, alpha, cutBy);
            try
            {
                Graphic.Draw(painter);
                (Stale, bound) = (painter.Unsettled, painter.IsBound);
                broken = false;
            }
            catch (Exception error)
            {
                if (!broken) Log.Exception(error, $"drawing {Graphic.GetType().Name} of {Graphic.Node.Path}");
                broken = true;
            }
        }
        Corners = painter.Pieces.CornerCount - FirstCorner;
        Runs = painter.Pieces.RunCount - FirstRun;
    }

    /// <summary>Its pieces were shifted in the picture.</summary>
    public void Moved(Vector2 way) => place += new Vector3(way, 0);

    public void MoveTo(int corner, int run, int picture) =>
        (FirstCorner, FirstRun, Picture) = (corner, run, picture);
}
