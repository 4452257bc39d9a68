using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Copies pixels that the processor has drawn into a window of the X server. The software driver's own way there sends
/// the whole window for a blinking caret, and both that and the window library's take new memory for every size, which is
/// slow while the edge is dragged.
/// </summary>
internal sealed unsafe partial class Copier : IDisposable
{
    private const string Xlib = "libX11.so.6";
    private const int PackedPixels = 2, BandPixels = 60_000;

    private readonly PixelReader reader = new();
    private readonly nint server, window, pen;
    private readonly uint depth;
    private readonly uint[] band = new uint[BandPixels];

    // Where the parts of a picture wait for the last one. None while the server has no memory for it.
    private readonly List<(int Left, int Top, int Width, int Height)> gathered = [];
    private nint gathering;
    private (int Width, int Height) room;

    public Copier(SDL_Window* handle)
    {
        var properties = SDL_GetWindowProperties(handle);
        server = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        window = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        XGetGeometry(server, window, out _, out _, out _, out _, out _, out _, out depth);
        pen = XCreateGC(server, window, 0, 0);
        XSetGraphicsExposures(server, pen, 0);
    }

    /// <summary>The desktop is an X server with a byte for each colour.</summary>
    public static bool Fits => SDL_GetCurrentVideoDriver() == "x11"
        && SDL_GetDesktopDisplayMode(SDL_GetPrimaryDisplay()) is var mode && mode != null && mode->format == SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888;

    /// <summary>
    /// Copies an area of the sheet that is being drawn on. Its upper left corner
    /// comes to this place, counted from the window's.
    /// </summary>
    public void Copy(PixelArea area, int left, int top)
    {
        if (gathered.Count == 0) MakeRoom();
        var onto = gathering != 0 ? gathering : window;
        var most = BandPixels / area.Width;
        fixed (uint* pixels = band)
        {
            var image = XCreateImage(server, 0, depth, PackedPixels, 0, pixels, area.Width, most, 32, 0);
            for (var done = 0; done < area.Height; done += most)
            {
                var rows = Math.Min(most, area.Height - done);
                reader.ReadForWindow(new PixelArea(area.Left, area.Top - done - rows, area.Width, rows), pixels);
                XPutImage(server, onto, pen, image, 0, 0, left, top + done, area.Width, rows);
            }
            XFree(image);
        }
        if (gathering != 0) gathered.Add((left, top, area.Width, area.Height));
    }

    /// <summary>Shows what was copied, all at once.</summary>
    public void Show()
    {
        foreach (var (left, top, width, height) in gathered) XCopyArea(server, gathering, window, pen, left, top, width, height, left, top);
        gathered.Clear();
        XFlush(server);
    }

    public void Dispose()
    {
        if (gathering != 0) XFreePixmap(server, gathering);
        XFreeGC(server, pen);
    }

    // Its size is the window's, rounded up: while the edge is dragged it shall not be made anew for every pixel.
    private void MakeRoom()
    {
        const int step = 256;
        var needed = ((Screen.Width + step - 1) / step * step, (Screen.Height + step - 1) / step * step);
        if (needed == room) return;
        room = needed;
        if (gathering != 0) XFreePixmap(server, gathering);
        gathering = XCreatePixmap(server, window, room.Width, room.Height, depth);
        if (XGetGeometry(server, gathering, out _, out _, out _, out _, out _, out _, out _) == 0) gathering = 0;
    }

    [LibraryImport(Xlib)]
    private static partial int XGetGeometry(
        nint server, nint window, out nint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);

    [LibraryImport(Xlib)]
    private static partial nint XCreateGC(nint server, nint window, nuint mask, nint values);

    [LibraryImport(Xlib)]
    private static partial void XFreeGC(nint server, nint pen);

    [LibraryImport(Xlib)]
    private static partial void XSetGraphicsExposures(nint server, nint pen, int wanted);

    [LibraryImport(Xlib)]
    private static partial nint XCreatePixmap(nint server, nint window, int width, int height, uint depth);

    [LibraryImport(Xlib)]
    private static partial void XFreePixmap(nint server, nint pixmap);

    [LibraryImport(Xlib)]
    private static partial void XCopyArea(nint server, nint from, nint onto, nint pen, int fromX, int fromY, int width, int height, int x, int y);

    [LibraryImport(Xlib)]
    private static partial nint XCreateImage(
        nint server, nint visual, uint depth, int format, int offset, void* pixels, int width, int height, int padding, int rowBytes);

    [LibraryImport(Xlib)]
    private static partial void XPutImage(nint server, nint window, nint pen, nint image, int fromX, int fromY, int x, int y, int width, int height);

    [LibraryImport(Xlib)]
    private static partial void XFree(nint memory);

    [LibraryImport(Xlib)]
    private static partial void XFlush(nint server);
}
