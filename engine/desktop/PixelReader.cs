using System.Runtime.InteropServices;
using SDL;

namespace engine.desktop;

/// <summary>
/// Reads back what was drawn. The drawing library can only read whole screens, and asks the system for three
/// times their memory, which takes longer than the reading.
/// </summary>
internal sealed unsafe class PixelReader
{
    // An even number: the halved picture takes its rows in pairs.
    private const int BandHeight = 8;
    private const uint BlueFirst = 0x80E1, RedFirst = 0x1908, Bytes = 0x1401, Opaque = 0xFF000000;
    private const uint TopRowFirst = 0x8758;

    private readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> read =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)SDL3.SDL_GL_GetProcAddress("glReadPixels");

    private readonly delegate* unmanaged<uint, int, void> pack = (delegate* unmanaged<uint, int, void>)SDL3.SDL_GL_GetProcAddress("glPixelStorei");

    /// <summary>Writes an area as desktops want it, the top row first.</summary>
    public void ReadForWindow(PixelArea area, uint* into)
    {
        pack(TopRowFirst, 1);
        Read(area, BlueFirst, into);
        pack(TopRowFirst, 0);
    }

    /// <summary>The whole screen; halved, each pixel is the mean of four.</summary>
    public Texture ReadScreen(bool halved)
    {
        var step = halved ? 2 : 1;
        var texture = new Texture(Screen.Width / step, Screen.Height / step);
        var pixels = MemoryMarshal.Cast<byte, uint>(texture.Data.AsSpan());
        var band = new uint[Screen.Width * BandHeight];
        for (var y = 0; y < texture.Height; y++)
        {
            var inBand = y * step % BandHeight;
            if (inBand == 0)
                fixed (uint* start = band)
                    Read(new PixelArea(0, y * step, Screen.Width, Math.Min(BandHeight, Screen.Height - y * step)), RedFirst, start);

            // The lowest row comes first.
            var row = pixels.Slice((texture.Height - 1 - y) * texture.Width, texture.Width);
            var lower = band.AsSpan(inBand * Screen.Width, Screen.Width);
            if (halved) Halve(lower, band.AsSpan((inBand + 1) * Screen.Width, Screen.Width), row);
            else lower.CopyTo(row);
            foreach (ref var pixel in row) pixel |= Opaque;
        }
        return texture;
    }

    private void Read(PixelArea area, uint order, void* into) =>
        read(area.Left, area.Bottom, area.Width, area.Height, order, Bytes, into);

    private static void Halve(ReadOnlySpan<uint> lower, ReadOnlySpan<uint> upper, Span<uint> into)
    {
        // Two of a pixel's colours are added up at once, with room for the sum between them.
        const uint EverySecond = 0x00FF00FF, Half = 0x00020002;
        for (var i = 0; i < into.Length; i++)
        {
            uint a = lower[2 * i], b = lower[2 * i + 1], c = upper[2 * i], d = upper[2 * i + 1];
            var some = (a & EverySecond) + (b & EverySecond) + (c & EverySecond) + (d & EverySecond) + Half;
            var others = (a >> 8 & EverySecond) + (b >> 8 & EverySecond) + (c >> 8 & EverySecond) + (d >> 8 & EverySecond) + Half;
            into[i] = some >> 2 & EverySecond | (others >> 2 & EverySecond) << 8;
        }
    }
}
