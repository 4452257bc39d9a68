using client.games.casino.roulette.overlay;

namespace client.games.casino.roulette;

// Panning over the cloth, circling the wheel, and zooming on both.
public sealed partial class CameraController
{
    private const float ZoomPerNotch = 0.2f, PixelsPerZoom = 100, ZoomPace = 5;

    // The picture is this wide, unless the window is so flat that the wheel would be cut off.
    private const float DegreesAcross = 60, LeastDegreesUp = 36, FlattestShape = 16f / 9;

    private bool isCameraMoving;
    private Vector2 mouseOrigin;
    private Vector3 parentOrigin, rotOrigin;
    private float touchOriginDist, zoomOrigin, zoomTarget, zoomTime;

    public float zoomButtonValue = 0.5f;

    /// <summary>Two fingers are down.</summary>
    public bool isPinching { get; private set; }

    /// <summary>How far the camera has come forward from its place.</summary>
    public float zoom { get; private set; }

    private static float FingerDistance => Vector2.Distance(Pointer.Touches[0].Point, Pointer.Touches[1].Point);

    // How far the rig may be panned at a zoom; fitted to the cloth.
    public static float GetMinX(float z) => ((0.0927972f * z - 0.194095f) * z - 0.68849f) * z + 1.52266f;
    public static float GetMaxX(float z) => ((-0.102646f * z + 0.189269f) * z + 0.747227f) * z + 2.37957f;
    public static float GetMinZ(float z) => ((-0.135612f * z + 0.307542f) * z + 0.453738f) * z - 2.66484f;
    public static float GetMaxZ(float z) => ((0.0604941f * z - 0.242408f) * z - 0.302902f) * z - 2.67543f;

    public void OnZoomClick(bool zoomIn)
    {
        if (state != GameState.Intro) ZoomBy(zoomIn ? zoomButtonValue : -zoomButtonValue);
    }

    protected override void OnFrame()
    {
        cam.KeepsWidth = Screen.Width <= Screen.Height * FlattestShape;
        cam.FieldOfView = cam.KeepsWidth ? DegreesAcross : LeastDegreesUp;
        FollowFingers();
        EaseZoom();
        if (state == GameState.Intro) return;
        if (Pointer.Wheel.Y != 0 && Board.IsUnderPointer)
        {
            Developer.scrollLabel.Text = "Scroll: " + DeveloperOverlay.Rounded(Pointer.Wheel.Y * ZoomPerNotch);
            ZoomBy(Pointer.Wheel.Y * ZoomPerNotch);
        }
        if (Pointer.Touches.Count == 2) Pinch();

        // A drag that begins while the camera flies counts from where it lands.
        if (!isCameraMoving || inAnimation) return;
        var dragged = Camera.ToViewport(Pointer.Position) - mouseOrigin;
        if (state == GameState.Bet) Pan(dragged);
        else if (!isPinching) Orbit(dragged);
    }

    // The bounds cross over at the lowest zoom.
    private static Vector3 Clamped(Vector3 position, float z) =>
        new(Between(position.X, GetMinX(z), GetMaxX(z)), position.Y, Between(position.Z, GetMinZ(z), GetMaxZ(z)));

    private static float Between(float value, float one, float other) => Math.Clamp(value, Math.Min(one, other), Math.Max(one, other));

    private float InRange(float wish) => state == GameState.Bet ? Math.Clamp(wish, -1, 1.8f) : Math.Clamp(wish, -0.2f, 0.5f);

    private void FollowFingers()
    {
        if (Pointer.Touches.Count < 2) isPinching = false;
        else if (Pointer.Touches.Count == 2 && !isPinching)
        {
            isPinching = true;
            touchOriginDist = FingerDistance;
            zoomOrigin = zoom;
        }

        // A quick click is pressed and released within one frame.
        if (!Pointer.Held()) isCameraMoving = false;
        else if (Pointer.WentDown() && !isCameraMoving && state != GameState.Intro && Board.IsUnderPointer) BeginDrag();
    }

    private void BeginDrag()
    {
        mouseOrigin = Camera.ToViewport(Pointer.Position);
        parentOrigin = inAnimation ? BetCamera.WorldPosition : Node.WorldPosition;
        rotOrigin = inAnimation ? WheelCamera.Euler : Node.Euler;
        isCameraMoving = true;
    }

    private void ZoomBy(float step)
    {
        zoomTarget = InRange(zoomTarget + step);
        zoomTime = 0;
    }

    private void EaseZoom()
    {
        if (zoom == zoomTarget) return;
        zoomTime += ZoomPace * Clock.Delta;
        PutZoom(zoomTime >= 1 ? zoomTarget : float.Lerp(zoom, zoomTarget, zoomTime));
        Developer.zoomLabel.Text = "Zoom: " + DeveloperOverlay.Rounded(zoom);
    }

    private void Pinch()
    {
        var spread = (FingerDistance - touchOriginDist) / PixelsPerZoom;
        PutZoom(zoomTarget = InRange(zoomOrigin + spread));
        Developer.scrollLabel.Text = "Dist: " + DeveloperOverlay.Rounded(spread);
    }

    private void PutZoom(float value)
    {
        zoom = value;
        cam.Node.Position = cam.Node.Position with { Z = zoom };
        if (state == GameState.Bet && !inAnimation) Node.WorldPosition = Clamped(Node.WorldPosition, zoom);
    }

    private void Pan(Vector2 dragged) => Node.WorldPosition = Clamped(parentOrigin - new Vector3(dragged.X, 0, dragged.Y) * (3.5f - zoom), zoom);

    private void Orbit(Vector2 dragged) =>
        Node.Euler = new Vector3(Math.Clamp(rotOrigin.X - 100 * dragged.Y, 45, 89.9f), Math.Clamp(rotOrigin.Y + 150 * dragged.X, 90, 180), 0);
}
