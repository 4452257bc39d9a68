/*
 * Grabs the left button on the root window over an X connection of its own, so a press freezes the
 * pointer until Dispose replays it to the window below. A test makes the click while the object
 * lives.
 */
using System.Runtime.InteropServices;

namespace tests.engine.desktop;

/// <summary>
/// Does what many window managers do with every click: holds it back, and then
/// passes it on to the window below.
/// </summary>
internal sealed class HeldPointer : IDisposable
{
    private const string Xlib = "libX11.so.6";
    private const int AnyModifier = 1 << 15, Presses = 1 << 2, Held = 0, NotHeld = 1, PassOn = 2;

    private readonly nint server = XOpenDisplay(0);

    public HeldPointer()
    {
        XGrabButton(server, 1, AnyModifier, XDefaultRootWindow(server), 0, Presses, Held, NotHeld, 0, 0);
        // Waits until the server has handled the grab, so that it holds when the constructor
        // returns.
        XSync(server, 0);
    }

    public void Dispose()
    {
        // Must precede closing, which ends the grab.
        XAllowEvents(server, PassOn, 0);
        XCloseDisplay(server);
    }

    [DllImport(Xlib)]
    private static extern nint XOpenDisplay(nint name);

    [DllImport(Xlib)]
    private static extern nint XDefaultRootWindow(nint server);

    [DllImport(Xlib)]
    private static extern void XGrabButton(
        nint server, int button, int modifiers, nint window, int ownEvents, int events, int pointer, int keyboard, nint within, nint cursor);

    [DllImport(Xlib)]
    private static extern void XSync(nint server, int discard);

    [DllImport(Xlib)]
    private static extern void XAllowEvents(nint server, int mode, nint time);

    [DllImport(Xlib)]
    private static extern void XCloseDisplay(nint server);
}
