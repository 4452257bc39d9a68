namespace engine.draw.rendering;

/// <summary>What is remembered of a graphic's last drawing: where its pieces lie, and what they depended on.</summary>
internal sealed class Drawn(Graphic graphic)
{
    private int pose, looks;
    private float alpha;
    private Mask? cutBy;
    private Cut cut;
    private bool broken;

    public Graphic Graphic { get; } = graphic;
    public Group? Group;
    public Mask? Mask;
    public bool Stale = true;

    /// <summary>The last picture it was part of; its pieces are found in that one only.</summary>
    public int Picture { get; private set; }

    public int FirstCorner { get; private set; }
    public int Corners { get; private set; }
    public int FirstRun { get; private set; }
    public int Runs { get; private set; }

    private float Alpha => (Group?.Total ?? 1) * Graphic.FadeAlpha;

    public bool Changed()
    {
        if (Stale) return true;
        _ = Graphic.Node.World;
        return pose != Graphic.Node.PoseStamp || looks != Graphic.LooksVersion || alpha != Alpha
            || Mask != cutBy || (Mask != null && Mask.Seen != cut);
    }

    public void Draw(Painter painter, int picture)
    {
        ref readonly var world = ref Graphic.Node.World;
        (pose, looks, alpha) = (Graphic.Node.PoseStamp, Graphic.LooksVersion, Alpha);
        (cutBy, cut) = (Mask, Mask?.Seen ?? default);
        Stale = false;
        MoveTo(painter.Pieces.CornerCount, painter.Pieces.RunCount, picture);
        if (alpha > 0 && (cutBy == null || !cut.Empty))
        {
            painter.Begin(world, alpha, cutBy);
            try
            {
                Graphic.Draw(painter);
                Stale = painter.Unsettled;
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

    public void MoveTo(int corner, int run, int picture) => (FirstCorner, FirstRun, Picture) = (corner, run, picture);
}
