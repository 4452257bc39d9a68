using System.Runtime.InteropServices;
using System.Text;

namespace engine.desktop;

/// <summary>
/// Asks the input method that the player has chosen, on a connection and a thread of their own: the X library waits for ever for one that
/// ends in the middle of an answer. Keys come here as events sent to a small window that nobody sees, and what isn't kept for
/// composing is sent back, so all stays in order.
/// </summary>
internal sealed unsafe partial class ChosenInputX11
{
    public const string Xlib = "libX11.so.6";

    private const int RetryMilliseconds = 1000, LongestAnswer = 2000, EventWords = 24;

    private readonly nint window;
    private volatile bool hasFocus, isOver;
    private nint letterBox;
    private long busySince = Environment.TickCount64;

    public ChosenInputX11(nint window, bool hasFocus)
    {
        (this.window, this.hasFocus) = (window, hasFocus);
        new Thread(Run) { IsBackground = true, Name = "input method" }.Start();
    }

    /// <summary>It doesn't answer, and won't.</summary>
    public bool IsStuck => Volatile.Read(ref busySince) is var since and not 0 && Environment.TickCount64 - since > LongestAnswer;

    /// <summary>Hands an event over, if somebody is there to take it.</summary>
    public bool Takes(nint server, KeyEventX11* e)
    {
        if (e->IsFocus) hasFocus = e->Type == KeyEventX11.FocusIn;
        var to = Volatile.Read(ref letterBox);
        if (to == 0) return false;
        Send(server, to, e);
        return true;
    }

    /// <summary>Nothing comes back any more.</summary>
    public void Leave(nint server)
    {
        isOver = true;
        var last = stackalloc nint[EventWords];
        new Span<nint>(last, EventWords).Clear();
        *(int*)last = KeyEventX11.FocusOut;
        Takes(server, (KeyEventX11*)last);
    }

    private static void Send(nint server, nint to, KeyEventX11* e)
    {
        XSendEvent(server, to, 0, 0, e);
        XFlush(server);
    }

    private void Run()
    {
        var server = XOpenDisplay(0);
        if (server == 0) return;
        var context = new InputContextX11(server, window);
        context.Open("", hasFocus);
        var own = XCreateSimpleWindow(server, XDefaultRootWindow(server), 0, 0, 1, 1, 0, 0, 0);
        XSync(server, 0);
        Volatile.Write(ref letterBox, own);

        var nextTry = Environment.TickCount64 + RetryMilliseconds;
        var room = stackalloc nint[EventWords];
        var e = (KeyEventX11*)room;
        while (!isOver)
        {
            Volatile.Write(ref busySince, 0);
            XNextEvent(server, e);
            Volatile.Write(ref busySince, Environment.TickCount64);
            if (!context.IsOpen && e->IsKey && Environment.TickCount64 >= nextTry)
            {
                context.Open("", hasFocus);
                nextTry = Environment.TickCount64 + RetryMilliseconds;
            }
            if (InputContextX11.Keeps(e) || isOver) continue;
            if (e->IsFocus) context.Follow(e->Type == KeyEventX11.FocusIn);
            else if (e->IsKey && e->Key != 0) Send(server, window, e);
            else if (e->IsKey) SendComposed(server, context.LettersOf(e), e);
        }
        context.Dispose();
        XCloseDisplay(server);
    }

    // A letter travels in the place of the time, and has no screen.
    private void SendComposed(nint server, IEnumerable<Rune> letters, KeyEventX11* e)
    {
        foreach (var letter in letters)
        {
            *e = *e with { Root = 0, Time = letter.Value };
            Send(server, window, e);
        }
    }

    [LibraryImport(Xlib)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(Xlib)]
    private static partial void XCloseDisplay(nint server);

    [LibraryImport(Xlib)]
    private static partial nint XDefaultRootWindow(nint server);

    [LibraryImport(Xlib)]
    private static partial nint XCreateSimpleWindow(
        nint server, nint parent, int x, int y, uint width, uint height, uint border, nint borderColor, nint color);

    [LibraryImport(Xlib)]
    private static partial void XSync(nint server, int discard);

    [LibraryImport(Xlib)]
    private static partial void XFlush(nint server);

    [LibraryImport(Xlib)]
    private static partial void XNextEvent(nint server, KeyEventX11* e);

    [LibraryImport(Xlib)]
    private static partial void XSendEvent(nint server, nint to, int propagate, nint mask, KeyEventX11* e);
}
