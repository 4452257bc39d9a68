namespace engine.draw.rendering;

/// <summary>Finds the parts of the screen in which a picture differs from the one before.</summary>
internal sealed class Damage
{
    // Pictures that differ in more pieces in a row than this are taken for different from there on.
    private const int Reach = 64;

    // Each part is drawn on its own, which costs about as much as so many pixels more in one.
    private const int MostParts = 4, PartPixels = 10_000;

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
        renderer.Calls.Exists(call => !call.Texture.IsPage && call.Texture.DirtyTo > call.Texture.DirtyFrom);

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
            Add(old[..gone], fresh[..come]);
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
        return (old.Length, fresh.Length);
    }

    private void Add(ReadOnlySpan<Piece> old, ReadOnlySpan<Piece> fresh)
    {
        var units = new Cut(Screen.Units, Vector2.Zero);
        foreach (var piece in old) units = piece.Widen(units);
        foreach (var piece in fresh) units = piece.Widen(units);
        units = units.And(Whole);
        if (!units.Empty) Add(PixelArea.Around(units));
    }

    private void Add(PixelArea part)
    {
        if (part.IsEmpty) return;
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            var joined = part.With(parts[i]);
            if (parts.Count < MostParts && joined.Pixels > part.Pixels + parts[i].Pixels + PartPixels) continue;
            part = joined;
            parts.RemoveAt(i);
        }
        parts.Add(part);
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
