using System.Runtime.InteropServices;

namespace engine.draw.rendering;

/// <summary>
/// Draws the canvases without remembering anything, and compares that with the
/// picture that the renderer has kept.
/// </summary>
internal sealed class ScratchDrawing(Renderer renderer)
{
    // Pieces that are moved on from frame to frame gather rounding errors.
    private const float Tolerance = 0.1f;

    private readonly Painter painter = new();
    private readonly Pieces pieces = new();
    private int seen;

    /// <summary>The first thing that the kept picture shows wrongly, in words; null when both are alike.</summary>
    public string? FirstDifference()
    {
        seen = 0;
        foreach (var canvas in Canvas.All)
            if (Compare(canvas.Node, 1, null) is { } difference) return difference;
        return seen < renderer.Shown.Count
            ? $"{Name(renderer.Shown[seen].Graphic)} is still drawn, though it is gone"
            : null;
    }

    private string? Compare(Node node, float alpha, Mask? mask)
    {
        if (!node.ActiveInScene) return null;
        if (node.Veil is { IsLive: true } group) alpha *= Math.Clamp(group.Alpha, 0, 1);
        foreach (var component in node.ComponentList)
            if (component is Graphic { IsLive: true } graphic
                && Compare(graphic, alpha * graphic.FadeAlpha, mask) is { } difference)
                return difference;
        if (node.Mask is { IsLive: true } ownMask)
        {
            ownMask.Outer = mask;
            ownMask.Refresh();
            mask = ownMask;
        }
        foreach (var child in node.ChildList)
            if (child.Canvas == null && Compare(child, alpha, mask) is { } difference) return difference;
        return null;
    }

    private string? Compare(Graphic graphic, float alpha, Mask? mask)
    {
        var kept = seen < renderer.Shown.Count ? renderer.Shown[seen++] : null;
        if (kept?.Graphic != graphic)
            return $"{Name(graphic)} should be drawn where {(kept == null ? "nothing" : Name(kept.Graphic))} is";

        // It is drawn again in the next frame anyway.
        if (kept.Stale) return null;
        painter.Begin(pieces);
        if (alpha > 0 && mask is not { Seen.Empty: true })
        {
            painter.Begin(graphic.Node.World, alpha, mask);
            graphic.Draw(painter);
        }
        var alike = AreAlike(renderer.Corners.Slice(kept.FirstCorner, kept.Corners), pieces.Corners.AsSpan(0, pieces.CornerCount));
        return alike ? null : $"{Name(graphic)} has changed without a Redraw()";
    }

    private static bool AreAlike(ReadOnlySpan<Vertex> kept, ReadOnlySpan<Vertex> fresh)
    {
        if (kept.Length != fresh.Length) return false;
        if (MemoryMarshal.AsBytes(kept).SequenceEqual(MemoryMarshal.AsBytes(fresh))) return true;
        for (var i = 0; i < kept.Length; i++)
            if (kept[i].Color != fresh[i].Color || Vector2.Distance(kept[i].Uv, fresh[i].Uv) > 0.001f
                || Vector3.Distance(kept[i].At, fresh[i].At) > Tolerance) return false;
        return true;
    }

    private static string Name(Graphic graphic) => $"the {graphic.GetType().Name} of {graphic.Node.Path}";
}
