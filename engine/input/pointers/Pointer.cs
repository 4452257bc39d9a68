namespace engine.input.pointers;

/// <summary>The pointer in this frame. Points are pixels from the lower left of the screen.</summary>
public static class Pointer
{
    private static InputState State => App.Current.Part<InputState>();

    public static Vector2 Position => State.Pointer.Point;

    public static Vector2 Wheel => State.Pointer.Wheel;

    /// <summary>The object whose graphic lies under it.</summary>
    public static Node? Over => State.Pointer.Over;

    /// <summary>
    /// What lies under it hasn't just come by itself, so that a click counts. Whoever plays by program waits
    /// for that, as people look before they click.
    /// </summary>
    public static bool IsSettled => State.Pointer.IsSettled;

    /// <summary>Any object is about to hear of a click: for a sound that all buttons share.</summary>
    public static Signal<Node> Clicked => State.Pointer.Clicked;

    public static IReadOnlyList<Touch> Touches => State.Touches;

    /// <summary>
    /// The acceleration that a device held in the hand would tell, in units of g: at rest when the pointer is
    /// in the middle of the screen, tilted as it moves to an edge.
    /// </summary>
    public static Vector3 Acceleration
    {
        get
        {
            var off = Position.X < 0 ? Vector2.Zero
                : Vector2.Clamp(Position / new Vector2(Screen.Width, Screen.Height) * 2 - Vector2.One, -Vector2.One, Vector2.One);
            var (sine, cosine) = MathF.SinCos(MathF.PI / 4 * (1 + off.Y * 0.5f));
            return Vector3.Normalize(new Vector3(off.X * 0.5f, -sine, -cosine));
        }
    }

    /// <summary>
    /// What the player has just called comes to a place that may be known by heart: whoever presses there next has waited for it. Only a
    /// press that is less than so many units away to the side and up or down may be another half of the first, and does nothing for so
    /// many seconds.
    /// </summary>
    public static void Brings(IHasNode what, Vector2 near, double seconds = 0.9) => State.Pointer.Bring(what.Node, near, seconds);

    public static bool Held(int button = 0) => State.Pointer.Held(button);
    public static bool WentDown(int button = 0) => State.Pointer.WentDown(button);
}
