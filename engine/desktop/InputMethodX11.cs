using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Turns the keys of an X desktop into text, through the input method that the player has chosen for Vietnamese, Chinese or Japanese.
/// The window library would go on calling one that has ended, and the game would end with it: so the library gets none, and the game
/// asks for itself. While the chosen one isn't there, the X library's own puts accents on letters.
/// </summary>
internal sealed unsafe partial class InputMethodX11 : IDisposable
{
    private const string Xlib = "libX11.so.6", Choice = "XMODIFIERS";
    private const int KeyPress = 2, KeyRelease = 3, FocusIn = 9, FocusOut = 10;
    private const int RetryMilliseconds = 1000;

    private readonly GCHandle self;
    private readonly nint server, window;
    private nint method, context;
    private bool hasFocus, isStandIn;
    private long nextTry;

    public InputMethodX11(SDL_Window* handle)
    {
        var properties = SDL_GetWindowProperties(handle);
        server = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        window = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        hasFocus = SDL_GetKeyboardFocus() == handle;
        self = GCHandle.Alloc(this);
        XSetErrorHandler(&Survive);
        Choose();
        SDL_SetX11EventHook(&Hear, GCHandle.ToIntPtr(self));
    }

    /// <summary>Starts the desktop's part of the window library so that it finds no input method.</summary>
    public static bool Without(Func<bool> start)
    {
        var chosen = SDL_getenv_unsafe(Choice);
        SDL_setenv_unsafe(Choice, "@im=nobody", 1);
        try
        {
            return start();
        }
        finally
        {
            if (chosen == null) SDL_unsetenv_unsafe(Choice);
            else SDL_setenv_unsafe(Choice, chosen, 1);
        }
    }

    public void Dispose()
    {
        SDL_SetX11EventHook(null, 0);
        Close();
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint self, nint e) => Of(self).Takes((XEvent*)e);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ended(nint method, nint self, nint nothing) => Of(self).Forget();

    // A message to one that has just ended is an error, for which the X library would end the game.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Survive(nint server, XError* error)
    {
        Log.Warning($"The X server refused request {error->Request} with error {error->Code}.");
        return 0;
    }

    private static InputMethodX11 Of(nint self) => (InputMethodX11)GCHandle.FromIntPtr(self).Target!;

    /// <summary>Whether the window library shall hear of an event, too.</summary>
    private bool Takes(XEvent* e)
    {
        if (e->Window != window) return true;
        if (e->Type is FocusIn or FocusOut) Follow(e->Type == FocusIn);
        if (e->Type is not (KeyPress or KeyRelease)) return true;
        if (e->Type == KeyPress && isStandIn && Environment.TickCount64 >= nextTry) Choose();
        if (XFilterEvent(e, 0)) return false;
        if (e->Type == KeyPress && context != 0) Type(e);
        return e->Key != 0;
    }

    private void Type(XEvent* e)
    {
        const int tooLong = -1;
        const uint controlOrAlt = 4 | 8;
        var room = stackalloc byte[256];
        var length = Xutf8LookupString(context, e, room, 256, out _, out var result);
        var text = new ReadOnlySpan<byte>(room, length);
        if (result == tooLong)
        {
            var longer = new byte[length];
            fixed (byte* start = longer) Xutf8LookupString(context, e, start, length, out _, out _);
            text = longer;
        }

        // What was composed comes without a key.
        if (e->Key != 0 && (e->Held & controlOrAlt) != 0) return;
        foreach (var letter in Encoding.UTF8.GetString(text).EnumerateRunes())
        {
            if (Rune.IsControl(letter)) continue;
            var typed = new SDL_Event();
            typed.user.type = (uint)SDL_EventType.SDL_EVENT_USER;
            typed.user.code = letter.Value;
            typed.user.data1 = (nint)e->Key;
            SDL_PushEvent(&typed);
        }
    }

    private void Choose()
    {
        nextTry = Environment.TickCount64 + RetryMilliseconds;
        isStandIn = !Open("");
        if (isStandIn && context == 0) Open("@im=local");
    }

    private bool Open(string choice)
    {
        const int shownByItself = 0x408;
        var found = Find(choice);
        if (found == 0) return false;
        var opened = XCreateIC(found, "inputStyle", shownByItself, "clientWindow", window, 0);
        if (opened == 0)
        {
            XCloseIM(found);
            return false;
        }
        Close();
        (method, context) = (found, opened);
        var ended = new XCallback(GCHandle.ToIntPtr(self), (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&Ended);
        XSetIMValues(method, "destroyCallback", &ended, 0);
        Follow(hasFocus);
        return true;
    }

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

    private void Close()
    {
        if (context == 0) return;
        XDestroyIC(context);
        XCloseIM(method);
        context = 0;
    }

    // The X library frees what it had of one that has ended.
    private void Forget()
    {
        context = 0;
        isStandIn = true;
        nextTry = 0;
    }

    private void Follow(bool focus)
    {
        hasFocus = focus;
        if (context == 0) return;
        if (focus) XSetICFocus(context);
        else XUnsetICFocus(context);
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int kind, string? locale);

    [LibraryImport(Xlib)]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    [LibraryImport(Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XSetLocaleModifiers(string modifiers);

    [LibraryImport(Xlib)]
    private static partial nint XOpenIM(nint server, nint resources, nint name, nint kind);

    [LibraryImport(Xlib)]
    private static partial void XCloseIM(nint method);

    [LibraryImport(Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial void XSetIMValues(nint method, string name, XCallback* value, nint end);

    [LibraryImport(Xlib, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XCreateIC(nint method, string name, nint value, string name2, nint value2, nint end);

    [LibraryImport(Xlib)]
    private static partial void XDestroyIC(nint context);

    [LibraryImport(Xlib)]
    private static partial void XSetICFocus(nint context);

    [LibraryImport(Xlib)]
    private static partial void XUnsetICFocus(nint context);

    [LibraryImport(Xlib)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XFilterEvent(XEvent* e, nint window);

    [LibraryImport(Xlib)]
    private static partial int Xutf8LookupString(nint context, XEvent* e, byte* text, int room, out nint symbol, out int result);

    private readonly record struct XCallback(nint Self, nint Function);

    private readonly record struct XError(int Type, nint Server, nint About, nint Serial, byte Code, byte Request);

    /// <summary>An event of the keyboard; others share the first five values.</summary>
    private readonly record struct XEvent(
        int Type, nint Serial, int IsSent, nint Server, nint Window, nint Root, nint Inner, nint Time,
        int X, int Y, int RootX, int RootY, uint Held, uint Key);
}
