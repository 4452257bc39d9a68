namespace engine.draw.rendering;

/// <summary>Finds the parts of the screen in which a picture differs from the one before.</summary>
internal sealed class Damage
{
    // So many pieces in a row may have come and gone. Of more it is only found out whether they have changed their looks.
    private const int Reach = 64;

    // Each part is drawn on its own, which costs about as much as so many pixels more in one.
    private const int MostParts = 8, PartPixels = 10_000;

    private readonly List<PixelArea> parts = [];
    private Piece[] before = [], now = [];
    private int beforeCount;

    /// <summary>All of the screen.</summary>
    private static Cut Whole => new(Vector2.Zero, Screen.Units);

    /// <summary>
    /// Takes the next picture in, and tells the areas outside of which all its pieces are as they were, and so is what lies below them.
    /// </summary>
    public IReadOnlyList<PixelArea> Follow(Renderer renderer, PixelArea below)
    {
        parts.Clear();
        Add(below);
        Follow(renderer.Corners, renderer.Calls);
        return HasRepainted(renderer) ? [PixelArea.WholeScreen] : parts;
    }

    /// <summary>
    /// A page only ever gets patches that nothing has shown yet; any other texture may have changed under its pieces. That can be
    /// told until the card has it.
    /// </summary>
    public static bool HasRepainted(Renderer renderer) =>
        renderer.Calls.Exists(call => !call.Texture.IsPage && call.Texture.IsDirty);

    private void Follow(ReadOnlySpan<Vertex> corners, List<DrawCall> calls)
    {
        var count = corners.Length / 4;
        if (now.Length < count) now = new Piece[count * 2];
        now.AsSpan(count).Clear();
        foreach (var call in calls)
            for (var i = call.FirstCorner; i < call.FirstCorner + call.Corners; i += 4)
                now[i / 4] = new Piece(call.Texture, corners[i], corners[i + 1], corners[i + 2], corners[i + 3]);

        ReadOnlySpan<Piece> old = before.AsSpan(0, beforeCount), fresh = now.AsSpan(0, count);
        while (!old.IsEmpty && !fresh.IsEmpty && old[^1] == fresh[^1])
        {
            old = old[..^1];
            fresh = fresh[..^1];
        }
        while (true)
        {
            var same = old.CommonPrefixLength(fresh);
            old = old[same..];
            fresh = fresh[same..];
            if (old.IsEmpty && fresh.IsEmpty) break;
            var (gone, come) = UntilAlike(old, fresh);
            Add(old[..gone]);
            Add(fresh[..come]);
            old = old[gone..];
            fresh = fresh[come..];
        }
        (before, now, beforeCount) = (now, before, count);
    }

    /// <summary>How many pieces of each picture come before the next that both have.</summary>
    private static (int Gone, int Come) UntilAlike(ReadOnlySpan<Piece> old, ReadOnlySpan<Piece> fresh)
    {
        for (var both = 1; both <= Reach; both++)
            for (var gone = Math.Max(0, both - fresh.Length + 1); gone <= both && gone < old.Length; gone++)
                if (old[gone] == fresh[both - gone])
                    return (gone, both - gone);
        for (var i = Reach / 2; i < Math.Min(old.Length, fresh.Length); i++)
            if (old[i] == fresh[i])
                return (i, i);
        return (old.Length, fresh.Length);
    }

    private void Add(ReadOnlySpan<Piece> pieces)
    {
        foreach (ref readonly var piece in pieces)
            if (piece.Area.And(Whole) is { Empty: false } units)
                Add(PixelArea.Around(units));
    }

    private void Add(PixelArea part)
    {
        if (part.IsEmpty) return;
        while (true)
        {
            // With one of the others it takes the fewest pixels that needn't be drawn.
            var (least, at) = (int.MaxValue, -1);
            for (var i = 0; i < parts.Count; i++)
                if (part.With(parts[i]).Pixels - part.Pixels - parts[i].Pixels is var more && more < least)
                    (least, at) = (more, i);
            if (parts.Count < MostParts && least > PartPixels) break;
            part = part.With(parts[at]);
            parts.RemoveAt(at);
        }
        parts.Add(part);
    }

    private readonly record struct Piece(Texture Texture, Vertex A, Vertex B, Vertex C, Vertex D)
    {
        public Cut Area
        {
            get
            {
                Vector3 low = Vector3.Min(Vector3.Min(A.At, B.At), Vector3.Min(C.At, D.At)),
                    high = Vector3.Max(Vector3.Max(A.At, B.At), Vector3.Max(C.At, D.At));

                // What is tilted is seen elsewhere than it stands.
                return low.Z != 0 || high.Z != 0 ? Whole : new Cut(low.AsVector2(), high.AsVector2());
            }
        }
    }
}
