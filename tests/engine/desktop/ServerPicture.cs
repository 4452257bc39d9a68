/*
 * Reads pixels back from the X server through XGetImage, for one window or for the screen's
 * corner, and reorders them to compare with the game's own capture. Both ways end in the private
 * Of, which takes its size from Screen.
 */
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace tests.engine.desktop;

/// <summary>What the X server really has of a window.</summary>
internal static unsafe class ServerPicture
{
    /// <summary>As a texture has it: red first, and the top row first.</summary>
    public static byte[] Of(WindowSdl window)
    {
        // Window and connection belong to SDL, so the connection is not closed here, unlike the
        // one OfCorner opens.
        var properties = SDL_GetWindowProperties(window.Handle);
        return Of(SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0),
            (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0));
    }

    /// <summary>The upper left corner of the whole screen, as large as the game's.</summary>
    public static byte[] OfCorner()
    {
        var server = XOpenDisplay(null);
        var pixels = Of(server, XDefaultRootWindow(server));
        XCloseDisplay(server);
        return pixels;
    }

    private static byte[] Of(nint server, nint window)
    {
        // In a 64-bit XImage four ints, 16 bytes, precede the pointer to the pixels.
        const int packedPixels = 2, pixelsField = 16;
        var image = XGetImage(server, window, 0, 0, Screen.Width, Screen.Height, -1, packedPixels);
        // The pixels are copied because XDestroyImage frees them. Four bytes a pixel and rows
        // without padding are assumed.
        var pixels = new ReadOnlySpan<byte>((void*)Marshal.ReadIntPtr(image, pixelsField), Screen.Width * Screen.Height * 4).ToArray();
        XDestroyImage(image);
        // The server has blue first: red and blue change places, and the fourth byte becomes
        // opaque.
        for (var i = 0; i < pixels.Length; i += 4)
            (pixels[i], pixels[i + 2], pixels[i + 3]) = (pixels[i + 2], pixels[i], 255);
        return pixels;
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(string? name);

    [DllImport("libX11.so.6")]
    private static extern nint XDefaultRootWindow(nint server);

    [DllImport("libX11.so.6")]
    private static extern void XCloseDisplay(nint server);

    [DllImport("libX11.so.6")]
    private static extern nint XGetImage(nint server, nint window, int x, int y, int width, int height, nint planes, int format);

    [DllImport("libX11.so.6")]
    private static extern void XDestroyImage(nint image);
}
