using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Turns the keys of an X desktop into text, through the input method that the player has chosen for Vietnamese, Chinese or Japanese.
/// The window library would go on calling one that has ended, and the game would end with it: so the library gets none, and the game
/// asks for itself. What the chosen one leaves, or all while it isn't there, goes through the X library's own, which puts accents on letters.
/// </summary>
internal sealed unsafe partial class InputMethodX11 : IDisposable
{
    private const string Choice = "XMODIFIERS";

    private readonly GCHandle self;
    private readonly nint server, window;
    private readonly InputContextX11 accents;
    private ChosenInputX11? chosen;
    private bool hasFocus;

    public InputMethodX11(SDL_Window* handle)
    {
        var properties = SDL_GetWindowProperties(handle);
        server = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        window = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        hasFocus = SDL_GetKeyboardFocus() == handle;
        self = GCHandle.Alloc(this);
        XSetErrorHandler(&Survive);
        accents = new InputContextX11(server, window);
        accents.Open("@im=local", hasFocus);
        if (!string.IsNullOrEmpty(SDL_getenv_unsafe(Choice))) chosen = new ChosenInputX11(window, hasFocus);
        SDL_SetX11EventHook(&Hear, GCHandle.ToIntPtr(self));
    }

    /// <summary>Starts the desktop's part of the window library so that it finds no input method.</summary>
    public static bool Without(Func<bool> start)
    {
        var before = SDL_getenv_unsafe(Choice);
        SDL_setenv_unsafe(Choice, "@im=nobody", 1);
        try
        {
            return start();
        }
        finally
        {
            if (before == null) SDL_unsetenv_unsafe(Choice);
            else SDL_setenv_unsafe(Choice, before, 1);
        }
    }

    public void Dispose()
    {
        SDL_SetX11EventHook(null, 0);
        chosen?.Leave(server);
        accents.Dispose();
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint self, nint e) => ((InputMethodX11)GCHandle.FromIntPtr(self).Target!).Takes((KeyEventX11*)e);

    // A message to one that has just ended is an error, for which the X library would end the game.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Survive(nint server, XError* error)
    {
        Log.Warning($"The X server refused request {error->Request} with error {error->Code}.");
        return 0;
    }

    private static void Push(Rune letter, uint key)
    {
        var typed = new SDL_Event();
        typed.user.type = (uint)SDL_EventType.SDL_EVENT_USER;
        typed.user.code = letter.Value;
        typed.user.data1 = (nint)key;
        SDL_PushEvent(&typed);
    }

    /// <summary>Whether the window library shall hear of an event, too.</summary>
    private bool Takes(KeyEventX11* e)
    {
        if (e->Window != window) return true;
        if (e->IsFocus)
        {
            hasFocus = e->Type == KeyEventX11.FocusIn;
            accents.Follow(hasFocus);
            chosen?.Takes(server, e);
        }
        if (!e->IsKey) return true;
        if (e->Root == 0)
        {
            Push(new Rune((int)e->Time), key: 0);
            return false;
        }
        if (e->IsSent == 0 && e->Key != 0 && IsAsked(e)) return false;
        if (InputContextX11.Keeps(e)) return false;
        if (e->Type == KeyEventX11.KeyPress) Type(e);
        return e->Key != 0;
    }

    private bool IsAsked(KeyEventX11* e)
    {
        if (chosen is { IsStuck: true })
        {
            chosen.Leave(server);
            chosen = new ChosenInputX11(window, hasFocus);
        }
        return chosen?.Takes(server, e) == true;
    }

    private void Type(KeyEventX11* e)
    {
        const uint controlOrAlt = 4 | 8;

        // What was composed comes without a key.
        if (e->Key != 0 && (e->Held & controlOrAlt) != 0) return;
        foreach (var letter in accents.LettersOf(e)) Push(letter, e->Key);
    }

    [LibraryImport(ChosenInputX11.Xlib)]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    private readonly record struct XError(int Type, nint Server, nint About, nint Serial, byte Code, byte Request);
}
