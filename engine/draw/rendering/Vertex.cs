using System.Runtime.InteropServices;

namespace engine.draw.rendering;

/// <summary>A corner as the graphics card gets it: in world units, its colour premultiplied.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal record struct Vertex
{
    public const int Size = 24;

    public Vector3 At;
    public Vector2 Uv;
    public uint Color;

    public static Vertex Lerp(in Vertex from, in Vertex to, float part) => new()
    {
        At = Vector3.Lerp(from.At, to.At, part),
        Uv = Vector2.Lerp(from.Uv, to.Uv, part),
        Color = Mix(from.Color, to.Color, part),
    };

    private static uint Mix(uint from, uint to, float part)
    {
        if (from == to) return from;
        var mixed = 0u;
        for (var shift = 0; shift < 32; shift += 8)
        {
            float a = from >> shift & 255, b = to >> shift & 255;
            mixed |= (uint)(a + (b - a) * part + 0.5f) << shift;
        }
        return mixed;
    }
}
