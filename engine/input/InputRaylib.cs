using System.Text;
using Raylib_cs;

namespace engine.input;

/// <summary>Fetches what the player does from the window. Called every few milliseconds it misses no click.</summary>
internal sealed class InputRaylib
{
    private const int Buttons = 3;

    private readonly List<Key> held = [];
    private Vector2 pointer = new(-1);
    private bool focused = true, minimised;

    public void Poll(InputQueue queue, int height)
    {
        Raylib.PollInputEvents();
        PollWindow(queue);
        PollPointer(queue, height);
        PollKeys(queue);
    }

    private void PollWindow(InputQueue queue)
    {
        if (Raylib.WindowShouldClose()) queue.Window(InputKind.Close);
        if (focused != Raylib.IsWindowFocused())
        {
            focused = !focused;
            queue.Window(focused ? InputKind.Focus : InputKind.Blur);
        }
        if (minimised != Raylib.IsWindowMinimized())
        {
            minimised = !minimised;
            queue.Window(minimised ? InputKind.Minimise : InputKind.Restore);
        }
    }

    private void PollPointer(InputQueue queue, int height)
    {
        var at = Raylib.GetMousePosition();
        at.Y = height - at.Y;
        if (at != pointer)
        {
            pointer = at;
            queue.Move(at.X, at.Y);
        }
        for (var button = 0; button < Buttons; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button)) queue.Press(button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button)) queue.Release(button);
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero) queue.Wheel(wheel.X, wheel.Y);
    }

    private void PollKeys(InputQueue queue)
    {
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            held.Add((Key)key);
            queue.KeyDown((Key)key);
        }
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (Rune.IsValid(letter)) queue.Letter(new Rune(letter));
        for (var i = held.Count - 1; i >= 0; i--)
        {
            var key = held[i];
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key)) queue.KeyRepeat(key);
            if (!Raylib.IsKeyUp((KeyboardKey)key)) continue;
            held.RemoveAt(i);
            queue.KeyUp(key);
        }
    }
}
