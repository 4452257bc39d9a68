using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>Fetches what the player did from the desktop, which keeps all of it, in order, for as long as a frame takes.</summary>
internal sealed unsafe class EventsSdl(WindowSdl window)
{
    private bool minimised;

    /// <summary>The desktop has lost the window's picture and needs it again.</summary>
    public bool Uncovered { get; set; } = true;

    /// <summary>Sleeps until there is an event, or the time is over.</summary>
    public static void Wait(TimeSpan longest) => SDL_WaitEventTimeout(null, (int)Math.Ceiling(longest.TotalMilliseconds));

    /// <summary>Ends the wait, from any thread.</summary>
    public static void Wake()
    {
        var e = new SDL_Event { type = (uint)SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }

    public void Poll(InputQueue queue)
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            Take(e, queue);
            App.Wake();
        }
    }

    private void Take(in SDL_Event e, InputQueue queue)
    {
        switch (e.Type)
        {
            case SDL_EVENT_MOUSE_MOTION: Move(e.motion.x, e.motion.y, queue); break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP: Button(e.button, queue); break;
            case SDL_EVENT_MOUSE_WHEEL: queue.Wheel(-e.wheel.x, e.wheel.y); break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE when SDL_GetMouseState(null, null) == 0: queue.Move(-1, -1); break;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP: Keyboard(e.key, queue); break;
            case SDL_EVENT_TEXT_INPUT: queue.Type(e.text.GetText() ?? ""); break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED: queue.Window(InputKind.Focus); break;
            case SDL_EVENT_WINDOW_FOCUS_LOST: queue.Window(InputKind.Blur); break;
            case SDL_EVENT_WINDOW_MINIMIZED: Minimise(true, queue); break;
            case SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED: Minimise(false, queue); break;
            case SDL_EVENT_WINDOW_EXPOSED or SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Uncovered = true; break;
            case SDL_EVENT_WINDOW_CLOSE_REQUESTED or SDL_EVENT_QUIT: queue.Window(InputKind.Close); break;
        }
    }

    private void Move(float x, float y, InputQueue queue) => queue.Move(x * window.Density, window.Pixels.Y - y * window.Density);

    private void Button(in SDL_MouseButtonEvent e, InputQueue queue)
    {
        var button = e.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => 0,
            SDLButton.SDL_BUTTON_RIGHT => 1,
            SDLButton.SDL_BUTTON_MIDDLE => 2,
            _ => -1,
        };
        if (button < 0) return;
        Move(e.x, e.y, queue);
        queue.Add(new InputEvent(e.down ? InputKind.Press : InputKind.Release, Number: button, Time: e.timestamp / 1e9));
    }

    private static void Keyboard(in SDL_KeyboardEvent e, InputQueue queue)
    {
        var key = KeysSdl.Of(e.key, e.scancode);
        if (key == Key.None) return;
        if (!e.down) queue.KeyUp(key);
        else if (e.repeat) queue.KeyRepeat(key);
        else queue.KeyDown(key);
    }

    // A window is also "restored" when it stops being maximised.
    private void Minimise(bool away, InputQueue queue)
    {
        Uncovered = true;
        if (minimised == away) return;
        minimised = away;
        queue.Window(away ? InputKind.Minimise : InputKind.Restore);
    }
}
