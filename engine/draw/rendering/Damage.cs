namespace engine.draw.rendering;

/// <summary>Finds the part of the screen in which a picture differs from the one before.</summary>
internal sealed class Damage
{
    private Piece[] before = [], now = [];
    private int beforeCount;

    /// <summary>All of the screen.</summary>
    private static Cut Whole => new(Vector2.Zero, Screen.Units);

    /// <summary>
    /// Takes the next picture in, and tells a rectangle, in units, outside of which
    /// all its pieces are as they were.
    /// </summary>
    public Cut Follow(Renderer renderer)
    {
        var area = Follow(renderer.Corners, renderer.Calls);

        // A page only ever gets patches that nothing has shown yet; any other texture
        // may have changed under its pieces.
        return renderer.Calls.Exists(call => !call.Texture.IsPage && call.Texture.DirtyTo > call.Texture.DirtyFrom) ? Whole : area;
    }

    private Cut Follow(ReadOnlySpan<Vertex> corners, List<DrawCall> calls)
    {
        var count = corners.Length / 4;
        if (now.Length < count) now = new Piece[count * 2];
        now.AsSpan(count).Clear();
        foreach (var call in calls)
            for (var i = call.FirstCorner; i < call.FirstCorner + call.Corners; i += 4)
                now[i / 4] = new Piece(call.Texture, corners[i], corners[i + 1], corners[i + 2], corners[i + 3]);

        ReadOnlySpan<Piece> old = before.AsSpan(0, beforeCount), fresh = now.AsSpan(0, count);
        var sameAtStart = old.CommonPrefixLength(fresh);
        old = old[sameAtStart..];
        fresh = fresh[sameAtStart..];
        while (!old.IsEmpty && !fresh.IsEmpty && old[^1] == fresh[^1])
        {
            old = old[..^1];
            fresh = fresh[..^1];
        }
        var area = new Cut(Screen.Units, Vector2.Zero);
        foreach (var piece in old) area = piece.Widen(area);
        foreach (var piece in fresh) area = piece.Widen(area);
        (before, now, beforeCount) = (now, before, count);
        return area.And(Whole);
    }

    private readonly record struct Piece(Texture Texture, Vertex A, Vertex B, Vertex C, Vertex D)
    {
        public Cut Widen(Cut area)
        {
            foreach (var corner in (ReadOnlySpan<Vertex>)[A, B, C, D])
            {
                // What is tilted is seen elsewhere than it stands.
                if (corner.At.Z != 0) return Whole;
                area = new Cut(Vector2.Min(area.Min, corner.At.AsVector2()), Vector2.Max(area.Max, corner.At.AsVector2()));
            }
            return area;
        }
    }
}
