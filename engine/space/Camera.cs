namespace engine.space;

/// <summary>
/// An eye in space, looking along its object's forward direction. Screen points are
/// pixels from the lower left.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The first camera that is on; the picture is taken from there.</summary>
    public static Camera? Main => SpaceScene.Now.Camera;

    /// <summary>Its picture can't be shown yet: the graphics card still gets what stands there for the first time.</summary>
    public static bool IsAwaited => SpaceScene.Now.IsAwaited;

    /// <summary>The angle between the lower and the upper edge of the picture, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>
    /// Measures the angle from the left to the right edge, so that the width stays
    /// when the window's shape changes.
    /// </summary>
    public bool KeepsWidth { get; set; }

    /// <summary>What is nearer or farther isn't drawn.</summary>
    public float Near { get; set; } = 0.05f;
    public float Far { get; set; } = 100;

    /// <summary>Where the one light comes from.</summary>
    public Vector3 Light { get; set; } = new(-0.25f, 1, 0.35f);

    internal Matrix4x4 View =>
        Matrix4x4.CreateLookToLeftHanded(Node.WorldPosition, Node.Forward, Vector3.Transform(Vector3.UnitY, Node.WorldRotation));

    internal Matrix4x4 Projection
    {
        get
        {
            var shape = (float)Screen.Width / Screen.Height;
            var high = 2 * Near * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) / (KeepsWidth ? shape : 1);
            return Matrix4x4.CreatePerspectiveLeftHanded(high * shape, high, Near, Far);
        }
    }

    /// <summary>A screen point as a share of the picture: 0, 0 is the lower left, 1, 1 the upper right.</summary>
    public static Vector2 ToViewport(Vector2 screenPoint) =>
        screenPoint / new Vector2(Screen.Width, Screen.Height);

    /// <summary>The line of sight through a screen point.</summary>
    public RayCast Ray(Vector2 screenPoint)
    {
        var eye = Node.WorldPosition;
        return new RayCast(eye, Vector3.Normalize(ToWorld(screenPoint, 1) - eye));
    }

    /// <summary>
    /// Where a point of the world is on the screen, and as z how far before the
    /// camera; behind it z is negative.
    /// </summary>
    public Vector3 ToScreen(Vector3 worldPoint)
    {
        var seen = Vector3.Transform(worldPoint, View);
        var projection = Projection;
        var depth = Math.Abs(seen.Z) < 1e-6f ? 1e-6f : seen.Z;
        return new Vector3(
            (1 + seen.X * projection.M11 / depth) / 2 * Screen.Width,
            (1 + seen.Y * projection.M22 / depth) / 2 * Screen.Height, seen.Z);
    }

    /// <summary>The point of the world that lies under a screen point, so far before the camera.</summary>
    public Vector3 ToWorld(Vector2 screenPoint, float depth)
    {
        var place = ToViewport(screenPoint) * 2 - Vector2.One;
        var projection = Projection;
        var seen = new Vector3(place.X * depth / projection.M11, place.Y * depth / projection.M22, depth);
        Matrix4x4.Invert(View, out var back);
        return Vector3.Transform(seen, back);
    }
}
