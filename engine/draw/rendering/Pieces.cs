using System.Runtime.CompilerServices;

namespace engine.draw.rendering;

/// <summary>
/// All that is on the screen, as pieces of four corners in drawing order, and which texture each run of them
/// takes. No texture means a plain colour, which every shared page can give.
/// </summary>
internal sealed class Pieces
{
    public Vertex[] Corners = new Vertex[4096];
    public Run[] Runs = new Run[256];
    public int CornerCount, RunCount;

    public void Clear() => CornerCount = RunCount = 0;

    /// <summary>Moves pieces where they are.</summary>
    public void Move(int firstCorner, int corners, Vector3 by)
    {
        // A corner begins with its place and one number that stays: all four are added to at once.
        var step = new Vector4(by, 0);
        foreach (ref var corner in Corners.AsSpan(firstCorner, corners))
            Unsafe.As<Vertex, Vector4>(ref corner) += step;
    }

    /// <summary>Room for one more piece.</summary>
    public Span<Vertex> Add(Texture? texture, int firstRun)
    {
        if (CornerCount + 4 > Corners.Length) Array.Resize(ref Corners, Corners.Length * 2);
        if (RunCount == firstRun || Runs[RunCount - 1].Texture != texture)
        {
            if (RunCount == Runs.Length) Array.Resize(ref Runs, Runs.Length * 2);
            Runs[RunCount++] = new Run { Texture = texture };
        }
        Runs[RunCount - 1].Corners += 4;
        CornerCount += 4;
        return Corners.AsSpan(CornerCount - 4, 4);
    }

    /// <summary>Takes pieces over from the picture before.</summary>
    public void Copy(Pieces from, int firstCorner, int corners, int firstRun, int runs)
    {
        while (CornerCount + corners > Corners.Length) Array.Resize(ref Corners, Corners.Length * 2);
        while (RunCount + runs > Runs.Length) Array.Resize(ref Runs, Runs.Length * 2);
        Array.Copy(from.Corners, firstCorner, Corners, CornerCount, corners);
        Array.Copy(from.Runs, firstRun, Runs, RunCount, runs);
        CornerCount += corners;
        RunCount += runs;
    }

    public struct Run
    {
        public Texture? Texture;
        public int Corners;
    }
}
