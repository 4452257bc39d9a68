/*
 * Checks how KeysSdl names a key from the layout's keycode and the physical scancode: the keycode
 * decides if it has a Key of its own, otherwise the place does. So A in the place of Q is Key.A,
 * but the Cyrillic letter in the place of C is Key.C.
 */
using SDL;
using static SDL.SDL_Keycode;
using static SDL.SDL_Scancode;

namespace tests.engine.desktop;

public sealed class KeysTests
{
    [Theory]
    [InlineData(SDLK_A, SDL_SCANCODE_Q, Key.A)] // French
    [InlineData(SDLK_Q, SDL_SCANCODE_A, Key.Q)]
    [InlineData(SDLK_V, SDL_SCANCODE_PERIOD, Key.V)] // Dvorak
    [InlineData(SDLK_APOSTROPHE, SDL_SCANCODE_Q, Key.Quote)]
    [InlineData(SDLK_LCTRL, SDL_SCANCODE_CAPSLOCK, Key.LeftControl)]
    [InlineData((SDL_Keycode)'с', SDL_SCANCODE_C, Key.C)] // Russian
    [InlineData((SDL_Keycode)'ö', SDL_SCANCODE_0, Key.Digit0)] // Hungarian
    [InlineData(SDLK_MODE, SDL_SCANCODE_RALT, Key.RightAlt)]
    [InlineData(SDLK_KP_1, SDL_SCANCODE_KP_1, Key.Pad1)]
    [InlineData(SDLK_RETURN, SDL_SCANCODE_RETURN, Key.Enter)]
    public void A_key_is_what_the_layout_has_on_it_and_else_its_place(SDL_Keycode name, SDL_Scancode place, Key key) =>
        Assert.Equal(key, KeysSdl.Of(name, place));
}
