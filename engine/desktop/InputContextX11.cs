using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace engine.desktop;

/// <summary>An input method that is open for a window of an X desktop, over one connection to its server.</summary>
internal sealed unsafe partial class InputContextX11 : IDisposable
{
    private readonly nint server, window;
    private readonly GCHandle self;
    private nint method, context;

    public InputContextX11(nint server, nint window)
    {
        (this.server, this.window) = (server, window);
        self = GCHandle.Alloc(this);
    }

    /// <summary>It was opened and has not ended.</summary>
    public bool IsOpen => context != 0;

    /// <summary>Whether an input method keeps an event for itself.</summary>
    public static bool Keeps(KeyEventX11* e) => XFilterEvent(e, 0);

    public void Open(string choice, bool hasFocus)
    {
        const int shownByItself = 0x408;
        method = Find(choice);
        if (method == 0) return;
        context = XCreateIC(method, "inputStyle", shownByItself, "clientWindow", window, 0);
        if (context == 0)
        {
            XCloseIM(method);
            return;
        }
        var ended = new XCallback(GCHandle.ToIntPtr(self), (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&Ended);
        XSetIMValues(method, "destroyCallback", &ended, 0);
        Follow(hasFocus);
    }

    public void Follow(bool focus)
    {
        if (context == 0) return;
        if (focus) XSetICFocus(context);
        else XUnsetICFocus(context);
    }

    /// <summary>The letters that a pressed key types, or that were composed.</summary>
    public IEnumerable<Rune> LettersOf(KeyEventX11* e)
    {
        const int tooLong = -1;
        if (context == 0) return [];
        var room = stackalloc byte[256];
        var length = Xutf8LookupString(context, e, room, 256, out _, out var result);
        var text = new ReadOnlySpan<byte>(room, length);
        if (result == tooLong)
        {
            var longer = new byte[length];
            fixed (byte* start = longer) Xutf8LookupString(context, e, start, length, out _, out _);
            text = longer;
        }
        return Encoding.UTF8.GetString(text).EnumerateRunes().Where(letter => !Rune.IsControl(letter));
    }

    public void Dispose()
    {
        if (context != 0)
        {
            XDestroyIC(context);
            XCloseIM(method);
        }
        self.Free();
    }

    // The X library frees what it had of one that has ended.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ended(nint method, nint self, nint nothing) => ((InputContextX11)GCHandle.FromIntPtr(self).Target!).context = 0;

    // It works in the language that is set while it is opened. For all else, such as the window's title, there is none.
    private nint Find(string choice)
    {
        const int letters = 0;
        var before = Marshal.PtrToStringUTF8(setlocale(letters, null));
        setlocale(letters, "");
        XSetLocaleModifiers(choice);
        var found = XOpenIM(server, 0, 0, 0);
        setlocale(letters, before);
        return found;
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int kind, string? locale);

    [LibraryImport(ChosenInputX11.Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XSetLocaleModifiers(string modifiers);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial nint XOpenIM(nint server, nint resources, nint name, nint kind);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial void XCloseIM(nint method);

    [LibraryImport(ChosenInputX11.Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial void XSetIMValues(nint method, string name, XCallback* value, nint end);

    [LibraryImport(ChosenInputX11.Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XCreateIC(nint method, string name, nint value, string name2, nint value2, nint end);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial void XDestroyIC(nint context);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial void XSetICFocus(nint context);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial void XUnsetICFocus(nint context);

    [LibraryImport(ChosenInputX11.Xlib)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XFilterEvent(KeyEventX11* e, nint window);

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial int Xutf8LookupString(nint context, KeyEventX11* e, byte* text, int room, out nint symbol, out int result);

    private readonly record struct XCallback(nint Self, nint Function);
}
