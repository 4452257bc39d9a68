using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Brings pixels that the processor has drawn to the window. The software driver's own way there sends the whole window
/// for a blinking caret.
/// </summary>
internal sealed unsafe class Copier(SDL_Window* window)
{
    private readonly PixelReader reader = new();
    private readonly List<SDL_Rect> changed = [];

    /// <summary>The desktop takes pixels from memory, with a byte for each colour.</summary>
    public static bool Fits => SDL_GetCurrentVideoDriver() == "x11"
        && SDL_GetDesktopDisplayMode(SDL_GetPrimaryDisplay()) is var mode && mode != null && mode->format == SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888;

    /// <summary>Takes the memory that pictures need ahead of the first one.</summary>
    public void Reserve()
    {
        if (SDL_GetWindowSurface(window) is var picture && picture != null) SDL_ClearSurface(picture, 0, 0, 0, 1);
    }

    /// <summary>
    /// Copies an area of the sheet that is being drawn on. Its upper left corner
    /// comes to this place, counted from the window's.
    /// </summary>
    public void Copy(PixelArea area, int left, int top)
    {
        var picture = SDL_GetWindowSurface(window);
        if (picture == null) return;
        var width = picture->pitch / sizeof(uint);
        reader.ReadForWindow(area, (uint*)picture->pixels + top * width + left, width);
        changed.Add(new SDL_Rect { x = left, y = top, w = area.Width, h = area.Height });
    }

    /// <summary>Shows what was copied.</summary>
    public void Show()
    {
        fixed (SDL_Rect* areas = CollectionsMarshal.AsSpan(changed)) SDL_UpdateWindowSurfaceRects(window, areas, changed.Count);
        changed.Clear();
    }
}
