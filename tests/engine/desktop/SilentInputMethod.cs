using System.Runtime.InteropServices;

namespace tests.engine.desktop;

/// <summary>One that is there and never answers.</summary>
internal sealed unsafe partial class SilentInputMethod : IDisposable
{
    public const string Name = "silent";

    private const string Xlib = "libX11.so.6";

    private readonly nint server = XOpenDisplay(0);

    public SilentInputMethod()
    {
        const int kindAtom = 4, bits = 32, replace = 0;
        var root = XDefaultRootWindow(server);
        var name = XInternAtom(server, "@server=" + Name, 0);
        XSetSelectionOwner(server, name, XCreateSimpleWindow(server, root, 0, 0, 1, 1, 0, 0, 0), 0);
        XChangeProperty(server, root, XInternAtom(server, "XIM_SERVERS", 0), kindAtom, bits, replace, &name, 1);
        XSync(server, 0);
    }

    public void Dispose() => XCloseDisplay(server);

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
