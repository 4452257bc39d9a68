/*
 * Registers an X input method that owns its name but handles no requests, then makes it the chosen
 * one for the next window. The constructor announces it on the root window, has SDL let go of its
 * video system and sets XMODIFIERS; Dispose undoes the choice and closes the connection.
 */
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace tests.engine.desktop;

/// <summary>One that the player has chosen, and that never answers. For the thread that may open windows.</summary>
internal sealed unsafe partial class SilentInputMethod : IDisposable
{
    private const string Name = "silent", Choice = "XMODIFIERS", Xlib = "libX11.so.6";

    private readonly nint server = XOpenDisplay(0);

    public SilentInputMethod()
    {
        const int kindAtom = 4, bits = 32, replace = 0;
        var root = XDefaultRootWindow(server);
        var name = XInternAtom(server, "@server=" + Name, 0);
        // A selection needs a window as owner; this one is never shown.
        XSetSelectionOwner(server, name, XCreateSimpleWindow(server, root, 0, 0, 1, 1, 0, 0, 0), 0);
        // Xlib takes items of 32 bits as C longs, which is why the atom is passed as nint.
        XChangeProperty(server, root, XInternAtom(server, "XIM_SERVERS", 0), kindAtom, bits, replace, &name, 1);
        // The announcement must have reached the server before a window looks for it.
        XSync(server, 0);
        DisplayThread.LeaveDesktop();
        // Set through SDL, because on Unix .NET's own setter doesn't change the environment that
        // native libraries read.
        SDL_setenv_unsafe(Choice, "@im=" + Name, 1);
    }

    public void Dispose()
    {
        SDL_unsetenv_unsafe(Choice);
        // Closing destroys the window, and with it the ownership of the name.
        XCloseDisplay(server);
    }

    [LibraryImport(Xlib)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(Xlib)]
    private static partial void XCloseDisplay(nint server);

    [LibraryImport(Xlib)]
    private static partial nint XDefaultRootWindow(nint server);

    [LibraryImport(Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint server, string name, int onlyIfExists);

    [LibraryImport(Xlib)]
    private static partial nint XCreateSimpleWindow(
        nint server, nint parent, int x, int y, uint width, uint height, uint border, nint borderColor, nint color);

    [LibraryImport(Xlib)]
    private static partial void XSetSelectionOwner(nint server, nint selection, nint window, nint time);

    [LibraryImport(Xlib)]
    private static partial void XChangeProperty(nint server, nint window, nint name, nint kind, int bits, int mode, nint* value, int count);

    [LibraryImport(Xlib)]
    private static partial void XSync(nint server, int discard);
}
