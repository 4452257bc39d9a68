namespace engine.draw.rendering;

/// <summary>
/// Turns the canvases into pieces for the graphics card. What did not change since the picture before is
/// copied from it, and when nothing changed the picture before is just drawn again.
/// </summary>
internal sealed class Renderer : IDisposable
{
    private readonly List<Drawn> shown = [];
    private readonly List<Group> groups = [];
    private readonly List<Mask> masks = [];
    private readonly Painter painter = new();
    private Pieces now = new(), before = new();
    private int scene = -1, generation = -1, picture;

    // How often objects had moved and looks had changed when the picture was made.
    private int moves = -1, looks = -1;
    private double fadesUntil;
    private Vector2 screen;
    private bool resized, moving;

    /// <summary>Rises whenever anything may look different, wherever it is.</summary>
    public static int Looks { get; set; }

    /// <summary>The graphics of the picture, in drawing order.</summary>
    public List<Drawn> Shown => shown;

    public List<DrawCall> Calls { get; } = [];
    public ReadOnlySpan<Vertex> Corners => now.Corners.AsSpan(0, now.CornerCount);

    /// <summary>Brings the picture up to date; false when it still is the one before.</summary>
    public bool Prepare()
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        resized |= screen != size && screen != default;
        if (resized && !Screen.IsResizing)
        {
            // The window has its new size now: what was drawn for the old one isn't needed any more.
            resized = false;
            AtlasPages.Clear();
        }
        var other = Collect();
        var looksToo = other || looks != Looks || fadesUntil > 0;
        var same = !looksToo && !moving && !painter.LeftUnsettled && moves == Node.Moves && screen == size
            && generation == AtlasPages.Generation;
        if (same && !Movers.Any) return false;
        if (same && Movers.Follow(now)) return true;
        Movers.Release();

        // Once more after the last fade has ended.
        if (fadesUntil < Clock.RealNow) fadesUntil = 0;
        foreach (var group in groups) group.Refresh();
        foreach (var mask in masks) mask.Refresh();
        var changed = Update(size, other, looksToo);
        (moves, looks) = (Node.Moves, Looks);
        return changed;
    }

    public void Dispose() => Movers.Release();

    public void FadeUntil(double time) => fadesUntil = Math.Max(fadesUntil, time);

    private bool Update(Vector2 size, bool other, bool looksToo)
    {
        if (screen != size || generation != AtlasPages.Generation) DrawAll();
        else if (AnyStale(looksToo) || other) Draw();
        else return moving || Movers.Any;

        // Full pages were emptied while drawing: what was drawn before that has lost its letters.
        if (generation != AtlasPages.Generation && generation >= 0) DrawAll();
        (screen, generation) = (size, AtlasPages.Generation);
        Merge();
        return true;
    }

    /// <summary>Lists what is to be drawn; true when that changed.</summary>
    private bool Collect()
    {
        if (scene == Scenes.Version) return false;
        scene = Scenes.Version;
        shown.Clear();
        groups.Clear();
        masks.Clear();
        foreach (var canvas in Canvas.All) Collect(canvas.Node, null, null);
        return true;
    }

    private void Collect(Node node, Group? group, Mask? mask)
    {
        if (!node.ActiveInScene) return;
        // A group also fades what its own object shows; a mask only cuts what is below it.
        if (node.Veil is { IsLive: true } ownGroup)
        {
            ownGroup.Outer = group;
            groups.Add(group = ownGroup);
        }
        foreach (var component in node.ComponentList)
        {
            if (component is not Graphic { IsLive: true } graphic) continue;
            (graphic.Drawn.Group, graphic.Drawn.Mask) = (group, mask);
            shown.Add(graphic.Drawn);
        }
        if (node.Mask is { IsLive: true } ownMask)
        {
            ownMask.Outer = mask;
            masks.Add(mask = ownMask);
        }
        foreach (var child in node.ChildList)
            if (child.Canvas == null) Collect(child, group, mask);
    }

    private bool AnyStale(bool looksToo)
    {
        var any = moving = false;
        foreach (var drawn in shown)
        {
            any |= drawn.Check(now, picture, looksToo);
            if (drawn.IsMoving && !Movers.Add(drawn)) moving = true;
        }
        return any;
    }

    private void DrawAll()
    {
        foreach (var drawn in shown) drawn.Graphic.Redraw();
        generation = AtlasPages.Generation;
        Draw();
    }

    private void Draw()
    {
        // Pieces get other places in the picture now.
        moving |= Movers.Release();
        (now, before) = (before, now);
        painter.Begin(now);
        picture++;
        for (var i = 0; i < shown.Count;)
        {
            var drawn = shown[i];
            if (drawn.Stale)
            {
                drawn.Draw(painter, picture);
                i++;
                continue;
            }

            // Neighbours then that are neighbours still go over in one piece.
            int firstCorner = drawn.FirstCorner, corners = 0, firstRun = drawn.FirstRun, runs = 0;
            do
            {
                drawn.MoveTo(now.CornerCount + corners, now.RunCount + runs, picture);
                corners += drawn.Corners;
                runs += drawn.Runs;
                if (++i == shown.Count) break;
                drawn = shown[i];
            }
            while (drawn.FirstCorner == firstCorner + corners && drawn.FirstRun == firstRun + runs && !drawn.Stale);
            now.Copy(before, firstCorner, corners, firstRun, runs);
        }
    }

    /// <summary>Joins neighbouring runs of one texture into a draw call.</summary>
    private void Merge()
    {
        Calls.Clear();
        var corner = 0;
        for (var i = 0; i < now.RunCount; i++)
        {
            ref var run = ref now.Runs[i];
            var same = Calls.Count > 0
                && (run.Texture == null ? Calls[^1].Texture.IsPage : Calls[^1].Texture == run.Texture);
            if (same) Calls[^1] = Calls[^1] with { Corners = Calls[^1].Corners + run.Corners };
            else Calls.Add(new DrawCall(run.Texture ?? NextPage(i), corner, run.Corners));
            corner += run.Corners;
        }
    }

    /// <summary>A plain piece takes the page that the next ones need anyway.</summary>
    private Texture NextPage(int run)
    {
        for (; run < now.RunCount; run++)
            if (now.Runs[run].Texture is { } texture)
                return texture.IsPage ? texture : AtlasPages.First;
        return AtlasPages.First;
    }
}
