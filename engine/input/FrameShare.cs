namespace engine.input;

/// <summary>
/// How many of the waiting events one frame takes. After a long frame there may be many, and the game must
/// get to answer one before the next: the second click may be meant for what the first one opens, and code
/// that asks whether a key went down in this frame can't count to two.
/// </summary>
internal static class FrameShare
{
    public static int Of(InputQueue input)
    {
        for (var next = 1; next < input.Count; next++)
        {
            // Most of a long queue is the pointer's way.
            if (input[next].Kind == InputKind.Move) continue;
            for (var earlier = 0; earlier < next; earlier++)
                if (MustWait(input[next], input[earlier])) return next;
        }
        return input.Count;
    }

    private static bool MustWait(in InputEvent next, in InputEvent earlier) => next.Kind switch
    {
        InputKind.Press => earlier.Kind is InputKind.Release or InputKind.Wheel || IsCommand(earlier),
        InputKind.KeyDown => earlier.Kind == InputKind.Release || IsCommand(earlier)
            || (earlier.Kind == InputKind.KeyDown && earlier.Key == next.Key),

        // Control is still held in the frame in which its letter went down.
        InputKind.KeyUp => IsModifier(next.Key) && earlier.Kind is InputKind.KeyDown or InputKind.Press,
        _ => false,
    };

    private static bool IsCommand(in InputEvent e) =>
        e is { Kind: InputKind.KeyDown, Key: Key.Enter or Key.PadEnter or Key.Escape };

    private static bool IsModifier(Key key) => key is >= Key.LeftShift and <= Key.RightSuper;
}
