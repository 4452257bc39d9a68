using SDL;
using static SDL.SDL_Scancode;

namespace engine.desktop;

/// <summary>The keys by the window library's numbers for them.</summary>
internal static class KeysSdl
{
    private const string Printed = "',-./0123456789;=ABCDEFGHIJKLMNOPQRSTUVWXYZ[\\]`";

    /// <summary>
    /// The key as the player's layout has it, so that Control and A is where the A is. What a layout has instead of
    /// Latin letters and figures counts by its place.
    /// </summary>
    public static Key Of(SDL_Keycode name, SDL_Scancode place)
    {
        var sign = (uint)name;
        var named = (sign & SDL3.SDLK_SCANCODE_MASK) != 0 ? At((SDL_Scancode)(sign & ~SDL3.SDLK_SCANCODE_MASK))
            : sign < 128 && char.ToUpperInvariant((char)sign) is var letter && Printed.Contains(letter) ? (Key)letter
            : Key.None;
        return named != Key.None ? named : At(place);
    }

    private static Key At(SDL_Scancode place) => place switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => Key.A + (place - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Key.Digit1 + (place - SDL_SCANCODE_1),
        >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => Key.Pad1 + (place - SDL_SCANCODE_KP_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => Key.F1 + (place - SDL_SCANCODE_F1),
        SDL_SCANCODE_0 => Key.Digit0,
        SDL_SCANCODE_KP_0 => Key.Pad0,
        SDL_SCANCODE_APOSTROPHE => Key.Quote,
        SDL_SCANCODE_COMMA => Key.Comma,
        SDL_SCANCODE_MINUS => Key.Minus,
        SDL_SCANCODE_PERIOD => Key.Period,
        SDL_SCANCODE_SLASH => Key.Slash,
        SDL_SCANCODE_SEMICOLON => Key.Semicolon,
        SDL_SCANCODE_EQUALS => Key.Equal,
        SDL_SCANCODE_LEFTBRACKET => Key.LeftBracket,
        SDL_SCANCODE_BACKSLASH => Key.Backslash,
        SDL_SCANCODE_RIGHTBRACKET => Key.RightBracket,
        SDL_SCANCODE_GRAVE => Key.Grave,
        SDL_SCANCODE_SPACE => Key.Space,
        SDL_SCANCODE_ESCAPE => Key.Escape,
        SDL_SCANCODE_RETURN => Key.Enter,
        SDL_SCANCODE_TAB => Key.Tab,
        SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_SCANCODE_INSERT => Key.Insert,
        SDL_SCANCODE_DELETE => Key.Delete,
        SDL_SCANCODE_RIGHT => Key.Right,
        SDL_SCANCODE_LEFT => Key.Left,
        SDL_SCANCODE_DOWN => Key.Down,
        SDL_SCANCODE_UP => Key.Up,
        SDL_SCANCODE_PAGEUP => Key.PageUp,
        SDL_SCANCODE_PAGEDOWN => Key.PageDown,
        SDL_SCANCODE_HOME => Key.Home,
        SDL_SCANCODE_END => Key.End,
        SDL_SCANCODE_CAPSLOCK => Key.CapsLock,
        SDL_SCANCODE_SCROLLLOCK => Key.ScrollLock,
        SDL_SCANCODE_NUMLOCKCLEAR => Key.NumLock,
        SDL_SCANCODE_PRINTSCREEN => Key.PrintScreen,
        SDL_SCANCODE_PAUSE => Key.Pause,
        SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_SCANCODE_LGUI => Key.LeftSuper,
        SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_SCANCODE_RCTRL => Key.RightControl,
        SDL_SCANCODE_RALT => Key.RightAlt,
        SDL_SCANCODE_RGUI => Key.RightSuper,
        SDL_SCANCODE_APPLICATION => Key.Menu,
        SDL_SCANCODE_KP_PERIOD => Key.PadDecimal,
        SDL_SCANCODE_KP_DIVIDE => Key.PadDivide,
        SDL_SCANCODE_KP_MULTIPLY => Key.PadMultiply,
        SDL_SCANCODE_KP_MINUS => Key.PadSubtract,
        SDL_SCANCODE_KP_PLUS => Key.PadAdd,
        SDL_SCANCODE_KP_ENTER => Key.PadEnter,
        SDL_SCANCODE_KP_EQUALS => Key.PadEqual,
        _ => Key.None,
    };
}
